/*
 * Plays a simulated player's days one after another and counts the faults met on the way. Live
 * cuts a day into sessions, Play cuts these into sittings, and LetSit forks a child in which Sit
 * runs the game and its habits until Pass throws Leaves. The two processes share no memory after
 * the fork, so clock, play time, ads and progress come back through files that HandOn writes and
 * TakeOver reads. The profile is copied each morning, so that a later run can go on from a day
 * kept there.
 */
#include "Tests/Play/Life.h"

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <limits>
#include <numeric>
#include <stdexcept>
#include <thread>

#include "Engine/Core/Describe.h"
#include "Engine/Core/Random.h"
#include "Engine/System/Browser.h"
#include "Phone/SimulatedPhone.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Time/GetServerTime.h"
#include "Scripts/Services/GamePhone.h"
#include "Scripts/Start/GameMgr.h"
#include "Scripts/Tables/LanguageMgr.h"
#include "Tests/Play/Habits.h"
#include "Tests/Play/Ledger.h"
#include "Tests/Play/Lessons.h"
#include "Tests/Play/Saves.h"
#include "Tools/Economy/Career.h"

namespace {

/// An evening in November: the first day of the player's life.
constexpr double FirstDay = 1700000000, Day = 24 * 3600;
const Economy::Habits& Usual = Economy::Casual;

}  // namespace

Life::Life(const Wishes& wishes)
    : wishes(wishes),
      random(wishes.seed),
      now(FirstDay + (wishes.from - 1) * Day),
      watch(wishes.folder, [this] { return Moment(); }) {
    watch.mindsSlowFrames = wishes.mindsSlowFrames;
    watch.expectsCorrections = wishes.isKilled;
    watch.tellsAll = wishes.tellsAll;
    day = wishes.from;
    if (day == 1) return;
    RestoreMorning();
    diary.Load(DiaryFile());
    // Play time is not kept with the morning, so it is reckoned in seconds from the habits: for
    // day 4 it is the first evening and two full days of sessions.
    played = 60 * (Usual.firstDay + (day - 2) * std::reduce(Usual.sessions.begin(), Usual.sessions.end()));
}

// Minutes and seconds are those of play over all days, not the time of day: 3725 seconds give
// 62:05.
std::string Life::Moment() const {
    char text[60];
    std::snprintf(text, sizeof text, "seed %u, day %d, %d:%02d", wishes.seed, day, int(played) / 60,
                  int(played) % 60);
    return text;
}

int Life::Live() {
    for (; day <= wishes.days; day++) {
        KeepMorning();
        const double morning = now;
        adsLeft = wishes.ads ? Usual.ads : 0;
        if (day == 1) {
            Play(wishes.evening > 0 ? wishes.evening : Usual.firstDay);
        } else {
            for (double minutes : Usual.sessions) {
                Play(minutes);
                now += Day / 3;
            }
        }
        // Counted from the morning, so that neither the gaps between sessions nor the length of
        // the sittings shifts the next day.
        now = morning + Day;
    }
    // The day is now one past the last, so this keeps the morning from which a later run can go
    // on.
    KeepMorning();
    diary.Print(wishes.days);
    std::printf("Guides met, and after how many minutes: %s\n", Lessons::Met(diary.Reached()).c_str());
    for (auto& fault : Lessons::Missed(diary.Reached(), played / 60, wishes.leaves || wishes.isKilled))
        watch.Complain(fault);
    return watch.Faults();
}

std::filesystem::path Life::Morning() const {
    return wishes.folder / "mornings" / std::to_string(day);
}

std::filesystem::path Life::DiaryFile() const {
    return wishes.folder / "profile" / "diary";
}

// The old copy goes first, since a plain recursive copy fails on files that are already there. The
// profile folder must exist by now, or the copy throws.
void Life::KeepMorning() {
    // Whoever goes on from here plays the day in the same way.
    random.seed(wishes.seed * 1000 + unsigned(day));
    const auto morning = Morning();
    std::filesystem::remove_all(morning);
    std::filesystem::create_directories(morning);
    std::filesystem::copy(wishes.folder / "profile", morning, std::filesystem::copy_options::recursive);
}

void Life::RestoreMorning() {
    const auto profile = wishes.folder / "profile";
    // Asked before anything is removed, so that a wrong day does not cost the present profile.
    if (!std::filesystem::exists(Morning())) throw std::invalid_argument("no game was played until that day");
    std::filesystem::remove_all(profile);
    std::filesystem::copy(Morning(), profile, std::filesystem::copy_options::recursive);
}

// Whoever leaves in the middle gets pieces of one to six minutes: ten minutes with draws of 4, 5
// and 3 become 4, 5 and 1. Otherwise the session is one sitting.
void Life::Play(double minutes) {
    std::uniform_real_distribution<double> sitting(1, 6);
    while (minutes > 0) {
        const double next = wishes.leaves || wishes.isKilled ? std::min(minutes, sitting(random)) : minutes;
        LetSit(next);
        minutes -= next;
    }
}

void Life::LetSit(double minutes) {
    // The child changes only its own copy of the generator. Drawing its seed here moves the
    // parent's on too, so that sittings do not all begin alike.
    const unsigned seed = random();
    // Only a sitting that comes as far as HandOn writes it again, so its presence afterwards tells
    // that the sitting was brought to an end.
    std::filesystem::remove(Legacy());
    const pid_t sitting = fork();
    if (sitting < 0) throw std::runtime_error("no process for the game");
    if (sitting == 0) {
        random.seed(seed);
        Sit(minutes);
        std::exit(0);
    }
    int status = 0;
    waitpid(sitting, &status, 0);
    const bool isOver = std::filesystem::exists(Legacy());
    // The raw status is 0 after a normal exit, and the bare signal number after a kill without a
    // core dump.
    if (!isOver || status != (wishes.isKilled ? SIGKILL : 0))
        watch.Complain("the game crashed, with status " + std::to_string(status));
    if (isOver)
        TakeOver();
    else
        now += minutes * 60;
}

void Life::SetUp(Session& session) {
    auto& phone = session.GetPhone();
    phone.ads.available = wishes.ads;
    // The very first sitting has a network even when none is wished for.
    phone.device.network = wishes.network || played == 0;
    // Nobody is there to read them, and starting the system's browser would count as work of a frame.
    Engine::Browser::SetOpener([this](const std::string&) { return watch.pagesOpened++, true; });
    Game::LanguageMgr::Instance().Language = *Engine::FromText<Game::MultiLanguageType>(wishes.language);
    // The game's own chance hangs on the player's generator too, so it follows from the seed.
    Engine::Random::Repeat(int32_t(random()));
}

void Life::Sit(double minutes) {
    // Held before the session is built, so that the game starts at the player's time.
    clock.emplace(now);
    auto session = std::make_unique<Session>(Session::Options{
        .window = {.screen = wishes.size, .offScreen = true}, .profile = wishes.folder / "profile"});
    if (wishes.tellsAll) Game::Log::SetForceOpenLog(true);
    SetUp(*session);
    Engine::Application& application = session->GetApplication();
    Test::Player player(application);
    player.patience = std::chrono::milliseconds(1);
    // Waiting inside a habit goes through Pass as well, so it counts as play and can end the
    // sitting.
    player.pass = [&] { Pass(application, Test::Player::Frame); };
    watch.Accompany(&player);

    ListenToGuides guides(player, random);
    FillInForms forms(player);
    WatchAds ads(player, adsLeft);
    PlaySmallGames games(player, random, Usual.skill);
    PlayMatches matches(player, random, watch, Usual.skill);
    ChatWithFriends chats(random, watch, Usual.skill);
    TapTheLive live(player, random, wishes.curiosity, Usual.skill);
    PaceAbout walks(player);
    RunErrands errands(player, random, watch, wishes.curiosity, adsLeft);
    FollowCuriosity curiosity(random, watch);
    std::uniform_real_distribution<float> pause(0.2f, 1.5f);
    end = played + minutes * 60;
    try {
        for (int turn = 1;; turn++) {
            const Ledger ledger;
            // The order is a ranking: the first habit that acts ends the turn, so curiosity comes
            // only when no other had anything to do.
            for (Habit* habit : std::initializer_list<Habit*>{&ads, &guides, &forms, &games, &matches, &chats,
                                                              &walks, &errands, &live, &curiosity})
                if (habit->Act()) break;
            constexpr float Glance = 0.05f;
            for (float rest = pause(random); rest > 0; rest -= Glance) Pass(application, Glance);
            watch.Look();
            for (auto& fault : ledger.Faults()) watch.Complain(fault);
            // A screen that is never drawn would keep all that waits for the graphics card.
            if (turn % 50 == 0) application.TakePicture();
            if (!Game::GameMgr::IsInRooms) continue;
            CompareWithLastSitting();
            if (diary.Write(day, played / 60))
                for (auto& fault : Lessons::Wasted(diary.Reached())) watch.Complain(fault);
        }
    } catch (const Leaves&) {
    } catch (const std::exception& fault) {
        watch.Complain(fault.what());
    }
    // Reached after a fault as well as after leaving, so a sitting that threw still hands on what
    // it has.
    diary.Sum(Moment());
    watch.MeasureMemory();
    if (!wishes.isKilled) Close(std::move(session));
    HandOn();
    // Must come last: nothing after it runs, and the session is still open, as when the system
    // kills a game.
    if (wishes.isKilled) kill(getpid(), SIGKILL);
}

// The order matters: the game hears of the pause first, the saves are looked at while the session
// still lives, and they are compared once it is gone.
void Life::Close(std::unique_ptr<Session> session) {
    watch.Accompany(nullptr);
    session->GetApplication().onPause(true);
    const Saves saves;
    session.reset();
    for (auto& record : saves.Lost()) watch.Complain("not saved as it was when the player left: " + record);
}

void Life::Pass(Engine::Application& application, float seconds) {
    clock->Advance(seconds);
    watch.Frame([&] { application.Step(seconds); });
    // Services answer in real time. Without a trusted clock no new day would begin.
    if (!Game::GameMgr::IsInRooms || (wishes.network && !K_SDK::GetServerTime::IsGetServerTime))
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    if (!Game::GameMgr::IsInRooms) return;
    // Loading does not count as play. Leaves is thrown right through the habit that happens to be
    // waiting.
    played += seconds;
    if (played >= end) throw Leaves();
}

// ---- from one sitting to the next

std::filesystem::path Life::Legacy() const {
    return wishes.folder / "legacy";
}

// The fields must stand in the order in which TakeOver reads them; settled here is inherited
// there. With the stream's usual six digits a time like 1700000123 would come back as 1700000000.
void Life::HandOn() {
    diary.Save(DiaryFile());
    std::ofstream out(Legacy());
    out.precision(std::numeric_limits<double>::max_digits10);
    out << Engine::SystemClock::Wall() << ' ' << played << ' ' << adsLeft << ' ' << settled << '\n';
    watch.Write(out);
}

void Life::TakeOver() {
    diary.Load(DiaryFile());
    std::ifstream in(Legacy());
    in >> now >> played >> adsLeft >> inherited;
    watch.Read(in);
}

// The inherited progress is checked once and then set to 0. Settled lags one sample behind: with
// 100 noted now and 130 three seconds later, settled becomes 100, and 130 only with the next
// sample.
void Life::CompareWithLastSitting() {
    if (std::exchange(inherited, 0) > Diary::Progress())
        watch.Complain("the end of a sitting has cost more than its last moments");
    // Saves are written in real time, while a minute here takes a second or two.
    constexpr std::chrono::seconds Moments{3};
    const auto moment = std::chrono::steady_clock::now();
    if (moment - latest.time < Moments) return;
    settled = latest.progress;
    latest = {moment, Diary::Progress()};
}
