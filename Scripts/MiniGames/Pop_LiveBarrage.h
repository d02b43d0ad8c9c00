#pragma once
#include "Engine/Core/Methods.h"
#include "Scripts/MiniGames/InteractGamePop.h"
#include "Scripts/Tables/Live/LiveBarrageCfgs.h"

namespace Engine {
class Animator;
}

namespace Game {

/// A bad comment with the two reasons that are offered. The first has the index 1.
struct PerReportBarrageStatus {
    int32_t index;
    const LiveBarrageCfgsItem* barrageCfg;
    EBarrageTag wrongAnswer, correctAnswer;
    bool isAnswer = false, isCorrect = false;
};

struct ReportBarrageGameDataArgs : ScoredGameDataArgs {
    /// For developers: all bad comments from that place on.
    static inline int32_t targetOrder = 0;
    static inline bool dev_QA_Status = false;

    /// The player has seen it.
    bool isOpen = false;
    std::vector<PerReportBarrageStatus> selectBarrage;

    ReportBarrageGameDataArgs();
    int32_t GetReporterCount() const;
    /// The first comment that was not reported, or null.
    PerReportBarrageStatus* GetNowBarrage();
    float Score() const override;
};

/// The player helps the moderators: bad comments come one after the other, each with two reasons to report
/// it.
class Pop_LiveBarrage : public InteractGamePop {
public:
    static Ref<Pop_LiveBarrage> Open();

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnUIBtn_ConfirmClick() override;
    /// The comment gives way under the finger, and that is all.
    void OnBtn_NextQuestionClick() {}
    void OnLeftClick() { Report(leftTag, leftBtnAnim, rightBtnAnim); }
    void OnRightClick() { Report(rightTag, rightBtnAnim, leftBtnAnim); }
    void Report(EBarrageTag tag, const Ref<Engine::Animator>& chosen, const Ref<Engine::Animator>& other);

    // ---- the clips call these
    void RefreshBarrageUI();
    void RefreshAwardUI();

    Ref<Engine::Animator> anim, leftBtnAnim, rightBtnAnim;
    Ref<KKText> leftTxt, rightTxt, KKTxt_Question;
    Ref<UIButton> UIBtn_LiveBarrageChoice_Left, UIBtn_LiveBarrageChoice_Right, UIBtn_NextQuestion;

    std::shared_ptr<ReportBarrageGameDataArgs> reportBarrageGameDataArgs;
    static constexpr int32_t NotYet = -1;
    /// What the comment on the screen was reported for.
    int32_t answerTag = NotYet;
    EBarrageTag leftTag{}, rightTag{};

    DESCRIBE_LATER(Pop_LiveBarrage, InteractGamePop)
    METHODS(Pop_LiveBarrage, RefreshBarrageUI, RefreshAwardUI)
};

}  // namespace Game
