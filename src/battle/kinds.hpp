#pragma once
// The numbered kinds of a fight. Config tables and requests carry the numbers.
// Those of buffs, modes and hit types are in foundation/enums.hpp.

// Skills by their id without its last three digits.
enum eSkillType : int {
    SkillNone = 0,
    JinGuBang = 5001,          // golden staff
    QingYunJian = 5002,        // blue cloud sword
    QingZhuan = 6001,          // grey brick
    ZuanXinDing = 6002,        // heart drill
    ShenHuoZhao = 6003,        // sacred fire cover
    QianKunQuan = 6004,        // heaven and earth ring
    BaoZhu = 6005,             // firecracker
    ZhanLongJue = 6006,        // dragon slash
    YanHuoZhu = 6007,          // fireworks
    FengHuoLun = 6008,         // wind and fire wheels
    ShanDian = 6009,           // lightning
    MoZhang = 6010,            // magic staff
    HuoJianQiang = 6011,       // fire lance
    BingZhui = 6012,           // ice cone
    BingZhui2 = 60121,         // ice cone, second form
    BingFengBao = 6013,        // ice storm
    XiGuaZhaDan = 6014,        // watermelon bomb
    LiuShaManTian = 6015,      // sand storm
    ShanDianLian = 6016,       // chain lightning
    ShuangDongXinXing = 6017,  // frost star
    YaoHuYiHuo = 6018,         // fox fire
    NewQingYunJian = 6019,     // blue cloud sword, new form
    NewQingYunJian2 = 6020,
    Feijian = 6021,            // flying sword
    XinYueFeiWu = 6022,        // dancing crescents
    JinBi = 8001,              // gold at once
    JiTui = 8002,              // chicken leg: heals at once
    ZhaDan = 8003,             // bomb
    QiangLiChongjibo = 10001,  // shock wave
};

// Those of pets.
enum ePetSkillType : int {
    TanSheLianHua = 10101,  // lotus that bounces
    BingCi = 10102,         // ice thorn
    XuanFeng = 10201,       // whirlwind
};

enum eEffectType : int {
    EffectCommon = 0,
    QingZhuanEffect = 1,
    ZuanXinDingEffect = 2,
    ShenHuoZhaoEffect = 3,
    ShenHuoZhao6Effect = 4,
    QingYunJianEffect = 5,
    BaoZhuEffect = 6,
    YanHuoZhuEffect = 7,
    FengHuoLunEffect = 8,
    QingZhuanPoSuiEffect = 9,  // the brick breaks
    HuoJianQiangEffect = 10,
    ZhanLongJueEffect = 11,
    JinGuBangEffect = 12,
    ShanDianEffect = 13,
    BingZhuiEffect = 14,
    BaoZhu6Effect = 15,
    LanternEffect = 16,  // a thrown one goes off
    BOSSCreate = 100,
};

// clang-format off
enum eDroppedItemType : int {
    DropNone = 0,
    Gold1 = 1, Gold2 = 2, Gold3 = 3,
    SupplyGold1 = 4, SupplyGold2 = 5, SupplyGold3 = 6,
    ExpGem1 = 7, ExpGem2 = 8, ExpGem3 = 9, ExpGem4 = 10,
    Magnet = 11, Bomb = 12, ChickenLeg = 13,
    woodBox = 101, GoldBox = 102, SkillBox = 103,
    WeaponBag = 201, ArmorBag = 202, NecklaceBag = 203, BeltBag = 204, GloveBag = 205, BootsBag = 206,
    BlueprintBag = 301,
    TotalGem = 999,
};
// clang-format on

constexpr bool IsBox(int item) { return item > 100; }  // is opened, not used up at once
constexpr bool isGold(int item) { return item >= Gold1 && item <= Gold3; }
constexpr bool isGem(int item) { return item >= ExpGem1 && item <= ExpGem4; }
constexpr bool isEquipmentBag(int item) { return item >= WeaponBag && item <= BootsBag; }

// Thump is a heavy hit, Seckill an instant kill.
enum eDamageType : int { Common = 0, AddHP = 1, Thump = 2, HolyAttack = 3, Seckill = 4 };

// PutupItem: something is picked up.
enum eAudioType : int { AudioNone = 0, PlaySkill = 1, BeAttackSound = 2, DropItem = 3, PutupItem = 4 };

// clang-format off
enum eMonoEventType : int {
    EventNone = 0, EventExp = 1, EventGold = 2, EventItem = 3, EventHp = 4, EventBossHp = 5, EventGetItem = 6,
    EventKillMonster = 7, EventLoadBattleFinish = 8,
};
// clang-format on

enum MonsterType : int {
    SmallMonster = 1,
    BigMonster = 2,
    Boss = 3,
    Runner = 4,
    CastAndVanish = 5,
    SelfExploding = 6,
    LeftAlone = 8,  // unused: some flying swords and blades don't aim at it
    WoodBoxMonster = 101
};

// The shape of the ground: the thousands of the number of its picture.
enum eMapType : int {
    NotLaid = 0,
    OpenField = 1,
    UprightStrip = 2,
    ClosedArena = 3,
    FlatStrip = 4,  // endless to left and right
    HighStrip = 5,  // the same, with more room upwards
};

// Some bosses transform: the first form can't die, and gives way to the second.
enum eBossForm : int { OnlyForm = 0, FirstForm = 1, SecondForm = 2 };

// Mechanisms of the ground: fire spout, altar, gold mine.
enum eJiGuanType : int { JiGuanNone = 0, PenHuo = 1, JiTan = 2, JinKuang = 3 };
