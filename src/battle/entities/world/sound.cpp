// The sounds of a fight. A screen full of hits must not play the same sound hundreds of times.
#include "engine/audio/sound.hpp"
#include "battle/report.hpp"
#include "foundation/audioControl.hpp"

namespace {
// One line of the sound table. A request finds it by kind and key together, so a skill and an item
// may share a number without clashing.
struct Row {
    eAudioType kind;
    int key;  // skill or item
    const char* sound;
    float volume = 1;
};
// A pair without a row stays silent, except a hit, which falls back to the row of SkillNone. Of
// two rows with the same pair the first would win.
constexpr Row rows[] = {
    {PlaySkill, SkillNone, "Magnet"},  // a magnet or a bomb is taken
    {PlaySkill, ZhanLongJue, "CastBlade"},
    {PlaySkill, NewQingYunJian, "CastBlade"},
    {PlaySkill, Feijian, "CastBlade"},
    {PlaySkill, ZuanXinDing, "CastMetal"},
    {PlaySkill, QianKunQuan, "CastMetal"},
    {PlaySkill, XinYueFeiWu, "CastMetal"},
    {PlaySkill, JinGuBang, "CastHeavy"},
    {PlaySkill, QingZhuan, "CastHeavy"},
    {PlaySkill, MoZhang, "CastWind"},
    {PlaySkill, LiuShaManTian, "CastWind"},
    {PlaySkill, QiangLiChongjibo, "CastWind"},
    {PlaySkill, FengHuoLun, "CastFire"},
    {PlaySkill, HuoJianQiang, "CastFire"},
    {PlaySkill, YaoHuYiHuo, "CastFire"},
    {PlaySkill, BaoZhu, "CastFuse"},
    {PlaySkill, YanHuoZhu, "CastFuse"},
    {PlaySkill, XiGuaZhaDan, "CastFuse"},
    {PlaySkill, BingZhui, "CastIce"},
    {PlaySkill, ShuangDongXinXing, "CastIce"},
    {PlaySkill, ShanDian, "CastThunder"},
    {PlaySkill, ShanDianLian, "CastThunder"},
    {BeAttackSound, SkillNone, "Hit"},
    {BeAttackSound, ZuanXinDing, "HitBlade"},
    {BeAttackSound, QianKunQuan, "HitBlade"},
    {BeAttackSound, ZhanLongJue, "HitBlade"},
    {BeAttackSound, NewQingYunJian, "HitBlade"},
    {BeAttackSound, Feijian, "HitBlade"},
    {BeAttackSound, XinYueFeiWu, "HitBlade"},
    {BeAttackSound, HuoJianQiang, "HitFire"},
    {BeAttackSound, ShenHuoZhao, "HitFire"},
    {BeAttackSound, FengHuoLun, "HitFire"},
    {BeAttackSound, YaoHuYiHuo, "HitFire"},
    {BeAttackSound, BaoZhu, "HitBlast"},
    {BeAttackSound, YanHuoZhu, "HitBlast"},
    {BeAttackSound, XiGuaZhaDan, "HitBlast"},
    {BeAttackSound, BingZhui, "HitIce"},
    {BeAttackSound, BingZhui2, "HitIce"},
    {BeAttackSound, BingFengBao, "HitIce"},
    {BeAttackSound, ShuangDongXinXing, "HitIce"},
    {BeAttackSound, ShanDian, "HitThunder"},
    {BeAttackSound, ShanDianLian, "HitThunder"},
    {BeAttackSound, ZhaDan, "Bomb"},
    {PutupItem, ExpGem1, "Gem", 0.7f},
    {PutupItem, ExpGem2, "Gem", 0.8f},
    {PutupItem, ExpGem3, "Gem", 0.9f},
    {PutupItem, ExpGem4, "Gem"},
    {DropItem, GoldBox, "Drop"},
    {DropItem, SkillBox, "Drop"},
    {DropItem, WeaponBag, "Drop"},
    {DropItem, ArmorBag, "Drop"},
    {DropItem, NecklaceBag, "Drop"},
    {DropItem, BeltBag, "Drop"},
    {DropItem, GloveBag, "Drop"},
    {DropItem, BootsBag, "Drop"},
};

const Row* rowOf(eAudioType kind, int key) {
    for (const Row& row : rows)
        if (row.kind == kind && row.key == key) return &row;
    // A hit by JinGuBang has no row of its own and so gets Hit. The second call passes SkillNone,
    // which ends the recursion even if that row were gone.
    return kind == BeAttackSound && key != SkillNone ? rowOf(kind, SkillNone) : nullptr;
}

// Plays each sound at most ten times, until its kind has been silent for a second. Equally loud they would sound like a
// machine, so all but the first are quieter, by up to 2.7 dB.
void play(const Row& row) {
    constexpr float loud[] = {1, 0.9f, 0.81f, 0.73f, 0.93f, 0.84f, 0.76f, 0.97f, 0.87f, 0.79f};
    // Indexed by the number of the kind: an eAudioType above 4 needs a larger array.
    auto& [window, counts] = fight.heard[row.kind];
    // The key of the row, not of the request: all hits that fell back to SkillNone share one
    // count.
    int& count = counts[row.key];
    // The limit is tested first because it also guards the index into loud. A call that returns
    // false uses up none of the ten. With two already counted, ExpGem1 plays at 0.7 * 0.81 =
    // 0.567.
    if (count < std::ssize(loud) && playSound(row.sound, row.volume * loud[count]) && ++count > 1) window = 1;
}
}  // namespace

void playSound(World& world, const AudioDataRequest& sound) {
    // Mute is asked when a sound is requested, so what is already queued still gets played.
    if (!SharedStaticAudioControl::GetSoundMute()) world.requests<AudioDataRequest>().push(sound);
}

void AudioSystem(World& world, float dt) {
    for (const AudioDataRequest& sound : world.requests<AudioDataRequest>().take()) {
        bool ofItem = sound.audioType == DropItem || sound.audioType == PutupItem;
        const Row* row = rowOf(sound.audioType, ofItem ? int(sound.itemType) : int(sound.skill));
        if (row) play(*row);
    }
    // Sounds beyond the ten don't renew the window, so even under endless hits it can run out and
    // let ten more through.
    for (auto& [window, counts] : fight.heard) {
        if (window <= 0) continue;
        window -= dt;
        // Forgets all keys of the kind at once: until then, one skill's hits can keep the counts
        // of the others alive.
        if (window <= 0) counts.clear();
    }
}
