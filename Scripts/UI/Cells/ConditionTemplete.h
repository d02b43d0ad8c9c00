#pragma once
#include "Engine/UI/TableView.h"
#include "Scripts/Tables/RuleFields.h"
#include "Scripts/UI/Controls/CustomImageText.h"

namespace Game {

/// A line that says what is still missing or already done, what something does, or anything else.
class ConditionTemplete : public Engine::TableViewCell {
public:
    /// Shows whether it holds, too.
    void InitData(const ICondition& condition);
    void InitData(const IAffect& affect);
    /// Any other text, as if it held, or was still closed.
    void SetText(const std::string& text, bool isUnlocked = true);

    bool isMeet = false;
    std::string msg;

private:
    void Show(std::string text, bool isUnlocked);

    Ref<Node> Tran_UnlockContent, Tran_LockContent;
    Ref<CustomImageText> ImgTxt_Unlock, ImgTxt_Lock;

    DESCRIBE(ConditionTemplete, TableViewCell, Tran_UnlockContent, ImgTxt_Unlock, Tran_LockContent,
             ImgTxt_Lock)
};

enum class UIDescriptionLineStyle { Style_Default, Style_NotMeetCondition };

/// One line of a description: a language key or a finished text.
struct UIDescriptionLinesInfo {
    std::string textID;
    UIDescriptionLineStyle displayStyle = UIDescriptionLineStyle::Style_Default;
};

/// Lines one below the other: what must hold, or anything else. An empty list leaves those of before.
class UIConditionGroup : public Component {
public:
    void SetText(const ListOf<ICondition>& conditions);
    void SetText(const std::vector<UIDescriptionLinesInfo>& lines);
    void SetText(const std::vector<std::string>& languageKeys);
    /// The condition as a line, in its own words unless others are given. Empty when it asks for nothing.
    static UIDescriptionLinesInfo Convert(const ICondition& condition, const std::string& text = {});
    void ClearLines();
    void ToggleVisible(bool visible) { _VisibleNode->GetNode().SetActive(visible); }

private:
    void CreateLine(const UIDescriptionLinesInfo& line);

    /// The hidden line that all are copied from.
    Ref<ConditionTemplete> _VisibleNode;
    Ref<Node> _Layout;
    std::vector<Ref<ConditionTemplete>> _Lines;

    DESCRIBE(UIConditionGroup, Component, _VisibleNode, _Layout)
};

}  // namespace Game
