/*
 * Builds a plate of fields, sweeps a pointer over it and reads off the field below the pointer.
 * CreatePlate has to come first: MoveCount searches the list that it fills, and gives 0 while that
 * is empty. Fields and slider share one scale, from 0 to 1.
 */
#include "Scripts/Outings/DialPlate.h"

#include <algorithm>
#include <numeric>

#include "Engine/UI/Image.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Framework/SceneMethods.h"

namespace Game {
FOUND_BY_NAME(DialPlate)

void DialPlate::CreatePlate() {
    EngineExtensions::RemoveAllChild(*_DialPlateParent, _DialPlateItem.Get());
    _list.clear();
    // The widths, narrowest first. The narrowest moves as far as the widest is wide.
    const std::vector<int32_t> layouts[] = {{2, 3, 5}, {2, 3, 4, 5}, {1, 2, 3, 4, 5}};
    const auto& widths = layouts[Random::Range(0, int32_t(std::size(layouts)))];
    const float sum = float(std::accumulate(widths.begin(), widths.end(), 0));
    std::vector<size_t> order(widths.size());
    std::iota(order.begin(), order.end(), size_t(0));
    EngineExtensions::RandomSortList(order);
    float left = 0;
    for (size_t place : order) {
        const float right = left + float(widths[place]) / sum;
        // Counting from the other end swaps wide for narrow. Widths 2, 3 and 5 add up to 10: the
        // field of 0.2 moves 5 squares, the one of 0.5 moves 2.
        AddField({left, right, widths[widths.size() - 1 - place]});
        left = right;
    }
}

void DialPlate::AddField(const Field& field) {
    constexpr const char* colors[] = {"#FFFFFF", "#a4ff88", "#6effdb", "#4ba0ff", "#ff77a1", "#ffaf60"};
    const float width = _DialPlateParent->Size().x;
    Node& made = _DialPlateItem->Clone(*_DialPlateParent);
    made.SetActive(true);
    made.SetSize({(field.endVal - field.startVal) * width, made.Size().y});
    made.SetAnchored({field.startVal * width, 0});
    // The move count is the index here, so a layout with a width above 5 needs more colours.
    made.Get<Engine::Image>()->SetColor(ExtendMethods::_ToColor(colors[field.moveCount]));
    EngineExtensions::FindComponent<KKText>(&made, "KKText")->SetText(std::to_string(field.moveCount));
    _list.push_back(field);
}

void DialPlate::Sweep(float way) {
    tempTime += isMoveRight ? -way : way;
    // The ends only turn the direction: from 2.9 a way of 0.2 leads to 3.1, and the same way next
    // leads back to 2.9.
    if (tempTime <= 0) isMoveRight = false;
    if (tempTime >= PointerWay) isMoveRight = true;
    _Rointer->SetValue(tempTime / PointerWay);
}

int32_t DialPlate::MoveCount() const {
    const float value = _Rointer->Value();
    // Both borders belong to a field, so on a shared one the left field wins, being first in the
    // list.
    for (auto& field : _list)
        if (field.startVal <= value && value <= field.endVal) return field.moveCount;
    // Where the sum of all widths is rounded, the very end belongs to nobody.
    return _list.empty() ? 0 : value > 0.5f ? _list.back().moveCount : _list.front().moveCount;
}

}  // namespace Game
