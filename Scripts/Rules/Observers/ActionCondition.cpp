/*
 * Turns the text of a goal's row into a kind, a number and a costume, worked out anew at each
 * call, so that the costume follows the streamer's present sex.
 */
#include "Scripts/Rules/Observers/ActionCondition.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/People/CostumeCfgs.h"

namespace Game {

std::optional<EActionConditionType> ActionCondition::Kind() const {
    auto kind = FromText<EActionConditionType>(ActionType);
    if (!kind) Log::e("在转化 EActionConditionType 时遇到错误，填写的配置 = " + ActionType);
    return kind;
}

int64_t ActionCondition::Target() const {
    return ExtendMethods::_ToLong(Value1);
}

std::string ActionCondition::CostumeBySex() const {
    switch (GameDataMgr::_CharacterUserData->Sex) {
        case ESex::Male:
            return Value3;
        case ESex::Female:
            return Value2;
        default:
            return "";
    }
}

std::string ActionCondition::ConvertToString() const {
    // An unknown kind ends here too, since an empty optional equals no kind; Kind has logged the
    // error by then. The costume may also lack a row, hence the second check.
    if (Kind() != EActionConditionType::BuyCharacterSkinBySex) return "";
    auto* costume = GameDataMgr::CostumeCfgs->GetConfig(CostumeBySex());
    if (!costume) return "";
    return Format(ExtendMethods::_ToLanguage("ActionTxt_UI_1001"),
                  ExtendMethods::_ToLanguage(costume->NameID));
}

}  // namespace Game
