#pragma once
#include "Engine/Core/Methods.h"
#include "Scripts/Tables/People/FansCfgs.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/StackPopMgr.h"

namespace Game {

/// A new devoted fan flies into the collection: the settings open for it and close again. It outlives the pop
/// that starts it, and nothing can be touched meanwhile.
struct FansMoveAnim {
    static void Create(KKImage& image, Node& parent, Vec3 position);
};

/// Introduces a new devoted fan. A tap anywhere ends it, or some seconds.
class Pop_FansUnlock : public StackPopBase {
public:
    static Ref<Pop_FansUnlock> Open();
    void SetData(const FansCfgsItem& fan);

    // ---- its clips
    void OnStartEnd();
    void OnExitEnd() { Close(); }

private:
    using StackPopBase::Open;
    void Init(const OpenData& data) override;
    void OnUIBtn_CloseClick();
    Routine CountDown();

    Ref<UIButton> UIBtn_Close;
    Ref<KKImage> KKImg_Icon;
    Ref<KKText> KKTxt_Name, KKTxt_Game, KKTxt_Close;
    Ref<CustomImageText> ImgTxt_Affect;
    bool canClose = false;

    DESCRIBE(Pop_FansUnlock, StackPopBase, UIBtn_Close, KKImg_Icon, KKTxt_Name, KKTxt_Game, KKTxt_Close,
             ImgTxt_Affect)
    METHODS(Pop_FansUnlock, OnStartEnd, OnExitEnd)
};

}  // namespace Game
