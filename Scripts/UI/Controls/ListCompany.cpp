#include "Scripts/UI/Controls/ListCompany.h"

namespace Game {
FOUND_BY_NAME(ListCompany)

void ListCompany::Created() {
    for (Node* beside : GetNode().Parent()->Children())
        if (auto* found = beside->Get<Engine::TableView>()) list = found;
    company->SetActive(false);
}

// An empty list has words of its own.
void ListCompany::LateUpdate() {
    if (!list) return;
    const float room = list->GetNode().Size().y - list->Content()->Size().y;
    company->SetActive(list->CellOf(0) && room >= GetNode().Size().y);
}

}  // namespace Game
