/*
 * Turns a state's id into animations and lets a few states alternate by themselves. PoseOf gives
 * the names for four tracks, and CharacterState plays them on entry. TurnState adds a countdown
 * from the turns table and queues the follower when it runs out. CharacterFSM builds one state for
 * each known id, choosing the class by whether the table has a row for it, then queues the start
 * state, which the machine enters on an update.
 */
#include "Scripts/GameView/Streamer/CharacterStates.h"

#include <algorithm>

namespace Game {
FOUND_BY_NAME(LiveCharacterFSM)
FOUND_BY_NAME(StudioCharacterFSM)
FOUND_BY_NAME(LiveSingingCharacterFSM)

namespace {

using enum EBaseCharacterState;

/// What the figure plays on each of its tracks, in their order. Without a name the track goes on as it was.
struct Pose {
    const char *body, *mouth, *eyes = "EyesWink", *wings = "Wing_Idle";
};

Pose PoseOf(EBaseCharacterState state) {
    switch (state) {
        case Idle:
        case StreamerIdle:
        case StreamerFriendIdle:
            return {"Stand_Idle", "Mouth_Idle"};
        case LiveCharacter_IdleNoBlinkState:
            return {"Stand_Idle", "Mouth_Idle", nullptr};
        case StreamerIdleTalkDialog:
            return {"Stand_Idle", "Mouth_Talk"};
        case LiveNoTalk:
        case StreamerWork:
        case StreamerFriendWork:
            return {"Streaming", "Mouth_Idle"};
        case LiveTalk:
        case StreamerInLiveIdle:
        case StreamerInLiveTalkDialog:
        case StreamerInLiveGetGift:
        case StreamerWorkTalkDialog:
        case StreamerFriendInLiveIdle:
        case StreamerFriendInLiveTalk:
        case StreamerFriendWorkTalk:
            return {"Streaming", "Mouth_Talk"};
        case StreamerSleep:
            return {"Sleep", nullptr, "SleepFace"};
        case Walk:
            return {"Walk", "Mouth_Idle"};
        case WalkHold:
            return {"Walk_Hold", "Mouth_Talk"};
        case Delivery:
            return {"Delivery", "Mouth_Talk"};
        case LiveSingingCharacter_Sing1:
            return {"Singing", "Mouth_Singing"};
        case LiveSingingCharacter_Sing2:
            return {"Singing2", "Mouth_Singing"};
    }
    // Every enumerator returns above. For any other value body and mouth are null, while eyes and
    // wings still get their defaults.
    return {};
}

/// What lasts only for some seconds, and what follows.
struct Turn {
    EBaseCharacterState now;
    float seconds;
    EBaseCharacterState next;
};
// Looked up by `now`, first match, so a state can have one row. Talking for 2 seconds and silence
// for 5 make a round of about 7.
constexpr Turn turns[] = {
    {LiveTalk, 2, LiveNoTalk},
    {LiveNoTalk, 5, LiveTalk},
    {LiveSingingCharacter_Sing1, 6.933f, LiveSingingCharacter_Sing2},
    {LiveSingingCharacter_Sing2, 7.2f, LiveSingingCharacter_Sing1},
};

class TurnState : public CharacterState {
public:
    TurnState(const Turn& turn, Ref<Engine::Figure> figure, StateMachine& machine)
        : CharacterState(turn.now, figure), turn(turn), machine(machine) {}

    void OnEnter(StateMachine& of, IState* prevState, const std::any& param1,
                 const std::any& param2) override {
        CharacterState::OnEnter(of, prevState, param1, param2);
        left = turn.seconds;
    }
    void OnUpdate() override {
        // Tested before the subtraction: with 2 seconds and frames of 0.5, four frames bring it to
        // 0 and the fifth asks for the switch.
        if (left > 0) {
            left -= Passed();
            return;
        }
        machine.SwitchState(uint32_t(turn.next));
        // The switch is only queued. If older wishes are in front, a fresh countdown keeps this
        // state from asking again every frame.
        left = turn.seconds;
    }

private:
    const Turn& turn;
    StateMachine& machine;
    float left = 0;
};

}  // namespace

void CharacterState::OnEnter(StateMachine&, IState*, const std::any&, const std::any&) {
    const Pose pose = PoseOf(id);
    for (int track = 0; auto* animation : {pose.body, pose.mouth, pose.eyes, pose.wings}) {
        if (animation) figure->Play(track, animation, true);
        // Counts skipped names too, so each name keeps its track: asleep, the mouth is null and
        // the eyes still go to track 2.
        track++;
    }
    // People who stand about together don't blink together.
    constexpr int Eyes = 2;
    // Comes after Play, as it moves within the animation just started.
    if (id == Idle) figure->SetTime(Eyes, Random::Range(0.f, figure->Length(pose.eyes)));
}

void CharacterFSM::Created() {
    Ref<Engine::Figure> figure = Get<Engine::Figure>();
    for (auto state : known) {
        auto* turn = std::ranges::find(turns, state, &Turn::now);
        if (turn == std::end(turns))
            playerStateMachine.RegisterState(std::make_unique<CharacterState>(state, figure));
        else
            playerStateMachine.RegisterState(std::make_unique<TurnState>(*turn, figure, playerStateMachine));
    }
    playerStateMachine.SwitchState(uint32_t(startStatus));
}

}  // namespace Game
