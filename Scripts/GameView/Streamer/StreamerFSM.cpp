/*
 * Makes the streamer and the friend act as the live's status demands. LiveFollowerFSM::LateUpdate
 * runs the states, takes over the current status, calls OnStatusChanged if it differs, and passes
 * the frame's seconds to the Follow method for that status. Those methods run down cooldowns and
 * ask for states, while FollowerState ends a state after the time given in the stays table.
 * Requests go through the machine's queue, so they take effect on a later update. Words travel as
 * a request's second parameter and reach OnBegin, where the streamer shows them in a bubble.
 */
#include "Scripts/GameView/Streamer/StreamerFSM.h"

#include "Engine/Run/Input.h"
#include "Scripts/GameView/Streamer/CharacterStates.h"
#include "Scripts/Records/Bag.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Tables/Live/StreamerTalkSetting.h"
#include "Scripts/Tables/People/TalkCfgs.h"

namespace Game {
FOUND_BY_NAME(StreamerCharacterFSM)
FOUND_BY_NAME(StreamerFriendFSM)

namespace {

using enum EBaseCharacterState;
using Row = StreamerTalkSettingItem;

/// What ends by itself, and what follows. Some only do while the live stands like this.
struct Stay {
    EBaseCharacterState now;
    // Empty means that the row holds whatever the status.
    std::optional<ELiveStatus> during;
    // Names the settings column with the duration, which is read each time the state begins.
    int64_t Row::*seconds;
    EBaseCharacterState next;
};
// A state may have a row for each status: sleep leads to StreamerIdle outside a live and to
// StreamerInLiveIdle during one. States without a row, such as StreamerIdle, last until someone
// asks for another.
const Stay stays[] = {
    {StreamerIdleTalkDialog, ELiveStatus::None, &Row::NotLiveChatDuration, StreamerIdle},
    {StreamerSleep, ELiveStatus::None, &Row::NotLiveSleepDuration, StreamerIdle},
    {StreamerSleep, ELiveStatus::InLiving, &Row::LiveSleepDuration, StreamerInLiveIdle},
    {StreamerInLiveTalkDialog, ELiveStatus::InLiving, &Row::LiveTalkDuration, StreamerInLiveIdle},
    {StreamerInLiveGetGift, ELiveStatus::InLiving, &Row::LiveThanksRockDuration, StreamerInLiveIdle},
    {StreamerWork, {}, &Row::TypeDuration, StreamerIdle},
    {StreamerWorkTalkDialog, {}, &Row::WaitEndTalkDuration, StreamerIdle},
    {StreamerFriendInLiveTalk, ELiveStatus::InLiving, &Row::LiveTalkDuration, StreamerFriendInLiveIdle},
    {StreamerFriendWork, {}, &Row::TypeDuration, StreamerFriendIdle},
    {StreamerFriendWorkTalk, {}, &Row::WaitEndTalkDuration, StreamerFriendIdle},
};

// Falls back to a default row, so callers needn't check for missing settings.
const Row& Settings() {
    static const Row none;
    auto* row = GameDataMgr::StreamerTalkSetting->streamerTalkSetting;
    return row ? *row : none;
}

// A pose with a time limit that tells its owner when it begins and ends. It belongs to the owner's
// machine, so the reference to the owner holds as long as the state is used.
class FollowerState : public CharacterState {
public:
    FollowerState(EBaseCharacterState id, LiveFollowerFSM& owner)
        : CharacterState(id, owner.Get<Engine::Figure>()), owner(owner) {}

    void OnEnter(StateMachine& machine, IState* prevState, const std::any& param1,
                 const std::any& param2) override {
        CharacterState::OnEnter(machine, prevState, param1, param2);
        auto* stay = FindStay();
        dura = stay ? float(Settings().*stay->seconds) : 0;
        // The pointer form of any_cast gives null instead of throwing when no words were sent.
        auto* words = std::any_cast<std::string>(&param2);
        owner.OnBegin(id, words ? *words : "");
    }
    void OnLeave(IState*, const std::any&, const std::any&) override {
        dura = 0;
        owner.OnEnd(id);
    }
    void OnleteUpdate() override {
        dura -= Passed();
        if (dura > 0) return;
        // Looks the row up again, so the follower fits the status at the end, which may not be the
        // one that set the duration. Without a row the countdown runs below zero and nothing
        // follows.
        if (auto* stay = FindStay()) owner.SwitchState(stay->next);
    }

private:
    const Stay* FindStay() const {
        for (auto& stay : stays)
            if (stay.now == id && stay.during.value_or(owner.nowStaus) == owner.nowStaus) return &stay;
        return nullptr;
    }

    LiveFollowerFSM& owner;
    float dura = 0;
};

}  // namespace

// ---- what both have in common

bool LiveFollowerFSM::SwitchState(EBaseCharacterState newStateId, const std::string& text) {
    // The text has to go in as a std::string, the exact type that FollowerState::OnEnter casts to.
    return playerStateMachine.SwitchState(uint32_t(newStateId), nowStaus, text);
}

void LiveFollowerFSM::Register(std::initializer_list<EBaseCharacterState> states) {
    for (auto state : states) playerStateMachine.RegisterState(std::make_unique<FollowerState>(state, *this));
}

void LiveFollowerFSM::Started() {
    auto* row = GameDataMgr::StreamerTalkSetting->streamerTalkSetting;
    if (row) {
        liveTalkCd.every = float(row->LiveTalkInterval);
        waiteRateTalkCd.every = float(row->WaitEndTalkInterval);
    }
    // Called by hand, because LateUpdate reports only changes and the first status is none. The
    // intervals are filled in before, as the handlers restart cooldowns.
    OnStatusChanged();
}

void LiveFollowerFSM::LateUpdate() {
    // The states run before the status is refreshed, so one that ends now picks its follower by
    // the last frame's status.
    BaseFSM::LateUpdate();
    const ELiveStatus status = LiveHelper::GetCurLiveStatus();
    // Stores the new status and compares the old one in a single step, so the handler already sees
    // the new value.
    if (std::exchange(nowStaus, status) != status) OnStatusChanged();
    const float seconds = GetScene().Time().delta;
    switch (nowStaus) {
        case ELiveStatus::None:
            return FollowNoLive(seconds);
        case ELiveStatus::InLiving:
            return FollowLive(seconds);
        case ELiveStatus::WaiteRate:
            return FollowWait(seconds);
    }
}

void LiveFollowerFSM::Say(EBaseCharacterState state, const std::string& talkType) {
    auto words = GameDataMgr::TalkCfgs->RandomGetTargetTypeStramerTalk(talkType);
    // With no line of that type the state isn't asked for either, so nobody moves their mouth over
    // an empty bubble.
    if (!words.empty()) SwitchState(state, words);
}

bool LiveFollowerFSM::IsTouched() const {
    auto& input = GetScene().Get<Engine::Input>();
    return input.Pressed() || input.Released();
}

// ---- the streamer

void StreamerCharacterFSM::Created() {
    // One name is written in full because a method of this class has the same name and hides the
    // enumerator.
    Register({StreamerIdle, StreamerIdleTalkDialog, StreamerSleep, StreamerInLiveIdle,
              EBaseCharacterState::StreamerInLiveTalkDialog, StreamerInLiveGetGift, StreamerWork,
              StreamerWorkTalkDialog});
}

// The streamer's own intervals have to be set before the base call, which goes straight on to
// OnStatusChanged.
void StreamerCharacterFSM::Started() {
    if (auto* row = GameDataMgr::StreamerTalkSetting->streamerTalkSetting) {
        notLiveSleepCd.every = float(row->NotLiveSleepInterval);
        notLiveTalkCd.every = float(row->NotLiveChatInterval);
        notLiveWorkCd.every = float(row->TypeInterval);
        liveSleepCd.every = float(row->LiveNoActToSleepSec);
    }
    LiveFollowerFSM::Started();
}

void StreamerCharacterFSM::OnStatusChanged() {
    constexpr float FirstLine = 5, FirstLineAfterRush = 10;
    switch (nowStaus) {
        case ELiveStatus::None:
            notLiveSleepCd.Restart();
            notLiveWorkCd.Restart();
            // Sets the remaining time directly, so the first line comes after 5 seconds instead of
            // a whole interval.
            notLiveTalkCd.left = FirstLine;
            SwitchState(StreamerIdle);
            return;
        case ELiveStatus::InLiving:
            // Refilled at the start of each live; GetInLiveTalk takes them from the front.
            nowLiveTalkIDDefaults = {"StreamerTalkID_1030", "StreamerTalkID_1031"};
            liveSleepCd.Restart();
            liveTalkCd.Restart();
            SwitchState(StreamerInLiveIdle);
            // Queued behind the idle wish, so the streamer first settles into the live and speaks
            // an update later.
            StreamerInLiveTalkDialog();
            return;
        case ELiveStatus::WaiteRate:
            // While the room rushes to the end, the streamer plays on.
            waiteRateTalkCd.left = LiveHelper::isStartEndImmediately ? FirstLineAfterRush : FirstLine;
            // Leaves before the idle request, so the streamer stays in a live state, and typing,
            // which starts only from StreamerIdle, doesn't begin yet.
            if (LiveHelper::isStartEndImmediately) return;
            notLiveWorkCd.Restart();
            SwitchState(StreamerIdle);
            return;
    }
}

void StreamerCharacterFSM::FollowNoLive(float seconds) {
    if (IsTouched() && IsIn(StreamerSleep)) SwitchState(StreamerIdle);
    // All three are advanced before any is looked at. Inside the chain below, a cooldown would
    // stand still whenever an earlier one had passed. Talking goes before sleeping, and sleeping
    // before typing.
    const bool isTired = notLiveSleepCd.Passes(seconds), isTalkative = notLiveTalkCd.Passes(seconds),
               isBusy = notLiveWorkCd.Passes(seconds);
    if (isTalkative)
        Say(StreamerIdleTalkDialog, "NoneLiveChat");
    else if (isTired)
        SwitchState(StreamerSleep);
    else if (isBusy && IsIn(StreamerIdle))
        SwitchState(StreamerWork);
}

void StreamerCharacterFSM::FollowLive(float seconds) {
    if (IsTouched()) {
        if (IsIn(StreamerSleep)) SwitchState(StreamerInLiveIdle);
        // Each touch puts off both sleep and small talk, so a player who keeps tapping sees
        // neither.
        liveSleepCd.Restart();
        liveTalkCd.Restart();
    }
    const bool isTired = liveSleepCd.Passes(seconds), isTalkative = liveTalkCd.Passes(seconds);
    // Thanking for a gift isn't interrupted: sleep is held back here, and talk inside
    // StreamerInLiveTalkDialog.
    if (isTalkative)
        StreamerInLiveTalkDialog();
    else if (isTired && !IsIn(StreamerInLiveGetGift))
        SwitchState(StreamerSleep);
}

void StreamerCharacterFSM::FollowWait(float seconds) {
    const bool isTalkative = waiteRateTalkCd.Passes(seconds), isBusy = notLiveWorkCd.Passes(seconds);
    if (isTalkative)
        Say(StreamerWorkTalkDialog, "WaiteRateChat");
    else if (isBusy && IsIn(StreamerIdle))
        SwitchState(StreamerWork);
}

void StreamerCharacterFSM::OnBegin(EBaseCharacterState state, const std::string& words) {
    if (state == StreamerSleep) ShowSleepIcon();
    // A state without words leaves the bubble alone, so an earlier line can outlast the switch to
    // idle.
    if (!words.empty()) Neighbours::ShowStreamerBubble(words);
}

// What is said outside a live stays to be read.
void StreamerCharacterFSM::OnEnd(EBaseCharacterState state) {
    if (state == StreamerSleep) HideSleepIcon();
    // The machine leaves the old state before it enters the next, so this can't wipe words that
    // the next one brings.
    if (state == EBaseCharacterState::StreamerInLiveTalkDialog || state == StreamerInLiveGetGift ||
        state == StreamerWorkTalkDialog)
        Neighbours::ShowStreamerBubble("");
}

// Gives beginners the preset lines first. With 500 fans the first two calls take the two presets
// in order and the third draws at random; with 501 every call is random. A preset whose ID has no
// row is dropped and a random line takes its place.
std::string StreamerCharacterFSM::GetInLiveTalk() {
    constexpr int64_t FansOfABeginner = 500;
    auto& talk = *GameDataMgr::TalkCfgs;
    if (!nowLiveTalkIDDefaults.empty() && Bag::Fans().Count() <= FansOfABeginner) {
        auto* line = talk.GetDataById(nowLiveTalkIDDefaults.front());
        nowLiveTalkIDDefaults.pop_front();
        if (line) return line->Msg;
    }
    return talk.RandomGetTargetTypeStramerTalk("InLiveChat");
}

void StreamerCharacterFSM::StreamerInLiveTalkDialog() {
    const std::string words = GetInLiveTalk();
    // There is no current state until the machine has granted its first wish, so nothing is said
    // when a live is already the status at the start.
    if (!words.empty() && playerStateMachine.CurrentState() && !IsIn(StreamerInLiveGetGift))
        SwitchState(EBaseCharacterState::StreamerInLiveTalkDialog, words);
}

// ---- the friend

void StreamerFriendFSM::Created() {
    Register({StreamerFriendIdle, StreamerFriendInLiveIdle, StreamerFriendInLiveTalk, StreamerFriendWork,
              StreamerFriendWorkTalk});
}

void StreamerFriendFSM::OnStatusChanged() {
    constexpr float FirstLine = 5, FirstLineAfterRush = 10;
    switch (nowStaus) {
        case ELiveStatus::None:
            SwitchState(StreamerFriendIdle);
            return;
        case ELiveStatus::InLiving:
            liveTalkCd.Restart();
            SwitchState(StreamerFriendInLiveIdle);
            // As with the streamer, the first line waits until the machine has a state.
            if (playerStateMachine.CurrentState()) Say(StreamerFriendInLiveTalk, "InLiveChat");
            return;
        case ELiveStatus::WaiteRate:
            waiteRateTalkCd.left = LiveHelper::isStartEndImmediately ? FirstLineAfterRush : FirstLine;
            // In a rushed end the friend is sent to the live's idle state, where the streamer just
            // carries on with whatever was under way.
            SwitchState(LiveHelper::isStartEndImmediately ? StreamerFriendInLiveIdle : StreamerFriendIdle);
            return;
    }
}

void StreamerFriendFSM::FollowLive(float seconds) {
    if (IsTouched()) {
        // A touch cuts the friend's line short. If the friend is idle already, the machine drops
        // the wish.
        if (playerStateMachine.CurrentState()) SwitchState(StreamerFriendInLiveIdle);
        liveTalkCd.Restart();
    }
    if (liveTalkCd.Passes(seconds)) Say(StreamerFriendInLiveTalk, "InLiveChat");
}

void StreamerFriendFSM::FollowWait(float seconds) {
    // While waiting, the friend only talks; unlike the streamer, no typing is started from here.
    if (waiteRateTalkCd.Passes(seconds)) Say(StreamerFriendWorkTalk, "WaiteRateChat");
}

}  // namespace Game
