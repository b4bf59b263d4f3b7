// What is told around the fights. "NickName" is the player's name.
#include "content/tables/gates.hpp"
#include "content/tables/tables.hpp"

namespace {
struct Line {
    Text who, words, portrait = "";
};
constexpr int narrator = 5, player = 6;  // staging without a portrait

struct Story {
    int gate, stage;
    std::vector<Line> lines;
};

const std::vector<Story> stories_ = {
    {tutorial, opening,
     {{"旁白", "那一夜，山海之间的灯全灭了。"},
      {"渡娘", "别出声。它们听得见火的声音，却怕火。", "👵"},
      {"渡娘", "这支火枪是守灯人留下的。你提着它走，它会自己找到敌人。", "👵"},
      {"NickName", "我只管走？"},
      {"渡娘", "只管走，别停下。把地上的萤火拾起来，灯会越烧越旺。", "👵"}}},
    {tutorial, ending,
     {{"渡娘", "亮了……渡口的灯亮了！", "👵"}, {"渡娘", "上游还有九盏。孩子，天还没亮呢。", "👵"}}},
    {firstGate, opening,
     {{"村童", "姥姥在唱歌。她以前唱得可好听了。", "👦"},
      {"NickName", "现在呢？"},
      {"村童", "现在，听到歌的人，都走进雾里去了。", "👦"}}},
    {firstGate + 2, opening,
     {{"猎户", "狼王从不追人。它只是绕着你走，一圈，一圈，越来越小。", "🧔"}, {"NickName", "那我就走得比它的圈子快。"}}},
    {firstGate + 2, ending,
     {{"猎户", "它临走前看了一眼灯。你说，狼是不是也怕黑？", "🧔"}}},
    {firstGate + 5, opening,
     {{"老僧", "钟沉下去的时候，寺里一百零八盏灯也跟着沉了。", "🧓"},
      {"老僧", "殿里地方小，施主脚下要勤快些。", "🧓"}}},
    {firstGate + 5, ending, {{"老僧", "听，钟声是干净的了。", "🧓"}}},
    {firstGate + 8, opening,
     {{"旁白", "山顶没有风，也没有光。只有呼吸声。"},
      {"NickName", "原来是你把灯都吃了。"},
      {"吞灯兽", "黑夜太冷了。我只是……想暖一暖。", "boss_3112"}}},
    {firstGate + 8, transformation, {{"吞灯兽", "还不够。还不够暖！", "boss_3113"}, {"NickName", "那就把灯，一盏一盏还回来。"}}},
    {firstGate + 8, ending,
     {{"旁白", "九盏灯从山顶升起，像星星一样落回了各自的地方。"},
      {"渡娘", "天亮了。", "👵"},
      {"旁白", "可是雾里那座塔，好像又高了一层……"}}},
};

// Said while the fight goes on, from a wave on.
struct Call {
    int gate, wave;
    Line line;
};
const Call calls[] = {
    {tutorial, 1, {"渡娘:", "往没有怪物的地方走！", "👵"}},
    {tutorial, 2, {"渡娘:", "别忘了拾起萤火。", "👵"}},
    {tutorial, 4, {"渡娘:", "当心，大家伙来了！", "👵"}},
    {firstGate, 2, {"村童:", "雾里有翅膀的声音！", "👦"}},
    {firstGate, 6, {"村童:", "是姥姥……", "👦"}},
    {firstGate + 1, 3, {"", "池塘边的石头，怎么在动？"}},
    {firstGate + 2, 4, {"猎户:", "它们围上来了，从缝里钻出去！", "🧔"}},
    {firstGate + 3, 4, {"", "伞下面……没有人。"}},
    {firstGate + 4, 4, {"", "会响的竹子不要碰！"}},
    {firstGate + 5, 5, {"老僧:", "子时到了。", "🧓"}},
    {firstGate + 6, 4, {"", "砂子底下有东西。"}},
    {firstGate + 7, 4, {"", "地上结冰了，不能停。"}},
    {firstGate + 8, 5, {"", "山在呼吸。"}},
};
}  // namespace

void stories(GameConfigData& all) {
    for (const Story& story : stories_) {
        std::vector<sm_plot> rows;
        for (const Line& line : story.lines)
            rows.push_back({{.gateId = story.gate, .stage = story.stage, .order = int(rows.size()) + 1,
                             .leftright = line.who == "旁白" ? narrator : line.who == "NickName" ? player : 0, .speakerRes = line.portrait,
                             .dialogue = text(line.who, ':', line.words), .printTime = 0.04f}});
        *all.plot.add(text(story.gate, '-', story.stage)) = rows;
    }
    for (const Call& call : calls) {
        sm_plots row;
        row.id = row.order = int(all.plots.size()) + 1;
        row.gateId = call.gate;
        row.stage = 3;
        row.fireTs = call.wave;
        row.speakerRes = call.line.portrait;
        row.dialogue = text(call.line.who, call.line.words);
        add(all.plots, row.id, row);
    }
}
