/*
 * Turns stacks of items into the short texts that the economy tables store as prizes and costs,
 * picks out the main gates for the tables that grow with the story, and adds the economy's own
 * items. The gate list points into the gate table, so that table has to be filled first and must
 * not change while the list is in use.
 */
#include "content/tables/economy/economy.hpp"
#include "foundation/enums.hpp"

Text give(std::initializer_list<Stack> items) {
    std::string words;
    // An empty list never enters this loop and gives an empty text. A count of 0 is written like
    // any other.
    for (auto [item, count] : items) append(words, ';', item, ',', count);
    return keep(words);
}

std::vector<const sm_gate*> mainGates(const GameConfigData& all) {
    std::vector<const sm_gate*> gates;
    // Both ends are left out: the tutorial itself and the gate 1000 after it. Nothing is sorted
    // here, so the order of the story is simply the order of the table.
    for (const sm_gate& gate : all.gate)
        if (gate.gateId > tutorial && gate.gateId < tutorial + 1000) gates.push_back(&gate);
    return gates;
}

void economyItems(GameConfigData& all) {
    using enum EnumItemType;
    // armamentOrder is missing from this list because the shop adds it, where its description can
    // quote the chance of the draw.
    for (const sm_item& item : {
             sm_item{activityPoint, "活跃度", "🔥", "攒够了可以打开活跃宝箱", int(ActivePoint), 0, 3},
             {carnivalPoint, "狂欢值", "🧨", "攒够了可以打开狂欢宝箱", int(ActivePoint), 0, 3},
             {gemKey, "宝石钥匙", "GemKey", "打开一次普通宝石箱", int(YaoShi), 9999, 3},
             {brightGemKey, "璀璨宝石钥匙", "BrightGemKey", "打开一次璀璨宝石箱", int(YaoShi), 9999, 5},
             {equipKey, "装备钥匙", "EquipKey", "打开一次普通装备箱", int(YaoShi), 9999, 3},
             {brightEquipKey, "璀璨装备钥匙", "BrightEquipKey", "打开一次璀璨装备箱", int(YaoShi), 9999, 5},
             {supplyKey, "补给钥匙", "🔐", "打开补给箱", int(YaoShi), 9999, 4},
             {wheelPoint, "人参果", "Ginseng", "转动幸运转盘时获得，可以兑换奖励", int(RenShenGuo), 9999, 4},
             {wheelTicket, "奖券", "🎫", "转动一次幸运转盘", int(LotteryItem), 9999, 4},
             {cardPoint, "灵蛇果", "SnakeFruit", "翻牌时获得，可以兑换奖励", int(LingSheGuo), 9999, 4},
             {cardTicket, "翻牌券", "🎟️", "翻开一张牌", int(LotteryItem_FlipCard), 9999, 4},
         })
        add(all.item, item.typeId, item);
}
