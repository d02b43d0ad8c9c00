#include "Scripts/Framework/Tools.h"

#include <gtest/gtest.h>

#include <set>

#include "Scripts/Framework/DeviceBridge.h"
#include "Scripts/Framework/Neighbours.h"
#include "Tests/Scripts/KeptLog.h"
#include "Tests/Scripts/TemporaryStorage.h"

namespace Game {
namespace {

struct TestPhone : DeviceBridge {
    std::string package, internalPath, shown;
    std::string GetPackageName() override { return package; }
    std::string GetInternalPath() override { return internalPath; }
    void ShowAlert(const std::string& title, const std::string&, const std::string&,
                   const std::string&) override {
        shown = title;
    }
};

struct ToolsTest : testing::Test {
    TemporaryStorage storage;
    TestPhone phone;
    KeptLog log;

    ToolsTest() { DeviceBridge::Install(&phone); }
    ~ToolsTest() override { DeviceBridge::Install(nullptr); }
};

TEST_F(ToolsTest, TheDeviceIdLivesInThreePlaces) {
    phone.internalPath = storage / "internal";
    auto files = [] { return FileUtil::ReadFile("device") + "|" + FileUtil::ReadFile("internal/device"); };
    FileUtil::WriteFile("device", "old");
    std::string id = Tools::GetDeviceID();
    EXPECT_EQ(id.size(), 32u);
    EXPECT_EQ(files(), id + "|" + id);
    EXPECT_EQ(Tools::GetDeviceID(), id);
    FileUtil::DeleteFile("device");
    EXPECT_EQ(Tools::GetDeviceID(), id);
    FileUtil::DeleteFile("device");
    FileUtil::DeleteFile("internal/device");
    EXPECT_EQ(Tools::GetDeviceID(), id);
    EXPECT_EQ(files(), id + "|" + id);
    for (auto& damaged : {std::string(32, '\0'), id.substr(1), std::string("changed")}) {
        FileUtil::WriteFile("device", damaged);
        FileUtil::WriteFile("internal/device", damaged);
        EXPECT_EQ(Tools::GetDeviceID(), id) << "the saves stay the player's";
        EXPECT_EQ(files(), id + "|" + id);
    }
    FileUtil::WriteFile("device", std::string(32, 'a'));
    EXPECT_NE(Tools::GetDeviceID(), id);
    EXPECT_TRUE(log.lines.empty());
}

TEST_F(ToolsTest, ThePackageTellsTheChannel) {
    auto before = Neighbours::ChannelName;
    auto channel = [&](const char* name, const char* package) {
        Neighbours::ChannelName = [=] { return std::string(name); };
        phone.package = package;
        return Tools::GetChannel();
    };
    EXPECT_EQ(channel("", "com.example.game.vivo"), ChannelID::C_VIVO);
    EXPECT_EQ(channel("", "com.example.game.MI"), ChannelID::C_MI);
    EXPECT_EQ(channel("", "com.example.game"), ChannelID::C_Other);
    EXPECT_EQ(channel("GooglePlay", "com.example.game.vivo"), ChannelID::C_GooglePlay);
    EXPECT_EQ(channel("TapTap", ""), ChannelID::C_TapTap);
    EXPECT_EQ(Tools::GetChannelStr(), "C_TapTap");
    Neighbours::ChannelName = before;
    Tools::SetChannelID(ChannelID::C_None);
}

TEST_F(ToolsTest, OnlyTheLatestAlertActs) {
    std::string pressed;
    auto say = [&](const char* what) { return [&pressed, what] { pressed += what; }; };
    Tools::ShowNativeAlert("a", "", "", "", say("a1"));
    Tools::ShowNativeAlert("b", "", "", "", say("b1"), say("b2"));
    EXPECT_EQ(phone.shown, "b");
    for (auto* answer : {"2", "3", "1"}) phone.OnAlertCallBack(answer);
    EXPECT_EQ(pressed, "b2b1");
}

TEST_F(ToolsTest, DigestsAndCiphers) {
    EXPECT_EQ(Tools::md5("直播"), Tools::md5file([&] {
                  FileUtil::WriteFile("f", "直播");
                  return storage / "f";
              }()));
    EXPECT_EQ(Tools::md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(Tools::md5(""), "");
    EXPECT_EQ(log.Take(), std::vector<std::string>{"需要 MD5 的字符串为空"});
    EXPECT_THROW(Tools::md5file("none"), std::runtime_error);
    EXPECT_EQ(Tools::Base64Decode(Tools::Base64Encode("直播")), "直播");
    EXPECT_ANY_THROW(Tools::Base64Decode("%"));
    const char* key = "0123456789abcdef";
    EXPECT_EQ(Tools::AesDecrypt(Tools::AesEncrypt("直播", key), key), "直播");
    EXPECT_EQ(Tools::AesEncrypt("直播", "") + Tools::AesEncrypt("", key), "");
    EXPECT_EQ(Tools::Str2Int("12.7") + Tools::Str2Int("99999999999"), 0);
    EXPECT_EQ(Tools::GetColorHex("no"), (Color{0, 0, 0, 0}));
    for (char letter : Tools::RandomString(50, false)) EXPECT_TRUE(letter >= 'A' && letter <= 'Z');
    auto sorted = Tools::RandomSort(std::vector<int>{1, 2, 3, 4});
    EXPECT_EQ(std::set<int>(sorted.begin(), sorted.end()).size(), 4u);
}

}  // namespace
}  // namespace Game
