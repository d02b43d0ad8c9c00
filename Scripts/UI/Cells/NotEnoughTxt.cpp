/*
 * Works out how much of an item the bag lacks and writes its name, icon and missing number into
 * the text control beside it. SetTxt stores the order and shows it; Refresh runs the stored one
 * again. Both rely on Text, whose empty result stands for enough goods as well as for a failed
 * lookup, and hides the node.
 */
#include "Scripts/UI/Cells/NotEnoughTxt.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Tables/InBagItemCfgs.h"

namespace Game {
FOUND_BY_NAME(NotEnoughTxt)

void NotEnoughTxt::SetTxt(const std::string& wantedId, int64_t wantedAmount) {
    itemId = wantedId;
    amount = wantedAmount;
    std::string text = Text();
    GetNode().SetActive(!text.empty());
    // A text that isn't empty also proves that the control exists, because Text looks for it
    // first.
    if (!text.empty()) Get<CustomImageText>()->SetText(text);
}

void NotEnoughTxt::Refresh() {
    if (itemId.empty()) return Log::w("请先设置文本需要提示的物品id和数量");
    SetTxt(itemId, amount);
}

std::string NotEnoughTxt::Text() const {
    auto none = [](const std::string& reason) { return Log::e(reason), ""; };
    if (!Get<CustomImageText>()) return none("需要一个图文混排组件");
    std::string name = GameDataMgr::InBagItemCfgs->GetItemNameID(itemId);
    if (name.empty()) return none("物品id为:" + itemId + "的名称多语言id未查询到");
    std::string icon = GameDataMgr::InBagItemCfgs->GetItemIconRes(itemId);
    if (icon.empty()) return none("物品id为:" + itemId + "的Icon资源名称为空");
    int64_t missing = 0;
    // A check that fails but reports 0 missing counts as enough, so the tip doesn't say that 0 are
    // lacking.
    if (GameDataMgr::_InBagItemUserData->CheckConsum(itemId, amount, &missing) || missing == 0) return "";
    using ExtendMethods::_ToLanguage;
    return Format(_ToLanguage("UI_NotEnoughTip_Format3"), _ToLanguage(name), icon, missing);
}

}  // namespace Game
