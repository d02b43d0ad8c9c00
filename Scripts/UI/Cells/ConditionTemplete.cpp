/*
 * Turns conditions, effects and plain texts into lines on the screen. A ConditionTemplete is one
 * line with an unlocked and a locked look, and its public methods all end in Show. A
 * UIConditionGroup first brings each kind of list to UIDescriptionLinesInfo, then replaces its old
 * lines with copies of a template line.
 */
#include "Scripts/UI/Cells/ConditionTemplete.h"

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/SceneMethods.h"
#include "Scripts/Rules/AffectHelper.h"
#include "Scripts/Rules/ConditionHelper.h"

namespace Game {
FOUND_BY_NAME(ConditionTemplete)
FOUND_BY_NAME(UIConditionGroup)

void ConditionTemplete::InitData(const ICondition& condition) {
    // Only this overload sets isMeet; the others hand their state straight to Show.
    isMeet = ConditionHelper::IsMeetCondition(condition);
    Show(ConditionHelper::ConvertToString(condition, true), isMeet);
}

void ConditionTemplete::InitData(const IAffect& affect) {
    Show(AffectHelper::ConvertToString(affect, true), true);
}

void ConditionTemplete::SetText(const std::string& text, bool isUnlocked) {
    Show(text, isUnlocked);
}

void ConditionTemplete::Show(std::string text, bool isUnlocked) {
    msg = std::move(text);
    Tran_UnlockContent->SetActive(isUnlocked);
    Tran_LockContent->SetActive(!isUnlocked);
    ImgTxt_Unlock->SetText(msg);
    ImgTxt_Lock->SetText(msg);
}

// ---- many lines

UIDescriptionLinesInfo UIConditionGroup::Convert(const ICondition& condition, const std::string& text) {
    return {text.empty() ? ConditionHelper::ConvertToString(condition, true) : text,
            ConditionHelper::IsMeetCondition(condition) ? UIDescriptionLineStyle::Style_Default
                                                        : UIDescriptionLineStyle::Style_NotMeetCondition};
}

void UIConditionGroup::SetText(const ListOf<ICondition>& conditions) {
    std::vector<UIDescriptionLinesInfo> lines;
    // The list only points at the conditions, so they are turned into texts here and no pointer is
    // kept.
    for (auto* condition : conditions) lines.push_back(Convert(*condition));
    SetText(lines);
}

void UIConditionGroup::SetText(const std::vector<std::string>& languageKeys) {
    std::vector<UIDescriptionLinesInfo> lines;
    for (auto& key : languageKeys) lines.push_back({key});
    SetText(lines);
}

void UIConditionGroup::SetText(const std::vector<UIDescriptionLinesInfo>& lines) {
    // This comes before ClearLines, so that an empty list keeps the old lines; to empty the group,
    // call ClearLines itself.
    if (lines.empty()) return;
    ClearLines();
    for (auto& line : lines) CreateLine(line);
}

void UIConditionGroup::CreateLine(const UIDescriptionLinesInfo& line) {
    std::string text = line.textID.empty() ? "" : ExtendMethods::_ToLanguage(line.textID);
    // A line without text gets no copy and so leaves no gap in the layout.
    if (text.empty()) return;
    Node& copy = _VisibleNode->GetNode().Clone(*_Layout);
    // The template is hidden, and so is its copy until this call.
    copy.SetActive(true);
    auto* made = copy.Get<ConditionTemplete>();
    made->SetText(text);
    _Lines.push_back(made);
}

void UIConditionGroup::ClearLines() {
    _Lines.clear();
    // The template is passed along to be spared, as CreateLine needs it for the next lines.
    EngineExtensions::RemoveAllChild(*_Layout, &_VisibleNode->GetNode(), true);
}

}  // namespace Game
