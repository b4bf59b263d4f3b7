#include "app/kit/kit.hpp"
#include "config/store/store.hpp"
#include "net/userProxy.hpp"

// What the makers have to say at this moment. One that is shown counts as read.
struct UI_AnnouncementWindow : Window<UI_AnnouncementWindow> {
    void shown() override {
        auto current = UserProxy::GetAnnouncement();
        ui["Panel/ScrollView"].fill("Viewport/Prefab", current, [this](Obj row, const AnnouncementVo& each) {
            std::string_view name = config().announcement[each.id].name;
            row["Text"].text(name);
            row["Read/Text"].text(name);
            row["Tips"].show(!each.isRead);
            onTap(row["ClickImage"], [this, row, id = each.id] {
                row["Tips"].hide();
                read(row, id);
            });
        });
        ui["Panel/Title"].show(!current.empty());
        ui["Panel/Content"].show(!current.empty());
        if (!current.empty()) read(ui["Panel/ScrollView/Viewport/Content"].child(0), current[0].id);
    }
    void read(Obj row, int id) {
        Obj rows = row.parent();
        for (int i = 0; i < rows.count(); i++) rows.child(i)["Read"].show(rows.child(i) == row);
        const sm_announcement& announcement = config().announcement[id];
        ui["Panel/Title/TitleText"].text(announcement.name);
        ui["Panel/Content/Viewport/Content/ContentText"].text(announcement.content);
        scrollTo(ui["Panel/Content"], Point());
        if (!std::ranges::count(me.privateState.announcement_drawed, id)) UserProxy::ReadAnnouncement(id);
    }
};
