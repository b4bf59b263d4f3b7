#pragma once
// The design data of the whole game. This includes the header of every record, so only source files include it. Headers
// declare the one record that they need.
//
//     config().monster[1101].speed                            a miss is logged and gives the one empty row
//     config().equip_levelupgrade(rarity, qual, pos, level)   a composite key
//     if (auto* row = config().skills.find(id)) …             a silent probe
//     for (const sm_gate& gate : config().gate) …             in the order of the file
#include <memory>

#include "config/battle/box.hpp"
#include "config/battle/buff.hpp"
#include "config/battle/evolve.hpp"
#include "config/battle/gate.hpp"
#include "config/battle/globalSettings.hpp"
#include "config/battle/guide.hpp"
#include "config/battle/monster.hpp"
#include "config/battle/predicate.hpp"
#include "config/battle/skill.hpp"
#include "config/battle/story.hpp"
#include "config/battle/system.hpp"
#include "config/battle/unlock.hpp"
#include "config/battle/wave.hpp"
#include "config/character/equip.hpp"
#include "config/character/gem.hpp"
#include "config/character/hero.hpp"
#include "config/character/pet.hpp"
#include "config/economy/activity.hpp"
#include "config/economy/glc2.hpp"
#include "config/economy/item.hpp"
#include "config/economy/lottery.hpp"
#include "config/economy/rank.hpp"
#include "config/economy/recharge.hpp"
#include "config/economy/shop.hpp"
#include "config/economy/task.hpp"
#include "config/store/table.hpp"

// The entries of the packed file, in its order.
struct GameConfigData {
    RECORD(GameConfigData);
    FIELD(sm_globalsettings, globalsettings);
    FIELD(sm_glc2, glc2);
    FIELD(Text, ver);  // a decimal number that changes with the content: a fight saved under another one is dropped
    FIELD(TextTable<sm_localtexts>, localtexts);
    FIELD(Table<sm_service_schedule>, service_schedule);
    FIELD(Table<sm_battleItem>, battleItem);
    FIELD(Table<sm_item>, item);
    FIELD(TextTable<sm_clientVersionHistory>, clientVersionHistory);
    FIELD(Table<sm_errmsg>, errmsg);
    FIELD(Table<sm_skills>, skills);
    FIELD(ListTable<sm_waves>, waves);
    FIELD(Table<sm_monster>, monster);
    FIELD(Table<sm_activity_day7>, activity_day7);
    FIELD(Table<sm_gate>, gate);
    FIELD(Table<sm_gate_levelexp>, gate_levelexp);
    FIELD(Table<sm_battleBox>, battleBox);
    FIELD(Table<sm_hero>, hero);
    FIELD(Table<sm_equip_position>, equip_position);
    FIELD(TextTable<sm_equip_levelupgrade>, equip_levelupgrade);
    FIELD(Table<sm_shop_gategift>, shop_gategift);
    FIELD(Table<sm_shop_daily>, shop_daily);
    FIELD(Table<sm_shop_cash>, shop_cash);
    FIELD(Table<sm_shop_gold>, shop_gold);
    FIELD(Table<sm_shop_supply>, shop_supply);
    FIELD(Table<sm_predicate>, predicate);
    FIELD(Table<sm_shop_junbei>, shop_junbei);
    FIELD(Table<sm_evolve>, evolve);
    FIELD(Table<sm_active_day7_accumulate>, active_day7_accumulate);
    FIELD(TextTable<std::vector<sm_plot>>, plot);
    FIELD(Table<sm_buff>, buff);
    FIELD(Table<sm_monster_Skill>, monster_Skill);
    FIELD(Table<sm_gem>, gem);
    FIELD(ListTable<sm_gate_sbox>, gate_sbox);
    FIELD(Table<sm_achieve_new>, achieve_new);
    FIELD(Table<sm_wave_event>, wave_event);
    FIELD(Table<sm_heroattr>, heroattr);
    FIELD(Table<sm_plots>, plots);
    FIELD(Table<sm_shop_box>, shop_box);
    FIELD(Table<sm_shop_monthcard>, shop_monthcard);
    FIELD(TextTable<sm_activepointreward>, activepointreward);
    FIELD(Table<sm_activeTask>, activeTask);
    FIELD(ListTable<sm_activeTask_type>, activeTask_type);
    FIELD(Table<sm_activity>, activity);
    FIELD(Table<sm_announcement>, announcement);
    FIELD(Table<sm_rank_fightpowerreward>, rank_fightpowerreward);
    FIELD(Table<sm_rank_passgatereward>, rank_passgatereward);
    FIELD(Table<sm_player_level>, player_level);
    FIELD(Table<sm_item_2023_box>, item_2023_box);
    FIELD(ListTable<sm_heroType_typeId>, heroType_typeId);
    FIELD(Table<sm_token_gift>, token_gift);
    FIELD(TextTable<sm_token_publicgift>, token_publicgift);
    FIELD(Table<sm_fun_unlock>, fun_unlock);
    FIELD(Table<sm_firstrecharge_reward>, firstrecharge_reward);
    FIELD(Table<sm_accumulaterecharge>, accumulaterecharge);
    FIELD(Table<sm_subfun_unlock>, subfun_unlock);
    FIELD(Table<sm_shop>, shop);
    FIELD(Table<sm_activity_lottery_tree>, activity_lottery_tree);
    FIELD(Table<sm_activity_lotterynum_accumulate>, activity_lotterynum_accumulate);
    FIELD(Table<sm_activity_lotteryitem_exchange>, activity_lotteryitem_exchange);
    FIELD(Table<sm_activity_promopackinfo>, activity_promopackinfo);
    FIELD(ListTable<sm_activity_promopackinfo_type>, activity_promopackinfo_type);
    FIELD(Table<sm_activity_battlepass>, activity_battlepass);
    FIELD(ListTable<sm_activity_battlepass_type>, activity_battlepass_type);
    FIELD(Table<sm_equip>, equip);
    FIELD(Table<sm_gem_slotposition>, gem_slotposition);
    FIELD(Table<sm_equip_compose>, equip_compose);
    FIELD(Table<sm_equip_suit>, equip_suit);
    FIELD(Table<sm_activity_day7sign_newplayer>, activity_day7sign_newplayer);
    FIELD(TextTable<sm_equip_power>, equip_power);
    FIELD(TextTable<sm_guide>, guide);
    FIELD(Table<sm_activity_onlinegift>, activity_onlinegift);
    FIELD(Table<sm_activity_cashmall>, activity_cashmall);
    FIELD(Table<sm_activity_flipCardLottery_lineIds>, activity_flipCardLottery_lineIds);
    FIELD(Table<sm_activity_flipcardlottery_grandreward>, activity_flipcardlottery_grandreward);
    FIELD(Table<sm_activity_flipcardlottery_accumulate>, activity_flipcardlottery_accumulate);
    FIELD(Table<sm_activity_flipcardlottery_exchange>, activity_flipcardlottery_exchange);
    FIELD(Table<sm_worldboss_rankreward>, worldboss_rankreward);
    FIELD(ListTable<sm_worldboss_demagereward>, worldboss_demagereward);
    FIELD(Table<sm_pet>, pet);
    FIELD(TextTable<sm_pet_exploreoutput>, pet_exploreoutput);
    FIELD(TextTable<sm_pet_levelupgrade>, pet_levelupgrade);
    FIELD(Table<sm_pet_compose>, pet_compose);
    FIELD(Table<sm_pet_egg>, pet_egg);
    FIELD(TextTable<sm_pet_area_level>, pet_area_level);
    FIELD(ListTable<sm_pet_area>, pet_area);
    FIELD(TextTable<sm_pet_attr>, pet_attr);
    FIELD(Table<sm_worldboss_turnnum>, worldboss_turnnum);
    FIELD(Table<sm_pet_skills>, pet_skills);

    static bool IsReady();
    // Takes an unpacked file and makes it the loaded store. One that can't be read throws BadData and changes nothing.
    static void InitMsgp(std::string file);
};

// The loaded store, or an empty one.
const GameConfigData& config();

// InitMsgp in two steps, since reading takes longer than a frame.
struct ConfigFile {
    explicit ConfigFile(std::string bytes);  // on any thread. Throws BadData
    std::string bytes;                       // the rows' texts are views into it
    GameConfigData data;
    bool any;  // a file that holds nil leaves no store
};
// Rows and texts of earlier stores stay valid, since windows and fights may hold them.
void useConfig(std::unique_ptr<ConfigFile>);
void loadDesignTables();  // those that came with the game; throws when they are missing
