#pragma once
#include <string>

#include "Scripts/Game.h"

namespace Game {

struct StudioStaffLvs;

/// Whether the player looks into the studio.
bool IsStudioInSight();

/// Pays someone whose shift is over, who then rests. Their desk shows what it has brought; a player who looks
/// elsewhere is told of it on the next visit.
void CollectShift(const std::string& staffId);

/// What a shift at that level takes and brings, in the player's words.
std::string ShiftTimeText(const StudioStaffLvs& level);
std::string ShiftAwardText(const StudioStaffLvs& level);

/// The seconds left of a shift, to be shown twice a second: under the director that is every second of it.
class ShiftClock {
public:
    explicit ShiftClock(std::string staffId) : staffId(std::move(staffId)) {}
    int64_t Next();

private:
    std::string staffId;
    int64_t left = 0;
    /// The record was asked; the step after that only counts.
    bool isRead = false;
};

}  // namespace Game
