/*
 * Binds the switches to the global settings behind them and opens the privacy page and the
 * feedback window. Each table row pairs a reader with a writer, so another setting needs only a
 * row and a control of that name.
 */
#include "battle/controller/waves.hpp"
#include "foundation/audioControl.hpp"
#include "foundation/showFps.hpp"
#include "kit/webPages.hpp"
#include "kit/windows.hpp"

namespace {
struct Switch {
    const char* control;
    bool (*isOn)();
    void (*turn)(bool on);
};
// Both functions speak of "on", so mute and skip are negated: Sound on means mute false.
constexpr Switch switches[] = {
    {"Sound", [] { return !SharedStaticAudioControl::GetSoundMute(); },
     [](bool on) { SharedStaticAudioControl::SetSoundMute(!on); }},
    {"Music", [] { return !SharedStaticAudioControl::GetMusicMute(); },
     [](bool on) { SharedStaticAudioControl::SetMusicMute(!on); }},
    {"Story", [] { return !storySkip; }, [](bool on) { storySkip = !on; }},
    {"Fps", [] { return ShowFPS::showFps; }, [](bool on) { ShowFPS::showFps = on; }},
};
}  // namespace

struct UI_SettingWindow : Window<UI_SettingWindow> {
    void created() override {
        for (const Switch& each : switches) {
            // The value is set before onChange is attached, so showing the present state does not
            // call turn.
            Obj toggle = ui["Panel"][each.control]["Switch"].value(each.isOn());
            onChange(toggle, [toggle, turn = each.turn] { turn(toggle.value() > 0); });
        }
        for (auto page : {"AgreementButton", "PersonalButton"}) onTap(ui["Panel"][page], openPrivacyPage);
        onTap(ui["Panel/FeedbackButton"], [] { openWindow("UI_BugReportWindow"); });
    }
};
