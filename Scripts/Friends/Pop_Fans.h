#pragma once
#include "Engine/UI/TableView.h"
#include "Scripts/Tables/People/FansCfgs.h"
#include "Scripts/UI/Controls/FuncButton.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

class RedDot;

/// A devoted fan in the collection; who has not come yet is a mystery.
class Fans_CollectionItem : public Component, protected AssetUser {
public:
    void SetData(const FansCfgsItem& fan);

private:
    void Refresh();
    void OnClick();

    Ref<KKImage> KKImg_Icon;
    Ref<KKText> KKTxt_Name;
    Ref<RedDot> Dot;
    const FansCfgsItem* cfg = nullptr;

    DESCRIBE_LATER(Fans_CollectionItem, Component)
};

/// Three of them side by side.
class Fans_CollectionCell : public Engine::TableViewCell {
public:
    void SetData(const std::vector<const FansCfgsItem*>& fans);

private:
    std::vector<Ref<Fans_CollectionItem>> Items;

    DESCRIBE(Fans_CollectionCell, TableViewCell, Items)
};

/// The collection of devoted fans.
class Pop_Fans : public PopBase, public Engine::TableViewSource {
public:
    static Ref<Pop_Fans> Open();

    int numberOfCellsInTableView(Engine::TableView&) override { return int(splitDatas.size()); }
    void setCellData(Engine::TableView&, Engine::TableViewCell& cell) override;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;

    Ref<UIButton> UIBtn_Close;
    Ref<KKText> KKTxt_Count;
    Ref<Engine::TableView> TV_Fans;
    std::vector<std::vector<const FansCfgsItem*>> splitDatas;

    DESCRIBE(Pop_Fans, PopBase, UIBtn_Close, KKTxt_Count, TV_Fans)
};

/// The button among the settings that leads there.
class FBtn_FansCollection : public FuncButton<FBtn_FansCollection> {
    void OnClickButton() override { Pop_Fans::Open(); }

    DESCRIBE(FBtn_FansCollection, BaseFuncButton)
};

}  // namespace Game
