// The stories around the fights.
#include "content/tables/gates.hpp"
#include "content/tables/tables.hpp"

namespace {
// One spoken line, used both for the scenes around a fight and for the calls during it. The
// members with defaults come last, so that most rows need only a speaker and words; a row that
// skips some of them names its members instead.
struct Line {
    Text who, words, portrait = "";
    bool isLoud = false;  // appears at once, and the speaker shakes
    Text view = "";       // from here on, in place of the gate's
};
// Written to leftright as they stand.
constexpr int left = 1, right = 2, narrator = 5;  // where the speakers stand: the heroine is on the right
// stories() finds her lines by comparing with this name. It gives them the right side and her
// portrait, so her rows leave the portrait empty.
const Text heroine = "阿灯";                      // the tale is hers, whoever fights

// One scene. Gate and stage together make its key in all.plot, so a pair should occur only once in
// the list.
struct Story {
    int gate, stage;
    // In the order of speaking, which also gives each row its number.
    std::vector<Line> lines;
};

// The names stand without a colon here, as stories() adds it. A scene needs no entry if nothing is
// said: some gates have only an ending, others none at all.
const std::vector<Story> allStories = {
    {tutorial, opening,
     {{"旁白", "渡口的灯，也快灭了。"},
      {"渡娘", "别出声。\n黑夜里的东西，听见声音就会找来。", "Ferrywoman_Big"},
      {"渡娘", "你师父守灯人，留下了这杆火尖枪。\n你提着灯走，它会自己找到敌人。", "Ferrywoman_Big"},
      {heroine, "我只管走？"},
      {"渡娘", "只管走，别停下。\n地上发亮的，都拾起来，灯会越烧越旺。", "Ferrywoman_Big"}}},
    {tutorial, ending,
     {{"渡娘", "亮了……渡口的灯亮了！", "Ferrywoman_Big"}, {"渡娘", "姥姥逃回上游去了，那边还有九盏灯。\n孩子，天还没亮呢。", "Ferrywoman_Big"}}},
    {firstGate, opening,
     {{"村童", "姥姥回来了，又在唱歌。\n她以前唱得可好听了。", "Child_Big"},
      {heroine, "现在呢？"},
      {"村童", "现在，听到歌的人，都走进雾里去了。", "Child_Big"}}},
    {firstGate, ending,
     {{"村童", "雾散了。走进去的人，一个个回来了。", "Child_Big"}, {"村童", "你听。姥姥又唱得那么好听了。", "Child_Big"}}},
    {firstGate + 2, opening,
     {{"猎户", "狼王不急着咬人。\n它先绕着你走，一圈，一圈，越来越小。", "Hunter_Big"}, {heroine, "那我就在圈子合上之前走出去。"}}},
    {firstGate + 2, ending,
     {{"猎户", "它临走前看了一眼灯。\n你说，狼是不是也怕黑？", "Hunter_Big"}}},
    {firstGate + 4, meeting,
     {{"千丝蛛母", "谁踩了我的丝？……哦，是一盏会走路的灯。", "boss_3108"}, {heroine, "把村里人放下来。"}}},
    {firstGate + 4, farewell,
     {{"千丝蛛母", "丝断了也好。绷了这么久，我也听不见风了。", "boss_3108"}}},
    {firstGate + 4, ending, {{"旁白", "茧一个个落下来。里面有人在打呼噜。"}}},
    {firstGate + 5, opening,
     {{"老僧", "钟沉下去那夜，寺里的长明灯也灭了。", "Monk_Big"},
      {"老僧", "守灯人来借过宿。\n他没带枪，只抱着一件厚棉袄。", "Monk_Big"},
      {"老僧", "殿里地方小，施主脚下要勤快些。", "Monk_Big"}}},
    {firstGate + 5, ending, {{"老僧", "听，这回的钟声是暖的。", "Monk_Big"}}},
    {firstGate + 8, opening,
     {{.who = "旁白", .words = "山顶没有风，也没有灯。只有呼吸声。", .view = "Summit"},
      {heroine, "原来是你把火都吃了。"},
      {"吞灯兽", "黑夜太冷了。我只是……想暖一暖。", "boss_3112"}}},
    {firstGate + 8, transformation, {{"吞灯兽", "还不够。还不够暖！", "boss_3113", true}, {heroine, "火不是吞下去才暖的。"}}},
    {firstGate + 8, ending,
     {{.who = "旁白", .words = "最后一盏灯亮了。\n吞灯兽缩成小小一团，靠着灯睡着了。", .view = "View_11009"},
      {"旁白", "灯影里坐着守灯人。\n他给它盖上棉袄，冲你摆摆手：小声些。"},
      {"旁白", "天快亮了。"},
      {.who = "旁白", .words = "可是雾里那座塔，好像又高了一层……", .view = text("View_", towerGate)}}},
};

// Speech during the fight, from a wave on.
struct Call {
    // A gate and wave may occur more than once, as wave 4 of the first gate does. Such calls keep
    // the order of the list through their rising ids.
    int gate, wave;
    // Only speaker, words and portrait are read from it; isLoud and view have no effect in a call.
    Line line;
};
// The speaker carries its own colon here, unlike in the scenes. That way a call without a speaker
// can leave the name empty and shows no stray colon before its words.
const Call calls[] = {
    {tutorial, 1, {"渡娘:", "往没有怪物的地方走！", "Ferrywoman"}},
    {tutorial, 2, {"渡娘:", "脚下有红圈，快走出去！", "Ferrywoman"}},
    {tutorial, 4, {"渡娘:", "当心，是雾柳村的姥姥！", "Ferrywoman"}},
    {tutorial, 5, {"渡娘:", "快捡宝贝！灯一亮，没捡的就没了！", "Ferrywoman"}},
    {firstGate, 2, {"村童:", "雾里有翅膀的声音！", "Child"}},
    {firstGate, 3, {"渡娘:", "站进石狮的光圈，它替你喷火！", "Ferrywoman"}},
    {firstGate, 4, {"渡娘:", "“可组合”的搭档，一起带上！", "Ferrywoman"}},
    {firstGate, 4, {"渡娘:", "主动技能满级，就能突破！", "Ferrywoman"}},
    {firstGate, 8, {"村童:", "是姥姥……", "Child"}},
    {firstGate, 9, {"渡娘:", "快捡宝贝！灯一亮，没捡的就没了！", "Ferrywoman"}},
    {firstGate + 1, 3, {"渡娘:", "守住鼎边的光圈，有鸡腿吃！", "Ferrywoman"}},
    {firstGate + 1, 8, {"吞月蛙:", "呱。月亮是我的，灯也是。", "🐸"}},
    {firstGate + 2, 5, {"猎户:", "它们围上来了！", "Hunter"}},
    {firstGate + 2, 5, {"猎户:", "从缝里钻出去！", "Hunter"}},
    {firstGate + 3, 8, {"百灯娘子:", "提灯的，借个火？", "LanternLady"}},
    {firstGate + 4, 5, {"", "会响的竹子不要碰！"}},
    {firstGate + 5, 7, {"老僧:", "子时到了。", "Monk"}},
    {firstGate + 6, 8, {"赤砂蝎将:", "要过河，把灯留下。", "boss_3110"}},
    {firstGate + 7, 8, {"霜角鹿君:", "把火熄了。雪会化的。", "FrostDeerHead"}},
    {firstGate + 8, 7, {"", "山在呼吸。"}},
    {towerGate, 61, {"沉钟之灵:", "潭底太静，我搬上来住了。", "boss_3109"}},
    {towerGate, 66, {"赤砂蝎将:", "这回没有河，灯照样留下。", "boss_3110"}},
    {towerGate, 71, {"啸月狼王:", "再高几层，就够着月亮了。", "boss_3106"}},
    {towerGate, 76, {"百灯娘子:", "上回借的火，还没烧完呢。", "LanternLady"}},
    {towerGate, 81, {"千丝蛛母:", "这么高，我又听见风了。", "boss_3108"}},
    {towerGate, 100, {"渡娘:", "从渡口看，你的灯像颗星。", "Ferrywoman"}},
};
}  // namespace

// Fills two tables. all.plot gets one list of rows for each scene, under a key such as
// "gate-stage"; all.plots gets one row for each call, under a running number.
void stories(GameConfigData& all) {
    for (const Story& story : allStories) {
        std::vector<sm_plot> rows;
        // Dark before the fight and lit after it, also when a gate that was won tells them again.
        Text view = story.stage == opening  ? text("View_", story.gate, "_Dark")
                    : story.stage == ending ? text("View_", story.gate)
                                            : "";
        for (const Line& line : story.lines) {
            // A new view lasts until another line changes it. In the last gate's ending the first
            // line's view covers three lines, and the fourth switches to the tower. Scenes at
            // other stages than opening and ending start with no view.
            if (!line.view.empty()) view = line.view;
            // The row is built before it is added, so rows still has its old size: the first line
            // gets order 1, and rows.empty() is true for it alone. That limits "lightsOut" to the
            // very first line of the tutorial's opening. The narrator is tested first, then the
            // heroine, and whoever is left stands on the left.
            rows.push_back({{.gateId = story.gate, .stage = story.stage, .order = int(rows.size()) + 1,
                             .leftright = line.who == "旁白" ? narrator : line.who == heroine ? right : left,
                             .speakerRes = line.who == heroine ? "Hero_1_Big" : line.portrait,
                             .speakerAnim = line.isLoud ? "roars" : "",
                             .backgroundRes = view,
                             .backgroundAnim = story.gate == tutorial && story.stage == opening && rows.empty() ? "lightsOut" : "",
                             .dialogue = text(line.who, ':', line.words), .printTime = 0.04f,
                             .changeEffectEnd = line.isLoud ? "at once" : ""}});
        }
        *all.plot.add(text(story.gate, '-', story.stage)) = rows;
    }
    for (const Call& call : calls) {
        sm_plots row;
        // The next number after those already in the table. It is free as long as the rows are
        // numbered from 1 without gaps, so don't remove rows before this runs.
        row.id = row.order = int(all.plots.size()) + 1;
        row.gateId = call.gate;
        row.stage = 3;
        // A wave number, not a time, in spite of the member's name.
        row.fireTs = call.wave;
        row.speakerRes = call.line.portrait;
        // Joined without a colon, because the calls bring their own.
        row.dialogue = text(call.line.who, call.line.words);
        add(all.plots, row.id, row);
    }
}
