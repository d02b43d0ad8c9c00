/*
 * Checks whole numbers and decimals that may have more digits than a built-in type holds. Both are
 * made from text or from built-in numbers, and most results are compared as text, which shows
 * every digit.
 */
#include "Scripts/Framework/Numbers/BigDecimals.h"

#include <gtest/gtest.h>

namespace K_SDKInt {
namespace {

TEST(BigDecimalsTest, WholeNumbersAreExact) {
    // Spaces, a plus sign and leading zeros are dropped; text that is no number becomes 0 without
    // an error.
    for (auto [text, body] :
         {std::pair("00042", "42"), {"-0", "0"}, {" ", "0"}, {" +7 ", "7"}, {"-007", "-7"}, {"1x", "0"}})
        EXPECT_EQ(Int(text).ToString(), body);
    EXPECT_EQ((Int("99999999999999999999") + 1).ToString(), "100000000000000000000");
    // Division cuts towards zero and the remainder takes the sign of the dividend: -3 * 2 - 1 =
    // -7.
    EXPECT_EQ(Int(-7) / 2, -3);
    EXPECT_EQ(Int(-7) % 2, -1);
    EXPECT_EQ(-5 - Int(), -5);
    EXPECT_EQ(Int() - 5, -5);
    EXPECT_EQ(Int(12) + 5, 17);
    // With text, + joins the digits, while * calculates.
    EXPECT_EQ(Int(12) + "5", "125");
    EXPECT_EQ("5" + Int(12), "512");
    EXPECT_EQ(Int(12) * "5", 60);
    EXPECT_THROW(Int(1) / 0, std::domain_error);
    EXPECT_TRUE(Int(-10) < Int(-9) && Int(-9) < Int(1) && Int(9) < Int(10));
    EXPECT_EQ(Int(-10).CompareTo(-9), -1);
    EXPECT_EQ(Int(-105).Length(), 3u);
    EXPECT_EQ(Int(-105)[2], 5);
}

TEST(BigDecimalsTest, FractionsAreExact) {
    for (auto [text, body] : {std::pair("007", "7"),
                              {"-0.50", "-0.5"},
                              {"00.050", "0.05"},
                              {"3.0", "3"},
                              {"-0.0", "0"},
                              {".5", "0.5"},
                              {"100", "100"}})
        EXPECT_EQ(Float(text).ToString(), body);
    // Unlike Int, Float adds a text as a number.
    EXPECT_EQ(Float(0.1f) + "0.05", "0.15");
    EXPECT_EQ(Float(3) + 4, 7);
    EXPECT_EQ(Float("0.05") - "0.1", "-0.05");
    EXPECT_EQ(Float(1.5f) * 2, 3);
    // An endless quotient is cut after 50 places.
    EXPECT_EQ((Float(1) / 3).ToString(), "0." + std::string(50, '3'));
    EXPECT_EQ(Float("0.3") / "0.1", 3);
    EXPECT_THROW(Float(1) / "0.0", std::domain_error);
    EXPECT_FALSE(Float("1.9") > "2.1");
    EXPECT_TRUE(Float("2.1") >= "1.9" && Float("-1.5") < "-1.25" && Float("1.10") == "1.1");
    EXPECT_EQ(Float("-12.9").ToInt(), -12);
    // Counts digits before the point, or, below zero, the zeros right after it: 12.5 gives 2, 0.05
    // gives -1. Plain 0 counts as one digit.
    for (auto [text, place] : {std::pair("12.5", 2), {"0.5", 0}, {"0.05", -1}, {"0.005", -2}, {"0", 1}})
        EXPECT_EQ(Float(text).DotIndex(), place) << text;
    EXPECT_EQ(Float("-0.050").BodyNoDotNoSignal(), "5");
    EXPECT_EQ(Float("0.050").IntPart() + Float("0.050").FloatPart(), "005");
}

}  // namespace
}  // namespace K_SDKInt
