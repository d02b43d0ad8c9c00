#pragma once
#include "Scripts/UI/Controls/FuncButton.h"
#include "Scripts/UI/Controls/KKText.h"

namespace Game {

struct OnEquipDeliverStatusChangedArgs;

/// Leads to missions and achievements.
class FBtn_Task : public FuncButton<FBtn_Task> {
    void OnClickButton() override;
    DESCRIBE(FBtn_Task, BaseFuncButton)
};

/// Counts what is on its way to the player, and leads to it. There is none while nothing is.
class DeliveryCounter : public BaseFuncButton {
protected:
    // It listens while hidden too, or it would never come back.
    void Created() override;
    void Destroyed() override;
    void Enabled() override;
    void OnClickButton() override;
    void RefreshUI();

    /// The event that tells of a change.
    virtual void Listen() = 0;
    virtual size_t Count() const = 0;
    /// The page of the list that it leads to.
    virtual int Page() const = 0;

private:
    Ref<KKText> number;
    DESCRIBE(DeliveryCounter, BaseFuncButton, number)
};

class FBtn_Delivery : public FuncButton<FBtn_Delivery, DeliveryCounter> {
    void OnChanged(const OnEquipDeliverStatusChangedArgs&) { RefreshUI(); }
    void Listen() override;
    size_t Count() const override;
    int Page() const override { return 0; }
    DESCRIBE(FBtn_Delivery, DeliveryCounter)
};

class FBtn_DownLoad : public FuncButton<FBtn_DownLoad, DeliveryCounter> {
    void Listen() override;
    size_t Count() const override;
    int Page() const override { return 1; }
    DESCRIBE(FBtn_DownLoad, DeliveryCounter)
};

}  // namespace Game
