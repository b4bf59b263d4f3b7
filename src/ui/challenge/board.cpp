/*
 * Shows a ranking and, on a tap, the equipment of the player who was tapped. showBoard puts ranks
 * 1 to 3 on the podium, the others in the list and the player's own rank in a line of its own,
 * with score words that the caller's function makes. The tap opens UI_PlayerInfoWindow, which asks
 * the server first and keeps the answer in seen, because later taps on single pieces read it
 * again.
 */
#include "ui/challenge/board.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "kit/equipmentInfo.hpp"
#include "kit/kit.hpp"
#include "player/heroView.hpp"

void showBoard(Behaviour& window, Obj board, const FightProxy::RankInfo& info,
               const std::function<ScoreWords(const Ins_rank&)>& wordsOf) {
    auto fill = [&](Obj line, const Ins_rank& player) {
        line["Icon"].pic(player.headImg);
        line["Name"].text(player.name);
        line["Score"].text(wordsOf(player).line);
        line["Rank"].text(player.rank);
    };
    for (int place = 1; place <= 3; place++) {
        // Found by rank and not by index, so the order of rankInfo doesn't matter. A place that
        // nobody holds turns transparent and inert.
        auto* player = itemWith(info.rankInfo, place, &Ins_rank::rank);
        Obj winner = board[join("Top/Rank", place)].alpha(player ? 1 : 0).inert(!player);
        if (!player) continue;
        ScoreWords words = wordsOf(*player);
        winner["Icon"].pic(player->headImg);
        winner["Name"].text(player->name);
        winner["Label"].text(words.label);
        winner["Value"].text(words.value);
        // The tap comes after this call has returned, when info may be gone, so the handler keeps
        // a copy of the player.
        window.onTap(winner, [player = *player] { showPlayer(player); });
    }
    std::vector<Ins_rank> others = info.rankInfo;
    // Works on a copy, as info is const and the podium has these players already.
    std::erase_if(others, [](auto& player) { return player.rank <= 3; });
    board["List"].fill("Viewport/Prefab", others, [&](Obj line, const Ins_rank& player) {
        fill(line, player);
        window.onTap(line, [player] { showPlayer(player); });
    });
    fill(board["Self"], info.selfRank);
    // Has to follow fill, which has just written the number of the rank there.
    if (!info.selfIsHasRank) board["Self/Rank"].text("未上榜");
}

// Another player's equipment, once the server has answered.
struct UI_PlayerInfoWindow : Window<UI_PlayerInfoWindow> {
    Player seen;
    Routine asking;

    void Init(const Ins_rank& player) {
        asking.stop();  // a late answer must not show another player
        asking = InitWindow(player);
    }
    // The player is taken by value: the routine goes on after the wait, when a reference could be
    // dangling.
    Routine InitWindow(Ins_rank player) {
        // Keeps the former player's data out of sight until the answer is there. A failed request
        // closes the window.
        ui["Panel"].alpha(0);
        auto answer = co_await FightProxy::GetUidEquipInfo(player.uid).outcome();
        if (!answer) co_return close();
        seen = std::move(*answer);
        ui["Panel/NameText"].text(player.name);
        ui["Panel/IdText"].text("ID:", player.uid);
        ui["Panel/HeadImage"].pic(player.headImg);
        ui["Panel/HpText"].text(seen.Hp());
        ui["Panel/AtkText"].text(seen.Atk());
        ui["Panel/HeroImage"].pic(seen.CurHero().Mo().imgBig);
        ui["Panel"].alpha(1);
        auto worn = seen.store.GetEquipeds();
        for (int position = 1; position <= 6; position++) {
            // Null for a position where nothing is worn; the cell is then transparent and takes no
            // taps.
            const Ins_Equip* piece = worn.find(E_EquipPositionNew(position));
            Obj cell = ui[join("Panel/Equip", position)].alpha(piece ? 1 : 0).inert(!piece);
            if (piece)
                itemCell(
                    *this, cell, *piece, [this, piece = *piece] { ShowEquipInfoPanel(piece); }, seen);
        }
    }
    void ShowEquipInfoPanel(const Ins_Equip& piece) {
        Obj panel = ui["EquipInfoPanel"].show();
        tellPiece(*this, panel, piece, seen);
        tellEffects(panel, piece, seen);
        // The panel is used again for each piece, so the gem rows of the last one must go first.
        panel["Gem/Content"].clear();
        for (auto& [_, uid] : piece.gemSetSlot)
            if (const Ins_Gem* gem = seen.store.gemStore.find(uid)) {
                Obj row = panel["Gem"].add("GemPrefab");
                row["Icon"].pic(gem->icon());
                row["Content"].text(gem->predicateDesc());
            }
        // Counted after the loop, since slots whose uid is not in the gem store add no row.
        // Without rows the whole part is hidden.
        panel["Gem"].show(panel["Gem/Content"].count() > 0);
    }
};
void showPlayer(const Ins_rank& player) { open<UI_PlayerInfoWindow>(player); }
