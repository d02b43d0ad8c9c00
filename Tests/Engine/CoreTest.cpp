/*
 * Checks the parts of the core that need no scene: reading and writing JSON, references that
 * notice when their target dies, events, the log and the insertion-ordered map. The small
 * described structs at the top serve the JSON cases, and Listener serves those on references and
 * events. Starting values that differ from zero or empty let a case tell a field left alone from
 * one that was written.
 */
#include <gtest/gtest.h>

#include <thread>

#include "Engine/Core/Delegate.h"
#include "Engine/Core/Json.h"
#include "Engine/Core/Log.h"
#include "Engine/Core/OrderedMap.h"

namespace Engine {
namespace {

// The gap before Rain makes its number, 4, differ from its place in the list, so mixing up the two
// would show in the JSON.
enum class Weather { Sunny, Rain = 4 };
DESCRIBE_ENUM(Weather, Sunny, Rain)

struct Cost {
    std::string GoodsID;
    int64_t Amount = 7;
    DESCRIBE(Cost, Plain, GoodsID, Amount)
};

// The fields of the described base are written before its own. The optional starts filled so that
// reading null has to empty it.
struct Shelf : Cost {
    std::vector<Cost> costs;
    OrderedMap<int32_t, std::vector<std::string>> byDay;
    std::optional<std::vector<int32_t>> absent = std::vector<int32_t>{1};
    float share = 0;
    Weather weather = Weather::Sunny;
    DESCRIBE(Shelf, Cost, costs, byDay, absent, share, weather)
};

struct Listener : Object {
    int heard = 0;
    void Hear(int amount) { heard += amount; }
    void HearNothing() { heard++; }
};

TEST(Json, ReadsLenientlyAndWritesTheSameEveryTime) {
    Shelf shelf;
    std::string error;
    // The input mixes what the reader tolerates: a byte order mark, a number for a string, a
    // string for a number, unknown keys and null for a plain field. The amount is 2^53 + 1, which
    // would lose its last digit on a way through double.
    ASSERT_TRUE(
        ReadJson("\xEF\xBB\xBF"
                 R"({"GoodsID": 12, "Amount": "9007199254740993", "unknown": {"a": [1, {}]},
        "costs": [{"GoodsID": "铃铛\n"}, {"Amount": null}], "byDay": {"5": ["a", 2], "3": []},
        "absent": null, "share": 0.1, "weather": "Rain"})",
                 shelf, &error))
        << error;
    EXPECT_EQ(shelf.GoodsID, "12");
    EXPECT_EQ(shelf.Amount, 9007199254740993);
    EXPECT_EQ(shelf.costs.at(1).Amount, 7);
    EXPECT_FALSE(shelf.absent);
    EXPECT_EQ(shelf.weather, Weather::Rain);
    // The days stay in the order read, 5 before 3, and the enum goes out as its number although it
    // came in as a name. Reading this back shows that both forms are accepted.
    std::string written = WriteJson(shelf, {.indent = 0});
    EXPECT_EQ(
        written,
        R"({"GoodsID":"12","Amount":9007199254740993,"costs":[{"GoodsID":"铃铛\n","Amount":7},)"
        R"({"GoodsID":"","Amount":7}],"byDay":{"5":["a","2"],"3":[]},"absent":null,"share":0.1,"weather":4})");
    Shelf again;
    ASSERT_TRUE(ReadJson(written, again));
    EXPECT_EQ(WriteJson(again, {.indent = 0}), written);
}

TEST(Json, MendsCharactersThatWereCut) {
    // A character cut short becomes one replacement mark, while the three bytes of an encoded
    // surrogate become three. The quote after the bad byte must survive and still be escaped.
    for (auto& [text, mended] :
         {std::pair("直播", "直播"), std::pair("直\xe6\x92", "直\uFFFD"), std::pair("\xff\"a", "\uFFFD\"a"),
          std::pair("\xed\xa0\x80", "\uFFFD\uFFFD\uFFFD")}) {
        Cost cost, again;
        cost.GoodsID = text;
        ASSERT_TRUE(ReadJson(WriteJson(cost), again)) << mended;
        EXPECT_EQ(again.GoodsID, mended);
    }
}

TEST(Json, RefusesWhatIsNoJson) {
    for (const char* broken : {"", "{", "{\"Amount\": }", "[1] x", "\xff"}) {
        Cost cost;
        std::string error;
        EXPECT_FALSE(ReadJson(broken, cost, &error)) << broken;
        EXPECT_FALSE(error.empty());
    }
    Cost cost;
    EXPECT_TRUE(ReadJson(R"({"Amount": 1e300})", cost));
    EXPECT_EQ(cost.Amount, 7) << "a number that does not fit leaves the field alone";
}

TEST(Ref, IsEmptyOnceItsTargetIsGone) {
    Ref<Listener> ref;
    EXPECT_EQ(ref, nullptr);
    Identity old;
    {
        Listener first;
        ref = &first;
        old = ref.Id();
        ref->Hear(2);
        EXPECT_EQ(first.heard, 2);
    }
    // The same slot is in use again, so the reference has to compare more than the slot to know
    // that this is another object.
    Listener second;  // takes the freed slot
    EXPECT_EQ(second.Id().slot, old.slot);
    EXPECT_EQ(ref, nullptr);
    EXPECT_THROW(ref->Hear(1), EmptyReference);
}

TEST(Event, KnowsItsListenersByObjectAndMethod) {
    Event<int> event;
    Listener ear;
    Delegate<int> tip = [&](int) { ear.heard += 1000; };
    event.Add({&ear, &Listener::Hear});
    event.Add({&ear, &Listener::Hear});
    event.Add({&ear, &Listener::HearNothing});
    event.Add(tip);
    // One removal takes away one of the two equal entries, and the fresh lambda below matches
    // none. The raise gives 10 + 1 + 1000 = 1011, and without the tip 11 more make 1022.
    event.Remove({&ear, &Listener::Hear});
    event.Remove(Delegate<int>([&](int) {}));
    event.Raise(10);
    EXPECT_EQ(ear.heard, 1011);
    event.Remove(tip);
    event.Raise(10);
    EXPECT_EQ(ear.heard, 1022);
}

TEST(Event, WalksTheListAsItWasWhenRaised) {
    Event<> event;
    std::string heard;
    Delegate<> late = [&] { heard += "late "; };
    Delegate<> removed = [&] { heard += "removed "; };
    // A raise works on the list from its start: the delegate added here waits for the next raise,
    // and the one removed here is still called this time. A delegate tied to a dead object is
    // skipped even so.
    event.Add([&] {
        event.Add(late);
        event.Remove(removed);
    });
    event.Add(removed);
    auto gone = std::make_unique<Listener>();
    event.Add({gone.get(), [&] { heard += "gone "; }});
    gone.reset();
    event.Raise();
    EXPECT_EQ(heard, "removed ");
    event.Raise();
    EXPECT_EQ(heard, "removed late ");
}

TEST(Log, ListenersHearOtherThreadsOnTheirOwn) {
    bool silent = SetLogSilent(true);
    std::string heard;
    Delegate<const LogLine&> ear = [&](const LogLine& line) {
        heard += line.text + " ";
        WriteLog(LogKind::Error, "what a listener says reaches no listener");
    };
    OnLogLine().Add(ear);
    // Joining makes sure the line is written, yet it waits for DeliverLogLines on this thread. A
    // line from the listener's own thread arrives at once.
    std::thread([] { WriteLog(LogKind::Info, "worker"); }).join();
    WriteLog(LogKind::Info, "main");
    EXPECT_EQ(heard, "main ");
    DeliverLogLines();
    EXPECT_EQ(heard, "main worker ");
    // The delegate refers to locals of this test, so it must leave the global event before they
    // go.
    OnLogLine().Remove(ear);
    SetLogSilent(silent);
}

TEST(OrderedMap, KeepsPlacesAndReusesTheLatestFreed) {
    OrderedMap<std::string, int> map{{"a", 1}, {"b", 2}, {"c", 3}, {"d", 4}};
    map.erase("b");
    // The place freed last is filled first: "e" takes that of "d", "f" that of "b", and "g" goes
    // to the end. Writing to "a" moves nothing.
    map.erase("d");
    map["a"] = 9;
    map["e"] = 5;
    map["f"] = 6;
    map["g"] = 7;
    std::string order;
    for (auto& [key, value] : map) order += key;
    EXPECT_EQ(order, "afceg");
    order.clear();
    for (auto& [key, value] : map) {
        order += key;
        // Erasing ahead of the loop must not upset it. The loop passes over the emptied place, and
        // the later erasures find nothing.
        map.erase("c");
    }
    EXPECT_EQ(order, "afeg");
}

}  // namespace
}  // namespace Engine
