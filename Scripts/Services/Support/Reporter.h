#pragma once
#include <deque>

#include "Engine/UI/TableView.h"
#include "Scripts/Framework/Singleton.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

class ReporterWindow;

/// Keeps the last lines of the log from the launch on, and shows them over everything on the phone itself. It
/// lives on the scene's node "[Reporter]".
class Reporter : public MonoSingleton<Reporter> {
public:
    static constexpr std::string_view PathInHierarchy = "[Reporter]";

    void Show();
    void OnHideReporter();
    bool IsShown() const { return bool(window); }

    const std::deque<Engine::LogLine>& Lines() const { return lines; }
    /// How many there have ever been.
    size_t Count() const { return count; }

private:
    void Created() override;
    void Keep(const Engine::LogLine& line);

    std::deque<Engine::LogLine> lines;
    size_t count = 0;
    Ref<ReporterWindow> window;

    DESCRIBE(Reporter, Component)
};

/// The lines as a list. At its end it follows new ones.
class ReporterWindow : public Component, public Engine::TableViewSource {
public:
    int numberOfCellsInTableView(Engine::TableView& table) override;
    void setCellData(Engine::TableView& table, Engine::TableViewCell& cell) override;

private:
    void Created() override;
    void Update() override;

    Ref<Engine::TableView> TV_Lines;
    Ref<UIButton> UIBtn_Close;
    size_t shown = 0;

    DESCRIBE(ReporterWindow, Component, TV_Lines, UIBtn_Close)
};

/// One of them, with the colour of its kind.
class Sol_LogLine : public Engine::TableViewCell {
public:
    void InitData(const Engine::LogLine& line);

private:
    Ref<KKImage> KKImg_Kind;
    Ref<KKText> KKTxt_Line;

    DESCRIBE(Sol_LogLine, TableViewCell, KKImg_Kind, KKTxt_Line)
};

}  // namespace Game
