/*
 * Looks up texts by key after loading two language tables, and checks precedence, escapes and a
 * change of language.
 */
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Tables/LanguageCfgs.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

using ExtendMethods::_ToLanguage;

struct LanguageTest : DataTest {
    // Both tables are added before Init. The key "both" stands in two groups and "talk" in two
    // tables, to bring about the clashes.
    LanguageTest() {
        auto& texts = LanguageMgr::Instance();
        texts.AddLanguage(Table(GameDataMgr::LanguageCfgs, R"([{"ID": "g",
            "SoloTalk": [{"ID": "both", "Chinese": "solo"}],
            "Talk": [{"ID": "talk", "Chinese": "general"}],
            "View": [{"ID": "both", "Chinese": "view", "Russian": "вид"},
                     {"ID": "lines", "Chinese": "a\\nb\\u4eba\\uD83D\\uDE00 50\\% \\q \\u12 C:\\"}]}])"));
        std::shared_ptr<GuideLanguages> guides;
        texts.AddLanguage(Table(guides, R"([{"ID": "talk", "Chinese": "guide"}])"));
        texts.Init();
    }
};

TEST_F(LanguageTest, TheFirstTextOfAKeyWins) {
    // The view text wins although SoloTalk comes first in the JSON. Blanks around a known key are
    // ignored, but an unknown key comes back unchanged, blanks included.
    EXPECT_EQ(_ToLanguage(" both "), "view");
    EXPECT_EQ(_ToLanguage("talk"), "general");
    EXPECT_EQ(_ToLanguage(" unknown "), " unknown ");
    EXPECT_EQ(_ToLanguage(""), "");
    EXPECT_TRUE(Logged("发现重复多语言ID=talk,即将忽略已有内容:general,希望替换为:guide"));
    LanguageMgr::Instance().isShowLanguage = false;
    EXPECT_EQ(_ToLanguage("both"), "both");
}

TEST_F(LanguageTest, ResolvesWhatIsAnEscapeAndLeavesTheRest) {
    EXPECT_EQ(_ToLanguage("lines"), "a\nb人😀 50% \\q \\u12 C:\\");
}

TEST_F(LanguageTest, AllTextsChangeWithTheLanguage) {
    int told = 0;
    MEventCentre::AddListener(MEventType::OnLanguageChanged_NoArgs, CallBack<>([&] { told++; }));
    LanguageMgr::Instance().ChangeLanguage(MultiLanguageType::Russian);
    // Loaded after the change of language, and its escape stays two characters.
    auto& lines = Table(GameDataMgr::ChatTextCfgs, R"([{"ID": "1", "Chinese": "中", "Russian": "\\n"}])");
    EXPECT_EQ(_ToLanguage("both"), "вид");
    EXPECT_EQ(lines.GetConfig("1")->GetText(), "\\n") << "lines of dialogues are shown as they are";
    EXPECT_EQ(told, 1);
}

}  // namespace
}  // namespace Game
