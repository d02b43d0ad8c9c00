/*
 * Keeps the upper layer of pops. Opening looks an element up by name or builds it from its
 * template, brings it to the front and shows it; opening and closing both end by placing the mask
 * again. Opening works only between Init and Clear. Close keeps the instance for the next open,
 * while CloseAndRecycle gives it up, which is the way an element takes when it closes itself.
 */
#include "Scripts/UI/StackPopMgr.h"

#include "Engine/Motion/Afterimage.h"
#include "Scripts/UI/MaskFade.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(StackPopBase)

void StackPopBase::Close() {
    StackPopMgr::Instance()->CloseAndRecycle(elementName);
}

void StackPopMgr::Init() {
    _PopMask = UIMgr::Instance->stackPopMask;
    if (_PopMask)
        _PopMask->SetActive(false);
    else
        Log::e("未能从UIRoot (" + UIMgr::Instance->GetNode().name + ")上找到弹窗需要的Mask ");
    isInit = true;
}

void StackPopMgr::Clear() {
    // From here on OpenNamed returns null, so nothing that runs during CloseAll can open a new
    // pop.
    isInit = false;
    CloseAll();
}

Ref<StackPopBase> StackPopMgr::OpenNamed(const std::string& name, const OpenData& data,
                                         const ABName& abName) {
    if (!isInit) return nullptr;
    Ref<StackPopBase> pop = pops.Find(name);
    if (!pop) {
        pop = pops.Make(name, abName, *UIMgr::Instance->m_StackPopContent);
        if (pop) pop->Init(data);
    }
    if (pop) {
        pop->GetNode().SetAsLastSibling();
        pops.Show(pop, name, data);
        TellUIChanged(pop, 1);
    }
    MaskVisible();
    return pop;
}

void StackPopMgr::Close(const std::string& name) {
    Ref<StackPopBase> pop = pops.Find(name);
    // Comes before the shelf's Close, which hides the node that the afterimage is taken from.
    if (pop) Engine::Afterimage::Leave(pop->GetNode());
    if (!pops.Close(name)) return;
    TellUIChanged(pop, 0);
    MaskVisible();
}

// Whatever fails at its end, it goes: nothing beneath can be touched before.
void StackPopMgr::CloseAndRecycle(const std::string& name) {
    Engine::Guard("closing " + name, [&] { Close(name); });
    // Recycling can change which pop is topmost, so the mask is placed again even if Close failed
    // before it got there.
    if (pops.Recycle(name)) MaskVisible();
}

void StackPopMgr::CloseAll() {
    for (auto& name : pops.Names()) Close(name);
}

void StackPopMgr::MaskVisible() {
    if (!_PopMask) return;
    FadeMask(*_PopMask, [this] {
        _PopMask->SetActive(!pops.PlaceMask(*_PopMask, *UIMgr::Instance->m_StackPopContent).empty());
    });
}

}  // namespace Game
