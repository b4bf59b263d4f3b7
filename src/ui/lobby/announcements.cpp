/*
 * Lists the announcements beside the text of the chosen one. Every choice goes through read(),
 * which stores the id, reports it if it is new and calls news(); changed() then draws both the
 * list and the text from that id.
 */
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "kit/kit.hpp"
#include "net/userProxy.hpp"

// The current announcements. One that is shown counts as read.
struct UI_AnnouncementWindow : Window<UI_AnnouncementWindow> {
    // The id of the open announcement, not its place in the list. 0 means that none is open.
    int chosen = 0;

    void shown() override {
        auto current = UserProxy::GetAnnouncement();
        // The first one opens by itself. An empty list gives 0, which hides title and content.
        read(current.empty() ? 0 : current[0].id);
    }
    void read(int id) {
        chosen = id;
        // Back to the top, or a new text would start where the last one was left.
        scrollTo(ui["Panel/Content"], Point());
        // Neither 0 nor one that was read before is reported, so looking again sends nothing.
        if (id && !contains(me.privateState.announcement_drawed, id)) UserProxy::ReadAnnouncement(id);
        news();
    }
    void changed() override {
        ui["Panel/ScrollView"].fill("Viewport/Prefab", UserProxy::GetAnnouncement(),
                                    [this](Obj row, const UserProxy::AnnouncementVo& each) {
                                        std::string_view name = config().announcement[each.id].name;
                                        row["Text"].text(name);
                                        row["Read"].show(each.id == chosen)["Text"].text(name);
                                        // The open one loses its dot at once, even if its isRead
                                        // isn't set yet.
                                        row["Tips"].show(!each.isRead && each.id != chosen);
                                        onTap(row["ClickImage"], [this, id = each.id] { read(id); });
                                    });
        for (auto part : {"Panel/Title", "Panel/Content"}) ui[part].show(chosen);
        // 0 belongs to no announcement, so it mustn't reach the lookup below.
        if (!chosen) return;
        const sm_announcement& announcement = config().announcement[chosen];
        ui["Panel/Title/TitleText"].text(announcement.name);
        ui["Panel/Content/Viewport/Content/ContentText"].text(announcement.content);
    }
};
