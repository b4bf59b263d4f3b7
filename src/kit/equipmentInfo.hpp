#pragma once
// Explains an item: in a few words beside the tapped cell, or everything about a piece of equipment.
#include "kit/windows.hpp"
#include "player/player.hpp"

// Other panels show the same, in controls of the same names.
void tellPiece(Behaviour&, Obj panel, const Ins_Equip&, const Player& owner = mine());  // name, level, what it gives
// What its qualities and its set do, and how much better than the worn piece it can become.
void tellEffects(Obj panel, const Ins_Equip&, const Player& owner = mine());

void showContents(const Items& pack, Obj gift);  // what it holds while it is closed, below it

struct UI_EquipmentInfoWindow : Window<UI_EquipmentInfoWindow> {
    void created() override;
    void Init(const ItemVo&, Obj tapped);
    void Init(const Ins_Equip&, Obj tapped);

private:
    Obj EquipInfoPanel, ItemPanel;
};
