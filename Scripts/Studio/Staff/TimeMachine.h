#pragma once
#include <optional>

#include "Scripts/GameView/RoomRush.h"
#include "Scripts/UI/Controls/AnimationNoraml.h"
#include "Scripts/UI/Controls/DisplayObjectGroup.h"
#include "Scripts/UI/Controls/FuncButton.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Leads to the time machine. While that rests, it counts the time.
class FBtn_TimeMachine : public FuncButton<FBtn_TimeMachine> {
public:
    /// Where the server second stands from which on it is ready.
    static constexpr const char* TimeMachineKey = "timeMachKey";
    static int64_t GetCdEndTime();

    /// It was used: the rest begins, whether the button is there or not.
    static void ReSetCd();
    void RefrshCoundDownData();
    void StartCdDown();

private:
    void Enabled() override;
    void OnClickButton() override;
    Routine CountDown();

    Ref<DisplayChildSwitchTool> _Display;
    Ref<KKText> _CdTimeText;
    int64_t cdEndTimeStamp = 0;
    RoutineHandle countdown;

    DESCRIBE(FBtn_TimeMachine, BaseFuncButton, _Display, _CdTimeText)
};

/// Ends all shifts at once, for an ad, some times a day. The studio rushes on while the player watches.
class Pop_StaffTimeMachine : public PopBase {
public:
    /// Where the uses of the day are counted.
    static constexpr const char* TimeMachineCountKey = "timeMachCountKey";

    void Btn_UseTimeMachine();

private:
    static constexpr int32_t maxCount = 10;

    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void Disabled() override;
    Routine CountDown();

    static void Travel(int64_t usesBefore);
    void StartFastForward();
    void OnFirstEnd();

    Ref<UIButton> UIBtn_Close, UIBtn_Use;
    Ref<KKText> _RemainingTime, _CDText;
    Ref<DisplayChildSwitchTool> _Display;
    Ref<Node> _Body;
    Ref<AnimationNoraml> _AnimationOne, _AnimationTwo;
    RoutineHandle countdown;
    std::optional<RoomRush> rush;

    DESCRIBE(Pop_StaffTimeMachine, PopBase, UIBtn_Close, UIBtn_Use, _RemainingTime, _CDText, _Display, _Body,
             _AnimationOne, _AnimationTwo)
};

}  // namespace Game
