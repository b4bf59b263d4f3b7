// The sounds of a fight. A screen full of hits must not stack hundreds of the same.
#include "engine/audio/sound.hpp"
#include "battle/report.hpp"
#include "foundation/audioControl.hpp"

namespace {
struct Row {
    eAudioType kind;
    int key;  // skill or item
    const char* sound;
    float volume = 1;
};
// A pair of kind and key without a row stays silent, except that hits fall back to the row with
// SkillNone.
constexpr Row rows[] = {
    {PlaySkill, SkillNone, "Magnet"},  // a magnet or a bomb is taken
    {BeAttackSound, SkillNone, "Hit"},
    {BeAttackSound, HuoJianQiang, "HitFire"},
    {BeAttackSound, ShenHuoZhao, "HitFire"},
    {BeAttackSound, BaoZhu, "HitFire"},
    {BeAttackSound, YanHuoZhu, "HitFire"},
    {BeAttackSound, FengHuoLun, "HitFire"},
    {BeAttackSound, XiGuaZhaDan, "HitFire"},
    {BeAttackSound, YaoHuYiHuo, "HitFire"},
    {BeAttackSound, ZhaDan, "Bomb"},
    {BeAttackSound, BingZhui, "HitIce"},
    {BeAttackSound, BingZhui2, "HitIce"},
    {BeAttackSound, BingFengBao, "HitIce"},
    {BeAttackSound, ShuangDongXinXing, "HitIce"},
    {BeAttackSound, ShanDian, "HitThunder"},
    {BeAttackSound, ShanDianLian, "HitThunder"},
    {PutupItem, ExpGem1, "Gem", 0.7f},
    {PutupItem, ExpGem2, "Gem", 0.8f},
    {PutupItem, ExpGem3, "Gem", 0.9f},
    {PutupItem, ExpGem4, "Gem"},
};

const Row* rowOf(eAudioType kind, int key) {
    for (const Row& row : rows)
        if (row.kind == kind && row.key == key) return &row;
    // A hit by a skill that isn't listed sounds like a plain one. The test for SkillNone ends the
    // recursion after one more call.
    return kind == BeAttackSound && key != SkillNone ? rowOf(kind, SkillNone) : nullptr;
}

// At most ten times until none of its kind has sounded for a second.
bool allowed(const Row& row) {
    // The window belongs to the whole kind, the counts to its single keys. Ten fire hits don't use
    // up the ice hits, but each can prolong the time for both.
    auto& [window, counts] = fight.heard[row.kind];
    int& count = counts[row.key];
    // Refused sounds return before the window is set, so they don't prolong it. Under steady hits
    // of one key, ten sound, then it is silent until a second after the tenth, and then ten more
    // may sound.
    if (++count > 10) return false;
    if (count > 1) window = 1;
    return true;
}
}  // namespace

void playSound(World& world, const AudioDataRequest& sound) {
    // While muted, nothing is queued, so such sounds don't count towards the ten either.
    if (!SharedStaticAudioControl::GetSoundMute()) world.requests<AudioDataRequest>().push(sound);
}

void AudioSystem(World& world, float dt) {
    for (const AudioDataRequest& sound : world.requests<AudioDataRequest>().take()) {
        // Items are looked up by itemType, all others by skill, since both share the key column of
        // the table.
        bool ofItem = sound.audioType == DropItem || sound.audioType == PutupItem;
        const Row* row = rowOf(sound.audioType, ofItem ? int(sound.itemType) : int(sound.skill));
        if (row && allowed(*row)) playSound(row->sound, row->volume);
    }
    for (auto& [window, counts] : fight.heard) {
        if (window <= 0) continue;
        window -= dt;
        if (window <= 0) counts.clear();
    }
}
