#pragma once
#include <cstdint>

#include "Engine/Core/Describe.h"

// The words that tables and records share. Their names are data: tables hold them as text, letter by letter.

namespace Game {

/// The kind of a live game, a platform or a PK card.
enum class ELiveGameType { PC, Mobile, Handheld, Console };
DESCRIBE_ENUM(ELiveGameType, PC, Mobile, Handheld, Console)

/// The streamer's four attributes. The names are those of game kinds, the values are not.
enum class ECharacterProperty { Mobile, PC, Handheld, Console };
DESCRIBE_ENUM(ECharacterProperty, Mobile, PC, Handheld, Console)

/// The furniture slots of the live room.
enum class ELiveRoomEquipType {
    Floor,
    Carpet,
    Wall,
    Window,
    AirConditioner,
    Signboard,
    Door,
    Television,
    ConsoleCabinet,
    FillLight,
    Chair,
    Desk,
    PC,
    Microphone,
    Router,
    Camera,
    Plants,
    GKCabinet,
    PhoneCabinet,
    Pet,
    Speaker
};
DESCRIBE_ENUM(ELiveRoomEquipType, Floor, Carpet, Wall, Window, AirConditioner, Signboard, Door, Television,
              ConsoleCabinet, FillLight, Chair, Desk, PC, Microphone, Router, Camera, Plants, GKCabinet,
              PhoneCabinet, Pet, Speaker)

/// `Mouse` is the mouth.
enum class ECostumeType { Eyes, Hair, Clothes, Mouse, Wing, Head };
DESCRIBE_ENUM(ECostumeType, Eyes, Hair, Clothes, Mouse, Wing, Head)

enum class ESex { Male, Female, Unisex };
DESCRIBE_ENUM(ESex, Male, Female, Unisex)

/// What a figure wears where: the slots of its skin.
enum class EquipType {
    Eyes,
    EyesHalfShut,
    EyesShut,
    Hair,
    Clothes,
    LArm,
    RArm,
    LPants,
    RPants,
    Head,
    Mouth_1,
    Mouth_2,
    Mouth_3,
    Mouth_4,
    LWing,
    RWing,
    BackItem
};
DESCRIBE_ENUM(EquipType, Eyes, EyesHalfShut, EyesShut, Hair, Clothes, LArm, RArm, LPants, RPants, Head,
              Mouth_1, Mouth_2, Mouth_3, Mouth_4, LWing, RWing, BackItem)

/// The studio's jobs and their desks.
enum class EStudioEquipType { Broker, RoomManager, Business, Publicity, Robot };
DESCRIBE_ENUM(EStudioEquipType, Broker, RoomManager, Business, Publicity, Robot)

enum class EGiftType { InLive, NotLive };
DESCRIBE_ENUM(EGiftType, InLive, NotLive)

/// What is wrong with a bad comment.
enum class EBarrageTag { Secret, Sexy, Abuse, Swindle, Provoke };
DESCRIBE_ENUM(EBarrageTag, Secret, Sexy, Abuse, Swindle, Provoke)

/// When a line of a solo duel is said.
enum class ESoloTalkType { Start, Win, Lose };
DESCRIBE_ENUM(ESoloTalkType, Start, Win, Lose)

enum class EInBagItemType { Nil, Materials, Consumables, Currency, Prop };
DESCRIBE_ENUM(EInBagItemType, Nil, Materials, Consumables, Currency, Prop)

/// What waits on a square of the go-out board.
enum class ActivityEnum {
    EventAward,
    EventFans,
    EventBox1,
    EventBox2,
    EventBox3,
    EventForward,
    EventBackStep,
    EventRandom,
    EventAddAction,
    EventReduceAction,
    EventAccident
};
DESCRIBE_ENUM(ActivityEnum, EventAward, EventFans, EventBox1, EventBox2, EventBox3, EventForward,
              EventBackStep, EventRandom, EventAddAction, EventReduceAction, EventAccident)

enum class EDayAndNight { Day, Night };
DESCRIBE_ENUM(EDayAndNight, Day, Night)

/// `None` is a clear sky.
enum class EWeather { None, Thunder, ThunderRain, Rain, Snow };
DESCRIBE_ENUM(EWeather, None, Thunder, ThunderRain, Rain, Snow)

/// Locked, for sale, downloading, owned, or being upgraded.
enum class EStoreGameStatus { Lock, NotBuy, AreadyBuyNotHave, AreadyHave, InUpLevel };
DESCRIBE_ENUM(EStoreGameStatus, Lock, NotBuy, AreadyBuyNotHave, AreadyHave, InUpLevel)

/// Locked, for sale, on its way, owned, or in use.
enum class EStoreRoomEquipStatus { Lock, NotBuy, AreadyBuyNotHave, AreadyHave, InUse };
DESCRIBE_ENUM(EStoreRoomEquipStatus, Lock, NotBuy, AreadyBuyNotHave, AreadyHave, InUse)

enum class EStudioTrainStatus { None, NotTrain, Training, TrainEnd };
DESCRIBE_ENUM(EStudioTrainStatus, None, NotTrain, Training, TrainEnd)

enum class ELiveBombStatus { CountDown, AreadyBomb, AreadyRemove };
DESCRIBE_ENUM(ELiveBombStatus, CountDown, AreadyBomb, AreadyRemove)

/// The one live session: none, running, or waiting for its rating.
enum class ELiveStatus { None, InLiving, WaiteRate };
DESCRIBE_ENUM(ELiveStatus, None, InLiving, WaiteRate)

enum class EStoreCostumeStatus { Lock, NotBuy, AreadyHave, Dressing };
DESCRIBE_ENUM(EStoreCostumeStatus, Lock, NotBuy, AreadyHave, Dressing)

enum class ECharacterPropertyStatus { CanUpLevel, CanUpStage, AreadyMaxLevel };
DESCRIBE_ENUM(ECharacterPropertyStatus, CanUpLevel, CanUpStage, AreadyMaxLevel)

/// The small game inside a live.
enum class EInteractGame { None, LiveAQ, ReportBarrage, LiveCannon, LiveSinging };
DESCRIBE_ENUM(EInteractGame, None, LiveAQ, ReportBarrage, LiveCannon, LiveSinging)

enum class EPKCardType { GameCard };
DESCRIBE_ENUM(EPKCardType, GameCard)

/// The languages, in the order of the columns of their tables.
enum class MultiLanguageType { None, Chinese, English, German, Russian, French, Japanese, Korean };
DESCRIBE_ENUM(MultiLanguageType, None, Chinese, English, German, Russian, French, Japanese, Korean)

/// The nodes of the badge tree.
enum class RedDotTypes {
    Mission = 1,
    Mission_Task = 2,
    Mission_Task_Complete = 5,
    Mission_Achievement = 3,
    Mission_Special = 4,
    Mission_Achievement_Complete = 6,
    Platform_Btn = 8,
    Platform_Btn_Ranking = 9,
    Root = 12,
    Platform = 7,
    Friend = 10,
    Friend_Btn = 11,
    Setting = 13,
    Setting_FansCollection = 14,
    Setting_FansCollection_Item = 15,
    Setting_LocalNotification = 28,
    LiveStore = 16,
    LiveStore_Dec = 17,
    LiveStore_Dec__Find = 19,
    LiveStore_Game = 18,
    LiveStore_Game_Mobile = 23,
    LiveStore_Game_PC_Com = 21,
    LiveStore_Game_PC = 20,
    LiveStore_Game_Console = 22,
    LiveStore_Game_Handheld = 24,
    LiveStore_Game_Mobile_Com = 26,
    LiveStore_Game_Handheld_Com = 27,
    LiveStore_Game_Console_Com = 25
};
DESCRIBE_ENUM(RedDotTypes, Mission, Mission_Task, Mission_Task_Complete, Mission_Achievement, Mission_Special,
              Mission_Achievement_Complete, Platform_Btn, Platform_Btn_Ranking, Root, Platform, Friend,
              Friend_Btn, Setting, Setting_FansCollection, Setting_FansCollection_Item,
              Setting_LocalNotification, LiveStore, LiveStore_Dec, LiveStore_Dec__Find, LiveStore_Game,
              LiveStore_Game_Mobile, LiveStore_Game_PC_Com, LiveStore_Game_PC, LiveStore_Game_Console,
              LiveStore_Game_Handheld, LiveStore_Game_Mobile_Com, LiveStore_Game_Handheld_Com,
              LiveStore_Game_Console_Com)

}  // namespace Game
