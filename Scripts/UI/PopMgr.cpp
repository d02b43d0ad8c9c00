#include "Scripts/UI/PopMgr.h"

#include "Engine/Motion/Afterimage.h"
#include "Scripts/UI/MaskFade.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {

void PopMgr::Init() {
    Ref<Node> mask = UIMgr::Instance->popMask;
    _PopMask = mask ? mask->Get<Engine::CanvasGroup>() : nullptr;
    if (!_PopMask) Log::e("未能从UIRoot (" + UIMgr::Instance->GetNode().name + ")上找到弹窗需要的Mask ");
    SetPopMaskActive(false);
    isInit = true;
}

void PopMgr::Clear() {
    isInit = false;
    CloseAll();
}

Ref<PopBase> PopMgr::Open(const PopName& name, const OpenData& data, bool isPlayInAnim, const ABName& abName,
                          Node* container) {
    if (!isInit) return nullptr;
    Ref<PopBase> pop = pops.Find(name);
    if (!pop) {
        pop = pops.Make(name, abName, container ? *container : *UIMgr::Instance->m_PopContent);
        if (pop) pop->Init(data);
    }
    if (pop) {
        pop->isShowPlayInAnim = isPlayInAnim;
        pop->GetNode().SetAsLastSibling();
        pops.Show(pop, name, data);
        TellUIChanged(pop, 1);
    }
    MaskVisible();
    if (pop && !pop->isShowMask && _PopMask) _PopMask->SetAlpha(0);
    return pop;
}

Ref<PopBase> PopMgr::MakeUnseen(const std::string& name) {
    auto form = AssetBundleMgr::Instance().LoadAsset<Engine::Template>(ABNames::ui, name);
    if (form) unseen = form->Build();
    return form ? unseen->Get<PopBase>() : nullptr;
}

void PopMgr::CloseAndRecycle(const PopName& name) {
    Ref<PopBase> pop = pops.Find(name);
    if (pop) Engine::Afterimage::Leave(pop->GetNode());
    // Whatever fails at its end, the pop goes: the next opening would show the old one, which answers
    // nothing.
    Engine::Guard("closing " + std::string(name), [&] {
        if (pops.Close(name)) TellUIChanged(pop, 0);
    });
    // Its end may have opened a new one in its place.
    if (pops.Find(name) == pop) pops.Recycle(name);
    MaskVisible();
}

void PopMgr::CloseAll() {
    for (auto& name : pops.Names()) CloseAndRecycle(name);
}

// The mask stands among the pops: right beneath the topmost, or hidden when there is none.
void PopMgr::MaskVisible() {
    if (!_PopMask) return;
    FadeMask(_PopMask->GetNode(), [this] {
        std::vector<PopBase*> open = pops.PlaceMask(_PopMask->GetNode(), *UIMgr::Instance->m_PopContent);
        SetPopMaskActive(!open.empty());
        if (open.empty()) return;
        _PopMask->SetAlpha(open.back()->isShowMask || !open.back()->IsRunning() ? 1 : 0);
    });
}

void PopMgr::SetPopMaskActive(bool on) {
    if (!_PopMask) return;
    _PopMask->blocksRaycasts = on;
    _PopMask->GetNode().SetActive(on);
    if (!on) _PopMask->SetAlpha(1);
}

}  // namespace Game
