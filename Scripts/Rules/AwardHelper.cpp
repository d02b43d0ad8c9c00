/*
 * Hands out lists of goods through the Bag and turns them into text for the player. The text
 * methods change nothing in the bag, so giving and telling are separate calls. GetAwardsString
 * keeps the entries as they are listed, while ConvertToMsgListByGoods first adds up equal ids.
 */
#include "Scripts/Rules/AwardHelper.h"

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/Bag.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Tables/InBagItemCfgs.h"

namespace Game {
namespace {

using ExtendMethods::_ToSpriteText;

std::string WithTimes(const std::string& icon, int64_t count) {
    return icon + " x" + std::to_string(count);
}

}  // namespace

void AwardHelper::GetAward(const GoodsItem& award) {
    Bag::GetGoods(award.GoodsID).Add(award.GoodsCount);
}

void AwardHelper::GetAwards(const Goods& awards) {
    for (auto& award : awards) GetAward(award);
}

std::string AwardHelper::GetAwardsString(const Goods& awards, const Join& format, const std::string& split) {
    std::string text;
    for (auto& award : awards) {
        if (IsNull(award)) continue;
        auto icon = _ToSpriteText(award.GetIconResName());
        text += format ? format(icon, award.GoodsCount) : icon + " " + std::to_string(award.GoodsCount);
        // The last entry is recognised by its address and not its content, so two equal awards
        // still get the separator between them.
        if (&award != &awards.back()) text += split;
    }
    return text;
}

std::string AwardHelper::GetAwardsMessage(const Goods& awards) {
    return GetAwardsString(awards, WithTimes, "  ");
}

std::string AwardHelper::ConvertToMsgListByGoods(const Goods& awards, const Join& handle_name_count) {
    OrderedMap<std::string, int64_t> sums;
    // 5 coins, 3 books and 2 more coins become 7 coins and 3 books.
    for (auto& award : awards) sums[award.GoodsID] += award.GoodsCount;
    std::string text;
    for (auto& [id, sum] : sums) {
        auto icon = GameDataMgr::InBagItemCfgs->GetItemIconRes(id);
        // A handler given by the caller receives the bare icon name here, whereas the one in
        // GetAwardsString receives the finished sprite tag.
        text +=
            (handle_name_count ? handle_name_count(icon, sum) : WithTimes(_ToSpriteText(icon), sum)) + " ";
    }
    return text;
}

std::string AwardHelper::ToMessage(const std::string& id, const std::string& amount) {
    return Format(ExtendMethods::_ToLanguage("Common_Resource_1003"),
                  GameDataMgr::InBagItemCfgs->GetItemIconRes(id), amount);
}

std::string AwardHelper::ConvertToString(const std::string& ID, int64_t Count) {
    // Coins and fans have fixed icons and are answered before the table is asked. An id without a
    // row gives an empty text.
    if (ID == GoodsID::ID_Coin) return Format("<Sprite=Cash_icon/>+{0}", Count);
    if (ID == GoodsID::ID_Fans) return Format("<Sprite=Follow_icon/>+{0}", Count);
    auto* row = GameDataMgr::InBagItemCfgs->GetConfig(ID);
    return row ? Format("{0} x{1}", ExtendMethods::_ToLanguage(row->NameID), Count) : "";
}

std::vector<std::string> AwardHelper::ConvertToString(const Goods& awards) {
    std::vector<std::string> texts;
    // Unknown goods still add their empty text, so each text has the same index as its award.
    for (auto& award : awards) texts.push_back(ConvertToString(award));
    return texts;
}

}  // namespace Game
