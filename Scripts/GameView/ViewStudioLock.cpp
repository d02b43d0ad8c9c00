/*
 * Keeps a cover over the studio and sells its opening. Condition and price are read from the
 * unlock table once and shown as texts; a tap on the button pays, records the unlock and calls
 * CheckState. That method compares the record with the cover, and shows the cover or lifts it.
 */
#include "Scripts/GameView/ViewStudioLock.h"

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Drawable.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/GamePurchase.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(ViewStudioLock)

using Engine::Ease;
using Engine::Sequence;
using Engine::Tween;

void ViewStudioLock::Created() {
    // Each list gets one entry at most, and stays empty when the row is missing or its field is
    // blank; a price must also be above 0.
    auto* row = GameDataMgr::SystemUnlockCfgs->GetConfig(SysID::ID_Studio);
    if (row && !row->Type.empty()) {
        conditions.emplace_back().Type = row->Type;
        conditions.back().Value = row->Value;
    }
    if (row && !row->GoodsID.empty() && row->GoodsValue > 0) {
        consumes.emplace_back().GoodsID = row->GoodsID;
        consumes.back().GoodsCount = row->GoodsValue;
    }
    if (conditions.empty() || consumes.empty()) Log::w("工作室的解锁条件或价格未配置");
}

void ViewStudioLock::Started() {
    if (!consumes.empty()) _ConsumeText->SetText(consumes.front().GetGoodsCount());
    if (!conditions.empty())
        _ConditionText->SetText(ConditionHelper::ConvertToString(conditions.front(), true));
}

void ViewStudioLock::Enabled() {
    ExtendMethods::SetOnClick(_LockButton, {this, &ViewStudioLock::Btn_TryUnlock});
}

void ViewStudioLock::Disabled() {
    _LockButton->onClick.Clear();
}

void ViewStudioLock::Btn_TryUnlock() {
    // The unlock is asked about first, so a tap on a studio that is already open doesn't pay
    // again.
    if (SystemUnlockHelper::CheckIsUnlock(SysID::ID_Studio) || !GamePurchase::Purchase(consumes, conditions))
        return CheckState();
    m_PlayOnUnlock->GetNode().SetActive(true);
    m_PlayOnUnlock->Play();
    MAudioMgr::Instance()->PlaySound("SoundEffect_Victory");
    GameDataMgr::_SystemUnlockUserData->SetSystemUnlock(SysID::ID_Studio);
    UIMgr::ShowMessageCenter("工作室解锁成功");
    CheckState();
}

void ViewStudioLock::CheckState() {
    if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_Studio)) return _LockTrans->SetActive(true);
    // A cover that is gone or already rising is left alone, so repeated calls start no second
    // lift.
    if (!_LockTrans->IsActive() || lift.IsActive()) return;
    auto& cover = *_LockTrans->Get<Engine::CanvasGroup>();
    // Taps pass through as soon as the lift begins, not when it ends.
    cover.blocksRaycasts = false;
    // The fade waits 0.3 seconds and takes 0.5, so it ends together with the rise of 0.8; then the
    // node is switched off.
    lift =
        Sequence()
            .Append(Tween::LocalY(*_LockTrans, _LockTrans->LocalPosition().y + 260, 0.8f).Eased(Ease::InBack))
            .Join(Tween::Alpha(cover, 0, 0.5f).Delayed(0.3f))
            .Call({this, [this] { _LockTrans->SetActive(false); }});
}

}  // namespace Game
