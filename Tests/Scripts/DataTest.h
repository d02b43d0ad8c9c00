/*
 * Gives tests of tables and records a clean start and short ways to make what they need. The
 * fixture keeps the log, works in temporary storage, replaces the hooks in Neighbours and resets
 * shared state before and after each test. Table and New fill the shared pointers that game code
 * reads, so a test sets up its tables first and then the records that depend on them. Heard
 * listens for an event and relies on the fixture's destructor to take its listener off.
 */
#pragma once
#include <gtest/gtest.h>

#include "Engine/System/Files.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Time/GetServerTime.h"
#include "Scripts/Records/BaseUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/Saves/SLTools.h"
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/LanguageMgr.h"
#include "Tests/Scripts/Instead.h"
#include "Tests/Scripts/KeptLog.h"
#include "Tests/Scripts/TemporaryStorage.h"

namespace Game {

/// No rules ask, count or mark anything: a game that ran before may have left them.
struct WithoutRules {
    // Every condition counts as met, so a row's requirements do not stand in a test's way.
    Instead<decltype(Neighbours::IsMeetCondition)> conditions{Neighbours::IsMeetCondition,
                                                              [](const ICondition&) { return true; }};
    Instead<decltype(Neighbours::ConditionText)> texts{Neighbours::ConditionText,
                                                       [](const ICondition&) { return std::string(); }};
    Instead<decltype(Neighbours::TriggerAffect)> affects{Neighbours::TriggerAffect, [](const IAffect&) {}};
    Instead<decltype(Neighbours::CheckGameIsFirstUnlock)> games{Neighbours::CheckGameIsFirstUnlock, [] {}};
    Instead<decltype(Neighbours::CheckEquipIsFirstUnlock)> equips{Neighbours::CheckEquipIsFirstUnlock,
                                                                  [](bool) {}};
    Instead<decltype(Neighbours::MarkReddot)> marks{Neighbours::MarkReddot,
                                                    [](const std::string&, bool, const std::string&) {}};
    Instead<decltype(Neighbours::ClearReddot)> clears{Neighbours::ClearReddot, [](const std::string&) {}};
};

/// Tests of tables and records: each writes the rows that it needs and begins with new records.
///
///     Table(GameDataMgr::LiveStyleCfgs, R"([{"ID": "Style_1", "IsDeafault": 1}])");
///     New(GameDataMgr::_LiveUserData);
struct DataTest : testing::Test {
    // Declared first, so it is made before the other members and destroyed after them.
    KeptLog log;
    TemporaryStorage storage;
    WithoutRules noRules;

    DataTest() {
        SLTools::Reset();
        GetServerTime::Reset();
    }
    // Runs after the destructor of a derived fixture, which can therefore still look at the log.
    // RemoveAll also takes off the listeners that Heard leaves behind.
    ~DataTest() override {
        SLTools::Reset();
        MEventCentre::RemoveAll();
        LanguageMgr::Dispose();
    }

    template <class T>
    static T& Table(std::shared_ptr<T>& table, std::string_view rows) {
        // Lives until Table returns, so that IsLocalNew answers false throughout Init.
        Instead downloaded(Neighbours::IsLocalNew, [] { return false; });
        // The file is named after the class, as in LiveStyleCfgs.json, and the rows are wrapped in
        // an object under datas. The caller passes just the JSON array.
        Engine::Files::Write(ConfigTable::roPath() + Engine::PrettyTypeName(typeid(T)) + ".json",
                             "{\"datas\": " + std::string(rows) + "}");
        // The pointer is set before Init, so code reached from there that uses the shared pointer
        // finds the new table. The returned reference is good until the pointer is given another
        // table.
        table = std::make_shared<T>();
        table->Init();
        return *table;
    }
    template <class T>
    static T& New(std::shared_ptr<T>& record) {
        // Takes the path of a player without a save: the defaults come from OnLoadFailAndNew, and
        // AfterLoaded follows once they are there.
        record = std::make_shared<T>();
        record->OnLoadFailAndNew();
        record->AfterLoaded();
        return *record;
    }
    /// What the record looks like after a save and a load.
    template <class T>
    static std::shared_ptr<T> Reloaded(const T& record) {
        // The copy stays apart from the shared pointers, and AfterLoaded is not called on it. If
        // reading fails, the test is marked as failed but still gets the copy.
        auto copy = std::make_shared<T>();
        EXPECT_TRUE(copy->ReadText(record.WriteText()));
        return copy;
    }

    // Compares whole lines; a part of a line does not count.
    bool Logged(std::string_view line) const {
        return std::find(log.lines.begin(), log.lines.end(), line) != log.lines.end();
    }
};

/// Counts an event and keeps what it last brought.
template <class Payload = void>
struct Heard {
    int times = 0;
    // Empty until the event first comes, which tells no event from one with a default payload.
    std::optional<Payload> last;

    // The listener holds the address of this object and is not removed by a destructor. The object
    // must therefore outlive every sending of the event up to RemoveAll, and it cannot be copied.
    explicit Heard(MEventType type) {
        MEventCentre::AddListener(type, CallBack<Payload>([this](const Payload& payload) {
                                      times++;
                                      last = payload;
                                  }));
    }
    Heard(const Heard&) = delete;
};
template <>
struct Heard<void> {
    // Events without a payload need a version of their own, since an optional of void cannot
    // exist.
    int times = 0;

    explicit Heard(MEventType type) {
        MEventCentre::AddListener(type, CallBack<>([this] { times++; }));
    }
    Heard(const Heard&) = delete;
};

}  // namespace Game
