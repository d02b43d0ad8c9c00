#pragma once
#include <list>

#include "Scripts/GameView/Streamer/StateMachine.h"
#include "Scripts/Rules/Live/LiveHelper.h"

namespace Game {

/// Something that comes again and again, so many seconds after the last time.
struct Interval {
    float every, left = 0;

    void Restart() { left = every; }
    /// Whether it is time again; then the next wait begins.
    bool Passes(float seconds) {
        left -= seconds;
        if (left > 0) return false;
        Restart();
        return true;
    }
};

/// Someone before the camera who goes along with the live by himself: before it, in it, and until its rating.
class LiveFollowerFSM : public BaseFSM {
public:
    /// The live as it was last seen.
    ELiveStatus nowStaus = ELiveStatus::None;

    /// Asks for a state in which these words are said: a language key or a finished text.
    bool SwitchState(EBaseCharacterState newStateId, const std::string& text = "");
    /// The next line in a live comes after so many seconds.
    void SetLiveTalkCd(float seconds) { liveTalkCd.left = seconds; }

    /// A state has begun, with what is said in it; and one has ended.
    virtual void OnBegin(EBaseCharacterState, const std::string& /*words*/) {}
    virtual void OnEnd(EBaseCharacterState) {}

protected:
    using enum EBaseCharacterState;
    void Register(std::initializer_list<EBaseCharacterState> states);
    void Started() override;
    void LateUpdate() override;

    virtual void OnStatusChanged() = 0;
    virtual void FollowNoLive(float) {}
    virtual void FollowLive(float seconds) = 0;
    virtual void FollowWait(float seconds) = 0;

    /// Says a line of that type, when there is one.
    void Say(EBaseCharacterState state, const std::string& talkType);
    bool IsIn(EBaseCharacterState state) const { return playerStateMachine.IsInState(uint32_t(state)); }
    /// The player has touched the screen or let go of it, wherever that was.
    bool IsTouched() const;

    Interval liveTalkCd{15}, waiteRateTalkCd{15};

    DESCRIBE(LiveFollowerFSM, BaseFSM)
};

/// The streamer on the chair: has something to say now and then, types, dozes off, and wakes at a touch.
class StreamerCharacterFSM : public LiveFollowerFSM {
public:
    void ShowSleepIcon() { sleepIcon->SetActive(true); }
    void HideSleepIcon() { sleepIcon->SetActive(false); }

    /// The next line for a live. A streamer with few fans begins each with the same ones.
    std::string GetInLiveTalk();
    /// Says it, unless a gift is being thanked for.
    void StreamerInLiveTalkDialog();

    void OnBegin(EBaseCharacterState state, const std::string& words) override;
    void OnEnd(EBaseCharacterState state) override;

private:
    void Created() override;
    void Started() override;
    void OnStatusChanged() override;
    void FollowNoLive(float seconds) override;
    void FollowLive(float seconds) override;
    void FollowWait(float seconds) override;

    Ref<Node> sleepIcon;
    Interval notLiveSleepCd{35}, notLiveTalkCd{15}, notLiveWorkCd{15}, liveSleepCd{35};
    /// The opening lines that this live still has to hear.
    std::list<std::string> nowLiveTalkIDDefaults;

    DESCRIBE(StreamerCharacterFSM, LiveFollowerFSM, sleepIcon)
};

/// The friend beside the streamer, who joins in the talk without a bubble.
class StreamerFriendFSM : public LiveFollowerFSM {
    void Created() override;
    void OnStatusChanged() override;
    void FollowLive(float seconds) override;
    void FollowWait(float seconds) override;

    DESCRIBE(StreamerFriendFSM, LiveFollowerFSM)
};

}  // namespace Game
