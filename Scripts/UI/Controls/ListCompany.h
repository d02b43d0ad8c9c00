#pragma once
#include "Engine/UI/TableView.h"
#include "Scripts/Game.h"

namespace Game {

/// Keeps the short list beside it company: it lies at the list's end, while no row needs its place.
class ListCompany : public Component {
    void Created() override;
    void LateUpdate() override;

    Ref<Engine::TableView> list;
    Ref<Node> company;

    DESCRIBE(ListCompany, Component, company)
};

}  // namespace Game
