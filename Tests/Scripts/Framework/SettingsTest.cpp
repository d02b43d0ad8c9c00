#include <gtest/gtest.h>

#include "Scripts/Framework/BuildSetting.h"
#include "Scripts/Framework/Files/AesGcm.h"
#include "Scripts/Framework/Files/FileUtil.h"
#include "Scripts/Framework/Files/JsonUtil.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Platform.h"
#include "Scripts/Game.h"
#include "Tests/Scripts/KeptLog.h"
#include "Tests/Scripts/TemporaryStorage.h"

namespace Game {
namespace {

using Kestrum::Core::AesGcm;
using Kestrum::Core::BuildSetting;
using Lines = std::vector<std::string>;

struct BuildSettingTest : testing::Test {
    TemporaryStorage storage;
    KeptLog log;

    ~BuildSettingTest() override {
        BuildSetting::developerCode = 0;
        BuildSetting::InitSetting();
        Log::SetForceOpenLog(false);
    }
    bool IsDeveloper(int code, const char* sbc) {
        FileUtil::WriteFile("sbc", sbc);
        BuildSetting::developerCode = code;
        BuildSetting::InitSetting();
        return BuildSetting::IsDB();
    }
};

TEST_F(BuildSettingTest, OnlyTheCodeOfThisBuildOpensDeveloperMode) {
    EXPECT_TRUE(IsDeveloper(417, " 417\n"));
    EXPECT_TRUE(Platform::IsDebug());
    for (auto* text : {"", "0", "418", "417x", "417.5"}) {
        EXPECT_FALSE(IsDeveloper(417, text)) << text;
        EXPECT_FALSE(IsDeveloper(0, text)) << text;
    }
}

TEST_F(BuildSettingTest, InformationIsForDevelopersOrThoseWhoAsk) {
    auto write = [&] {
        Log::i("a", 1);
        Log::report("r");
        return log.Take();
    };
    EXPECT_EQ(write(), Lines{});
    Log::SetForceOpenLog(true);
    EXPECT_EQ(write(), Lines{"==[a]==:1"});
    Log::SetForceOpenLog(false);
    EXPECT_FALSE(Log::ForceOpenLog());
    IsDeveloper(417, "417");
    EXPECT_EQ(write(), (Lines{"==[a]==:1", "r"}));
}

struct Row {
    std::string name;
    int count = 0;
    DESCRIBE(Row, Plain, name, count)
};

TEST(JsonUtilTest, WritesRecordsAndForgivesBadText) {
    KeptLog log;
    Row row{"a", 1};
    EXPECT_EQ(JsonUtil::ToJson(row, true, "f", true), R"({"name":"a","count":1})");
    EXPECT_EQ(JsonUtil::FromJson<Row>(JsonUtil::ToJson(row, true))->count, 1);
    EXPECT_TRUE(log.Take().empty());
    EXPECT_EQ(JsonUtil::ToJson<Row>(nullptr), "");
    EXPECT_EQ(JsonUtil::FromJson<Row>(""), nullptr);
    EXPECT_EQ(log.Take(), (Lines{"--------JsonUtil.ToJson object is NULL--------",
                                 "--------JsonUtil.FormJson json string is NULL--------"}));
    EXPECT_EQ(JsonUtil::FromJson<Row>("{\"name\":", "Row"), nullptr);
    EXPECT_TRUE(log.lines.at(0).starts_with("Row-----json字符串序列化为对象 异常-----"));
    for (auto* other : {"null", " [] ", "5", "\"{}\""})
        EXPECT_EQ(JsonUtil::FromJson<Row>(other), nullptr) << other;
    EXPECT_NE(JsonUtil::FromJson<std::vector<int32_t>>("[]"), nullptr);
}

TEST(JsonUtilTest, TheStrictFormsThrow) {
    KeptLog log;
    Row row{"a", 1};
    EXPECT_EQ(JsonUtil::ToJson_Engine(&row), R"({"name":"a","count":1})");
    EXPECT_EQ(JsonUtil::FromJson_Engine<Row>(R"({"count": 2})")->count, 2);
    EXPECT_EQ(JsonUtil::ToJson_Engine<Row>(nullptr), "");
    EXPECT_EQ(JsonUtil::FromJson_Engine<Row>(""), nullptr);
    EXPECT_EQ(log.Take(), (Lines{"--------JsonUtil.ToJson_Engine object is NULL--------",
                                 "--------JsonUtil.FromJson_Engine json string is NULL--------"}));
    EXPECT_THROW(JsonUtil::FromJson_Engine<Row>("{"), std::runtime_error);
}

TEST(AesGcmTest, OpensOnlyWhatItSealed) {
    const std::string key = "00112233445566778899aabbccddeeff";
    std::string once = AesGcm::Encrypt("直播", key);
    EXPECT_NE(once, AesGcm::Encrypt("直播", key));
    EXPECT_EQ(AesGcm::Decrypt(once, key), "直播");
    EXPECT_EQ(AesGcm::Encrypt("", key).size(), 40u);
    std::string changed = once;
    changed[20] = changed[20] == 'A' ? 'B' : 'A';
    EXPECT_ANY_THROW(AesGcm::Decrypt(changed, key));
    EXPECT_ANY_THROW(AesGcm::Decrypt("AAAA", key));
    EXPECT_ANY_THROW(AesGcm::Encrypt("x", "0011"));
}

}  // namespace
}  // namespace Game
