#pragma once
#include "Scripts/Framework/SceneMethods.h"
#include "Scripts/Game.h"

namespace Game {

/// Rows that a screen makes anew at every refresh: copies of a hidden one, in a group that lays them out.
template <class Row>
struct RowsOf {
    /// The hidden row, and where its copies go.
    Ref<Row> original;
    Ref<Node> content;

    void Clear() const { EngineExtensions::RemoveAllChild(*content, &original->GetNode()); }
    Row& Add() const {
        Node& copy = original->GetNode().Clone(*content);
        copy.SetActive(true);
        return *copy.Get<Row>();
    }
};

}  // namespace Game
