/*
 * Runs Dear ImGui as one graphic of the scene. LateUpdate feeds it the engine's input, lets the
 * listeners of onDraw build their windows and finishes the frame; DrawShapes then passes the
 * finished shapes to the engine's draw list. IsHit looks through the same windows, so that the
 * event system knows which touches belong to the tools. The ImGui context and its letters are made
 * in the first LateUpdate, and until then nothing is drawn or hit.
 */
#include "Engine/UI/GuiLayer.h"

#include <SDL.h>
#include <imgui.h>
#include <imgui_internal.h>

#include "Engine/Core/Log.h"
#include "Engine/Draw/Font.h"
#include "Engine/Draw/GuiShapes.h"
#include "Engine/Draw/Texture.h"
#include "Engine/Run/Input.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Stage.h"
#include "Engine/UI/EventSystem.h"

namespace Engine {
FOUND_BY_NAME(GuiLayer)

namespace {

constexpr float Width = 640, Height = 1138, FontSize = 28;
/// Above the game and below the phone's own dialogs.
constexpr int AboveTheGame = 10000;

constexpr std::pair<Key, ImGuiKey> Keys[] = {
    {Key::Enter, ImGuiKey_Enter},
    {Key::Backspace, ImGuiKey_Backspace},
    {Key::Delete, ImGuiKey_Delete},
    {Key::Left, ImGuiKey_LeftArrow},
    {Key::Right, ImGuiKey_RightArrow},
    {Key::Home, ImGuiKey_Home},
    {Key::End, ImGuiKey_End},
    {Key::A, ImGuiKey_A},
    {Key::C, ImGuiKey_C},
    {Key::V, ImGuiKey_V},
    {Key::X, ImGuiKey_X},
};

// Scales to the fixed size of the layer and turns the y axis round, since ImGui counts from the
// top. The screen's lower left corner becomes (0, 1138), its middle (320, 569).
ImVec2 ToGui(ScreenPoint point) {
    return {point.x / float(ScreenSize().width) * Width,
            Height - point.y / float(ScreenSize().height) * Height};
}

}  // namespace

struct GuiLayer::Context {
    ImGuiContext* gui = ImGui::CreateContext();
    std::shared_ptr<Texture> page;

    explicit Context(const std::string& letters);
    ~Context() { ImGui::DestroyContext(gui); }
    void Hear(const Input& input);
};

GuiLayer::Context::Context(const std::string& letters) {
    ImGui::SetCurrentContext(gui);
    ImGuiIO& io = ImGui::GetIO();
    // Keeps ImGui from storing window places in a file.
    io.IniFilename = nullptr;
    io.DisplaySize = {Width, Height};
    // ImGui looks its keys up in KeysDown under the engine's own numbers, so Hear must fill the
    // array by the same numbers.
    for (auto& [key, place] : Keys) io.KeyMap[place] = int(key);
    io.SetClipboardTextFn = [](void*, const char* text) { SDL_SetClipboardText(text); };
    // ImGui gets a bare pointer and does not free it. The static holder keeps the text alive after
    // the return and frees it at the next call.
    io.GetClipboardTextFn = [](void*) -> const char* {
        static std::unique_ptr<char, decltype(&SDL_free)> text(nullptr, SDL_free);
        text.reset(SDL_GetClipboardText());
        return text.get();
    };
    // As sharp as the screen.
    float density = float(ScreenSize().height) / Height;
    ImFontConfig config;
    config.FontNo = Font::NumberInFile;
    config.OversampleH = 1;
    config.PixelSnapH = true;
    // All Chinese ones there are would take more memory than the rest of the game.
    ImFontGlyphRangesBuilder wanted;
    wanted.AddRanges(io.Fonts->GetGlyphRangesChineseSimplifiedCommon());
    wanted.AddText(letters.c_str());
    ImVector<ImWchar> ranges;
    wanted.BuildRanges(&ranges);
    // ImGui keeps only the pointer to the ranges, so they must live until the atlas is built.
    io.Fonts->AddFontFromFileTTF(Font::File(false).c_str(), FontSize * density, &config, ranges.Data);
    // Undoes the enlargement: on a screen 2276 high the density is 2, so letters are drawn at 56
    // and shown at 28.
    io.FontGlobalScale = 1 / density;
    page = MakeGuiLetters(*io.Fonts);
}

void GuiLayer::Context::Hear(const Input& input) {
    ImGuiIO& io = ImGui::GetIO();
    io.MousePos = ToGui(input.Position());
    io.MouseDown[0] = input.Held();
    io.KeyCtrl = input.IsDown(Key::Control);
    io.KeyShift = input.IsDown(Key::Shift);
    // WentDown also catches a key that was pressed and let go within one frame.
    for (auto& [key, place] : Keys) io.KeysDown[size_t(key)] = input.IsDown(key) || input.WentDown(key);
    io.AddInputCharactersUTF8(input.Typed().c_str());
}

GuiLayer::GuiLayer() {
    raycastTarget = true;
}

GuiLayer::~GuiLayer() = default;

void GuiLayer::Ready() {
    GetNode().GetOrAdd<Canvas>().SetSorting({SortingLayer::UI, AboveTheGame});
    // The event system passes over a canvas that has no running Raycaster.
    GetNode().GetOrAdd<Raycaster>();
}

void GuiLayer::Disabled() {
    Type(false);
}

void GuiLayer::LateUpdate() {
    if (!context) context = std::make_unique<Context>(letters);
    ImGui::SetCurrentContext(context->gui);
    ImGuiIO& io = ImGui::GetIO();
    // ImGui demands a time step above zero.
    io.DeltaTime = std::max(GetScene().Time().realDelta, 0.001f);
    context->Hear(GetScene().Get<Input>());
    ImGui::NewFrame();
    Guard("the developer's tools", [&] { onDraw.Raise(); });
    // Closes what a listener that threw has left open.
    ImGui::ErrorCheckEndFrameRecover(nullptr);
    ImGui::Render();
    Type(io.WantTextInput);
    MarkChanged();
}

// Clears the typing area only if this layer had set it, so that one set by someone else survives.
// While text is wanted, the area follows the finger.
void GuiLayer::Type(bool wanted) {
    auto& area = GetScene().Get<Input>().typingArea;
    ScreenPoint finger = GetScene().Get<Input>().Position();
    if (wanted)
        area = Rect{finger.x, finger.y, 1, 1};
    else if (types)
        area.reset();
    types = wanted;
}

bool GuiLayer::IsHit(Vec2 world) const {
    if (!context) return false;
    ScreenPoint point = Camera::Main()->ToScreen(Vec3(world));
    ImVec2 place = ToGui(point);
    // WasActive is taken over from the frame before at NewFrame, so a window can be hit one frame
    // after it first appears.
    for (const ImGuiWindow* window : context->gui->Windows)
        if (window->WasActive && !(window->Flags & ImGuiWindowFlags_NoMouseInputs) &&
            window->Rect().Contains(place))
            return true;
    return false;
}

void GuiLayer::DrawShapes(DrawList& list, const Affine&, const Color&) {
    if (!context) return;
    ImGui::SetCurrentContext(context->gui);
    if (auto* shapes = ImGui::GetDrawData()) AddGuiShapes(list, *shapes);
}

}  // namespace Engine
