/*
 * Checks a state machine by having its states write down each entry and exit in one shared text.
 * SwitchState only queues a wish and OnUpdate grants one per call, while ChangeStatus changes at
 * once. Each frame the text is read and emptied, so a check sees only what that frame did.
 */
#include "Scripts/GameView/Streamer/StateMachine.h"

#include <gtest/gtest.h>

#include "Tests/Scripts/KeptLog.h"

namespace Game {
namespace {

/// Tells in one text all that happens to it.
struct Actor : IState {
    uint32_t id;
    std::string& story;
    std::function<void()> onUpdate;

    Actor(uint32_t id, std::string& story, std::function<void()> onUpdate = {})
        : id(id), story(story), onUpdate(std::move(onUpdate)) {}
    // No state is written as "-", so the entry into the first state reads "->0" and a stop reads
    // "leave 1 for -".
    static std::string Name(IState* state) { return state ? std::to_string(state->GetStateID()) : "-"; }
    // Only a plain C string is shown, as ":tired". An empty value or one of another type gives
    // nothing.
    static std::string Text(const std::any& value) {
        auto* text = std::any_cast<const char*>(&value);
        return text ? std::string(":") + *text : "";
    }
    uint32_t GetStateID() const override { return id; }
    void OnEnter(StateMachine&, IState* before, const std::any& one, const std::any& two) override {
        story += Name(before) + ">" + Name(this) + Text(one) + Text(two) + " ";
    }
    void OnLeave(IState* next, const std::any& one, const std::any& two) override {
        story += "leave " + Name(this) + " for " + Name(next) + Text(one) + Text(two) + " ";
    }
    void OnUpdate() override {
        if (onUpdate) onUpdate();
    }
};

struct StateMachineTest : testing::Test {
    StateMachine machine;
    std::string story;
    KeptLog log;

    StateMachineTest() {
        for (uint32_t id : {0u, 1u, 2u}) machine.RegisterState(std::make_unique<Actor>(id, story));
    }
    std::string Frame() {
        machine.OnUpdate();
        return std::exchange(story, "");
    }
};

TEST_F(StateMachineTest, GrantsOneWishAFrame) {
    // 0 is a real id here, so a machine without a state must not be taken for one in state 0.
    EXPECT_FALSE(machine.IsInState(0));
    // SwitchState accepts unknown and repeated ids too, because a wish is judged only when its
    // turn comes. A wish that fails still uses up its frame.
    for (uint32_t id : {0u, 1u, 9u, 1u, 2u}) EXPECT_TRUE(machine.SwitchState(id));
    EXPECT_EQ(Frame(), "->0 ");
    EXPECT_TRUE(machine.IsInState(0));
    EXPECT_EQ(Frame(), "leave 0 for 1 0>1 ");
    EXPECT_EQ(Frame(), "") << "nobody knows 9";
    EXPECT_EQ(Frame(), "") << "it is in 1 already";
    EXPECT_EQ(Frame(), "leave 1 for 2 1>2 ");
}

TEST_F(StateMachineTest, GrantsTheWishOfItsOwnStateInTheSameFrame) {
    // This state asks for state 0 during its own update. The queue is looked at after that update,
    // so the change happens in the same frame, and both exit and entry receive "tired".
    machine.RegisterState(std::make_unique<Actor>(3, story, [this] { machine.SwitchState(0, "tired"); }));
    machine.ChangeStatus(3);
    EXPECT_EQ(Frame(), "->3 leave 3 for 0:tired 3>0:tired ");
}

TEST_F(StateMachineTest, ChangesAtOnceAndStops) {
    std::string between;
    machine.BetweenSwitchStateCallBack = [&](IState* from, IState* to, auto&...) {
        // Adds the story as it stands at this moment. The result "-1" without "->1" shows that the
        // callback runs before the new state is entered.
        between += story + Actor::Name(from) + Actor::Name(to);
    };
    EXPECT_TRUE(machine.ChangeStatus(1));
    // Unlike SwitchState, it answers at once: false for the current state and for an unknown one,
    // with nothing written in the story.
    EXPECT_FALSE(machine.ChangeStatus(1));
    EXPECT_FALSE(machine.ChangeStatus(7));
    EXPECT_EQ(std::exchange(story, ""), "->1 ");
    EXPECT_EQ(between, "-1");
    // The wish is queued before the stop and granted after it, from no state, with both of its
    // values.
    machine.SwitchState(2, "a", "b");
    machine.StopState("bye");
    EXPECT_EQ(Frame(), "leave 1 for -:bye ->2:a:b ") << "wishes outlast a stop";
}

TEST_F(StateMachineTest, KeepsOneStateForEachId) {
    // Empties the log, so that the check below sees only the two refusals.
    log.Take();
    EXPECT_FALSE(machine.RegisterState(nullptr));
    // The id 2 is taken since the constructor. The new state is refused and the old one stays.
    EXPECT_FALSE(machine.RegisterState(std::make_unique<Actor>(2, story)));
    EXPECT_EQ(log.Take(),
              (std::vector<std::string>{"StateMachine.RegisterState state is Null!",
                                        "StateMachine.RegisterState mStateDic hava this key key = 2"}));
    machine.ChangeStatus(2);
    EXPECT_FALSE(machine.RemoveState(2)) << "it is the current one";
    EXPECT_FALSE(machine.RemoveState(5));
    EXPECT_TRUE(machine.RemoveState(1));
    EXPECT_EQ(machine.GetState(1), nullptr);
}

}  // namespace
}  // namespace Game
