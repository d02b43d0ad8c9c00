/*
 * Works out what a reward box holds. The levels of all staff together choose a row; then, for each
 * of three places, one item is drawn at random from those that belong to the box and whose
 * condition holds. AmountOf turns the item's text into a number, either directly or as a share of
 * the current yield.
 */
#include "Scripts/Tables/Live/SmallGameTaskAwardCfg.h"

#include <cmath>

#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Tables/DefineTable.h"
#include "Scripts/Tables/Neighbours.h"

namespace Game {

TABLE(SmallGameTaskAwardCfg)
namespace {

/// The amount that a text stands for; 0 for one that nobody understands.
int64_t AmountOf(const std::string& text) {
    size_t colon = text.find(':');
    if (colon == text.npos) return ExtendMethods::_ToLong(text);
    int64_t yield = 0;
    std::string_view of = std::string_view(text).substr(0, colon);
    // Any other word before the colon leaves the yield at 0, and GetAwards then drops the item.
    if (of == "FormatExpBook") yield = Neighbours::ExpBooksOfAShift();
    if (of == "FormatPlaceAward") yield = Neighbours::CoinsOfAMinute();
    // Rounds up: with a yield of 25, "FormatExpBook:0.5" is 12.5 and becomes 13.
    return int64_t(std::ceil(ExtendMethods::_ToFloat(text.substr(colon + 1)) * float(yield)));
}

}  // namespace

// With ranges 0 to 10 and 10 to 20, a total of 10 falls into the second. A row without exactly two
// numbers is passed over.
const SmallGameTaskAwardCfgItem* SmallGameTaskAwardCfg::GetDataByStaffTotalLv(int64_t totalLevel) const {
    for (auto* row : DesList())
        if (row->StaffLevelRange.size() == 2 &&
            ExtendMethods::_ToLong(row->StaffLevelRange[0]) <= totalLevel &&
            totalLevel < ExtendMethods::_ToLong(row->StaffLevelRange[1]))
            return row;
    return nullptr;
}

std::vector<GoodsItem> SmallGameTaskAwardCfg::GetAwards(int64_t boxID) const {
    std::vector<GoodsItem> goods;
    auto* row = GetDataByStaffTotalLv(Neighbours::StaffLevels());
    if (!row) return goods;
    for (int64_t slot = 1; slot <= 3; slot++) {
        std::vector<const TaskBoxItem*> candidates;
        for (auto& item : row->TaskBox)
            if (item.BoxType == boxID && item.BoxAwardSlot == slot &&
                Neighbours::IsMeet(item.UnlockConditionType, item.UnlockConditionValue))
                candidates.push_back(&item);
        auto* item = ExtendMethods::_GetRandElement(candidates);
        // An item without goods leaves its place empty; there is no second draw.
        if (!item || item->GoodsID.empty()) continue;
        GoodsItem award;
        award.GoodsID = item->GoodsID;
        award.GoodsCount = AmountOf(item->Amount);
        if (award.GoodsCount > 0) goods.push_back(award);
    }
    return goods;
}

}  // namespace Game
