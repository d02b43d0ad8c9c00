#pragma once
#include "Engine/Core/Methods.h"
#include "Scripts/Tables/ActivityMapCfg.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"

namespace Game {

class Pop_ActivityEvent;

/// Goods that the player takes, and where they are in the world.
struct FoundGoods {
    Vec3 place;
    GoodsItem goods;
};

/// The wind, or the forgotten keys, move the vehicle by themselves.
class Group_GoOutStep : public GroupBase {
public:
    void InitData(const char* sign, std::string_view languageKey, int32_t steps);

private:
    Ref<KKText> KKTxt_Steps, KKTxt_Des;

    DESCRIBE(Group_GoOutStep, GroupBase, KKTxt_Steps, KKTxt_Des)
};

/// A chest opens; all that is in it goes into the bag.
class Group_GoOutTrophy : public GroupBase {
public:
    void Bind();
    void InitData(Ref<Pop_ActivityEvent> pop);

private:
    void OnGetClick();

    Ref<Node> Tran_TrophyReward_Content;
    Ref<GoodsTemplete> Goods_Templete;
    Ref<UIButton> UIBtn_ADGet_Trophy;
    /// From the smallest to the largest.
    std::vector<Ref<Node>> boxes;
    Ref<Pop_ActivityEvent> pop_ActivityEvent;
    bool isGet = false;

    DESCRIBE(Group_GoOutTrophy, GroupBase, Tran_TrophyReward_Content, Goods_Templete, UIBtn_ADGet_Trophy,
             boxes)
};

/// What one kind of random event shows beside its picture.
class RandomEventPanel : public Component {
public:
    ActivityEnum kind{};
    /// What was won or lost, and what takes it.
    Ref<KKText> number;
    Ref<UIButton> get;

    DESCRIBE(RandomEventPanel, Component, kind, number, get)
};

/// Pictures tick by until one stays and tells what has happened.
class Group_GoOutRandomEvent : public GroupBase {
public:
    void Bind();
    void InitData(Ref<Pop_ActivityEvent> pop);
    void Spin() { StartRoutine(RandomShowIllusionImg(), "RandomShowIllusionImg"); }

private:
    Routine RandomShowIllusionImg();
    void FillPanel(RandomEventPanel& panel);
    void OnGetClick();
    void OnReviveClick();
    /// The first answer counts; what is tapped while the pop goes away does not.
    bool Answer();

    std::vector<Ref<RandomEventPanel>> panels;
    Ref<KKText> KKTxt_Des;
    Ref<KKImage> KKImg_Illustration;
    Ref<GoodsTemplete> Goods_Templete;
    /// Goes on after an accident, for an ad.
    Ref<UIButton> UIBtn_ADGet_Accident;
    std::vector<AssetRef<Engine::Sprite>> sprites;

    Ref<Pop_ActivityEvent> pop_ActivityEvent;
    const RandomEventsItem* eventsItem = nullptr;
    ActivityEnum kind{};
    /// What there is to take, and what shows it.
    GoodsItem find;
    Ref<Node> findPlace;
    bool isAnswered = false;

    DESCRIBE(Group_GoOutRandomEvent, GroupBase, panels, KKTxt_Des, KKImg_Illustration, Goods_Templete,
             UIBtn_ADGet_Accident, sprites)
};

}  // namespace Game
