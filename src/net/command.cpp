#include "net/command.hpp"

#include "config/store/store.hpp"
#include "engine/core/log.hpp"
#include "foundation/eventManager.hpp"
#include "foundation/install.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/serverClock.hpp"
#include "net/sections.hpp"
#include "net/shell.hpp"

namespace {
std::string joined(const std::vector<std::string>& texts, const char* separator) {
    std::string all;
    for (auto& text : texts)
        if (!text.empty()) all += (all.empty() ? "" : separator) + text;
    return all;
}
}  // namespace

Items Rewarded::items(const Player& player) const {
    Items all = ParsItemContentStr_zip(joined(reward, ";"));
    for (const Items& more : {player.store.ParsItemContentStr_equip_zip(joined(reward_equip, ",")),
                              player.store.ParsItemContentStr_gem_zip(joined(reward_Gem, ","))})
        all.insert(all.end(), more.begin(), more.end());
    return all;
}

std::shared_ptr<commandDetail::Sections> commandDetail::readSections(const std::string& reply, bool mayHoldAnything) {
    auto news = std::make_shared<Response<Sections>>();
    try {
        readJson(reply, typeOf<Response<Sections>>, news.get());
    } catch (const BadData&) {
        if (!mayHoldAnything) throw;
        *news = {};
    }
    return {news, &news->result};
}

void commandDetail::takeOver(Player& player, Brings brings, Sections& sections) {
    for (size_t i = 0; i < places.size(); i++) {
        const Field& field = membersOf<Sections>.first[i];
        void* news = reinterpret_cast<char*>(&sections) + field.offset;
        if (brings.mask >> i & 1 && field.type->count(news))
            field.type->take(news, reinterpret_cast<char*>(&player) + places[i]);
    }
}

std::string commandDetail::requestText(const Identity& who, CmdCode command, const std::string& paras) {
    static int sNbr = 0;
    return join("{\"uid\":", toJson(who.uid), ",\"cmd\":", int(command), ",\"paras\":", paras, ",\"ts\":", serverNow(),
                ",\"zoneid\":", who.zoneid, ",\"SN\":", sNbr++, ",\"TK\":", toJson(who.TK),
                ",\"CV\":", toJson(GetVersionName()), "}");
}

std::string commandDetail::foreign(CmdCode command) {
    return join("Not suported cmdcode ", int(command),
                ". Please call the overrided method without parameter uid/zoneid/token.");
}

void commandDetail::warnOfWholeReply(CmdCode command) {
    LogHelper::LogWarning("【", int(command), "】建议给回调返回值提供自定义结构. --tkell");
}

bool endsGame(int refusal) {
    const sm_errmsg* row = config().errmsg.find(refusal);
    return row && row->type == 1;
}

void commandDetail::showRefusal(const RespVo& reply) {
    std::string words = reply.errmsg;
    bool late = ErrCode::err_outtime == reply.err;
    if (late) shell.fatalError("消息超时,或者本地设备时间与现实时间差距较大!");
    if (!GameConfigData::IsReady()) {
        logError("Err[", reply.err, "]:", words, ".");
        if (!words.empty() && !late) shell.fatalError(words);
        return;
    }
    const sm_errmsg* row = config().errmsg.find(reply.err);
    if (!row) return;
    if (words.empty()) words = row->msg;
    if (row->type == 0) shell.warning(words);
    if (row->type == 1 && !late) shell.fatalError(words);
}

void commandDetail::tellFightPower(E_FightPowerChangeReason reason) {
    EventManager::Instance().Fire(ChangeFightPowerEvent{reason});
}
