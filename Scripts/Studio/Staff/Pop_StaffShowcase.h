#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct Pop_StaffShowcaseOpenArgs {
    std::string staffId;
    /// 0: someone new. 1: someone who has earned a star.
    int32_t openStatus = 0;
};

/// The stage is theirs: someone new of the staff, or someone who was promoted. A tap ends it, but not before
/// the player has seen it.
class Pop_StaffShowcase : public PopBase {
public:
    // ---- for guides
    bool canClose = false;
    Ref<Node> KKTxt_Exit;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnUIBtn_CloseClick();
    Routine WaitToClose();
    std::string ClipName(const char* end) const;

    // ---- called by its clips
    /// The empty stars come, one after the other or all at once.
    void ShowNormalStart(int32_t isSync);
    /// Those that were earned light up.
    void SetStartShow();
    void OnExitEnd() { Close(); }
    Routine ShowStarsInTurn();

    Ref<KKText> KKTxt_Title, KKTxt_Name, KKTxt_Story, KKTxt_Ability, KKTxt_Dialog;
    Ref<KKImage> KKImg_Character, KKImg_CharacterShadow;
    Ref<UIButton> UIBtn_Close;
    /// The hidden star, and where its copies go.
    Ref<Engine::Animator> Star_Templete;
    Ref<Node> Tran_Stars;
    Ref<Engine::Animator> anim;

    Pop_StaffShowcaseOpenArgs args;
    std::vector<Ref<Engine::Animator>> stars;

    DESCRIBE(Pop_StaffShowcase, PopBase, KKTxt_Exit, KKTxt_Title, KKTxt_Name, KKTxt_Story, KKTxt_Ability,
             KKTxt_Dialog, KKImg_Character, KKImg_CharacterShadow, UIBtn_Close, Star_Templete, Tran_Stars,
             anim)
    METHODS(Pop_StaffShowcase, ShowNormalStart, SetStartShow, OnExitEnd)
};

}  // namespace Game
