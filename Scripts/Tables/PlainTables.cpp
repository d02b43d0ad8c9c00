/*
 * Applies TABLE to the tables whose classes need no other code in a source file. Tables with
 * indexes or lookups of their own, such as TalkCfgs or RandomEventCfgs, carry that line beside
 * their methods instead.
 */
#include "Scripts/Tables/ActivityMapCfg.h"
#include "Scripts/Tables/DefineTable.h"
#include "Scripts/Tables/GoOutPointSpeedCfgs.h"
#include "Scripts/Tables/GuideCfgs.h"
#include "Scripts/Tables/Live/LiveCannonCfgs.h"
#include "Scripts/Tables/Live/LiveFansQACfgs.h"
#include "Scripts/Tables/Live/LiveStyleCfgs.h"
#include "Scripts/Tables/Live/SmallGameTaskCfg.h"
#include "Scripts/Tables/Live/StreamerTalkSetting.h"
#include "Scripts/Tables/LocalNotificationCfgs.h"
#include "Scripts/Tables/MoreGameUrlCfgs.h"
#include "Scripts/Tables/People/ChatCfgs.h"
#include "Scripts/Tables/People/FansCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/Tables/People/FriendChatCfgs.h"
#include "Scripts/Tables/People/PKFuncCardCfgs.h"
#include "Scripts/Tables/People/PKSettingCfgs.h"
#include "Scripts/Tables/People/SoloSettingCfgs.h"
#include "Scripts/Tables/SystemUnlockCfgs.h"

// Tables that are nothing but their rows.

namespace Game {

// SystemUnlockCfgs shows the pattern: an empty class over BaseCfgs, reached through what the base
// offers. The order in which tables are read is a matter for TableLoaders.
TABLE(ActivityMapCfg)
TABLE(ChatCfgs)
TABLE(FansCfgs)
TABLE(FriendCfgs)
TABLE(FriendChatCfgs)
TABLE(GoOutPointSpeedCfgs)
TABLE(GuideCfgs)
TABLE(LiveFansQACfgs)
TABLE(LiveStyleCfgs)
TABLE(LocalNotificationCfgs)
TABLE(MoreGameUrlCfgs)
TABLE(PKFuncCardCfgs)
TABLE(PKSettingCfgs)
TABLE(SmallGameTaskCfg)
TABLE(SoloSettingCfgs)
TABLE(StreamerTalkSetting)
TABLE(LiveCannonCfgs)
TABLE(SystemUnlockCfgs)

}  // namespace Game
