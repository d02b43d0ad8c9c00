#pragma once
#include "Engine/Assets/Bundle.h"

namespace Engine {

/// The built-in assets, there before any bundle is loaded: the logo, the first dialogs, settings. A drawing
/// goes by its name, everything else by its path below the folder: "Cfg/PermissionCfg".
class Resources {
public:
    /// The asset of that path and type, or none.
    template <class T>
    static AssetRef<T> Load(std::string_view path) {
        return BuiltIn().Load<T>(path);
    }

private:
    static Bundle& BuiltIn();
};

}  // namespace Engine
