// What lies on the ground of a fight, by the kinds that the fight knows.
#include "content/tables/items.hpp"

// The rows are added to tables that may already hold others, keyed by typeId, so a number has to
// stay unique within its table.
void drops(GameConfigData& all) {
    for (const sm_battleItem& item : {
             sm_battleItem{1, "铜钱", "🪙", "几枚铜钱", 5}, {2, "银锭", "SilverIngot", "一小袋银子", 60}, {3, "金元宝", "Ingot", "沉甸甸的元宝", 200},
             // Prizes of the gold box, multiplied by the gate's goldBujiBox.
             {4, "小钱袋", "👛", "轻轻一晃，叮当响", 4}, {5, "大钱袋", "💰", "要用两只手提", 7}, {6, "聚宝盆", "TreasureBowl", "倒了好一会儿才倒空", 15},
             {7, "萤火", "Exp1", "一点经验", 1}, {8, "流萤", "Exp2", "三点经验", 3}, {9, "灯芯", "Exp3", "十点经验", 10}, {10, "长明灯", "Exp4", "五十点经验", 50},
             {11, "磁石", "🧲", "吸来地上所有的经验和金币", 0}, {12, "轰天雷", "💣", "炸飞屏幕上的怪物", 0},
             {13, "鸡腿", "🍗", "恢复两成生命", 20},
         })
        add(all.battleItem, item.typeId, item);

    // The text for the last box is built here, one "blueprint:weight" entry for each position, so
    // a new position enters the bag by itself. The first four positions weigh 17 and later ones
    // 16; six positions make 4 * 17 + 2 * 16 = 100, any other count does not.
    std::string blueprints;
    for (int position = 1; position <= positions; position++)
        append(blueprints, ',', blueprint(position), ':', position <= 4 ? 17 : 16);
    // The wooden box's weights add up to 100, and so does each half of the gold box around the
    // bar: 93 + 7 and 60 + 30 + 10. The string of blueprints ends with this function, so its row
    // takes the text from keep.
    for (const sm_battleBox& box : {
             sm_battleBox{.typeId = 101, .name = "木箱", .icon = "📦", .extends = "2:35,13:25,11:15,12:10,9:15"},
             sm_battleBox{.typeId = 102, .name = "金宝箱", .icon = "🎁", .extends = "1:93,5:7|4:60,5:30,6:10"},
             sm_battleBox{.typeId = 103, .name = "技能宝箱", .icon = "Chest", .extends = "1:70:50:150,3:25:100:250,5:5:300:500"},
             sm_battleBox{.typeId = 301, .name = "图纸袋", .icon = "📜", .extends = keep(blueprints)},
         })
        add(all.battleBox, box.typeId, box);
}
