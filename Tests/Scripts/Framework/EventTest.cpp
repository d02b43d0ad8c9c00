/*
 * Checks two event hubs that differ in their rules. MEventCentre picks listeners by event and
 * payload type, refuses duplicates and sends to the list as it stood when the broadcast began.
 * EventCenter goes by name, passes a std::any, accepts duplicates and walks the live list, so
 * changes made while sending take effect at once. Both are used through static calls, so listeners
 * stay until they are removed.
 */
#include <gtest/gtest.h>

#include "Scripts/Framework/Events/EventCenter.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Tests/Scripts/KeptLog.h"

namespace Game {
namespace {

using Type = MEventType;

// Writes down each call it gets as a word, which Read returns and clears. A test can set meanwhile
// to act from inside the next call, for example to change the hub in the middle of a broadcast.
struct Listener : Object {
    std::string heard;
    std::function<void()> meanwhile;

    void A() { Hear("a"); }
    void B() { Hear("b"); }
    void Text(const OnCommonStringArgs& args) { Hear(args.msg); }
    // The cast throws for a payload that is not a std::string.
    void Any(const std::any& args) { Hear(std::any_cast<std::string>(args)); }
    void Hear(const std::string& what) {
        heard += what + " ";
        // Emptied before it is called, so it runs once, even if it throws.
        if (meanwhile) std::exchange(meanwhile, nullptr)();
    }
    std::string Read() { return std::exchange(heard, {}); }
};

struct MEventCentreTest : testing::Test {
    Listener one, two;
    KeptLog log;

    // Runs before one and two are destroyed, so the hub keeps no callback to them.
    ~MEventCentreTest() override { MEventCentre::RemoveAll(); }
    // Builds a new callback each time, so duplicates and removals can be matched only by object
    // and method.
    CallBack<> A(Listener& listener) { return {&listener, &Listener::A}; }
};

TEST_F(MEventCentreTest, KeysAreTheNamesOfTheEvents) {
    // The number must be raised with every event added to the enum.
    EXPECT_EQ(Engine::EnumMembers<Type>().size(), 63u);
    EXPECT_EQ(ToText(Type(4000)), "OnBagGoodsItemCountChangedArgs");
    int heard = 0;
    // Listening by the event's name as text works too, as Broadcast sends under that name.
    GameEventSystem::GameEventCentre::Instance().AddListener("OnBagGoodsItemCountChangedArgs",
                                                             CallBack<>([&] { heard++; }));
    MEventCentre::Broadcast(Type::OnBagGoodsItemCountChangedArgs);
    EXPECT_EQ(heard, 1);
}

TEST_F(MEventCentreTest, OnlyListenersOfTheSamePayloadHear) {
    MEventCentre::AddListener(&one, Type::OnStartLiveInteractArgs, &Listener::Text);
    MEventCentre::AddListener(Type::OnStartLiveInteractArgs, A(one));
    MEventCentre::Broadcast(Type::OnStartLiveInteractArgs, OnCommonStringArgs{"game"});
    EXPECT_EQ(one.Read(), "game ");
    // Without a payload only the plain listener is called; the one that takes a text stays silent.
    MEventCentre::Broadcast(Type::OnStartLiveInteractArgs);
    EXPECT_EQ(one.Read(), "a ");
    // Nobody listens for this payload type, nor for the next event; both broadcasts pass without
    // effect.
    MEventCentre::Broadcast(Type::OnStartLiveInteractArgs, OnGeneralArgs("game"));
    MEventCentre::Broadcast(Type::OnStudioSmallGamePlayTimeChanged_NoArgs);
    EXPECT_EQ(one.Read(), "");
}

TEST_F(MEventCentreTest, TheSameMethodOfTheSameObjectListensOnce) {
    MEventCentre::AddListener(Type::OnPKStatusChanged_NoArgs, A(one));
    // Refused and logged, as object and method are the same. The next line names another object
    // and is accepted.
    MEventCentre::AddListener(Type::OnPKStatusChanged_NoArgs, A(one));
    MEventCentre::AddListener(Type::OnPKStatusChanged_NoArgs, A(two));
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_TRUE(log.lines[0].starts_with(
        "Your try to add same delegate : type = OnPKStatusChanged_NoArgs , callback = "));
    MEventCentre::Broadcast(Type::OnPKStatusChanged_NoArgs);
    EXPECT_EQ(one.Read() + two.Read(), "a a ");
    MEventCentre::RemoveListener(Type::OnPKStatusChanged_NoArgs, A(one));
    MEventCentre::Broadcast(Type::OnPKStatusChanged_NoArgs);
    EXPECT_EQ(one.Read() + two.Read(), "a ");
}

TEST_F(MEventCentreTest, AnOwnerHasOneListenerForAnEvent) {
    MEventCentre::AddListener(&one, Type::OnPKStatusChanged_NoArgs, &Listener::A);
    // Refused although the method differs: with an owner given, owner and event alone decide.
    MEventCentre::AddListener(&one, Type::OnPKStatusChanged_NoArgs, &Listener::B);
    EXPECT_EQ(log.lines, std::vector<std::string>{"添加了重复监听OnPKStatusChanged_NoArgs Listener"});
    MEventCentre::Broadcast(Type::OnPKStatusChanged_NoArgs);
    EXPECT_EQ(one.Read(), "a ");

    // Taken out singly, it stays in the owner's book.
    MEventCentre::RemoveListener(Type::OnPKStatusChanged_NoArgs, A(one));
    // The entry left in the book blocks this call, so B is not added and the broadcast reaches
    // nobody.
    MEventCentre::AddListener(&one, Type::OnPKStatusChanged_NoArgs, &Listener::B);
    MEventCentre::Broadcast(Type::OnPKStatusChanged_NoArgs);
    EXPECT_EQ(one.Read(), "");

    // Removal by owner clears the book as well, so B can be added now.
    MEventCentre::RemoveListener(&one);
    MEventCentre::AddListener(&one, Type::OnPKStatusChanged_NoArgs, &Listener::B);
    // With a null owner nothing is added, so two stays silent.
    MEventCentre::AddListener(Ref<Object>(), Type::OnPKStatusChanged_NoArgs, A(two));
    MEventCentre::Broadcast(Type::OnPKStatusChanged_NoArgs);
    EXPECT_EQ(one.Read() + two.Read(), "b ");
}

TEST_F(MEventCentreTest, ChangesDuringABroadcastCountFromTheNext) {
    auto type = Type::OnPKStatusChanged_NoArgs;
    MEventCentre::AddListener(type, A(one));
    MEventCentre::AddListener(type, A(two));
    // Takes out both listeners and adds B while the broadcast runs. The running one still reaches
    // two; the next finds only B.
    one.meanwhile = [&] {
        MEventCentre::RemoveListener(type, A(one));
        MEventCentre::RemoveListener(type, A(two));
        MEventCentre::AddListener(type, CallBack<>(&one, &Listener::B));
    };
    MEventCentre::Broadcast(type);
    EXPECT_EQ(one.Read() + two.Read(), "a a ");
    MEventCentre::Broadcast(type);
    EXPECT_EQ(one.Read() + two.Read(), "b ");
}

TEST_F(MEventCentreTest, AFailingListenerEndsTheBroadcast) {
    auto type = Type::OnPKStatusChanged_NoArgs;
    MEventCentre::AddListener(type, A(one));
    MEventCentre::AddListener(type, A(two));
    one.meanwhile = [] { throw std::runtime_error("on purpose"); };
    // The exception leaves Broadcast, so two, which comes later, is not called.
    EXPECT_THROW(MEventCentre::Broadcast(type), std::runtime_error);
    EXPECT_EQ(two.Read(), "");
    // The hook is used up, so this shows that the hub still works after an exception.
    MEventCentre::Broadcast(type);
    EXPECT_EQ(two.Read(), "a ");
    MEventCentre::RemoveAll();
    MEventCentre::Broadcast(type);
    EXPECT_EQ(two.Read(), "");
}

TEST(EventCenterTest, SendsToTheListAsItChanges) {
    Listener one, two;
    auto any = [](Listener& listener) { return EventCenter::Action(&listener, &Listener::Any); };
    auto send = [&](const EventCenter::Name& name) {
        EventCenter::SendEvent(name, std::string("x"));
        return one.Read() + "| " + two.Read();
    };
    EventCenter::AddEvent(&one, EventCenterName::RewardClose, any(one));
    // The constant and the text name the same event, and the second entry is kept: one hears
    // twice.
    EventCenter::AddEvent(&one, "RewardClose", any(one));
    EXPECT_EQ(send("RewardClose"), "x x | ");
    // The new entry goes to the end of the list and is reached in the same round.
    one.meanwhile = [&] { EventCenter::AddEvent(&two, "RewardClose", any(two)); };
    EXPECT_EQ(send("RewardClose"), "x x | x ");
    // The entry that moves into a freed place is passed over.
    one.meanwhile = [&] { EventCenter::RemoveEvent(&one); };
    // The list was one, one, two. The first call removes both entries of one, two moves to the
    // front, and the walk goes on behind it.
    EXPECT_EQ(send("RewardClose"), "x | ");
    EXPECT_EQ(send("RewardClose"), "| x ");
    // Replaces the whole list, so two no longer hears.
    EventCenter::SetEvent(&one, "RewardClose", any(one));
    EventCenter::AddEvent(&one, "AdClose", any(one));
    EXPECT_EQ(send("RewardClose"), "x | ");
    // Takes the owner out of every event, not just one.
    EventCenter::RemoveEvent(&one);
    EXPECT_EQ(send("RewardClose") + send("AdClose") + send("nobody"), "| | | ");
    // An entry without an owner is not kept.
    EventCenter::AddEvent(nullptr, "RewardClose", any(one));
    EXPECT_EQ(send("RewardClose"), "| ");
}

}  // namespace
}  // namespace Game
