#pragma once
#include "Engine/Core/Methods.h"
#include "Scripts/MiniGames/InteractGamePop.h"
#include "Scripts/Tables/Live/LiveFansQACfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"

namespace Engine {
class Animator;
}

namespace Game {

/// A question of the quiz. The first has the index 1.
struct PerAQStatus {
    int32_t index;
    const LiveFansQACfgsItem* aqCfg;
    bool isAnswer = false, isCorrect = false;
};

/// A quiz: who wants to ask, who may, and the questions.
struct LiveAQGameDataArgs : ScoredGameDataArgs {
    /// For developers: all questions from that place on.
    static inline int32_t targetOrder = 0;
    static inline bool dev_QA_Status = false;

    static constexpr size_t FansCount = 6;
    std::vector<std::string> fansName;
    std::vector<CostumeCfgs::Costumes> fansHead;
    /// Those who may ask, in the order in which they were chosen.
    std::vector<int32_t> selectFans;
    std::vector<PerAQStatus> selectQuest;

    LiveAQGameDataArgs();
    /// False for one who was chosen before.
    bool SelectAFans(int32_t index);
    /// The first question without an answer, or null.
    PerAQStatus* GetNowQA();
    float Score() const override;
};

/// The answers to a question. Once one is chosen, the right ones get their mark.
class Group_Dialog_Answer : public GroupBase {
public:
    using OnSelectoption = Delegate<const LiveFansQAOptions&, const Ref<Node>&>;
    void InitData(PerAQStatus& status, OnSelectoption onSelect);

private:
    void Created() override;
    void RefreshUI();
    void SelectOption(size_t index, const Ref<Node>& trans);

    std::vector<Ref<UIButton>> choices;
    std::vector<Ref<KKText>> texts;
    std::vector<Ref<Node>> frames, marks;

    PerAQStatus* perAqStatus = nullptr;
    std::vector<LiveFansQAOptions> options;
    const LiveFansQAOptions* answer = nullptr;
    OnSelectoption onSelectoption;

    DESCRIBE(Group_Dialog_Answer, GroupBase, choices, texts, frames, marks)
};

/// Viewers ask the streamer: the player chooses five of them and answers their questions.
class Pop_LiveQA : public InteractGamePop {
public:
    static Ref<Pop_LiveQA> Open();

private:
    static constexpr size_t needSelectFansCount = 5;

    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnUIBtn_ConfirmClick() override;

    // ---- who asks
    bool IsChoosing() const { return game->selectFans.size() < needSelectFansCount; }
    void RefreshFans();
    /// One in a frame: clothes take their time.
    Routine DressFans();
    void RefreshSelectCount();
    void OnFansClick(int32_t index);
    Routine StartToAsk();

    // ---- what is asked; the clips call these
    void RefreshAnswerUI();
    void StartNextAQ();
    void RefreshResultUI();
    void OnSelectOption(const LiveFansQAOptions& option, const Ref<Node>& trans);

    std::vector<Ref<UIButton>> fansUIBtn;
    std::vector<Ref<Engine::Animator>> fansAnim;
    std::vector<Ref<ChangeCharacterSkinCtr>> fansChangeSkinCtrs;
    std::vector<Ref<KKText>> fansNameTxt;
    Ref<KKText> KKTxt_AudienceSelect, KKTxt_Title_Question, KKTxt_Question, askerName;
    Ref<Game::Group_Dialog_Answer> Group_Dialog_Answer;
    /// The one who asks, and the streamer.
    Ref<ChangeCharacterSkinCtr> askerSkin, changeCharacterSkinCtr;
    Ref<Engine::Animator> animCtrl, fansAnimCtrl;

    std::shared_ptr<LiveAQGameDataArgs> game;

    DESCRIBE_LATER(Pop_LiveQA, InteractGamePop)
    METHODS(Pop_LiveQA, RefreshAnswerUI, StartNextAQ, OnCloseAnimEnd)
};

}  // namespace Game
