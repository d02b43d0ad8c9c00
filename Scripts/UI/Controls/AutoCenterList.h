#pragma once
#include <vector>

#include "Engine/UI/Pointer.h"
#include "Scripts/Game.h"

namespace Game {

class AutoCenterList;

/// A cell of a carousel. Screens derive theirs from it. A tap brings it to the middle.
class AutoCenterListItem : public Component, public Engine::ClickHandler {
public:
    /// From 0 on, fixed when the cell is made.
    int32_t index = 0;

    void OnPointerClick(Engine::PointerEvent&) override;
    virtual void SetIndex(int32_t wanted, const Ref<AutoCenterList>& list);
    /// Another cell, or this one, now stands in the middle.
    virtual void OnCenter(int32_t) {}
    /// Lets the list's source fill it again.
    virtual void OnRefresh();

protected:
    void Ready() override;
    Ref<AutoCenterList> _autoCenterList;

    DESCRIBE(AutoCenterListItem, Component)
};

/// What a carousel shows.
struct IAutoCenterList {
    virtual ~IAutoCenterList() = default;
    virtual void OnSetData(AutoCenterListItem& cell) = 0;
    /// The cell has just come to the middle.
    virtual void OnCenter(AutoCenterListItem& cell) = 0;
};

/// A row of cells that goes round for ever. The finger pulls it; let go, the cell nearest the middle glides
/// there and is the chosen one.
class AutoCenterList : public Component, public Engine::DragHandler {
public:
    /// Comes before SetCount.
    void SetIAutoCenterList(Ref<IAutoCenterList> source) { autoCenterListView = source; }
    /// Makes the cells. Later calls only fill them again.
    void SetCount(int32_t count);
    void Refresh();
    /// Lets the source fill the cell.
    void Fill(AutoCenterListItem& item);

    void ItemCenter(const Ref<AutoCenterListItem>& cell, bool immediately = false);
    /// An index beyond the last counts as 0.
    void ItemCenterIndex(int32_t wanted, bool immediately = false);
    void Next() { Step(1); }
    void Last() { Step(-1); }

    /// The one last centred.
    Ref<AutoCenterListItem> curCenter;
    /// How many frames a cell takes to the middle.
    float Speed = 10;
    /// Moves all cells sideways; those that leave on one side come in on the other. A screen may turn the row
    /// like this by itself, like a wheel.
    void Slide(float x);
    const std::vector<Ref<AutoCenterListItem>>& Cells() const { return ListItem; }

    void OnDrag(Engine::PointerEvent& event) override { Slide(event.delta.x); }
    void OnEndDrag(Engine::PointerEvent&) override { AutomaticCenter(); }

private:
    void Creat(int32_t count);
    void Sort();
    void AutomaticCenter();
    void Step(int32_t by);
    Routine Glide(Ref<AutoCenterListItem> cell, float frames);
    void OnCenter(const Ref<AutoCenterListItem>& cell);

    /// The hidden cell that all are copied from, and what they stand in.
    Ref<AutoCenterListItem> cell;
    Ref<Node> content;
    /// Only the width counts.
    Vec2 ItemSize{200, 200};
    float Interval = 20;

    Ref<IAutoCenterList> autoCenterListView;
    /// From left to right, as of the last sorting.
    std::vector<Ref<AutoCenterListItem>> ListItem;
    float LeftBounds = 0, RightBounds = 0;
    RoutineHandle centring;

    DESCRIBE(AutoCenterList, Component, cell, content, ItemSize, Interval, Speed)
};

}  // namespace Game
