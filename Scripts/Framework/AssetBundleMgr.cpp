#include "Scripts/Framework/AssetBundleMgr.h"

namespace Game {

void AssetBundleMgr::Unload(const ABName& abName, bool unloadAll) {
    Asset::Unload(abName, unloadAll);
    for (Engine::Bundle* bundle : Engine::Bundle::Opened()) bundle->Sweep();
}

}  // namespace Game
