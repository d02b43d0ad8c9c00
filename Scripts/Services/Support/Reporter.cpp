/*
 * Collects the engine's log lines in a bounded list and shows them in a window made on demand.
 * Keep adds lines from Created on, whether or not the window exists. The window compares the
 * running count with the one it last showed, and reloads its table when they differ. The table
 * then asks back for the number of rows and fills each Sol_LogLine from the Reporter's list.
 */
#include "Scripts/Services/Support/Reporter.h"

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Drawable.h"
#include "Engine/Scene/Template.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Reporter)
FOUND_BY_NAME(ReporterWindow)
FOUND_BY_NAME(Sol_LogLine)

namespace {

constexpr size_t MostLines = 500;
/// A line that holds a whole table would take longer to set than to read.
constexpr size_t MostBytes = 1200;
constexpr float RowPadding = 16;

// Indexed by a line's kind, so the order has to match the values of that enum.
constexpr Color Colors[] = {
    {0.55f, 0.45f, 0.78f, 1},  // information
    {1, 0.84f, 0.37f, 1},      // a warning
    {1, 0.39f, 0.35f, 1},      // an error
    {1, 0.39f, 0.35f, 1},      // an exception
};

std::string Shortened(std::string text) {
    if (text.size() <= MostBytes) return text;
    // In UTF-8, bytes of the form 10xxxxxx continue a character. If byte 1200 is the third of its
    // character, end goes back to 1198 and the whole character is dropped.
    size_t end = MostBytes;
    while ((text[end] & 0xC0) == 0x80) end--;  // not inside a character
    return text.substr(0, end) + " …";
}

}  // namespace

// ---- what is kept

void Reporter::Created() {
    Engine::OnLogLine().Add({this, &Reporter::Keep});
}

void Reporter::Keep(const Engine::LogLine& line) {
    lines.push_back({line.kind, Shortened(line.text)});
    if (lines.size() > MostLines) lines.pop_front();
    // Goes on rising when the list stays at 500 lines. The window would miss new lines if it
    // compared sizes.
    count++;
}

void Reporter::Show() {
    auto form = AssetBundleMgr::Instance().LoadAsset<Engine::Template>(ABNames::ui, "ReporterWindow");
    // A window that is already open stays as it is, and without the template nothing opens.
    if (!window && form) window = form->Instantiate(UIMgr::Instance->GetNode()).Get<ReporterWindow>();
}

void Reporter::OnHideReporter() {
    if (window) window->GetNode().Destroy();
    window = nullptr;
}

// ---- what is seen

void ReporterWindow::Created() {
    ExtendMethods::SetOnClick(UIBtn_Close, [] { Reporter::Instance()->OnHideReporter(); });
    TV_Lines->SetSource(this);
    Engine::Tween::Alpha(*GetNode().Get<Engine::CanvasGroup>(), 1, 0.2f);
}

void ReporterWindow::Update() {
    size_t count = Reporter::Instance()->Count();
    if (shown == count) return;
    // Asked before Reload, while the range still belongs to the old rows. Within 1 of the end
    // counts as being there, and the first filling goes to the end as well; a reader who has
    // scrolled up is left alone.
    bool isAtEnd = shown == 0 || TV_Lines->Scroll() >= TV_Lines->Range().y - 1;
    shown = count;
    TV_Lines->Reload();
    // A position far past the last row, so that the end needn't be worked out.
    if (isAtEnd) TV_Lines->SetScroll(1e9f);
}

int ReporterWindow::numberOfCellsInTableView(Engine::TableView&) {
    return int(Reporter::Instance()->Lines().size());
}

void ReporterWindow::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    dynamic_cast<Sol_LogLine&>(cell).InitData(Reporter::Instance()->Lines().at(size_t(cell.Index())));
}

void Sol_LogLine::InitData(const Engine::LogLine& line) {
    KKImg_Kind->SetColor(Colors[size_t(line.kind)]);
    KKTxt_Line->SetText(line.text);
    // Long text wraps, so the row's height follows from the text at its present width, plus the
    // padding.
    float height = KKTxt_Line->HeightAt(KKTxt_Line->GetNode().Size().x) + RowPadding;
    GetNode().SetSize({GetNode().Size().x, height});
}

}  // namespace Game
