// Raises the quality of a piece of equipment. The player chooses the piece first, then what it consumes.
#include <algorithm>
#include <set>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "engine/scene/tween.hpp"
#include "foundation/audioControl.hpp"
#include "kit/kit.hpp"
#include "net/storeProxy.hpp"
#include "player/equipment.hpp"
#include "ui/character/equipment/screen.hpp"

namespace {
// EquipItem1 holds the result and EquipItem2 the chosen piece, which leaves these two.
constexpr const char* places[] = {"EquipItem3", "EquipItem4"};  // for the pieces to be consumed
// The list mixes two kinds of entry: a piece of equipment is known by its uid, while a material
// has none and is known by its typeId.
bool isMaterial(const Ins_Equip& entry) { return entry.uid.empty(); }

// Colours that can be read on a dark ground, one for each frame.
std::string coloured(int quality, std::string_view words) {
    constexpr const char* colors[] = {"e6e2d8", "b5ec8a", "9bd8ff", "dcaaff", "ffe28a", "ff9f8a", "ffb0f0"};
    // Frames count from 1 and the array from 0, so frame 3 gets "9bd8ff". The frame must lie
    // between 1 and 7.
    return join("<color=#", colors[equipFrame(quality) - 1], ">", words, "</color>");
}
}  // namespace

struct UI_EquipmentComposeWindow : Window<UI_EquipmentComposeWindow> {
    Obj panel, info;
    std::vector<Ins_Equip> entries;  // the list. A chosen piece comes first, then what it may consume
    int usable = 0;                  // how many of them can be chosen; the rest is sealed
    bool hasTarget = false;
    // Row 0 is the piece to be raised and can never be consumed, which is why 0 is free to mean an
    // empty place. The length is the number of things the composition needs.
    std::vector<int> chosen;  // for each place the row of what is consumed, or 0

    void created() override {
        panel = ui["Panel"], info = panel["InfoPanel"];
        onTap(panel["btn_Hecheng"], [this] { compose(); });
        onTap(panel["btn_OneKeyHecheng"], [this] { composeAll(); });
    }
    void shown() override { forget(); }
    void forget() {  // drops the choice, and offers all pieces again
        hasTarget = false;
        chosen.clear();
        scrollTo(panel["ScrollView"], Point());
        news();
    }

    void changed() override {
        // Rebuilding entries now would also make the row numbers in chosen point to other things.
        if (hasTarget) return;  // the rows stay in place while the player chooses
        entries = me.store.GetIns_Equips_Compose(E_EquipPositionNew::None);
        // Materials follow the pieces. They can be tapped at this stage too, but chooseTarget()
        // turns them away.
        std::ranges::move(me.store.GetEquip_ComposeMaterial_All(true), std::back_inserter(entries));
        usable = int(entries.size());
        panel["btn_OneKeyHecheng"].grey(!isCanCompose_Onekey(me.store));
        panel["btn_OneKeyHecheng/Tips"].show(isCanCompose_Onekey(me.store));
        for (int i = 1; i <= 4; i++) panel["EquipmentPanel"][join("EquipItem", i)].show()["ItemPrefab"].hide();
        for (auto place : places) panel["EquipmentPanel"][place]["Kind"].hide();
        for (auto part : {"Tip", "0", "1", "2", "3", "Pro"}) info[part].hide();
        info["None"].show();
        showList();
        showChosen();
    }

    void showList() {
        std::set<std::string> rising;
        for (const Ins_Equip& piece : me.store.Equip_Red_CanCompose(E_EquipPositionNew::None)) rising.insert(piece.uid);
        Obj list = panel["ScrollView"].show(!entries.empty());
        // The set is captured by copy, so rows filled after showList() has returned can still use
        // it. The entries are read from the window by row number.
        fillLong(list, "Viewport/Prefab", int(entries.size()), [this, rising](Obj row, int i) {
            const Ins_Equip& entry = entries[i];
            show(row, entry, [this, i] { ChooseItem(i); });
            row["canCompose"].show(!hasTarget && rising.contains(entry.uid));
            bool fits = i < usable;
            // The kind is tested before the uid is turned into a number, because a material has no
            // uid to convert.
            row["Already"].show(fits && !isMaterial(entry) && me.store.Equip_isEquipped(number<int>(entry.uid)));
            row["Seal"].show(!fits);
            row["Choose"].show(isChosen(i));
        });
    }
    void show(Obj cell, const Ins_Equip& entry, Call tapped) {
        // A material is passed as its base type to select the itemCell() for plain items.
        if (isMaterial(entry))
            itemCell(*this, cell, static_cast<const ItemVo&>(entry), std::move(tapped));
        else
            itemCell(*this, cell, entry, std::move(tapped));
    }

    // Row 0 is tested apart: in chosen a 0 stands for an empty place and says nothing about the
    // first row.
    bool isChosen(int row) const { return hasTarget && (!row || contains(chosen, row)); }
    // The marks in the list, the places and the button.
    void showChosen() {
        Obj rows = panel["ScrollView/Viewport/Content"];
        // Only rows that exist already are marked here; showList() sets the same mark when it
        // fills a row.
        for (int i = 0; i < rows.count(); i++) rows.child(i)["Choose"].show(isChosen(i));
        for (size_t place = 0; place < chosen.size() && place < std::size(places); place++) {
            Obj cell = panel["EquipmentPanel"][places[place]]["ItemPrefab"].show(chosen[place]);
            // A tap on a thing in its place acts like a tap on its row, and so takes it out again.
            if (chosen[place]) show(cell, entries[chosen[place]], [this, row = chosen[place]] { ChooseItem(row); });
        }
        panel["btn_Hecheng"].inert(!hasTarget || contains(chosen, 0));
    }

    // What a tap does depends on the state. Without a target it picks one; afterwards row 0 drops
    // the whole choice, a chosen row is released, and another row takes a free place. From {3, 0},
    // tapping 5 gives {3, 5}, then 3 gives {0, 5}, then 7 gives {7, 5}. With no place free, a
    // further row changes nothing.
    void ChooseItem(int row) {
        if (row >= usable) return;
        if (!hasTarget) return chooseTarget(entries[row]);
        if (!row) return forget();
        if (auto* place = itemWith(chosen, row))
            *place = 0;
        else if (auto* free = itemWith(chosen, 0))
            *free = row;
        showChosen();
    }

    void chooseTarget(const Ins_Equip target) {  // a copy: the list that it stands in is replaced
        if (isMaterial(target)) return;
        auto composed = Equip_NewCompose(target);
        // Refused before anything is changed, so the list and the empty choice stay as they were.
        if (!composed) return toast("该装备已达到最高品阶！");
        hasTarget = true;
        // The target must come back as the first entry: ChooseItem(0), isChosen() and compose()
        // all take row 0 for it. What cannot be consumed is added after usable has been counted,
        // and is thereby sealed.
        entries = me.store.equips_compose(target);
        usable = int(entries.size());
        std::ranges::move(me.store.equips_noCompose(target), std::back_inserter(entries));

        Vo_Equip_AttrChange change = GetVo_Equip_AttrChange(target, *composed);
        chosen.assign(change.materialNum, 0);
        Obj cells = panel["EquipmentPanel"];
        // A place beyond the needed number is hidden: if one thing is consumed, EquipItem4
        // disappears.
        for (int place = 0; place < int(std::size(places)); place++)
            cells[places[place]].show(place < change.materialNum)["Kind"].show().pic(
                config().equip_position[target.Mo().position].icon);
        // Set before the result is drawn, from the quality it will have and the piece it is made
        // of.
        composed->gemSetSlot = slotsAt(composed->qual, target);
        itemCell(*this, cells["EquipItem1/ItemPrefab"].show(), *composed);
        itemCell(*this, cells["EquipItem2/ItemPrefab"].show(), target, [this] { ChooseItem(0); });
        explain(target, change);
        showList();
        scrollTo(panel["ScrollView"], Point());
        showChosen();
    }

    void explain(const Ins_Equip& target, const Vo_Equip_AttrChange& change) {
        info["None"].hide();
        Obj tip = info["Tip"].show(), position = tip["Position"];
        // The need is told in one of two ways: by the coloured name of the required equipment, or
        // by the icon of the position in a frame of the required quality.
        bool sameKind = change.isSameKind();
        std::string what = sameKind ? coloured(change.materialQual, change.materialName + change.addNum) : "";
        tip["Num"].text(change.materialNum, "个   ", what);
        quality(position.show(!sameKind), equipFrame(change.materialQual));
        position["Icon"].pic(config().equip_position[target.Mo().position].icon);
        position["txt"].text(change.addNum);
        std::string_view source = composeMissing(target).source;
        tip["Source"].show(!source.empty()).text(source);
        // There are four rows. With two attributes, rows "0" and "1" are filled and the others
        // hidden; a fifth attribute would not be shown.
        for (size_t i = 0; i < 4; i++) {
            Obj row = info[join(i)].show(i < change.attrs.size());
            if (i >= change.attrs.size()) continue;
            const AttrVo& attribute = change.attrs[i];
            row["oldText"].text(GetName(attribute.type), "   ", attribute.val);
            row["newText"].text(attribute.lastVal);
        }
        info["Pro"].show(!change.predicateDesc.empty()).text(change.predicateDesc);
    }

    Routine compose() {
        Busy busy(panel);
        std::string pieces, materials;
        // The button is inert while chosen holds a 0, so no row here is the target itself. Pieces
        // go by uid and materials by typeId, each kind in a list of its own: pieces 17 and 23 give
        // "17,23" and leave the materials empty.
        for (int row : chosen) {
            const Ins_Equip& entry = entries[row];
            std::string& ids = isMaterial(entry) ? materials : pieces;
            ids += (ids.empty() ? "" : ",") + (isMaterial(entry) ? join(entry.typeId) : entry.uid);
        }
        int target = number<int>(entries[0].uid);
        co_await StoreProxy::Equip_Compose(target, pieces, materials);
        // Told before the animations, so that the other window need not wait for them.
        tell(&UI_EquipmentNewWindow::InitAnimation);
        busy.keepColours();  // nobody waits any longer
        Obj places = panel["EquipmentPanel"], result = places["EquipItem1"], rays = result["Rays"];
        co_await play(places, "Hecheng");
        if (panel.visible()) UIAudioManager::PlayUISound("shengji");  // the player may have gone on
        // Not awaited, so the swelling runs together with the flare.
        play(result["ItemPrefab"], "swelling");
        co_await play(rays.show(), "flare");
        rays.hide();
        // Must come last: while hasTarget is set, changed() leaves the cells alone, and a change
        // in the store cannot clear them in the middle of the animation.
        forget();
    }

    Routine composeAll() {
        // The button is only greyed and not made inert, so it can be tapped when there is nothing
        // to do.
        if (!isCanCompose_Onekey(me.store)) co_return toast("没有可一键合成的装备！");
        Busy busy(panel["btn_OneKeyHecheng"]);
        StoreProxy::OnekeyCompose_ret reply = co_await StoreProxy::Equip_OnekeyCompose();
        tell(&UI_EquipmentNewWindow::InitAnimation);
        forget();
        Items made;
        // The reply names the new pieces by uid only. They are looked up in the store, and one
        // that is not found there is left out of the display.
        for (int uid : reply.composeEquip)
            if (const Ins_Equip* piece = me.store.equip.find(uid)) made.push_back(*piece);
        showRewards(made);
    }
};
