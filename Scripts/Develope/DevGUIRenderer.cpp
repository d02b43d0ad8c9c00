/*
 * Draws the developer's panel over the whole screen with Dear ImGui, and gives its controls their
 * captions and label backgrounds. Init builds the tree of panels below root, and OnGUI draws the
 * one that m_CurrentContainer points to. The functions of DevDrawStyle work on the item that ImGui
 * has drawn last, so they must be called right after it.
 */
#include "Scripts/Develope/DevGUIRenderer.h"

#include <imgui.h>

#include <algorithm>

#include "Scripts/Develope/Pages.h"

namespace Develope {
namespace {

/// The rows of a text that may be so wide.
std::vector<std::string_view> Rows(std::string_view text, float size, float width) {
    ImFont& font = *ImGui::GetFont();
    const float scale = size / font.FontSize;
    std::vector<std::string_view> rows;
    while (!text.empty()) {
        // A row ends at the wrap point or at a line break before it, whichever comes first. The
        // break or one space is then dropped, so "ab\n\ncd" gives "ab", an empty row and "cd". The
        // rows are views into the text and must not outlive it.
        const char *start = text.data(), *last = start + text.size();
        const char* end = std::find(start, font.CalcWordWrapPositionA(scale, start, last, width), '\n');
        // When not even one letter fits, a byte is taken all the same, or the loop would never
        // end.
        if (end == start && *end != '\n') end++;
        rows.emplace_back(start, size_t(end - start));
        text.remove_prefix(size_t(end - start));
        if (!text.empty() && (text.front() == '\n' || text.front() == ' ')) text.remove_prefix(1);
    }
    return rows;
}

void CollectCaptions(const IDevGUIContainer& panel, std::string& captions) {
    // The walk does not remember where it has been, so links must not lead back to a panel above,
    // or it would not end.
    for (auto& element : panel.GetContents()) {
        captions += element->NameID();
        auto* link = dynamic_cast<IDevGUILinkerCommand*>(element.get());
        if (link && link->NextPannel()) CollectCaptions(*link->NextPannel(), captions);
    }
}

}  // namespace

void DevGUIRenderer::Init() {
    root = std::make_shared<DevPannel>("Root");
    root->AddContent(std::make_shared<DevButtonBack>("关闭", nullptr));
    InitPages();
    // A plain pointer into the tree that root owns; it is valid only as long as that tree is.
    m_CurrentContainer = root.get();
}

void DevGUIRenderer::OnGUI() {
    if (!IsOpen || !m_CurrentContainer) return;
    const ImVec2 screen = ImGui::GetIO().DisplaySize;
    ImGui::SetNextWindowPos({0, 0});
    ImGui::SetNextWindowSize(screen);
    ImGui::SetNextWindowBgAlpha(0.75f);
    ImGui::PushStyleVar(ImGuiStyleVar_WindowPadding, {0, 0});
    ImGui::PushStyleVar(ImGuiStyleVar_WindowBorderSize, 0);
    ImGui::PushStyleVar(ImGuiStyleVar_FrameRounding, 6);
    // Fields are as high as buttons.
    ImGui::PushStyleVar(ImGuiStyleVar_FramePadding, {10, (50 - ImGui::GetFontSize()) / 2});
    ImGui::PushStyleColor(ImGuiCol_Button, {0.31f, 0.25f, 0.55f, 1});
    ImGui::PushStyleColor(ImGuiCol_ButtonHovered, {0.36f, 0.30f, 0.62f, 1});
    ImGui::PushStyleColor(ImGuiCol_ButtonActive, {0.55f, 0.46f, 0.78f, 1});
    ImGui::PushStyleColor(ImGuiCol_FrameBg, {0.55f, 0.46f, 0.78f, 0.5f});
    ImGui::Begin("the developer's panel", nullptr,
                 ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoSavedSettings);
    // A container that cannot draw itself leaves the window empty. End is due in either case, as
    // ImGui wants one for each Begin.
    if (auto* panel = dynamic_cast<IDevGUIRenderer*>(m_CurrentContainer))
        panel->OnGUI({0, 0, screen.x, screen.y});
    ImGui::End();
    // Both counts must match the pushes above, so whoever adds a colour or a style variable there
    // has to raise the number here.
    ImGui::PopStyleColor(4);
    ImGui::PopStyleVar(4);
}

std::string DevGUIRenderer::Captions() {
    std::string captions;
    CollectCaptions(*root, captions);
    return captions;
}

void DevDrawStyle::DrawCaption(const std::string& text) {
    constexpr float Smallest = 12, Padding = 6, RowHeight = 0.88f;
    const ImVec2 low = ImGui::GetItemRectMin(), high = ImGui::GetItemRectMax();
    const float width = high.x - low.x - 2 * Padding, height = high.y - low.y;
    float size = ImGui::GetFontSize();
    auto rows = Rows(text, size, width);
    // The text is wrapped anew for each size, since smaller letters may need fewer rows. Three
    // rows in a height of 50 take 52.8 at size 20 and 50.16 at 19, so 18 is used if they remain
    // three. At the smallest size the text is drawn even if it is too high.
    for (; size > Smallest && size * float(rows.size()) * RowHeight > height; rows = Rows(text, size, width))
        size--;
    // The rows lie closer together than the letters' own height, most of which is empty.
    float y = (low.y + high.y - size * (1 + float(rows.size() - 1) * RowHeight)) / 2;
    for (auto row : rows) {
        const char *start = row.data(), *end = start + row.size();
        const float rowWidth = ImGui::GetFont()->CalcTextSizeA(size, FLT_MAX, 0, start, end).x;
        ImGui::GetWindowDrawList()->AddText(ImGui::GetFont(), size, {(low.x + high.x - rowWidth) / 2, y},
                                            IM_COL32_WHITE, start, end);
        y += size * RowHeight;
    }
}

// The rectangle is half transparent and lies over what was drawn before it, so it has to come
// before DrawCaption or it would tint the letters.
void DevDrawStyle::DrawLabelBackground() {
    constexpr ImU32 Blue = IM_COL32(0, 0, 102, 128);
    ImGui::GetWindowDrawList()->AddRectFilled(ImGui::GetItemRectMin(), ImGui::GetItemRectMax(), Blue);
}

}  // namespace Develope
