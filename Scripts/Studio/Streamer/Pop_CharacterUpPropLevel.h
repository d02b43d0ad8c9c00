#pragma once
#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Particles.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/UI/Cells/ConditionTemplete.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/Cells/NotEnoughTxt.h"
#include "Scripts/UI/Controls/PropertyChangeTemplete.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Which skill it is, and what it is good for.
class Group_CharacterPropBaseInfo : public GroupBase {
public:
    void InitData(ECharacterProperty property);

private:
    Ref<KKImage> KKImg_Icon;
    Ref<KKText> KKTxt_NameAndLevel, KKTxt_Des;

    DESCRIBE(Group_CharacterPropBaseInfo, GroupBase, KKImg_Icon, KKTxt_NameAndLevel, KKTxt_Des)
};

/// What the next level brings.
class Group_CharacterPropChangeInfo : public GroupBase {
public:
    /// At the highest level it shows what the skill brings now.
    void InitData(const CharacterCfgsItem& cfg, int64_t nowLevel, ECharacterPropertyStatus status);
    void PlayUpLevelFX();

private:
    Ref<PropertyChangeTemplete> ChangeInfo_Score, ChangeInfo_EnergyLimit, ChangeInfo_SoloPerTapEnergy;
    Ref<Engine::Animator> Animator_UpLevel;
    Ref<Engine::Particles> UpLevelFX;

    DESCRIBE(Group_CharacterPropChangeInfo, GroupBase, ChangeInfo_Score, ChangeInfo_EnergyLimit,
             ChangeInfo_SoloPerTapEnergy, Animator_UpLevel, UpLevelFX)
};

/// What must hold before; not there when that is nothing.
class Group_CharacterPropUpCond : public GroupBase {
public:
    void InitData(const CharacterCfgsItem& cfg);

private:
    /// The hidden line that all are copied from.
    Ref<ConditionTemplete> Sol_Condition;
    Ref<Node> Tran_Content;

    DESCRIBE(Group_CharacterPropUpCond, GroupBase, Sol_Condition, Tran_Content)
};

/// What it takes beside potential; not there when that is nothing.
class Group_CharacterPropUpConsume : public GroupBase {
public:
    void InitData(const CharacterCfgsItem& cfg);

private:
    /// The hidden cell that all are copied from.
    Ref<GoodsTemplete> Goods_Templete;
    Ref<Node> Tran_Content;

    DESCRIBE(Group_CharacterPropUpConsume, GroupBase, Goods_Templete, Tran_Content)
};

/// Raises one of the streamer's skills, level after level.
class Pop_CharacterUpPropLevel : public PopBase {
public:
    static Ref<Pop_CharacterUpPropLevel> Open(ECharacterProperty property = ECharacterProperty::Mobile);
    Ref<Pop_CharacterUpPropLevel> SetCloseCallBack(Delegate<> action);

    Ref<UIButton> UIBtn_UpLevel;

private:
    void Init(const OpenData& data) override;
    /// With the name of an ECharacterProperty as Common_StringArgs.
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnClosed() override;
    void OnUIBtn_UpLevelClick();
    void LoadData();
    void PayAndRise();
    static void TellShortage(const std::string& goodsId, int64_t missing);

    Ref<UIButton> UIBtn_Close;
    Ref<Node> Tran_MaxLevel, KKImg_MainConsumIcon;
    Ref<KKText> KKTxt_MainConsum;
    Ref<NotEnoughTxt> ImgTxt_NotEnough;
    Ref<CustomImageText> ImgTxt_Potential;
    Ref<Group_CharacterPropBaseInfo> Group_BaseInfo;
    Ref<Group_CharacterPropChangeInfo> Group_ChangeInfo;
    Ref<Group_CharacterPropUpCond> Group_UpCond;
    Ref<Group_CharacterPropUpConsume> Group_UpConsume;

    ECharacterProperty property = ECharacterProperty::Mobile;
    int64_t propertyLevel = 0;
    ECharacterPropertyStatus characterPropertyStatus = ECharacterPropertyStatus::CanUpLevel;
    /// The row of the level that the skill has now; none when the table has no such level.
    const CharacterCfgsItem* cfg = nullptr;
    /// The potential in its price; none when it takes none.
    const CharacterUpLevelConsum* mainConsum = nullptr;
    Delegate<> onCloseCallBack;

    DESCRIBE(Pop_CharacterUpPropLevel, PopBase, UIBtn_Close, UIBtn_UpLevel, Tran_MaxLevel,
             KKImg_MainConsumIcon, KKTxt_MainConsum, ImgTxt_NotEnough, ImgTxt_Potential, Group_BaseInfo,
             Group_ChangeInfo, Group_UpCond, Group_UpConsume)
};

}  // namespace Game
