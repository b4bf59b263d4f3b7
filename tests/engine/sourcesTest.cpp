// g++ 12 frees temporaries twice when they own memory and a statement that waits makes them in braces, chooses them
// with
// ?: or captures them in a lambda:
//     ui.fill("Prefab", co_await names(), [title](Obj row, …) { … });
//     co_await send(Wish{name, 3});
//     co_await rename(name.empty() ? guest() : name);
// And a condition that waits goes on into nowhere:
//     if (co_await ask("?")) …
// Nothing warns of it, and it may go unnoticed for long. Given a name in a statement of their own, all is well.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <sstream>

namespace {
using View = std::string_view;

// Comments and texts are of no interest. Positions stay.
std::string codeOnly(std::string text) {
    for (size_t i = 0; i + 1 < text.size(); i++) {
        size_t end = i;
        if (text[i] == '/' && text[i + 1] == '/')
            end = text.find('\n', i);
        else if (text[i] == '"' || (text[i] == '\'' && i && !isalnum(text[i - 1])))
            for (end = i + 1; end < text.size() && text[end] != text[i]; end++) end += text[end] == '\\';
        else
            continue;
        for (end = std::min(end, text.size()); i < end; i++) text[i] = ' ';
    }
    return text;
}

size_t closing(View code, size_t open) {
    int depth = 0;
    for (size_t i = open; i < code.size(); i++) {
        if (View("([{").find(code[i]) != View::npos) depth++;
        if (View(")]}").find(code[i]) != View::npos && --depth == 0) return i;
    }
    return code.size();
}

char before(View code, size_t at) {
    size_t last = code.substr(0, at).find_last_not_of(" \n");
    return last == View::npos ? ';' : code[last];
}

// What a statement makes beside waiting, from the place of its co_await on; "" when all is well.
std::string badTemporary(View code, size_t at) {
    int depth = 0;
    size_t start = code.substr(0, at).find_last_of(";{}");
    for (View word : {"if (", "while ("})
        if (size_t open = code.substr(0, at).rfind(word); open != View::npos && (start == View::npos || open > start))
            if (closing(code, open + word.size() - 1) > at && code.substr(open, at - open).find('=') == View::npos)
                return "a condition";
    for (size_t i = start + 1; i < code.size(); i++) {
        char c = code[i], previous = before(code, i);
        if (c == '(') depth++;
        if (c == ')') depth--;
        if (c == ';' && depth <= 0) break;
        if (c == '?') return "?";
        if (c == '[' && View("(,={?:").find(previous) != View::npos) {
            size_t end = closing(code, i);
            View captures = code.substr(i + 1, end - i - 1);
            if (captures != "" && captures != "this" && captures != "&")
                return std::string(code.substr(i, end - i + 1));
            i = end;
        } else if (c == '{') {
            bool body = previous == ')' || previous == ']' || code.substr(0, i).ends_with("mutable ");
            size_t end = closing(code, i);
            if (!body && end > i + 1) return std::string(code.substr(i, end - i + 1));
            if (body && depth <= 0) break;  // of an if or a loop
            i = end;
        }
    }
    return "";
}
}  // namespace

TEST(Sources, StatementsThatWaitMakeNothingThatOwnsMemory) {
    struct {
        const char* code;
        bool good;
    } examples[] = {
        {R"(ui.fill("a", co_await list(), [this](Obj row, int n) { row.text(n); std::string s{"x"}; });)", true},
        {R"(ui.fill("a", co_await list(), [title](Obj row, int n) { row.text(n); });)", false},
        {R"(ui.fill("a", co_await list(), [=, this] { go(); });)", false},
        {R"(co_await send(cmd, {name, 3});)", false},
        {R"(co_await call([s = name] {});)", false},
        {R"(name = known ? name : co_await ask();)", false},
        {R"(Wish wish{name, 3}; co_await send(cmd, wish, list[3]);)", true},
        {R"(if (bool yes = co_await ask("{", {})) { Wish wish{name, 3}; })", true},
        {R"(go(); while (!co_await ask()) go();)", false},
        {R"(if (known) co_await ask();)", true},
    };
    for (auto& [text, good] : examples) {
        std::string code = codeOnly(text);
        EXPECT_EQ(badTemporary(code, code.find("co_await")).empty(), good) << text;
    }

    auto root = std::filesystem::path(__FILE__).parent_path().parent_path().parent_path();
    ASSERT_TRUE(std::filesystem::exists(root / "src")) << "start the tests in the folder that they were built in";
    for (auto folder : {"src", "server", "tests"})
        for (auto& file : std::filesystem::recursive_directory_iterator(root / folder)) {
            if (file.path().extension() != ".cpp" && file.path().extension() != ".hpp") continue;
            std::stringstream text;
            text << std::ifstream(file.path()).rdbuf();
            std::string code = codeOnly(text.str());
            for (size_t at = 0; (at = code.find("co_await ", at)) != code.npos; at++)
                EXPECT_EQ(badTemporary(code, at), "")
                    << file.path().filename() << ":" << std::count(code.begin(), code.begin() + at, '\n') + 1
                    << ": give this a name in a statement of its own";
        }
}
