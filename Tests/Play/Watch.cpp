/*
 * Gathers faults while the game is played. Log lines and slow frames come in at times when no
 * picture can be taken, so they queue in `waiting` until Look hands them to Complain; the other
 * checks complain directly. Complain tells each text once and, if somebody plays, saves a picture,
 * the latest taps and the tree of the screen. Tap uses the player unchecked, so Accompany must
 * come first.
 */
#include "Tests/Play/Watch.h"

#include <malloc.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <iomanip>

#include "Engine/Draw/Screen.h"
#include "Engine/Scene/Stage.h"
#include "Scripts/Start/GameMgr.h"
#include "Tests/Benchmarks/MainThread.h"
#include "Tests/Benchmarks/Memory.h"
#include "Tools/Screen/TextFaults.h"

// The log's path needs `this->folder`, since the parameter of that name has been moved from by
// then. The member is ready because it is declared before `log`.
Watch::Watch(std::filesystem::path folder, std::function<std::string()> moment)
    : folder(std::move(folder)),
      moment(std::move(moment)),
      log(this->folder / "game.log", std::ios::app),
      listen([this](const Engine::LogLine& line) { Hear(line); }) {
    Engine::SetLogSilent(true);
    Engine::OnLogLine().Add(listen);
}

Watch::~Watch() {
    // The listener holds `this` and must not outlive it.
    Engine::OnLogLine().Remove(listen);
}

void Watch::Hear(const Engine::LogLine& line) {
    // At once: the game may be killed.
    log << moment() << ": " << line.text << std::endl;
    // Such a line is spared only while corrections are expected; the log has it either way.
    const bool isCorrection = line.text.ends_with("得到校验");
    if (line.kind >= Engine::LogKind::Error && !(expectsCorrections && isCorrection))
        waiting.push_back("the game complains: " + line.text);
}

void Watch::Accompany(Test::Player* who) {
    player = who;
}

void Watch::Complain(const std::string& what) {
    // The whole text is the key: slow frames of 17 and 18 ms on one screen are two faults. Read
    // fills `told` as well, so the numbers go on from those of an earlier watch.
    if (!told.insert(what).second) return;
    const std::string number = std::to_string(told.size());
    std::printf("FAULT %s, %s: %s\n", number.c_str(), moment().c_str(), what.c_str());
    std::fflush(stdout);
    if (!player) return;
    player->TakePicture((folder / ("fault " + number + ".png")).string());
    std::ofstream text(folder / ("fault " + number + ".txt"));
    text << moment() << "\n" << what << "\n\nThe latest taps:\n";
    for (auto& tap : trail) text << tap << "\n";
    text << "\nOn the screen:\n" << player->Tree();
}

void Watch::Frame(const std::function<void()>& step) {
    const double before = ThreadSeconds();
    step();
    const double work = ThreadSeconds() - before;
    if (mindsSlowFrames && work > 0.016 && Game::GameMgr::IsInRooms)
        waiting.push_back("a frame with " + std::to_string(int(work * 1000)) + " ms of work at " +
                          Eyes::TopScreen());
}

void Watch::Tell(const std::string& what) const {
    if (tellsAll) std::printf("%s: %s\n", moment().c_str(), what.c_str());
}

// Compares two looks before the tap to learn what moves by itself, then two looks after it with
// the last one before. The second look after it catches slow answers, the first those that are
// soon over.
void Watch::Tap(const Eyes::Thing& thing) {
    Tell(thing.name);
    trail.push_back(thing.name);
    if (trail.size() > 12) trail.pop_front();
    const int pages = pagesOpened;
    const auto earlier = Eyes::Look();
    player->Wait(0.25f);
    const auto before = Eyes::Look();
    auto restless = Eyes::Changes(earlier, before);
    // In the rooms something happens every few seconds, and it is always the same.
    if (Eyes::TopScreen() == "Window_Main") {
        usual.insert(restless.begin(), restless.end());
        restless = usual;
    } else {
        usual.clear();
    }
    player->TapAt(thing.place);
    // Now and then the finger is quicker than the screen.
    constexpr int Patiently = 7;
    if (++taps % Patiently == 0) player->TapAt(thing.place);
    // Some only give way to the finger for a moment.
    player->Wait(0.1f);
    auto changes = Eyes::Changes(before, Eyes::Look());
    player->Wait(0.4f);
    changes.merge(Eyes::Changes(before, Eyes::Look()));
    // What moves by itself is no answer.
    const bool isGone = !thing.node || !thing.node->IsActiveInTree();
    // With a and b restless, a change in b alone is no answer, but one in b and c is.
    const bool isAnswered = isGone || pagesOpened != pages || !std::ranges::includes(restless, changes);
    // What can't be seen promises nothing.
    if (!thing.isReady || !thing.isSeen) return;
    constexpr int TooOften = 4;
    if (isAnswered)
        unanswered.erase(thing.name);
    else if (++unanswered[thing.name] == TooOften)
        Complain(thing.name + " does nothing");
}

void Watch::Look() {
    // The queue is emptied first, so whatever comes in during a complaint waits for the next look.
    for (auto& fault : std::exchange(waiting, {})) Complain(fault);
    if (!Engine::Camera::Main()) return;
    LookForAWayOut();
    LookAtTexts();
}

void Watch::LookAtTexts() {
    std::set<std::string> now;
    for (auto* find : {&TextsOutOfPlace, &BareKeys})
        for (auto& text : find()) now.insert(text);
    for (auto& text : now)
        if (doubtful.contains(text)) Complain(text);
    doubtful = std::move(now);
}

void Watch::LookForAWayOut() {
    constexpr int Patience = 300;
    const auto things = Eyes::Things();
    const bool isFree = !things.empty() && Eyes::IsHome(things);
    const std::string now = Eyes::TopScreen();
    // Counts looks, not seconds. The first at a screen counts 0, and the 301st after it throws
    // unless another screen or home came between.
    looksAtScreen = now == screen && !isFree ? looksAtScreen + 1 : 0;
    screen = now;
    if (looksAtScreen > Patience) throw std::runtime_error("nothing leads out of " + now);
}

void Watch::MeasureMemory() {
    // What the program holds, without the gaps between.
    const auto heap = mallinfo2();
    const int held = int((heap.uordblks + heap.hblkhd) >> 20);
    std::printf("%s: %d MB held, %d MB resident\n", moment().c_str(), held, int(Megabytes()));
    // Pages of letters and drawings come and go: an hour of play ends with 100 to 160 MB. Both are made as
    // sharp as the screen is.
    constexpr double Tolerated = 250, UsualPixels = 720 * 1280;
    const auto [width, height] = Engine::ScreenSize();
    // The limit grows with the root of the pixels and never falls below 250 MB: four times the
    // usual pixels allow 500.
    if (held > Tolerated * std::max(1., std::sqrt(width * height / UsualPixels)))
        Complain("the game holds more and more memory");
}

void Watch::Write(std::ostream& out) const {
    // The 1 only fills the place of the count, so that Read can take both kinds of line in the
    // same way.
    for (auto& fault : told) out << "told 1 " << std::quoted(fault) << '\n';
    for (auto& [thing, times] : unanswered)
        out << "unanswered " << times << ' ' << std::quoted(thing) << '\n';
}

void Watch::Read(std::istream& in) {
    // Counts are replaced, while faults are added to those already told.
    unanswered.clear();
    int times = 0;
    for (std::string kind, text; in >> kind >> times >> std::quoted(text);)
        if (kind == "told")
            told.insert(text);
        else
            unanswered[text] = times;
}
