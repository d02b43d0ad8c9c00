/*
 * Pins down the edges of the number and text helpers: parsing with a fallback, shortened amounts,
 * durations, placeholders, and arithmetic that stays within its type. Each check is a plain call
 * with a fixed result. Log lines are collected only in the operator test, by a KeptLog that Take
 * reads.
 */
#include <gtest/gtest.h>

#include <climits>

#include "Scripts/Framework/Numbers/BigNumTool.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/MathTools.h"
#include "Tests/Scripts/KeptLog.h"

namespace Game {
namespace {
using namespace ExtendMethods;

TEST(ConversionsTest, ReadsNumbersLeniently) {
    // 7 is the fallback given to each call, so a 7 usually means the text was refused. The int
    // reader cuts towards zero, "-3.9" gives -3, while the long reader refuses a decimal point.
    // Values too large for the type fall back too.
    struct {
        const char* text;
        int32_t asInt;
        int64_t asLong;
        float asFloat;
    } cases[] = {
        {"", 7, 7, 7},
        {" 12 ", 12, 12, 12},
        {"+5", 5, 5, 5},
        {"-3.9", -3, 7, -3.9f},
        {"7.9", 7, 7, 7.9f},
        {"5.", 5, 7, 5},
        {".5", 7, 7, 0.5f},
        {"1.2.3", 7, 7, 7},
        {"1e3", 7, 7, 1000},
        {"12a", 7, 7, 7},
        {"+-1", 7, 7, 7},
        {"0x10", 7, 7, 7},
        {"nan", 7, 7, 7},
        {"99999999999", 7, 99999999999, 99999999999.f},
        {"9223372036854775808", 7, 7, 9223372036854775808.f},
        {"1e99", 7, 7, 7},
    };
    for (auto& each : cases) {
        EXPECT_EQ(_ToInt(each.text, 7), each.asInt) << each.text;
        EXPECT_EQ(_ToLong(each.text, 7), each.asLong) << each.text;
        EXPECT_EQ(_ToFloat(each.text, 7), each.asFloat) << each.text;
    }
}

TEST(ConversionsTest, ShortensAmounts) {
    // The amounts are texts, so they may exceed 64 bits. Digits are cut and not rounded, 1999
    // gives 1.9K; 34 digits give an empty text, and negative amounts give 0.
    for (auto [digits, text] : std::initializer_list<std::pair<const char*, const char*>>{
             {"999", "999"},
             {"1000", "1.0K"},
             {"1999", "1.9K"},
             {"999999", "999.9K"},
             {"1000000", "1.0M"},
             {"9223372036854775807", "9.2Aa"},
             {"123456789012345678901234567890123", "123.4Ae"},
             {"1234567890123456789012345678901234", ""},
             {"-5", "0"},
             {"-5000", "0"}})
        EXPECT_EQ(BigNumTool::GetValue(digits), text);
}

TEST(ConversionsTest, WritesAndCutsTexts) {
    // Two units are shown at most: 90061 seconds are 1 day, 1 hour, 1 minute and 1 second, and the
    // last two are dropped.
    EXPECT_EQ(_ToDayHourMin(90061), "1天1时");
    EXPECT_EQ(_ToDayHourMin(3600), "1时0分");
    EXPECT_EQ(_ToDayHourMin(309), "5分9秒");
    EXPECT_EQ(_ToDayHourMin(59), "59秒");
    EXPECT_EQ(_ToDayHourMin(-4), "-4秒");
    EXPECT_EQ(_ToMinSecond(0), "00:00");
    // Minutes do not roll over into hours: 62 * 60 + 5 = 3725.
    EXPECT_EQ(_ToMinSecond(3725), "62:05");
    EXPECT_EQ(_FilterEmoji("直播 ok😀✂\xEE\x80\x80!é"), "直播 ok!é");
    EXPECT_EQ(_SplitLast("a/b/", '/'), "");
    EXPECT_EQ(_SplitLast("ab", '/'), "ab");
    EXPECT_EQ(_SubString("a/b/c", '/'), "a");
    EXPECT_EQ(GetString<std::string>({"a", "b"}, ','), "a,b");
    EXPECT_EQ(GetString<std::string>({"a", ""}, ','), "a");
    EXPECT_EQ(GetString<int>({}, ','), "");
    EXPECT_EQ(_ToSpriteText("Coin"), "<Sprite=Coin/>");
    EXPECT_EQ(_ToColor(""), (Engine::Color{1, 1, 1, 1}));
    // The last pair is alpha: hexadecimal 33 is 51, and 51 / 255 = 0.2.
    EXPECT_EQ(_ToColor("FF000033"), (Engine::Color{1, 0, 0, 0.2f}));
}

TEST(FormatTest, LeavesPlacesWithoutAValue) {
    EXPECT_EQ(Engine::Format("{1}{0} {2} {x} {0", "a", 1.5f), "1.5a {2} {x} {0");
    // Inserted text is not searched for places again.
    EXPECT_EQ(Engine::Format("{0}", "{0}"), "{0}");
}

TEST(MathToolsTest, KeepsAmountsWithinTheirType) {
    using Op = MathOperator;
    // An Add that would overflow leaves the first operand as it was, and the sign of the second is
    // ignored: 5 and -3 give 8. Div rounds halves to the even number, so 3.5 gives 4 and 2.5 gives
    // 2. Reset returns the fourth argument.
    struct {
        int64_t a, b;
        Op op;
        int64_t result;
    } cases[] = {
        {INT64_MAX - 7, 100, Op::Add, INT64_MAX - 7},
        {INT64_MAX - 7, 7, Op::Add, INT64_MAX},
        {5, -3, Op::Add, 8},
        {3, 5, Op::Release, -2},
        {7, 2, Op::Div, 4},
        {5, 2, Op::Div, 2},
        {5, 0, Op::Div, INT64_MAX},
        {INT64_MAX, 2, Op::Mul, INT64_MAX},
        {10, 4, Op::SetValue, 4},
        {10, 4, Op::Reset, -7},
    };
    for (auto& each : cases)
        EXPECT_EQ(MathTools::Calculate(each.a, each.b, each.op, int64_t(-7)), each.result);
    // With int operands the quotient is cut, 3.5 gives 3, unlike the 64-bit case above.
    EXPECT_EQ(MathTools::Calculate(7, 2, Op::Div), 3);
    EXPECT_EQ(MathTools::Calculate(INT_MAX, 2, Op::Add), INT_MAX);
    // 5 by 0 gives the largest value above, but 0 by 0 throws.
    EXPECT_THROW(MathTools::Calculate(int64_t(0), int64_t(0), Op::Div), std::domain_error);
    KeptLog log;
    // An operator without an implementation returns the first operand and logs its number; the
    // overflow check answers true for one it does not handle.
    EXPECT_EQ(MathTools::Calculate(int64_t(10), int64_t(4), Op(11)), 10);
    EXPECT_TRUE(MathTools::CheckResultWillOverflow(1, 1, Op::Mul));
    EXPECT_EQ(log.Take(), (std::vector<std::string>{"未实现的运算符 11", "还未处理相关方法"}));
    EXPECT_TRUE(MathTools::CheckResultWillOverflow(INT64_MAX, 1, Op::Add));
    EXPECT_TRUE(MathTools::CheckResultWillOverflow(INT64_MIN, 1, Op::Release));
    EXPECT_FALSE(MathTools::CheckResultWillOverflow(INT64_MAX, 1, Op::Release));
}

}  // namespace
}  // namespace Game
