#pragma once
#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/Singleton.h"

namespace Game {

/// Tells the player when the saves belong to somebody else. The game can then only be left.
class ReceiveEventPop : public MonoSingleton<ReceiveEventPop>, public IMgr {
public:
    void Init() override;
    void Clear() override;

private:
    void OnUserDataSignError();
};

}  // namespace Game
