/*
 * Names the events that MEventCentre sends and listens for. MEventCentre turns a member into its
 * text and uses that as the key of the listener list, so the numbers play no part in finding
 * listeners. The payload is not checked against the member: a listener whose payload type differs
 * from the one broadcast is passed over without a message, which makes the notes beside the
 * members part of the contract.
 */
#pragma once
#include "Engine/Core/Describe.h"

namespace Game {

/// All events of the game. One that is named after a record brings that record; where it is another one,
/// it stands beside. The rest bring none.
enum class MEventType {
    // The values are distinct and rise down the list; give a new member a number that isn't taken.
    OnDataVerifyFailedArgs = 1000,
    OnFocusViewArgs = 2000,
    // For a member ending in _NoArgs, listen with CallBack<>; the listener has to fetch the new
    // state itself.
    OnLanguageChanged_NoArgs = 3000,
    OnBagGoodsItemCountChangedArgs = 4000,
    OnLiveGameStatusChangedArgs = 5000,
    OnStreamingInfoChanged_NoArgs = 6000,
    OnLiveStartArgs = 6001,
    // Its neighbour OnLiveStartArgs brings its own record, but this one needs a listener that
    // takes OnGeneralArgs.
    OnGameLiveComplete = 6002,  // OnGeneralArgs (the game id)
    OnLiveRoomEquipChangedArgs = 7000,
    OnLiveEquipStatusChangedArgs = 8000,
    OnStaffLvChangedArgs = 9000,
    // The ending Args doesn't promise a record of the same name: here the shared
    // OnCommonStringArgs comes.
    OnStudioTrainStatusChangeArgs = 10000,  // OnCommonStringArgs (staff id)
    OnEndImmediatelyStatusChange_NoArgs = 11000,
    OnEquipDeliverStatusChangedArgs = 12000,
    OnGameInDownLoadStatusChanged_NoArgs = 13000,
    OnNewNoPersonRandomEvent_NoArgs = 14000,
    OnSpecialRandomEventComplete_NoArgs = 14001,
    OnSpecialRandomEventCome_NoArgs = 14002,
    OnNewBodyRandomEvent_NoArgs = 14003,
    OnSpecialRandomEventReceive_NoArgs = 14100,
    OnGameInited_NoArgs = 15000,
    OnComeBackInGame_NoArgs = 16000,
    OnLeaveGame_NoArgs = 16001,
    OnStudioSmallGamePlayTimeChanged_NoArgs = 17000,
    OnMissionClaimAwardArgs = 18000,        // OnCommonStringArgs (mission id)
    // The amount travels as text, so a listener must convert it before calculating.
    OnClaimLiveRoomPlaceAwardArgs = 19000,  // OnCommonStringArgs (amount as text)
    OnMissionProgressUpdateArgs = 20000,
    OnDailyMissionResetArgs = 21000,
    OnAchievementProgressUpdateArgs = 22000,
    OnAchievementClaimAwardArgs = 23000,  // OnCommonStringArgs (achievement id)
    OnChangeCharacterDress_NoArgs = 24000,
    OnCharacterPropInfoChange_NoArgs = 25000,
    OnCharacterNameChange_NoArgs = 25001,
    // Here only the member lacks the ending; the record is the one with Args added, as for the
    // next three members.
    OnTutorialMissionUpdateProgress = 26000,  // OnTutorialMissionUpdateProgressArgs
    OnAddDecoratSuc = 27000,                  // OnAddDecoratSucArgs
    OnPurchaseGameLvUp = 28000,               // OnPurchaseGameLvUpArgs
    // Separate from OnStaffLvChangedArgs, with another key and another record: listening to one
    // doesn't bring the other.
    OnStaffLevelUp = 29000,                   // OnStaffLevelUpArgs
    // An empty record is still a payload: a CallBack<> is not called for it, a
    // CallBack<OnGeneralArgs> is.
    OnSoloComplete = 31000,                   // OnGeneralArgs (empty)
    OnCharacterAttrUp = 32000,                // OnGeneralArgs (property name as text)
    GoOutActivityComplete = 33000,            // OnGeneralArgs (activity id)
    SmallGameStudioComplete = 34000,          // OnGeneralArgs (empty)
    OnBuyDresses = 35000,                     // OnBuyDressesArgs
    SmallGamePotencyComplete = 36000,         // OnGeneralArgs (empty)
    OnStaffTrainArgs = 37001,
    OnFriendAddLiveSpeedStatusChange_NoArgs = 38000,
    OnPKStatusChanged_NoArgs = 39000,
    OnStartLiveInteractArgs = 40000,   // OnCommonStringArgs (small-game name)
    // OnGeneralArgs holds a chat entry here but an activity id in GoOutActivityComplete, so the
    // record's type alone doesn't tell a listener what is inside.
    ChatWithFriendArgs = 41000,        // OnGeneralArgs (the chat entry)
    OnFriendStatusChangeArgs = 41001,  // OnCommonStringArgs (friend id)
    OnGetNewFriendPhoto_NoArgs = 41002,
    OnPKStartArgs = 42000,
    OnUseProficiencyProp_NoArgs = 43000,
    OnUpLevelTrafficArgs = 44000,  // OnCommonStringArgs (new level as text)
    OnFansCountChange_NoArgs = 45000,
    OnFansUnlockArgs = 45010,       // OnCommonStringArgs (fans row id)
    OnSignNewPlatformArgs = 46000,  // OnCommonStringArgs (platform id)
    OnPlatformRankChange_NoArgs = 46001,
    OnSystemUnlockArgs = 47000,  // OnCommonStringArgs (system id)
    OnUIChangedArgs = 48000,
    OnViewDoubleGiftAD_NoArgs = 49000,
    OnInteractProgressChanged_NoArgs = 50000,
    // These last two stand far above the other values and, having no record beside them, bring
    // none.
    OnErrorUser = 9999998,
    OnUserDataSignError = 9999999,
};
// Repeats the members by name; a new event has to be added here as well as above.
DESCRIBE_ENUM(MEventType, OnDataVerifyFailedArgs, OnFocusViewArgs, OnLanguageChanged_NoArgs,
              OnBagGoodsItemCountChangedArgs, OnLiveGameStatusChangedArgs, OnStreamingInfoChanged_NoArgs,
              OnLiveStartArgs, OnGameLiveComplete, OnLiveRoomEquipChangedArgs, OnLiveEquipStatusChangedArgs,
              OnStaffLvChangedArgs, OnStudioTrainStatusChangeArgs, OnEndImmediatelyStatusChange_NoArgs,
              OnEquipDeliverStatusChangedArgs, OnGameInDownLoadStatusChanged_NoArgs,
              OnNewNoPersonRandomEvent_NoArgs, OnSpecialRandomEventComplete_NoArgs,
              OnSpecialRandomEventCome_NoArgs, OnNewBodyRandomEvent_NoArgs,
              OnSpecialRandomEventReceive_NoArgs, OnGameInited_NoArgs, OnComeBackInGame_NoArgs,
              OnLeaveGame_NoArgs, OnStudioSmallGamePlayTimeChanged_NoArgs, OnMissionClaimAwardArgs,
              OnClaimLiveRoomPlaceAwardArgs, OnMissionProgressUpdateArgs, OnDailyMissionResetArgs,
              OnAchievementProgressUpdateArgs, OnAchievementClaimAwardArgs, OnChangeCharacterDress_NoArgs,
              OnCharacterPropInfoChange_NoArgs, OnCharacterNameChange_NoArgs, OnTutorialMissionUpdateProgress,
              OnAddDecoratSuc, OnPurchaseGameLvUp, OnStaffLevelUp, OnSoloComplete, OnCharacterAttrUp,
              GoOutActivityComplete, SmallGameStudioComplete, OnBuyDresses, SmallGamePotencyComplete,
              OnStaffTrainArgs, OnFriendAddLiveSpeedStatusChange_NoArgs, OnPKStatusChanged_NoArgs,
              OnStartLiveInteractArgs, ChatWithFriendArgs, OnFriendStatusChangeArgs,
              OnGetNewFriendPhoto_NoArgs, OnPKStartArgs, OnUseProficiencyProp_NoArgs, OnUpLevelTrafficArgs,
              OnFansCountChange_NoArgs, OnFansUnlockArgs, OnSignNewPlatformArgs, OnPlatformRankChange_NoArgs,
              OnSystemUnlockArgs, OnUIChangedArgs, OnViewDoubleGiftAD_NoArgs,
              OnInteractProgressChanged_NoArgs, OnErrorUser, OnUserDataSignError)

}  // namespace Game
