#pragma once
#include <vector>

#include "Engine/UI/Slider.h"
#include "Scripts/UI/Controls/KKText.h"

namespace Game {

/// A plate of coloured fields with a pointer that sweeps over them, to and fro. The narrower a field, the
/// farther it moves the vehicle.
class DialPlate : public Component {
public:
    /// New fields in a new order.
    void CreatePlate();
    /// Moves the pointer on. From one end to the other it is 3 long.
    void Sweep(float way);
    /// How many squares the field under the pointer moves.
    int32_t MoveCount() const;

private:
    static constexpr float PointerWay = 3;
    struct Field {
        /// From 0, the left end of the plate, to 1.
        float startVal, endVal;
        int32_t moveCount;
    };
    void AddField(const Field& field);

    Ref<Engine::Slider> _Rointer;
    Ref<Node> _DialPlateParent;
    /// The hidden one that all are copied from.
    Ref<Node> _DialPlateItem;
    std::vector<Field> _list;

    float tempTime = PointerWay;
    /// On the way back to the left end.
    bool isMoveRight = true;

    DESCRIBE(DialPlate, Component, _Rointer, _DialPlateParent, _DialPlateItem)
};

}  // namespace Game
