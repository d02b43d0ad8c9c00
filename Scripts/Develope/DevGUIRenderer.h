#pragma once
#include "Scripts/Develope/DevPannel.h"

namespace Develope {

/// Draws the panel on show, and knows whether the tools are open.
class DevGUIRenderer {
public:
    static inline std::shared_ptr<DevPannel> root;
    /// Stays as it is while the tools are closed.
    static inline IDevGUIContainer* m_CurrentContainer = nullptr;
    static inline bool IsOpen = false;

    /// Builds the tree of all pages.
    static void Init();
    /// Inside a frame of Dear ImGui.
    static void OnGUI();
    static void ToggleVisible(bool isOpen) { IsOpen = isOpen; }
    static void SetPannel(IDevGUIContainer* container) {
        if (container) m_CurrentContainer = container;
    }
    /// All captions, for whoever draws the letters.
    static std::string Captions();
};

/// How captions look. They belong to the item of Dear ImGui that was added last.
struct DevDrawStyle {
    /// In the middle, in as many rows as it takes, and smaller when it still does not fit.
    static void DrawCaption(const std::string& text);
    static void DrawLabelBackground();
};

}  // namespace Develope
