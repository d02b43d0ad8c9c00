/*
 * Draws one panel of the tree with Dear ImGui and adds elements to that tree by path.
 * DevPannel::OnGUI works out a place for each element and hands it over; the element draws itself
 * there and acts on its own input. Buttons that lead elsewhere go through DevGUIRenderer, which
 * holds both the root and the panel on show. DevViewMaker::AddContent starts at that root, so the
 * root must exist before the first element is added.
 */
#include "Scripts/Develope/DevPannel.h"

#include <imgui.h>
#include <imgui_stdlib.h>

#include <algorithm>

#include "Scripts/Develope/DevGUIRenderer.h"
#include "Scripts/Framework/Log.h"

namespace Develope {

// ---- a panel

void DevPannel::AddContent(DevElement element) {
    // Pointers are compared, not names, so two elements of the same name both get in, and
    // FindChild then returns the earlier one.
    if (std::ranges::find(contents, element) == contents.end()) contents.push_back(std::move(element));
}

IDevGUIRenderer* DevPannel::FindChild(std::string_view wanted) const {
    for (auto& element : contents)
        if (element->NameID() == wanted) return element.get();
    return nullptr;
}

void DevPannel::OnGUI(const Rect&) {
    constexpr float Top = 50, Width = 640, Height = 1138;
    const float columns = float(int(contents.size()) / perColumnShowCount + 1);
    ImGui::SetCursorPos({0, Top});
    ImGui::SetNextWindowContentSize({float(btnWidth) * columns, 0});
    // The address keeps the child windows of different panels apart, though all are called
    // "panel". That gives each its own scroll position.
    ImGui::PushID(this);
    ImGui::BeginChild("panel", {Width, Height - Top}, false, ImGuiWindowFlags_HorizontalScrollbar);
    // A button may lead elsewhere, but nothing ever leaves a panel.
    for (int i = 0; i < int(contents.size()); i++) {
        // Columns fill from the top: element 17 gets column 1, row 2, and so the place 210, 120.
        const int column = i / perColumnShowCount, row = i % perColumnShowCount;
        // Buttons all use the label "##button", so the index has to make their IDs differ.
        ImGui::PushID(i);
        contents[size_t(i)]->OnGUI({float(column * (btnWidth + btnSpacing)),
                                    float(row * (btnHeight + btnSpacing)), float(btnWidth),
                                    float(btnHeight)});
        ImGui::PopID();
    }
    ImGui::EndChild();
    ImGui::PopID();
}

// ---- what stands in it

void BaseDevButton::OnGUI(const Rect& place) {
    ImGui::SetCursorPos({place.x, place.y});
    const bool isClicked = ImGui::Button("##button", {place.width, place.height});
    DevDrawStyle::DrawCaption(name);
    // The caption goes onto the item added last, so the click is acted on only after it is drawn.
    if (isClicked) OnClick();
}

void DevButtonBack::Back() {
    above ? DevGUIRenderer::SetPannel(above) : DevGUIRenderer::ToggleVisible(false);
}

void DevButtonNext::Next() {
    // This only changes which panel is current; the loop that is drawing the old one still runs to
    // its end.
    DevGUIRenderer::SetPannel(below.get());
}

void DevLabel::OnGUI(const Rect& place) {
    ImGui::SetCursorPos({place.x, place.y});
    // The dummy is the item that background and caption attach to. The background comes first, or
    // it would cover the text.
    ImGui::Dummy({place.width, place.height});
    DevDrawStyle::DrawLabelBackground();
    DevDrawStyle::DrawCaption(getName ? getName() : name);
}

void DevInput::OnGUI(const Rect& place) {
    ImGui::SetCursorPos({place.x, place.y});
    ImGui::SetNextItemWidth(place.width);
    std::string text = m_Input;
    ImGui::InputText("##field", &text);
    // Compared with the text told last, so the callback runs on each change, half-written input
    // included: "1" first, then "12".
    if (text == m_Input) return;
    m_Input = text;
    onInputComplete(m_Input);
}

// ---- the tree

void DevViewMaker::AddContent(const std::string& path, DevElement element) {
    // Walks down one segment at a time. Empty segments are skipped, so "a//b" equals "a/b", and an
    // empty path puts the element into the root itself.
    IDevGUIContainer* panel = DevGUIRenderer::root.get();
    for (size_t start = 0; start < path.size();) {
        const size_t end = std::min(path.find('/', start), path.size());
        const std::string segment = path.substr(start, end - start);
        start = end + 1;
        if (segment.empty()) continue;

        auto* found = panel->FindChild(segment);
        if (!found) {
            auto made = std::make_shared<DevPannel>(segment);
            // The way back is a plain pointer, while the button in the upper panel owns the lower
            // one. Two owning pointers would keep each other alive.
            made->AddContent(std::make_shared<DevButtonBack>("返回", panel));
            panel->AddContent(std::make_shared<DevButtonNext>(segment, made));
            panel = made.get();
            continue;
        }
        const std::string name = Engine::PrettyTypeName(typeid(*found));
        auto* link = dynamic_cast<IDevGUILinkerCommand*>(found);
        // A segment may name a panel or a button that leads to one. Any other element is logged
        // and passed over, and the walk goes on from the same panel.
        if (auto* container = dynamic_cast<IDevGUIContainer*>(found))
            panel = container;
        else if (link && link->NextPannel())
            panel = link->NextPannel();
        else if (link)
            Log::e(Format("<color=red>Develope.{0}</color> 没有下级界面", name));
        else
            Log::e(Format("<color=red>Develope.{0}</color> type=={0} , 不是 IDevGUIContainer 类型", name));
    }
    panel->AddContent(std::move(element));
}

}  // namespace Develope
