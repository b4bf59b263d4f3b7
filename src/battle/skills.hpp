#pragma once
// What a side owns of each active skill, and the records that all bullets share.
#include "battle/hit.hpp"
#include "battle/tables.hpp"

// A component on the side's skill entity, one for each skill that it has; its emitter counts it down and fires.
template <eSkillType Type>
struct SkillState {
    static constexpr eSkillType type = Type;
    int playerId = 0;  // 0 the hero, otherwise the duel opponent
    EcsSkillMo skillData;
    float skillCD = 0;  // 0: a new skill fires at once
    int skillCount = Type == QiangLiChongjibo ? 1 : 0;
    int isFireSwitch = 0;
};
using SkillJGBMo = SkillState<JinGuBang>;
using SkillQingZhuanMo = SkillState<QingZhuan>;
using SkillZuanXinDingMo = SkillState<ZuanXinDing>;
using SkillShenHuoZhaoMo = SkillState<ShenHuoZhao>;
using SkillQianKunQuanMo = SkillState<QianKunQuan>;
using SkillBaoZhuMo = SkillState<BaoZhu>;
using SkillZhanLongJueMo = SkillState<ZhanLongJue>;
using SkillYanHuoZhuMo = SkillState<YanHuoZhu>;
using SkillFengHuoLunMo = SkillState<FengHuoLun>;
using SkillShanDianMo = SkillState<ShanDian>;
using SkillMoZhangMo = SkillState<MoZhang>;
using SkillHuoJianQiangMo = SkillState<HuoJianQiang>;
using SkillBingZhuiMo = SkillState<BingZhui>;
using SkillXiGuaZhaDanMo = SkillState<XiGuaZhaDan>;
using SkillLiuShaManTianMo = SkillState<LiuShaManTian>;
using SkillShanDianLianMo = SkillState<ShanDianLian>;
using SkillShuangDongXinXingMo = SkillState<ShuangDongXinXing>;
using SkillYaoHuYiHuoMo = SkillState<YaoHuYiHuo>;
using SkillNewQingYunJianMo = SkillState<NewQingYunJian>;
using SkillFeiJianMo = SkillState<Feijian>;
using SkillXinYueFeiWuMo = SkillState<XinYueFeiWu>;
using SkillZhongJiFengBaoCreate = SkillState<QiangLiChongjibo>;

// What every bullet of a hero skill carries; a kind derives its component from it and adds its few fields.
struct Bullet {
    bool bMove = false;  // false: waits, hidden, for its turn in the volley
    float scale = 1;     // taken when it starts
    float speed = 0;
    Vec3 moveDir;
    float angle = 0;      // degrees
    float liveTime = 0;   // seconds of flight
    float delayTime = 0;  // seconds until it starts
    Vec3 createPos;
    int damage = 0;  // before the roll
    float repulse_distance = 0;
    sEcsSkillDamageInfo damageInfo;
    Int4 buffId{};
    Int4 buffPer{};
    int bullet_damageTimes = 0;  // hits left
    int bullet_damageCount = 0;  // hits dealt
    int skillLV = 0;
    int playerID = 0;
};
