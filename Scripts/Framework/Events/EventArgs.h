#pragma once
#include <any>
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "Engine/Core/Ref.h"

// What events bring to their listeners. Nobody keeps a record after the broadcast.

namespace Game {

class BaseDailyUserDatas;
class UGUIBase;
enum class EGameView;
enum class ELiveRoomEquipType;

struct OnDataVerifyFailedArgs {};

/// The world view to focus.
struct OnFocusViewArgs {
    EGameView gameView;
};

/// An amount in the bag before and after.
struct OnBagGoodsItemCountChangedArgs {
    std::string id;
    int64_t pre = 0, now = 0;
};

/// One id or number.
struct OnCommonStringArgs {
    std::string msg;
};

struct OnLiveStartArgs {
    std::string gameId, friendId, styleId;
};

struct OnLiveGameStatusChangedArgs {
    std::string id;
};

struct OnLiveEquipStatusChangedArgs {
    std::string id;
};

struct OnLiveRoomEquipChangedArgs {
    std::string equipId;
    ELiveRoomEquipType equipType;
};

struct OnStaffLvChangedArgs {
    std::string staffId;
    int64_t prevLevel = 0, nowLevel = 0;
};

/// Status 0: equipment is on its way. 1: these have arrived.
struct OnEquipDeliverStatusChangedArgs {
    std::vector<std::string> equipId;
    int32_t status = 0;

    OnEquipDeliverStatusChangedArgs(int32_t status, std::vector<std::string> equipId)
        : equipId(std::move(equipId)), status(status) {}
};

struct OnMissionProgressUpdateArgs {
    std::string MissionID;
    bool IsComplete = false;
};

/// The daily record that began anew.
struct OnDailyMissionResetArgs {
    BaseDailyUserDatas* data = nullptr;
};

struct OnAchievementProgressUpdateArgs {
    std::string AchievementID;
    bool IsComplete = false;
};

/// Status 1: the window or pop was opened. 0: it was closed.
struct OnUIChangedArgs {
    Engine::Ref<UGUIBase> uguiBase;
    int32_t status = 0;
};

struct OnTutorialMissionUpdateProgressArgs {
    std::string MissionID;
    int64_t Current = 0, Max = 0;
};

struct OnAddDecoratSucArgs {
    std::string ID;
};

struct OnBuyDressesArgs {
    std::string id;
    bool isCharacterCreate = false;
};

struct OnPurchaseGameLvUpArgs {
    std::string goodsID;
    int32_t level = 0;
};

struct OnStaffLevelUpArgs {
    std::string id;
    int64_t level = 0;
};

struct OnStaffTrainArgs {
    std::string staffId;
    bool isRobot = false;
};

struct OnPKStartArgs {
    std::string platformID;
    int32_t enemyRank = 0;
};

/// Anything, or nothing. Texts arrive as std::string.
struct OnGeneralArgs {
    std::any _obj;

    OnGeneralArgs() = default;
    explicit OnGeneralArgs(std::string_view text) : _obj(std::string(text)) {}
    template <class T>
    requires(!std::convertible_to<T, std::string_view> &&
             !std::same_as<std::decay_t<T>, OnGeneralArgs>) explicit OnGeneralArgs(T&& object)
        : _obj(std::forward<T>(object)) {}

    const std::any& obj() const { return _obj; }
    /// The text that it brings; empty when it brings something else.
    std::string Text() const {
        auto* text = std::any_cast<std::string>(&_obj);
        return text ? *text : "";
    }
};

}  // namespace Game
