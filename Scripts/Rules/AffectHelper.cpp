/*
 * Applies effects to the records, reads their present totals and puts them into words. Each of the
 * three jobs is a switch over EAffectType whose handled cases return, so leaving the switch leads
 * to the log line below it. Some kinds have a total kept in the live room or live record, which
 * TriggerAffect updates and GetAffectTypeInfo reads back. Others are worked out from staff levels
 * or owned costumes at each question, so TriggerAffect passes over them. A new kind therefore
 * needs a case in all three switches.
 */
#include "Scripts/Rules/AffectHelper.h"

#include <cmath>
#include <limits>

#include "Scripts/Framework/Log.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Loaded.h"
#include "Scripts/Rules/RuleText.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"

namespace Game {
namespace {

LiveRoomUserData& Room() {
    return Loaded(GameDataMgr::_LiveRoomUserData);
}

/// Outings have so many moves when no broker adds any.
constexpr int64_t MovesWithoutBroker = 3;

// ---- what counts at the moment

/// The first effect of that kind that the one with the job has at the present level, or null.
const IAffect* StaffAffect(EStudioEquipType job, EAffectType type) {
    // Someone not hired has level 0, and the table is asked for the effects of that level all the
    // same.
    auto& table = *GameDataMgr::StudioStaffCfgs;
    auto* staff = table.GetDataByType(job);
    if (!staff) return nullptr;
    int64_t level = Loaded(GameDataMgr::_StudioUserData).GetStaffLevel(staff->ID);
    for (auto* affect : table.GetTargetIDLevelAffect(staff->ID, level))
        if (affect->GetAffectType() == ToText(type)) return affect;
    return nullptr;
}

int64_t StaffValue(EStudioEquipType job, EAffectType type) {
    auto* affect = StaffAffect(job, type);
    return affect ? EngineExtensions::ToLong(*affect->GetMainAffectValue()) : 0;
}

/// The strength of all costumes that the player owns.
int64_t WardrobeStrength() {
    // Each costume counts with its first ClothAddCE effect only. Costumes with 10 and 25 give 35;
    // one without such an effect, or whose id the table does not know, adds nothing.
    int64_t strength = 0;
    for (auto& id : Loaded(GameDataMgr::_CharacterDressUserData).UserDresses) {
        auto* costume = GameDataMgr::CostumeCfgs->GetDataById(id);
        if (!costume) continue;
        auto& affects = costume->CostumeAffects;
        auto found = std::find_if(affects.begin(), affects.end(), [](auto& affect) {
            return affect.AffectType == ToText(EAffectType::ClothAddCE);
        });
        if (found != affects.end()) strength += EngineExtensions::ToLong(*found->GetMainAffectValue());
    }
    return strength;
}

}  // namespace

bool AffectHelper::IsAffectNull(const IAffect& affect) {
    auto& type = affect.GetAffectType();
    if (!IsNoKind(type)) return false;
    // Among the kinds that mean no effect, an empty one passes silently and a written one is
    // logged.
    if (!type.empty()) Log::i("默认无效果" + type);
    return true;
}

void AffectHelper::TriggerAffect(const ListOf<IAffect>& affects) {
    for (auto* affect : affects) TriggerAffect(*affect);
}

void AffectHelper::TriggerAffect(const IAffect& affect) {
    if (IsAffectNull(affect)) return;
    auto type = ParseKind<EAffectType>(affect.GetAffectType());
    // A kind that the enum does not know is dropped without a word here, while ConvertToString
    // logs it as an error.
    if (!type) return;
    int64_t value = EngineExtensions::ToLong(affect.GetMainAffectValue().value_or(""));
    switch (*type) {
        using enum EAffectType;
        // These take the total anew from all that is owned.
        case PlaceAward:
            return Room().SetPlaceAward();
        case PlaceAwardLimit:
            return Room().SetPlaceAwardLimit();
        case PerIncreaseAud:
            // The total is renewed first, so that LiveHelper finds the new value when it is told
            // of the change.
            Loaded(GameDataMgr::_LiveUserData).SetPerMinIncreaseAud();
            return LiveHelper::OnPerMinAudIncChanged();
        case ReduceDonwloadGameTime:
            return Room().SetReduceDownLoadGameTime();
        // Unlike the cases above, this one and the next three hand over the value of this single
        // effect. Triggering the same effect again hands it over again, so call it once for each
        // thing gained.
        case IncreasePicture:
            return Room().AddPictureScore(value);
        case IncreaseSound:
            return Room().AddSoundScore(value);
        case IncreaseHardwareScore:
            return Room().AddHardwareScore(value);
        case IncreaseDecorationScore:
            return Room().AddDecorationScore(value);
        // Nothing is stored for these. They are listed so that they do not end up at the error
        // below, which only a kind without a case can reach.
        case AutoDealBarrages:
        case AutoDealLiveGift:
        case ClothAddCE:
        case PublicityAddCE:
        case BrokerAddActionCount:
        case FansAddLiveGiftPrice:
            return;
    }
    Log::e(Format("还未处理该类型的效果:{0}", *type));
}

std::optional<DefaultAffect> AffectHelper::GetAffectTypeInfo(EAffectType type) {
    // Wraps a number as an effect of the asked kind, with the number as its only value in text
    // form.
    auto total = [&](auto value) { return DefaultAffect(ToText(type), {ToText(value)}); };
    switch (type) {
        using enum EAffectType;
        case PlaceAward:
            return total(Room().perMinAward);
        case PlaceAwardLimit:
            return total(Room().placeAwardLimit);
        case PerIncreaseAud:
            return total(Loaded(GameDataMgr::_LiveUserData).PerMinAudInc);
        case ReduceDonwloadGameTime:
            return total(Room().reduceDownLoadGameTime);
        case IncreasePicture:
            return total(Room().pictureScore);
        case IncreaseSound:
            return total(Room().soundScore);
        case IncreaseHardwareScore:
            return total(Room().hardwareScore);
        case IncreaseDecorationScore:
            return total(Room().decorationScore);
        case AutoDealBarrages:
        case AutoDealLiveGift:
            // The row's values are copied whole, not just the main one. Without such an effect the
            // largest int64_t stands in, so the wait never ends in practice; 0 would mean the
            // opposite.
            if (auto* affect = StaffAffect(EStudioEquipType::RoomManager, type))
                return DefaultAffect(affect->GetAffectType(), affect->GetAffectValues());
            return total(std::numeric_limits<int64_t>::max());
        case ClothAddCE:
            return total(WardrobeStrength());
        case PublicityAddCE:
            return total(StaffValue(EStudioEquipType::Publicity, type));
        case BrokerAddActionCount: {
            // The broker's number replaces the basic three moves and is not added to them: a value
            // of 5 gives 5, not 8. Without a broker's effect the value is 0 and the three apply.
            int64_t moves = StaffValue(EStudioEquipType::Broker, type);
            return total(moves > 0 ? moves : MovesWithoutBroker);
        }
        case FansAddLiveGiftPrice:
            break;
    }
    // FansAddLiveGiftPrice gets here by its break, so asking for its total logs an error and
    // yields none.
    Log::e(Format("还未处理该类型的效果:{0}", type));
    return {};
}

double AffectHelper::GetAffectTotal(EAffectType type) {
    auto info = GetAffectTypeInfo(type);
    // The total comes as text and is parsed again; text that is no number counts as 0. The endless
    // wait of the AutoDeal kinds arrives as about 9.2e18.
    return info ? Engine::ParseNumber<double>(*info->GetMainAffectValue()).value_or(0) : 0;
}

std::string AffectHelper::ConvertToString(const IAffect& affect, bool isImgTxt) {
    if (IsAffectNull(affect)) return "";
    auto type = ParseKind<EAffectType>(affect.GetAffectType());
    if (!type) return Log::e("效果 转换为 文本 失败,affect=" + affect.GetAffectType()), "";

    std::string value = affect.GetMainAffectValue().value_or("");
    // Holds `value` by reference, so a case may still change it before the text is made, as
    // PlaceAward does.
    auto text = [&](const char* withIcon, const char* plain) {
        return Format(ExtendMethods::_ToLanguage(isImgTxt ? withIcon : plain), value);
    };
    switch (*type) {
        using enum EAffectType;
        case PlaceAward:
            // Goes through a whole number and back, so the award is shown without decimals.
            value = ToText(EngineExtensions::ToLong(value));
            return text("StoreDecorate_UI_1002", "StoreDecorate_UI_1010");
        case PlaceAwardLimit:
            return text("StoreDecorate_UI_1003", "StoreDecorate_UI_1011");
        case PerIncreaseAud:
            return text("StoreDecorate_UI_1001", "StoreDecorate_UI_1009");
        case ReduceDonwloadGameTime:
            // Both keys are the same where the text has no separate version with an icon, so
            // isImgTxt makes no difference there.
            return text("StoreDecorate_UI_1006", "StoreDecorate_UI_1006");
        case IncreasePicture:
            return text("StoreDecorate_UI_1007", "StoreDecorate_UI_1007");
        case IncreaseSound:
            return text("StoreDecorate_UI_1008", "StoreDecorate_UI_1008");
        case AutoDealBarrages:
            return text("Effect_UI_1001", "Effect_UI_1001");
        case AutoDealLiveGift:
            return text("Effect_UI_1002", "Effect_UI_1002");
        case IncreaseHardwareScore:
            return text("EffectImage_UI_1001", "Effect_UI_1003");
        case IncreaseDecorationScore:
            return text("EffectImage_UI_1002", "Effect_UI_1004");
        case ClothAddCE:
        case PublicityAddCE:
            return text("Effect_UI_1005", "Effect_UI_1005");
        case BrokerAddActionCount:
            return text("Effect_UI_1006", "Effect_UI_1006");
        case FansAddLiveGiftPrice:
            return text("Effect_UI_1007", "Effect_UI_1007");
    }
    Log::w("未处理的类型");
    return "";
}

}  // namespace Game
