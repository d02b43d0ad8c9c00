#pragma once
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

struct LiveGameCfgsItem;
struct LiveGameUserDataArgs;
struct StudioStaffCfgsItem;

/// The ways to a stronger card: proficiency, publicity and clothes. A button whose way has come to its end
/// says so.
class CEUpJumpGroup : public GroupBase {
public:
    Ref<CEUpJumpGroup> Init(const std::string& gameId);
    void RefreshUI();
    bool CheckIsCanJumpStaff(std::string& msg) const;
    bool CheckhaveDressCanBuy() const;

    Ref<UIButton> UIButtonGoUpProficiency;
    /// After a jump there; and when the pop to which it led closes.
    Delegate<> onGoUpProficiency, onGoUpStaffLv, onGoBuyDress, onJumpPopClose;

private:
    void Enabled() override;
    void OnGoUpProficiencyClick();
    void OnGoUpStaffLvClick();
    void OnGoBuyDressClick();
    void Show(const Ref<UIButton>& button, const Ref<KKText>& label, const std::string& text, bool isOpen);

    Ref<UIButton> UIButtonGoUpStaffLv, UIButtonGoBuyDress;
    Ref<KKText> KKTextGoUpProficiency, KKTextGoUpStaffLv, KKTextGoBuyDress;
    /// The player has all that it takes.
    Ref<Node> KKImageCanUpProficiency, KKImageCanUpStaffLv;
    Color hightLightColor, disableColor;

    const LiveGameUserDataArgs* userData = nullptr;

    DESCRIBE(CEUpJumpGroup, GroupBase, UIButtonGoUpProficiency, UIButtonGoUpStaffLv, UIButtonGoBuyDress,
             KKTextGoUpProficiency, KKTextGoUpStaffLv, KKTextGoBuyDress, KKImageCanUpProficiency,
             KKImageCanUpStaffLv, hightLightColor, disableColor)
};

}  // namespace Game
