/*
 * Forgets the bundle first, then sweeps across all bundles.
 */
#include "Scripts/Framework/AssetBundleMgr.h"

namespace Game {

void AssetBundleMgr::Unload(const ABName& abName, bool unloadAll) {
    Asset::Unload(abName, unloadAll);
    Engine::Bundle::SweepAll();
}

}  // namespace Game
