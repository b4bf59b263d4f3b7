#include "battle/report.hpp"
#include "battle/systems.hpp"

void playSound(World& world, const AudioDataRequest& sound) { world.requests<AudioDataRequest>().push(sound); }
void AudioSystem(World& world, float) { world.requests<AudioDataRequest>().take(); }
