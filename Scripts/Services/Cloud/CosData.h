#pragma once
#include <string>

#include "Scripts/Game.h"

namespace Game {

/// The player's save in the cloud, as the login needs it. The player hears of every failure.
class CosData {
public:
    /// Whether there is one. When the network fails the player can try again; only a real answer calls back.
    static void CheckCloudData(Delegate<bool> onAction);
    /// Takes it in place of the saves here. After a success no save is written until the thread for it is
    /// started again.
    static void GetData(Delegate<bool> onAction);
    /// Only downloads it, for a player who still has to choose: then TakeDownload or SaveExchange::Decline.
    static void Download(Delegate<bool> onAction);
    static bool TakeDownload();

private:
    static void Logs(const std::string& msg);
    static inline Delegate<bool> _onCheckAction, _onGetDataAction;
};

}  // namespace Game
