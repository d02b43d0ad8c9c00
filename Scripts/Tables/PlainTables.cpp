#include "Scripts/Tables/ActivityMapCfg.h"
#include "Scripts/Tables/ChatCfgs.h"
#include "Scripts/Tables/DefineTable.h"
#include "Scripts/Tables/FansCfgs.h"
#include "Scripts/Tables/FriendCfgs.h"
#include "Scripts/Tables/FriendChatCfgs.h"
#include "Scripts/Tables/GoOutPointSpeedCfgs.h"
#include "Scripts/Tables/GuideCfgs.h"
#include "Scripts/Tables/LiveCannonCfgs.h"
#include "Scripts/Tables/LiveFansQACfgs.h"
#include "Scripts/Tables/LiveStyleCfgs.h"
#include "Scripts/Tables/LocalNotificationCfgs.h"
#include "Scripts/Tables/MoreGameUrlCfgs.h"
#include "Scripts/Tables/PKFuncCardCfgs.h"
#include "Scripts/Tables/PKSettingCfgs.h"
#include "Scripts/Tables/SmallGameTaskCfg.h"
#include "Scripts/Tables/SoloSettingCfgs.h"
#include "Scripts/Tables/StreamerTalkSetting.h"
#include "Scripts/Tables/SystemUnlockCfgs.h"

// Tables that are nothing but their rows.

namespace Game {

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
