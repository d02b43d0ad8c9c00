/*
 * Opens the built-in bundle at the first request and keeps it open until the program ends.
 */
#include "Engine/Assets/Resources.h"

namespace Engine {

Bundle& Resources::BuiltIn() {
    static Bundle bundle(Bundle::Folder() / "Resources");
    return bundle;
}

}  // namespace Engine
