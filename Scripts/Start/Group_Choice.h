#pragma once
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

/// One thing to choose, with an arrow on each side.
class Group_Choice : public GroupBase {
public:
    /// The arrow that was tapped: -1 or 1.
    Event<int32_t> onStep;
    /// An arrow hides where nothing more comes.
    void Show(std::string_view languageKey, bool hasLast, bool hasNext);

private:
    void Created() override;

    Ref<UIButton> UIBtn_Last, UIBtn_Next;
    Ref<KKText> KKTxt_Chosen;

    DESCRIBE(Group_Choice, GroupBase, UIBtn_Last, UIBtn_Next, KKTxt_Chosen)
};

}  // namespace Game
