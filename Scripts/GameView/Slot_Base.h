#pragma once
#include "Scripts/Game.h"

namespace Game {

/// A place in a room where furniture stands.
class Slot_Base : public Component {
public:
    bool hasInstance() const { return !m_Instances.empty(); }
    /// Shows what stands there now.
    virtual void UpdateSlot() = 0;
    /// Puts that model there in place of the old one. One that doesn't exist leaves the old one.
    virtual void UpdateSlotToTarget(const std::string& modelName);

protected:
    std::vector<Ref<Node>> m_Instances;

private:
    /// One copy of the model stands in each; without any, on the slot itself.
    std::vector<Ref<Node>> m_TemplateInstanceContents;

    DESCRIBE(Slot_Base, Component, m_TemplateInstanceContents)
};

}  // namespace Game
