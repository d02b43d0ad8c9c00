#pragma once
#include <functional>
#include <string>

#include "Scripts/Game.h"
#include "Scripts/Rules/Live/LiveScreens.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

/// A way from the screens of one feature to those of another, which joins it when it starts. As long as
/// nobody has, it leads nowhere, and a button for it stays hidden:
///
///     UIBtn_Friends->GetNode().SetActive(bool(Ways::OpenFriends));
template <class... Args>
class Way {
public:
    template <class F>
    requires std::is_invocable_v<F&, Args...> Way& operator=(F leads) {
        way = std::move(leads);
        return *this;
    }
    explicit operator bool() const { return bool(way); }
    void operator()(Args... args) const {
        if (way) way(std::forward<Args>(args)...);
    }

private:
    std::function<void(Args...)> way;
};

namespace Ways {

// ---- to the live
/// The preparation of a live with a game.
inline Way<const std::string& /*gameId*/> PrepareLive;
/// A hand leads to a live with that game, or to where it is sold.
inline Way<const std::string& /*gameId*/> LeadToGame;
/// What the skill score of a live is made of.
inline Way<> ExplainHandleScore;
/// How a game earns its next trophy. Tells when the player goes on from there, to the store for a better room
/// or to the streamer's skills.
inline Way<const std::string& /*gameId*/, Delegate<> /*onToStore*/, Delegate<> /*onToSkills*/>
    ExplainTrophies;

// ---- to the small games
/// The one that digs for potential, over the whole screen. The curtain is down and the camera outside.
inline Way<> DigForPotential;
/// The goods that make the player better at a game, or the stage that must be paid for first.
inline Way<const std::string& /*gameId*/, Delegate<> /*onClose*/> RaiseProficiency;

// ---- to the store
/// A piece for the live room, with a hand at the button that buys it.
inline Way<const std::string& /*equipId*/> OpenBuyEquip;
/// The streamer before the mirror.
inline Way<Delegate<> /*onClose*/> OpenWardrobe;

// ---- to the live room
/// What has arrived is unpacked.
inline Way<> PresentParcel;

// ---- to friends and fans
inline Way<> OpenFriends;
/// Offers an ad for that friend's help today, and then goes on.
inline Way<const std::string& /*friendId*/, std::function<void()> /*goOn*/> InviteFriend;
inline Way<const std::string& /*fansId*/> OpenFansInfo;

// ---- to the garage
/// The workshop in which the vehicle for outings gets better.
inline Way<Delegate<> /*onClose*/> OpenCarUp;

// ---- to the platforms
inline Way<> OpenPlatform;

// ---- to the studio
/// Someone of the staff, to be promoted.
inline Way<const std::string& /*staffId*/, Delegate<> /*onClose*/> OpenStaffDetail;

// ---- to the streamer's card
inline Way<> OpenCharacterInfo;
/// With a finger at the skill that the player wants to raise.
inline Way<ECharacterProperty> OpenCharacterSkill;

}  // namespace Ways
}  // namespace Game
