/*
 * Defines the steps and levels that analytics is told of, and describes the steps so that ToText
 * can turn them into names. Those names also key the flags in the save, and neighbours pass the
 * members as plain numbers, so neither names nor positions can change freely.
 */
#pragma once
#include "Engine/Core/Describe.h"

namespace Game {

/// The steps of a player's career, as analytics knows them. The names of the members are sent as they stand;
/// of a level, its number.
struct MStatisticsEnum {
    /// What every newcomer goes through.
    enum class EFresh {
        // Counts from 0, so 新手_购买游戏1 is 3 for a neighbour that passes numbers. A new step in the
        // middle would shift those behind it.
        新手_开始界面,
        新手_漫画,
        新手_创建角色,
        新手_购买游戏1,
        新手_直播游戏1,
        新手_处理弹幕礼物,
        新手_免费立即完成,
        新手_领取直播1收益,
        新手_购买古董摄像机,
        新手_开始直播2,
        新手_领取直播2收益,
        新手_开始直播3,
        新手_完成直播3,
        新手_购买游戏3,
        新手_互动引导,
        新手_购买游戏4,
        新手_挖潜能,
        新手_购买游戏5,
        新手_平台引导,
        新手_聊天引导,
        新手_Solo引导,
        新手_工作间引导,
    };
    /// What happens beside it.
    enum class EAdditional {
        附加_点击直播,
        附加_前往商店,
        附加_点击游戏,
        附加_处理弹幕,
        附加_点击下播,
        附加_点击商店,
        附加_点击古董摄像机,
        附加_购买小台灯,
        附加_开始第二次直播游戏2,
        附加_完成第二次直播游戏2,
    };
    enum class EOther { 其他_广告破冰 };
    /// Nothing yet.
    enum class EMain {};

    enum class ELevel {
        // The order is the rank: 购买小台灯 is 9 and 完成第四次直播 is 10, and whoever has reached 10 no
        // longer reports 9. Saves hold these numbers, so new levels belong at the end.
        进入游戏 = 1,
        看完漫画,
        完成角色创建,
        开始第一次直播,
        完成第一次直播,
        完成古董摄像机购买,
        完成第二次直播,
        完成第三次直播,
        购买小台灯,
        完成第四次直播,
        购买古董麦克风,
        购买游戏3,
        直播游戏3,
        完成互动引导,
        购买古董音响,
        购买破旧木椅,
        购买游戏4,
        直播游戏4,
        完成挖潜能引导,
        购买破旧地毯,
        完成快速下载游戏引导,
        平台引导,
        购买小型盆栽,
        聊天引导,
        Solo引导,
        购买手机柜,
        工作室引导,
        签约第二个平台,
        签约第三个平台,
        签约第四个平台,
    };
};

// Must list the same members as the enum above. ELevel has no such list, as only its number is
// used.
DESCRIBE_ENUM(MStatisticsEnum::EFresh, 新手_开始界面, 新手_漫画, 新手_创建角色, 新手_购买游戏1,
              新手_直播游戏1, 新手_处理弹幕礼物, 新手_免费立即完成, 新手_领取直播1收益, 新手_购买古董摄像机,
              新手_开始直播2, 新手_领取直播2收益, 新手_开始直播3, 新手_完成直播3, 新手_购买游戏3,
              新手_互动引导, 新手_购买游戏4, 新手_挖潜能, 新手_购买游戏5, 新手_平台引导, 新手_聊天引导,
              新手_Solo引导, 新手_工作间引导)
DESCRIBE_ENUM(MStatisticsEnum::EAdditional, 附加_点击直播, 附加_前往商店, 附加_点击游戏, 附加_处理弹幕,
              附加_点击下播, 附加_点击商店, 附加_点击古董摄像机, 附加_购买小台灯, 附加_开始第二次直播游戏2,
              附加_完成第二次直播游戏2)
DESCRIBE_ENUM(MStatisticsEnum::EOther, 其他_广告破冰)
constexpr std::span<const Engine::EnumMember> DescribeEnum(MStatisticsEnum::EMain) {
    return {};
}

}  // namespace Game
