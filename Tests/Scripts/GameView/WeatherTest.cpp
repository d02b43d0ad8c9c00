/*
 * Lets game time run in steps of ten seconds and checks when day and night change and who is told.
 * The weather manager is a singleton, made anew for each test and cleared with the timers
 * afterwards.
 */
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Rules/WeatherMgr.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

// Counts how often it is told of a change, and so reveals double registration.
struct Sky : Component, IChangeWeather {
    int changes = 0;
    void OnWeatherChanged() override { changes++; }
};

struct WeatherTest : DataTest {
    Engine::Scene scene;
    WeatherMgr& weather = *[] {
        WeatherMgr::Dispose();
        return &WeatherMgr::Instance();
    }();

    // This body runs before the scene is destroyed, so manager and timers are cleared while the
    // registered components still exist.
    ~WeatherTest() override {
        weather.Clear();
        TimerMgr::Dispose();
    }
    void Pass(int seconds) {
        // The scene's clock moves first, then the timers look at it. Times are rounded up to whole
        // tens.
        for (; seconds > 0; seconds -= 10) {
            scene.Step(10);
            TimerMgr::Instance().Update();
        }
    }
};

TEST_F(WeatherTest, BeginsAtNightAndTurnsEveryTwoMinutes) {
    weather.Init();
    EXPECT_EQ(weather.nowDayAndNight, EDayAndNight::Night);
    auto& sky = scene.Root().AddChild("sky").Add<Sky>();
    weather.Registered(&sky);
    weather.Registered(&sky);
    EXPECT_EQ(sky.changes, 1) << "told at once, and once";
    // 140 seconds hold one turn of 120, hence one more change.
    Pass(140);
    EXPECT_EQ(weather.nowDayAndNight, EDayAndNight::Day);
    EXPECT_EQ(sky.changes, 2);
    // Many turns are tried, as a few would say little about which weather can come by day.
    for (int i = 0; i < 200; i++) {
        weather.ChangeWeather();
        bool thunder = weather.nowWeather == EWeather::Thunder || weather.nowWeather == EWeather::ThunderRain;
        EXPECT_FALSE(thunder && weather.nowDayAndNight == EDayAndNight::Day);
    }
}

TEST_F(WeatherTest, ALiveHoldsTheSkyAndOneTurnCatchesUp) {
    weather.Init();
    weather.SetWeatherChangeSwitch(false);
    // 610 seconds hold five turns of 120. They are counted as missed, and the sky stays as it is.
    Pass(610);
    EXPECT_EQ(weather.changeWeatherLoseCount, 5);
    EXPECT_EQ(weather.nowDayAndNight, EDayAndNight::Night);
    weather.SetWeatherChangeSwitch(true);
    EXPECT_EQ(weather.changeWeatherLoseCount, 0);
    EXPECT_EQ(weather.nowDayAndNight, EDayAndNight::Day);
}

}  // namespace
}  // namespace Game
