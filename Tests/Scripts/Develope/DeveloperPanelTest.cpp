/*
 * Plays the developer panel inside the running rooms, through keys, taps on the screen and direct
 * presses of its buttons. Build starts the rooms as a developer's or a player's build and
 * afterwards puts back the static switches that the panel can change. The first tests each follow
 * one feature from a press to its effect on the game. The last suite presses nearly every button
 * at several moments of play, then saves and reloads to see that the player's data survived.
 */
#include <gmock/gmock.h>

#include "Engine/Run/Input.h"
#include "Scripts/Competition/Battle/Window_PKGame.h"
#include "Scripts/Competition/Duel/FBtn_Solo.h"
#include "Scripts/Competition/Duel/Pop_Solo.h"
#include "Scripts/Develope/DevGUIRenderer.h"
#include "Scripts/Develope/DevelopeManager.h"
#include "Scripts/Develope/Pages.h"
#include "Scripts/Framework/BuildSetting.h"
#include "Scripts/Framework/Files/FileUtil.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/GameView/MainWindow/SettingButtons.h"
#include "Scripts/Live/Door/Slot_LiveRoomDoor.h"
#include "Scripts/Records/Bag.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Start/GameMgr.h"
#include "Scripts/Tables/Live/LivePlatformCfgs.h"
#include "Scripts/UI/Controls/UIFloatText.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/RoomsInPlay.h"
#include "Tools/Screen/Belongings.h"
#include "Tools/Screen/Screens.h"

using namespace Game;
using namespace Develope;
using Kestrum::Core::BuildSetting;

namespace {

/// The rooms in a build for developers, or in a player's.
struct Build {
    // The player refers into rooms, so rooms has to be declared first.
    RoomsInPlay rooms;
    ::Test::Player& player = rooms.player;

    explicit Build(bool isForDevelopers) {
        if (isForDevelopers) BuildSetting::developerCode = 417;
        // The file is written in both kinds of build, which differ in developerCode alone. A
        // player's build is thus tested with the file present.
        K_SDK::FileUtil::WriteFile("sbc", "417");
        // Reads the setting after both the code and the file are in place, and before InitAuto
        // starts the tools.
        BuildSetting::InitSetting();
        GameMgr::IsGameInied = GameMgr::IsInRooms = true;
        DevelopeManager::InitAuto();
        player.Wait(0.1f);
    }
    ~Build() {
        // These are static and would carry over into the next test. The code goes back to 0 before
        // InitSetting, so that the setting is worked out anew without it.
        BuildSetting::developerCode = 0;
        BuildSetting::InitSetting();
        GameMgr::IsGameInied = GameMgr::IsInRooms = false;
        DevelopeManager::Inited = false;
        DevGUIRenderer::IsOpen = false;
        TimeHelper::isDev = false;
        TimeHelper::offset = 0;
        LanguageMgr::Instance().isShowLanguage = true;
        AdsPlayMgr::Instance().AdFree = false;
        Engine::SetScreenSize({});
    }

    void Strike(Engine::Key key) {
        auto& input = rooms.game.scene.Get<Engine::Input>();
        // Press and release come before the same frame; the wait then lets the game handle them.
        input.KeyDown(key);
        input.KeyUp(key);
        player.Wait(0.1f);
    }
    /// Touches that element of the panel on show.
    void Touch(const std::string& name) {
        auto& elements = DevGUIRenderer::m_CurrentContainer->GetContents();
        auto found = std::ranges::find(elements, name, [](auto& element) { return element->NameID(); });
        // Guards the arithmetic below against a name that is not on the page. It leaves Touch but
        // not the calling test.
        ASSERT_NE(found, elements.end()) << name;
        const auto place = found - elements.begin();
        // Elements fill columns of 15 from the top, 210 apart across and 60 apart down. Element 0
        // is touched at (-220, 494), and element 16, the second of the second column, at (-10,
        // 434). These numbers must follow the panel's layout.
        player.TapAt({float(place / 15) * 210 + 100 - 320, 569 - (float(place % 15) * 60 + 75)});
        player.Wait(0.1f);
    }
    /// Whether the layer of the tools, with its letters, has ever been made.
    bool HasLayer() const { return rooms.game.scene.Root().GetBelow<Engine::GuiLayer>(true); }
    // Uses the float text without a check, so a message must have been shown before.
    std::string Toast() const {
        return rooms.game.scene.Root().GetBelow<UIFloatText>(true)->m_Text->GetText();
    }
};

// Keeps the order of the panel, which is also the order that Touch counts by.
std::vector<std::string> Names(const IDevGUIContainer& panel) {
    std::vector<std::string> names;
    for (auto& element : panel.GetContents()) names.push_back(element->NameID());
    return names;
}

// Finds pages directly below the root. The cast to a reference throws if the name belongs to
// something that is not a link.
IDevGUIContainer& Panel(const char* link) {
    return *dynamic_cast<IDevGUILinkerCommand&>(*DevGUIRenderer::root->FindChild(link)).NextPannel();
}

// Calls the button's handler without opening the panel or touching the screen, so it tests the
// effect and not the layout. Elements of other types are passed over even if their name fits.
void Press(const char* page, const char* button) {
    for (auto& element : Panel(page).GetContents())
        if (auto* found = dynamic_cast<BaseDevButton*>(element.get()); found && found->NameID() == button)
            return found->OnClick();
    FAIL() << "no button " << button;
}

}  // namespace

TEST(DeveloperPanel, APlayersBuildHasNoWayIn) {
    Build build(false);
    // In a developer's build these keys open the panel or change the speed.
    for (auto key : {Engine::Key::Escape, Engine::Key::M, Engine::Key::Period}) build.Strike(key);
    // The other way in is a tap on the version text in the settings, which has to stay without
    // effect as well.
    FBtn_Setting::Instance->ClickButton();
    build.player.Wait(1);
    EXPECT_THAT(build.player.Read("VersionText"), testing::StartsWith("Ver:"));
    build.player.Tap("VersionText");
    build.player.Wait(1);
    EXPECT_FALSE(build.HasLayer());
    EXPECT_EQ(build.rooms.game.scene.Time().scale, 1);

    Log::e("坏了");
    EXPECT_EQ(build.Toast(), "<color=red>坏了</color>") << "players see errors, too";
}

TEST(DeveloperPanel, OpensWhereItWasLeftAndKeepsTouchesFromTheGame) {
    Build build(true);
    EXPECT_FALSE(build.HasLayer()) << "its letters take no memory before";
    build.Strike(Engine::Key::Escape);
    // The root's full list in order: a new page has to be added here at its place.
    EXPECT_THAT(Names(*DevGUIRenderer::root),
                testing::ElementsAre("关闭", "广告", "激励广告请求次数", "本次游戏时长", "总游戏时长", "角色",
                                     "云存档", "公共资源", "每日刷新内容", "对话框", "好友聊天", "外出活动",
                                     "能量", "直播间", "强制打开一些界面", "PK", "随机事件", "Reporter",
                                     "SOLO", "工作室", "系统", "引导任务", "天气"));
    // Goes two pages down, so that there is a place for the panel to come back to.
    build.Touch("公共资源");
    build.Touch("金币&粉丝&奖杯");
    const int64_t coins = Bag::Gold().Count();
    build.Touch("添加金币1000");
    EXPECT_EQ(Bag::Gold().Count(), coins + 1000);
    build.Strike(Engine::Key::Escape);
    EXPECT_FALSE(DevGUIRenderer::IsOpen);

    FBtn_Setting::Instance->ClickButton();
    build.player.Wait(1);
    build.player.Tap("VersionText");
    build.player.Wait(1);
    // This button lies two pages below the root and is touched without going there again, so the
    // panel must have reopened on the page where Escape closed it.
    build.Touch("添加金币10");
    EXPECT_EQ(Bag::Gold().Count(), coins + 1010);
    // Two steps back undo the two pages, because the button that closes is looked for on the root.
    build.Touch("返回");
    build.Touch("返回");
    build.Touch("关闭");
    EXPECT_FALSE(DevGUIRenderer::IsOpen);

    // The key alone would open the panel here, as it did above; the flag is what holds it back.
    GameMgr::IsInRooms = false;
    build.Strike(Engine::Key::Escape);
    EXPECT_FALSE(DevGUIRenderer::IsOpen) << "during a restart";
}

TEST(DeveloperPanel, KeysChangeTheSpeedUnlessSomeoneWrites) {
    Build build(true);
    auto& time = build.rooms.game.scene.Time();
    build.Strike(Engine::Key::Period);
    EXPECT_EQ(time.scale, 2);
    // Any value, even an empty rectangle, means that someone is typing. Period has doubled the
    // speed already, and M must leave it at 2 until the area is reset.
    build.rooms.game.scene.Get<Engine::Input>().typingArea = Rect{};
    build.Strike(Engine::Key::M);
    EXPECT_EQ(time.scale, 2);
    build.rooms.game.scene.Get<Engine::Input>().typingArea.reset();
    build.Strike(Engine::Key::Slash);
    EXPECT_EQ(time.scale, 1);
}

// What fails in every frame is told once, and the panel stays usable.
TEST(DeveloperPanel, AFaultOfAPageIsToldOnce) {
    Build build(true);
    bool fails = true;
    // The path makes a new page below the root, with a label whose text is asked for anew while
    // the page is shown and throws as long as fails is set.
    DevViewMaker::AddContent("//坏的/", std::make_shared<DevLabel>("x", [&]() -> std::string {
                                 if (fails) throw std::runtime_error("on purpose");
                                 return "";
                             }));
    // Chooses the page before the panel opens, so that the first frame on show already meets the
    // fault.
    DevGUIRenderer::SetPannel(&Panel("坏的"));
    build.rooms.game.log.Take();
    build.Strike(Engine::Key::Escape);
    // Long enough for many frames, each of which would add a line if the fault were told every
    // time.
    build.player.Wait(0.5f);
    EXPECT_EQ(std::ranges::count(build.rooms.game.log.lines, "on purpose"), 1);
    fails = false;
    build.Touch("返回");
    EXPECT_EQ(DevGUIRenderer::m_CurrentContainer, DevGUIRenderer::root.get());
}

TEST(DeveloperPanel, EmptyStaminaGrowsAgain) {
    Build build(true);
    Press("公共资源", "体力加满");
    // Stamina drops from full to 0 in one go, and that drop has to set its growth going.
    Press("公共资源", "一键所有物品清0");
    EXPECT_EQ(Bag::Power().Count(), 0);
    // One second more than the time for one unit, so that exactly one has grown.
    build.rooms.Pass(double(GameObserverMgr::Instance().livePower->powerCD) + 1);
    EXPECT_EQ(Bag::Power().Count(), 1);
}

TEST(DeveloperPanel, ASpecialEventFiredByHandKnocks) {
    Build build(true);
    auto door = Slot_LiveRoomDoor::Find();
    Slot_LiveRoomDoor::ResetKnockDoorInterval(1000);
    Press("随机事件", "打开特殊事件窗口");
    build.player.Wait(0.5f);
    build.player.Tap("Pop_DevNoPersonRandomEvent/UIBtn_NoOnePerSon");
    build.player.Wait(4);
    EXPECT_FALSE(GameDataMgr::_RandomEventUserData->specialEventID.empty());
    EXPECT_EQ(door->m_CurStatus(), EDoorStatus::SpecialVisitor);
    // The first event is still waiting at the door, so a second press is turned down with a
    // message.
    build.player.Tap("Pop_DevNoPersonRandomEvent/UIBtn_NoOnePerSon");
    EXPECT_EQ(build.Toast(), "请先完成当前特殊事件");
}

TEST(DeveloperPanel, AnyGoodsCanBeAdded) {
    Build build(true);
    Press("公共资源", "添加物品界面");
    build.player.Wait(0.5f);
    const int64_t coins = Bag::Gold().Count();
    build.player.Tap("UIBtn_Add1000");
    EXPECT_EQ(Bag::Gold().Count(), coins + 1000) << "the first of the table";
    // The tap puts the input into the field; the typed 77 then comes on top of the 1000 from
    // before, which makes 1077.
    build.player.Tap("Inpt_AddCus");
    build.player.Type("77");
    build.player.Tap("UIBtn_AddCus");
    EXPECT_EQ(Bag::Gold().Count(), coins + 1077);
    build.player.Tap("UIBtn_Clear");
    EXPECT_EQ(Bag::Gold().Count(), 0);
}

TEST(DeveloperPanel, TheNextDayBringsNewMissions) {
    Build build(true);
    // Makes the server's time count as received for the length of the test.
    Instead trusted(K_SDK::WritableServerTime::IsGetServerTime, true);
    auto& missions = GameDataMgr::_DailyUserData->_DailyMissionUserDataArgs;
    const int64_t dayEnds = missions.nextDayStamp;
    // One day in seconds. It takes effect through the switch pressed next, and Build's destructor
    // sets both back.
    TimeHelper::offset = 86400;
    Press("Reporter", "时间偏移开关");
    build.rooms.Pass(1);
    // The stamp must move by exactly one day, not be counted afresh from the moment of the change.
    EXPECT_EQ(missions.nextDayStamp, dayEnds + 86400);
}

// The window keeps its size, and touches still land.
TEST(DeveloperPanel, ACoarserPictureKeepsEverythingInItsPlace) {
    Build build(true);
    Engine::SetScreenSize({1080, 2340});
    Press("Reporter", "设置分辨率");
    // The width becomes 640 and the height follows in proportion: 2340 * 640 / 1080 is 1386.67,
    // cut down to 1386.
    EXPECT_EQ(Engine::ScreenSize().width, 640);
    EXPECT_EQ(Engine::ScreenSize().height, 1386);
    // A second press starts from 640 by 1386 and must change nothing, so rounding does not eat
    // away at the height.
    Press("Reporter", "设置分辨率");
    EXPECT_EQ(Engine::ScreenSize().height, 1386);
}

// Needs no rooms, only storage of its own, because the function works on files and preferences.
TEST(DeveloperPanel, WipingLeavesWhatLinksLeadTo) {
    KeptLog log;
    TemporaryStorage storage;
    TemporaryFolder elsewhere;
    K_SDK::FileUtil::WriteFileByPath(elsewhere / "mine", "1");
    K_SDK::FileUtil::WriteFileByPath(storage / "kestrum/deep/save", "1");
    // The link lies inside the folder to be wiped and leads out of it. Removing must take the link
    // itself and leave what it points to.
    std::filesystem::create_directory_symlink(elsewhere.path, storage.path / "kestrum/link");
    K_SDK::Storage::Preferences().Set("IsAgreement", std::string("1"));
    DevelopeButtonRegister_Reporter::DeleteSaveFile();
    EXPECT_FALSE(std::filesystem::exists(storage.path / "kestrum"));
    EXPECT_TRUE(std::filesystem::exists(elsewhere.path / "mine"));
    EXPECT_FALSE(K_SDK::Storage::Preferences().Find("IsAgreement"));
}

namespace {

/// Presses every button below the panel, but those that end the game.
void PressAll(const IDevGUIContainer& panel, ::Test::Player& player) {
    // Compared by name on every page; a link with such a name would be skipped with all that lies
    // below it.
    static const std::set<std::string> ends{"安卓崩溃测试", "重启测试", "重启", "清除存档"};
    // Walks over a copy, since a button may change its panel's contents while the loop runs.
    for (auto& element : std::vector(panel.GetContents())) {
        if (ends.contains(element->NameID())) continue;
        // Traces nest with the recursion, so a failure shows the path of names down to the button.
        SCOPED_TRACE(element->NameID());
        auto* link = dynamic_cast<IDevGUILinkerCommand*>(element.get());
        // A link without a panel is not followed but may still be pressed as a button below.
        if (link && link->NextPannel()) {
            PressAll(*link->NextPannel(), player);
        } else if (auto* button = dynamic_cast<DevButtonDelegate*>(element.get())) {
            EXPECT_NO_THROW(button->OnClick());
            // One frame lets the effects of a press begin before the next press comes on top.
            player.Wait(::Test::Player::Frame);
        }
    }
    // Closes the windows that this page's buttons opened, so that they do not pile up over the
    // pages that follow.
    PopMgr::Instance()->CloseAll();
}

void GoLive(::Test::Player&) {
    LiveHelper::StartStreaming("PC_Game_1001", "", "", {});
}

void GoOut(::Test::Player& player) {
    Screens::Open("Window_ActivityGame");
    player.Wait(5);
}

void Chat(::Test::Player& player) {
    Screens::Open("Pop_FriendChat");
    player.Wait(2);
}

void FightDuel(::Test::Player& player) {
    FBtn_Solo::SpawnASoloData();
    Pop_Solo::Open();
    player.Wait(1);
    player.Tap("UIBtn_StartSolo");
    player.Wait(5);
}

void Fight(::Test::Player& player) {
    auto& platforms = *GameDataMgr::_LivePlatformUserData;
    // A platform has to be signed first, because the rival is taken from the record of the current
    // one.
    platforms.SignPlatform(GameDataMgr::LivePlatformCfgs->GetAllCfgDatas().front()->ID);
    Window_PKGame::Fight(platforms.GetCurSignPlatformUserData()->CurRankEnemy.front());
    player.Wait(20);
}

// A situation in which the buttons are tried. The function begin may be null, which leaves the
// player in the rooms as they start.
struct Moment {
    const char* name;
    bool isRich;
    void (*begin)(::Test::Player&);
};
// Found by GoogleTest through the type's namespace; without it a failure would print the raw bytes
// of the struct.
void PrintTo(const Moment& moment, std::ostream* out) {
    *out << moment.name;
}

struct EveryButton : testing::TestWithParam<Moment> {};

}  // namespace

TEST_P(EveryButton, CanBePressedAtAnyTime) {
    Build build(true);
    // Comes before begin, so that the activity starts with the belongings already there.
    if (GetParam().isRich) Belongings{.things = {"all"}}.Give();
    if (GetParam().begin) GetParam().begin(build.player);
    // Saving is on while the buttons are pressed, so it meets whatever state they leave.
    GameDataSaveHelper::Start();
    std::vector<std::string> faults;
    // Collects exceptions that reach the log instead of the caller, which EXPECT_NO_THROW in
    // PressAll cannot see. The delegate has a name so that the same one can be removed at the end.
    Delegate<const Engine::LogLine&> listen = [&](const Engine::LogLine& line) {
        if (line.kind == Engine::LogKind::Exception) faults.push_back(line.text);
    };
    Engine::OnLogLine().Add(listen);
    PressAll(*DevGUIRenderer::root, build.player);
    build.player.Wait(5);
    // Set after all presses, so that no button can change it. Finding 4321 again after the reload
    // shows that the last state was written.
    GameDataMgr::_InBagItemUserData->ForceSetItemAmount("goods_coin", 4321);
    GameDataSaveHelper::Finish();

    auto& data = GameDataMgr::Instance();
    // Drops the records in memory before InitUserData, so the amount checked below has to come
    // from the save.
    data.Clear();
    build.rooms.game.scene.Get<Engine::Routines>().Start(data.InitUserData());
    build.player.WaitUntil([&] { return data.IsInitUserData; });
    EXPECT_EQ(Bag::Gold().Count(), 4321);
    // Stays on through the reload, so that faults while loading count too, and goes before the
    // list that it writes to.
    Engine::OnLogLine().Remove(listen);
    EXPECT_THAT(faults, testing::IsEmpty());
}

// The last argument turns the name of each moment into the end of its test's name, such as Battle.
// GoogleTest wants these unique and made of letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(DeveloperPanel, EveryButton,
                         testing::Values(Moment{"NewPlayer", false, nullptr},
                                         Moment{"RichPlayer", true, nullptr}, Moment{"Live", true, GoLive},
                                         Moment{"Battle", true, Fight}, Moment{"Duel", true, FightDuel},
                                         Moment{"Outing", true, GoOut}, Moment{"Chat", true, Chat}),
                         [](auto& info) { return info.param.name; });
