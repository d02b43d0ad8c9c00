/*
 * Leads through a download of newer tables and puts them to use in the running game. Btn_Down
 * starts it, DownState follows its reports and picks the page, and the reload button reads the
 * tables again before the dialog closes.
 */
#include "Scripts/Services/Pop_NewConfig.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_NewConfig)

Ref<Pop_NewConfig> Pop_NewConfig::Open() {
    return PopMgr::Instance()->Open<Pop_NewConfig>();
}

void Pop_NewConfig::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Down, {this, &Pop_NewConfig::Btn_Down});
    ExtendMethods::SetOnClick(UIBtn_Retry, {this, &Pop_NewConfig::Btn_Down});
    ExtendMethods::SetOnClick(UIBtn_Reload, {this, &Pop_NewConfig::Btn_DownSuc});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, [this] { Close(); }});
}

void Pop_NewConfig::Btn_Down() {
    _Display->Display(Loading);
    CheckNewConfig::Instance().StartDown({this, &Pop_NewConfig::DownState});
}

void Pop_NewConfig::DownState(const ConfigDownState& state) {
    // Either flag ends the download, so the counter and the bar move only while both are unset.
    if (state.isDownSuc || state.isDownFail) {
        _Text->SetText(ExtendMethods::_ToLanguage(state.isDownSuc ? "更新成功" : "更新失败"));
        return _Display->Display(state.isDownSuc ? Done : Failed);
    }
    _Text->SetText(Format("{0}  {1}/ {2}", state.nowDownFile, state.current, state.total));
    Bar_Files->SetProgress(float(state.current), float(state.total), "");
}

void Pop_NewConfig::Btn_DownSuc() {
    // Locked before the routine starts, because a second click during the reload would begin
    // another one.
    UIBtn_Reload->SetInteractable(false);
    _Text->SetText(ExtendMethods::_ToLanguage("重新加载配置中..."));
    StartRoutine(Reload());
}

Routine Pop_NewConfig::Reload() {
    // The dialog stays up until the new tables are in.
    co_await GameDataMgr::Instance().ReLoadConfig();
    Close();
}

}  // namespace Game
