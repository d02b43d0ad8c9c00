#pragma once
#include "Scripts/Competition/Battle/Sol_PKDealCard.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

/// Where a card of a battle is.
enum class EPKCardStatus {
    InHandle,
    /// Picked, and not played yet.
    Select,
    /// On the table.
    Fight,
    UseOver
};

/// A card that is played: fanned out in the player's hand, picked, or on the table beside the rival's. What
/// moves is its face, until the whole card goes to the table.
class PKCardContent : public Component {
public:
    void Init(const PKCardInfo& card, bool isPlayer);
    void RefreshCE();

    // ---- its moves
    void Select(const Node& target);
    /// Back into the hand.
    void DisSelect();
    void CompareWithLeft(Node& target);
    void CompareWithRight(Node& target);
    /// The rival's card turns up.
    void ChooseWithRight(Delegate<> onEnd);
    Engine::Tween FlyToGetScore(Vec3 target);

    /// Whether it turns away from the middle of the fan.
    Ref<PKCardContent> SetRotateToTarget(bool isRotate);
    /// In a full hand it is smaller than on the table.
    void SetSizeInHand(float size);
    Ref<PKCardContent> SetOnClick(Delegate<PKCardContent&, bool> action);
    void SetWinColor();
    void SetLoseColor();

    EPKCardStatus pkCardStatus = EPKCardStatus::InHandle;
    Ref<Sol_PKDealCard> solPkDealCard;
    Ref<UIButton> uiButton;
    /// The middle of the fan; without one it stands straight.
    Ref<Node> rotateTarget;

private:
    void Created() override;
    void LateUpdate() override { Fan(); }
    void Fan();
    void MoveFace(Vec3 place, float angle, float size);
    Node& Face() const { return solPkDealCard->GetNode(); }
    Color SideColor() const { return isPlayer ? playerColor : enemyColor; }

    /// Turns in the fan.
    Ref<Node> rotatePoint;
    /// How high it stands there: yBase, and by its place in the hand so much more for each card before it.
    std::vector<float> yOffsetL;
    float yBase = 0, sizeInHand = 1;
    std::vector<Ref<KKImage>> winColorGroup;
    Color enemyColor, playerColor, loseColor;

    bool isPlayer = false, isRotateToTarget = true;
    Delegate<PKCardContent&, bool> onClick;

    DESCRIBE(PKCardContent, Component, solPkDealCard, uiButton, rotatePoint, yOffsetL, yBase, winColorGroup,
             enemyColor, playerColor, loseColor)
};

}  // namespace Game
