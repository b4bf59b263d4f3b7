// Shows what boxes and eggs held.
#include <algorithm>

#include "config/store/store.hpp"
#include "engine/scene/tween.hpp"
#include "foundation/audioControl.hpp"
#include "kit/kit.hpp"

static constexpr float seen = 0.8f;  // seconds until a tap closes the window: who taps on would miss the last prize

// One box opens, or an egg. The colour of the light tells how good its prize is before one sees it.
struct UI_BoxRewardShowWindow : PopUp<UI_BoxRewardShowWindow> {
    // Kept as a member so that Init() can stop a run that is still going before it starts the
    // next.
    Routine opening;
    Obj prize, rays;  // no rays: it isn't rare

    Answer<> Init(const ItemVo& item, Picture box, Picture sign) {
        UIAudioManager::PlayUISound("kaibaoxiang");
        bool hatched = EnumItemType::Pet == item.ItemType();
        Obj tile = ui["Panel/OnePanel/Item0"].show(!hatched), pet = ui["Panel/OnePanel/Pet"].show(hatched);
        prize = hatched ? pet : tile;
        itemCell(*this, prize, item);
        std::string light = lightOf(item);
        if (!hatched) tile.dress(light);
        ui["AnimatorPanel/Light/Rise"].color(light);
        // An empty Obj stands for no rays. OverOpenBox() shows and plays whatever is in here, so
        // it needs no case for common prizes.
        rays = isRare(item) ? ui["AnimatorPanel/Rays"].color(light) : Obj();
        ui["Panel/OnePanel/NameText"].text(item.name());
        ui["Panel/OnePanel/SkillText"].text(hatched ? config().pet_skills[petOf(item).skillId()].desc : Text());
        ui["AnimatorPanel/OpenBox1"].pic(box)["Sign"].show().pic(sign);
        opening.stop();
        opening = OverOpenBox();
        return closed;
    }
    Routine OverOpenBox() {
        constexpr float shaking = 0.3f, glowing = 1.2f;  // the lid opens with the melody
        Obj box = ui["AnimatorPanel/OpenBox1"];
        // Init() has filled the panel already, so it must be out of sight until the lid is open,
        // or the prize would show too early.
        ui["Panel"].hide();
        for (auto light : {"Light", "Rays"}) ui["AnimatorPanel"][light].hide();
        play(box, "shaking");
        co_await wait(shaking);
        // The open box is found by name: a picture "A" is followed by "OpenA", so a closed box
        // needs a partner named like this.
        box.pic(join("Open", nameOf(box.picture())))["Sign"].hide();
        // The wait is as long as the shaking itself, so the last step of that may still be due;
        // turn(0) sets the box upright in either case.
        play(box.turn(0), "swelling");
        play(ui["AnimatorPanel/Light"].show(), "flash");
        co_await wait(glowing);
        ui["Panel"].show();
        ui["Panel/ClickImage"].hide();
        play(rays.show(), "flash");
        play(prize, "jiesuo");
        UIAudioManager::PlayUISound("jiesuo");
        co_await wait(seen);
        ui["Panel/ClickImage"].show();
    }
};

// Ten cards turn one after another, good ones more slowly.
struct UI_RewardShowWindow : PopUp<UI_RewardShowWindow> {
    Items rewards;
    Routine revealing;

    // Anything but gems and equipment counts as good whatever its quality. Those two need more
    // than 3: a gem of quality 3 gets the bad card, one of quality 4 the good one.
    static bool isGood(const ItemVo& item) {
        auto kind = EnumItemType(item.ItemType());
        return item.qual() > 3 || (kind != EnumItemType::Gem && kind != EnumItemType::Equip);
    }
    Answer<> Init(const Items& drawn) {
        // ShowReward() reads the items between its waits, when the caller's list may be gone, so
        // the window keeps a copy. Cards and lights are made in the same order, so index i means
        // the same prize in all three.
        rewards = drawn;
        UIAudioManager::PlayUISound("kaibaoxiang");
        ui["Panel/ClickImage"].hide();
        Obj cards = ui["Panel/ParentPanel"], lights = ui["Panel/Lights"];
        cards.clear(), lights.clear();
        for (const ItemVo& item : rewards) {
            Obj card = ui[isGood(item) ? "Panel/PrefabGood" : "Panel/PrefabBad"].copy(cards).show();
            itemCell(*this, card["Icon"], item);
            Obj light = ui["Panel/PrefabLight"].copy(lights).show();
            light["Halo"].dress(lightOf(item));
            light["Rays"].color(lightOf(item));
        }
        revealing.stop();
        revealing = ShowReward();
        return closed;
    }
    Routine ShowReward() {
        Obj cards = ui["Panel/ParentPanel"], lights = ui["Panel/Lights"];
        for (int i = 0; i < cards.count(); i++) cards.child(i).alpha(0);
        for (int i = 0; i < cards.count(); i++) {
            play(cards.child(i).alpha(1), "appear");
            co_await wait(0.1f);
        }
        for (int i = 0; i < cards.count(); i++) {
            // The turn takes 0.3 seconds but isn't awaited here, so the next card starts after 0.1
            // while this one is still moving. Only a last card that isn't rare waits for it.
            Answer<> turned = play(cards.child(i), "Open");
            play(lights.child(i)["Halo"].show(), "flash");
            co_await wait(0.1f);
            // A rare prize holds up the cards behind it. If it is the last one, these 1.1 seconds
            // also outlast its turn and the time in `seen`, so it needs no further wait.
            if (isRare(rewards[i])) {
                play(lights.child(i)["Rays"].show(), "flash");
                UIAudioManager::PlayUISound("jiesuo");
                co_await wait(1.1f);
            } else if (i + 1 == cards.count()) {
                co_await turned;
                co_await wait(seen);
            }
            if (me.heros.GetRoleCardUnlockHero(rewards[i])) co_await showUnlocks();  // the hero himself
        }
        ui["Panel/ClickImage"].show();
    }
};

Answer<> reveal(Items drawn, Picture box, Picture sign) {
    if (drawn.empty()) co_return;
    // Shared by all calls. The loop checks again after each wait, since another waiting call may
    // have opened its window in the meantime.
    static std::optional<Answer<>> last;
    while (last && last->open()) co_await *last;  // one after another
    // Stored before it is awaited, so that a call that comes in now finds this window open and
    // queues behind it. Several prizes go without the box and sign pictures.
    last =
        drawn.size() == 1 ? open<UI_BoxRewardShowWindow>(drawn.front(), box, sign) : open<UI_RewardShowWindow>(drawn);
    co_await *last;
    co_await showUnlocks();
}
