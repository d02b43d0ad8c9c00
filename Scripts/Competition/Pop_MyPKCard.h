#pragma once
#include "Scripts/Competition/CEUpJumpGroup.h"
#include "Scripts/Competition/Group_PKGameCard.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// The cards with which the player goes into battle.
class Pop_MyPKCard : public PopBase {
public:
    static Ref<Pop_MyPKCard> Open();

    Delegate<> onClose;
    Ref<Game::Group_PKGameCard> Group_PKGameCard;

private:
    void Init(const OpenData& data) override;
    void RefreshUI(const OpenData&) override { Group_PKGameCard->InitData(); }
    void OnClosed() override;

    Ref<UIButton> UIBtn_Close;

    DESCRIBE(Pop_MyPKCard, PopBase, Group_PKGameCard, UIBtn_Close)
};

struct Pop_MyPKCardDetailOpenArgs {
    /// Of a game.
    std::string id;
    EPKCardType pkCardType = EPKCardType::GameCard;
};

/// One of these cards, and what makes it stronger.
class Pop_MyPKCardDetail : public PopBase {
public:
    static Ref<Pop_MyPKCardDetail> Open(const Pop_MyPKCardDetailOpenArgs& args);
    /// When this pop closes, and again when the one to which it led does.
    void SetCloseCallBack(Delegate<> action);

    Ref<CEUpJumpGroup> ceUpJumpGroup;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnClosed() override;

    Ref<UIButton> UIBtn_Close;
    Ref<Game::Sol_PKGameCardCell> Sol_PKGameCardCell;
    std::string id;
    Delegate<> onClose;

    DESCRIBE(Pop_MyPKCardDetail, PopBase, ceUpJumpGroup, UIBtn_Close, Sol_PKGameCardCell)
};

}  // namespace Game
