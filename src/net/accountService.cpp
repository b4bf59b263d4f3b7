/*
 * Checks what the player typed into the account forms. Each inspection works out whether its text
 * passes and leaves the choice of message to inspected(). The ID number has the longest check:
 * length, digits, province, birthday and, for 18 characters, the check character.
 */
#include "net/accountService.hpp"

#include <algorithm>
#include <chrono>

#include "engine/core/text.hpp"

namespace {
bool isDigit(char32_t c) { return c >= '0' && c <= '9'; }
// True for an empty text, so the callers test the length as well.
bool areDigits(std::string_view text) { return std::ranges::all_of(text, isDigit); }

// Length of the longest run of characters of this kind.
template <class Kind>
int longestRun(std::string_view text, Kind isOfKind) {
    // For digits, "12a345" gives 3: the letter sets the run back to 0.
    int longest = 0, run = 0;
    while (!text.empty()) longest = std::max(longest, run = isOfKind(nextCode(text)) ? run + 1 : 0);
    return longest;
}
bool isBlank(char32_t c) { return c == ' ' || (c >= '\t' && c <= '\r') || c == 0xa0 || c == 0x3000; }

// Counts characters, not bytes. An empty text passes here, and inspected() refuses it.
template <class Kind>
bool isName(std::string_view text, Kind isOfKind) {
    int length = 0;
    for (; !text.empty(); length++)
        if (!isOfKind(nextCode(text))) return false;
    return length <= 20;
}

// The caller has worked out `passes` before emptiness is tested here, so each check must cope with
// an empty text.
std::string inspected(std::string_view text, const char* what, bool passes, const char* fault) {
    return text.empty() ? join(what, "不能为空") : passes ? "" : fault;
}
}  // namespace

namespace RegexInspection {
std::string AccountInspection(std::string_view phone) {
    bool passes = areDigits(phone) && (phone.size() == 11 || (phone.size() == 12 && phone[0] == '0'));
    return inspected(phone, "手机号", passes, "手机号错误，请输入正确手机号！");
}
static bool isPassword(std::string_view text) {
    return longestRun(text, [](char32_t c) { return !isBlank(c); }) >= 6;
}
std::string PassWordInspection(std::string_view text) {
    return inspected(text, "密码", isPassword(text), "密码格式错误，请输入6～20位非空字符！");
}
std::string OldPassWordInspection(std::string_view text) {
    return inspected(text, "旧密码", isPassword(text), "旧密码格式错误，请输入6～20位非空字符！");
}
std::string CodeInspection(std::string_view text) {
    bool passes = longestRun(text, isDigit) >= 6;
    return inspected(text, "验证码", passes, "验证码错误！");
}
// The whole name must be of one kind; a mixture of Chinese and Latin letters fails both checks.
std::string NameInspection(std::string_view text) {
    bool chinese = isName(text, [](char32_t c) { return c >= 0x4e00 && c <= 0x9fa5; });
    bool latin = isName(
        text, [](char32_t c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '.' || isBlank(c); });
    return inspected(text, "姓名", chinese || latin, "姓名错误！");
}
std::string IDCardInspection(std::string_view text) {
    return inspected(text, "身份证号", IDCardValidation::CheckIDCard(text), "身份证号错误！");
}
}  // namespace RegexInspection

namespace IDCardValidation {
// The short form has a year of two digits: "901231" becomes "19901231". The number must have
// passed the length check, as substr throws when the text ends before position 6.
std::string birthday(std::string_view number) {
    return number.size() == 18 ? std::string(number.substr(6, 8)) : join("19", number.substr(6, 6));
}

bool CheckIDCard(std::string_view number) {
    if (number.size() != 18 && number.size() != 15) return false;
    // Length and digits come first, because the steps below cut, index and convert without asking
    // again.
    if (!areDigits(number.substr(0, number.size() == 18 ? 17 : 15)) || number[0] == '0') return false;

    // The x keeps neighbours apart: without it "11" and "22" would also yield "12".
    static constexpr std::string_view provinces =
        "11x22x35x44x53x12x23x36x45x54x13x31x37x46x61x14x32x41x50x62x15x33x42x51x63x21x34x43x52x64x65x71x81x82x91";
    if (provinces.find(number.substr(0, 2)) == provinces.npos) return false;

    using namespace std::chrono;
    // 19901231 is split into 1990, 12 and 31. ok() knows the length of months and leap years, so
    // 19900229 fails.
    int date = ::number<int>(birthday(number));
    if (!year_month_day(year(date / 10000), month(date / 100 % 100), day(date % 100)).ok()) return false;
    // The short form has no check character.
    if (number.size() == 15) return true;

    static constexpr int weights[] = {7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2};
    int sum = 0;
    for (int i = 0; i < 17; i++) sum += (number[i] - '0') * weights[i];
    char last = number[17] == 'X' ? 'x' : number[17];
    // The remainder picks the expected character: a sum of 145 leaves 2, which is 'x'. A capital X
    // was made small to match.
    return last == "10x98765432"[sum % 11];
}
}  // namespace IDCardValidation
