#pragma once
#include "Scripts/Services/Support/LogSwitch.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// For players with a problem: the id under which the support finds them, the log, and an upload of their
/// saves and crash logs, at most once an hour.
class Pop_ReportCrash : public PopBase {
public:
    static Ref<Pop_ReportCrash> Open();
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;

private:
    void OnReporterClick();
    void OnUploadClick();
    void OnUidClick();

    Ref<KKText> KKTxt_Uid, VerText;
    Ref<UIButton> UIBtn_Reporter, UIBtn_Upload, UIBtn_Uid, UIBtn_Close, Btn_Log;
    LogSwitch logSwitch;

    DESCRIBE(Pop_ReportCrash, PopBase, KKTxt_Uid, VerText, UIBtn_Reporter, UIBtn_Upload, UIBtn_Uid,
             UIBtn_Close, Btn_Log)
};

}  // namespace Game
