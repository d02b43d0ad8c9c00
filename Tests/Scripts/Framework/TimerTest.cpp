#include <gtest/gtest.h>

#include "Scripts/Framework/CoroutineMgr.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Framework/Time/TimeMgr.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Tests/Scripts/KeptLog.h"

namespace Game {
namespace {

struct WithScene : testing::Test {
    Engine::Scene scene;
    std::string fired;

    std::string Read() { return std::exchange(fired, {}); }
    Delegate<> Say(const char* what) {
        return [this, what] { fired += what; };
    }
};

struct TimerMgrTest : WithScene {
    struct Ticker : Component {
        void Update() override { TimerMgr::Instance().Update(); }
    };
    TimerMgr& timers = TimerMgr::Instance();

    TimerMgrTest() { scene.Root().Add<Ticker>(); }
    ~TimerMgrTest() override { TimerMgr::Dispose(); }
    std::string Step(float seconds) {
        scene.Step(seconds);
        return Read();
    }
};

TEST_F(TimerMgrTest, FiresFromTheNextTickOn) {
    EXPECT_FALSE(timers.AddTimer("", 1, Say("x")));
    EXPECT_FALSE(timers.AddTimer("a", -1, Say("x")));
    EXPECT_TRUE(timers.AddTimer("a", 0, Say("x")));
    EXPECT_TRUE(timers.AddTimer("a", 0, Say("a")));
    EXPECT_FALSE(timers.IsRunning("a"));
    EXPECT_EQ(timers.GetTimerLeft("a"), 0);
    EXPECT_EQ(Step(0.1f), "a");
    EXPECT_TRUE(timers.IsRunning("a"));
    EXPECT_EQ(Step(0.1f), "");
    EXPECT_FALSE(timers.IsRunning("a"));
}

TEST_F(TimerMgrTest, ALongFrameFiresARepeatingTimerOnce) {
    timers.AddTimerRepeat(TimerKeyEnum::Pop_Solo, 1, Say("r"));
    EXPECT_EQ(Step(3.5f), "r");
    EXPECT_EQ(Step(0.75f), "");
    EXPECT_EQ(timers.GetTimerLeft("Pop_Solo"), 0.25f);
    EXPECT_EQ(Step(0.25f), "r");
}

TEST_F(TimerMgrTest, DestroyTakesTheWaitingTimerFirst) {
    timers.AddTimerRepeat("k", 0, Say("old"));
    EXPECT_EQ(Step(1), "old");
    timers.AddTimerRepeat("k", 0, Say("new"));
    EXPECT_TRUE(timers.Destroy("k"));
    EXPECT_EQ(Step(1), "old");
    timers.AddTimerRepeat("k", 0, Say("new"));
    timers.ClearTimerWithPrefix("k");  // only the running one
    EXPECT_EQ(Step(1), "new");
    EXPECT_TRUE(timers.Destroy("k"));
    EXPECT_TRUE(timers.IsRunning("k"));
    EXPECT_EQ(Step(1), "");
    EXPECT_FALSE(timers.Destroy("k"));
}

TEST_F(TimerMgrTest, NewTimersTakeThePlaceFreedLast) {
    for (auto* key : {"a", "b", "c"}) timers.AddTimerRepeat(key, 0, Say(key));
    EXPECT_EQ(Step(1), "abc");
    timers.Destroy("a");
    timers.Destroy("b");
    timers.AddTimerRepeat("d", 0, Say("d"));
    timers.AddTimerRepeat("c", 0, Say("C"));
    EXPECT_EQ(Step(1), "dC");
    timers.AddTimerRepeat("e", 0, Say("e"));
    EXPECT_EQ(Step(1), "edC");
}

TEST_F(TimerMgrTest, HandlersMayChangeAnyTimer) {
    timers.AddTimer("a", 0, [&] {
        fired += "a";
        timers.AddTimer("a", 0, Say("again"));
        timers.Destroy("b");
        throw std::runtime_error("on purpose");
    });
    timers.AddTimerRepeat("b", 0, Say("b"));
    KeptLog log;
    EXPECT_EQ(Step(1), "ab");
    EXPECT_EQ(Step(1), "again");
}

TEST_F(TimerMgrTest, APausedTimerKeepsItsTime) {
    timers.AddTimer("go 1", 5, Say("x"));
    Step(1);
    timers.BreakTimerWithPrefix("go");
    Step(10);
    EXPECT_EQ(timers.GetTimerLeftWithPrefix("go"), 4);
    timers.ResumeTimer("go 1");
    timers.ResumeTimer("go 1");
    EXPECT_EQ(timers.GetTimerLeft("go 1"), 4);
    EXPECT_EQ(Step(3.5f) + Step(0.5f), "x");
}

TEST_F(TimerMgrTest, HandlersGetTheirArguments) {
    timers.AddTimer("a", 0, [&](const TimerArgs& args) { fired = std::any_cast<const char*>(args.at(1)); },
                    {1, "two"});
    EXPECT_EQ(Step(1), "two");
}

TEST(TimerMgr, WritesTimesInWords) {
    struct {
        int seconds;
        bool hms;
        const char* text;
    } cases[] = {
        {-3, false, "0s"},         {0, true, "0s"},       {3725, false, "1h2m5s"},
        {3600, false, "1h0s"},     {59, true, "0h0m59s"}, {90061, false, "1d1h1m1s"},
        {86400, true, "1d0h0m0s"},
    };
    for (auto& each : cases) {
        std::string text = TimerMgr::FormatTime(each.seconds, each.hms);
        for (auto [key, word] : {std::pair("Date_UI_1001", "d"),
                                 {"Date_UI_1002", "h"},
                                 {"Date_UI_1003", "m"},
                                 {"Date_UI_1004", "s"}})
            if (size_t at = text.find(key); at != text.npos) text.replace(at, 12, word);
        EXPECT_EQ(text, each.text);
    }
}

struct DelayTest : WithScene {
    std::string Step(float seconds = 0.1f) {
        scene.Step(seconds);
        return Read();
    }
};

TEST_F(DelayTest, ADelayOfNothingIsTheNextFrame) {
    auto delay = DelayCallAction::Instance();
    delay->DelayStart(0, Say("a"));
    delay->DelayAction(1, Say("c"));
    delay->NextFrame(Say("b"));
    EXPECT_EQ(Read(), "");
    EXPECT_EQ(Step(), "ab");
    EXPECT_EQ(Step(), "");
    EXPECT_EQ(Step(1), "c");
    EXPECT_EQ(scene.Find("[DelayCallAction]"), &delay->GetNode());
}

Routine Repeat(std::string& fired, const char* what) {
    while (true) {
        fired += what;
        co_await NextFrame();
    }
}

TEST_F(DelayTest, OnlyNamedRoutinesCanBeRemoved) {
    auto delay = DelayCallAction::Instance();
    delay->AddCoroutine("n", Repeat(fired, "1"));
    delay->AddCoroutine("n", Repeat(fired, "2"));
    EXPECT_EQ(Read(), "12");
    EXPECT_EQ(Step(), "2");
    delay->DelayStart(0, Say("x"));
    delay->RemoveAllCoroutine();
    EXPECT_EQ(Step(), "x");
}

TEST_F(DelayTest, TheGamesRoutinesLiveOnTheNodeThatStartedIt) {
    Node& bootstrap = scene.Root().AddChild("GameMgr");
    CoroutineMgr::SetBootstrap(bootstrap);
    auto routines = CoroutineMgr::Instance();
    routines->DelayStart("k", 0, Say("k"));
    EXPECT_THROW(routines->DelayStart("k", 0, Say("K")), std::invalid_argument);
    routines->DelayStart("later", 0, Say("later"));
    routines->RemoveCoroutine("later");
    EXPECT_EQ(Step(), "kK");
    routines->DelayStart("k", 0, Say("free again"));
    routines->Clear();
    bootstrap.SetActive(false);
    routines->DelayStart(0, Say("hidden"));
    bootstrap.SetActive(true);
    EXPECT_EQ(Step(), "");
}

TEST_F(DelayTest, UpdatesComeInRealTimeOrAtFixedSteps) {
    CoroutineMgr::SetBootstrap(scene.Root().AddChild("GameMgr"));
    auto routines = CoroutineMgr::Instance();
    std::vector<float> steps;
    Delegate<float> keep = [&](float step) { steps.push_back(step); };
    scene.SetTimeScale(0);
    routines->AddUpdate("u", keep, 0.5f);
    for (int i = 0; i < 5; i++) Step(0.25f);
    EXPECT_EQ(steps, (std::vector<float>{0.5f, 0.5f}));
    scene.SetTimeScale(1);
    steps.clear();
    KeptLog log;
    routines->AddUpdate("u", keep, 0.01f);
    Step(0.05f);
    EXPECT_EQ(steps, (std::vector<float>{0.02f, 0.02f}));
}

TEST_F(DelayTest, TasksCountDownByFrame) {
    auto tasks = TimeMgr::Instance();
    EXPECT_EQ(tasks->GetNode().Parent()->name, "K_SDK");
    tasks->AddTask(1, false, Say("a"));
    tasks->AddTask(1, false, Say("b"));
    tasks->AddTask(0.5f, true, Say("r"));
    EXPECT_EQ(Step(1), "abr");
    EXPECT_EQ(Step(0.4f), "");
    EXPECT_EQ(Step(0.4f), "r");
    auto own = Say("own");
    tasks->AddTask(1, true, own);
    EXPECT_TRUE(tasks->RemoveTask(own));
    EXPECT_FALSE(tasks->RemoveTask(own));
    EXPECT_FALSE(tasks->RemoveTask(nullptr));
}

}  // namespace
}  // namespace Game
