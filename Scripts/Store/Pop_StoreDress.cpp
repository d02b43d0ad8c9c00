/*
 * Shows the store's costume group in a pop of its own and tells the opener when it closes. The
 * static Open() returns the pop, on which the close callback and the costume to focus are then
 * set; both setters return the pop, so they can be chained.
 */
#include "Scripts/Store/Pop_StoreDress.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_StoreDress)

Ref<Pop_StoreDress> Pop_StoreDress::Open() {
    return PopMgr::Instance()->Open<Pop_StoreDress>();
}

Ref<Pop_StoreDress> Pop_StoreDress::SetOnCloseCallBack(Delegate<> action) {
    closeCallBack = std::move(action);
    return this;
}

Ref<Pop_StoreDress> Pop_StoreDress::FocusTo(const std::string& costumeId) {
    Group_StoreDress->FocusTo(costumeId);
    return this;
}

void Pop_StoreDress::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_StoreDress::OnUIBtn_CloseClick});
}

void Pop_StoreDress::Open(const OpenData& data) {
    PopBase::Open(data);
    if (auto* args = std::any_cast<Pop_StoreDressOpenArgs>(&data)) showTag = args->showTag;
}

void Pop_StoreDress::RefreshUI(const OpenData&) {
    // InitData() comes before the tag is set, and drawing comes last so that it shows the chosen
    // tag.
    Group_StoreDress->InitData();
    Group_StoreDress->SetCurrentTag(showTag);
    Group_StoreDress->RefreshUI();
}

void Pop_StoreDress::OnClosed() {
    PopBase::OnClosed();
    closeCallBack();
}

}  // namespace Game
