/*
 * Reads the system's clocks, or two stored values while a Held exists; the switch is global, so
 * there may be one Held at a time.
 */
#include "Engine/System/SystemClock.h"

#include <atomic>
#include <ctime>

namespace Engine::SystemClock {
namespace {

double Read(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

const double start = Read(CLOCK_BOOTTIME);

std::atomic<bool> held = false;
std::atomic<double> heldWall, heldRunning;

}  // namespace

double Wall() {
    return held ? heldWall.load() : Read(CLOCK_REALTIME);
}
double Running() {
    return held ? heldRunning.load() : Read(CLOCK_BOOTTIME) - start;
}

Held::Held(double wall, double running) {
    heldWall = wall;
    heldRunning = running;
    // Last, so that a thread which sees it true finds both values set.
    held = true;
}

Held::~Held() {
    held = false;
}

void Held::Advance(double seconds) {
    // A load and then a store: only one thread may move the clocks.
    heldWall = heldWall + seconds;
    heldRunning = heldRunning + seconds;
}

void Held::SetWall(double seconds) {
    heldWall = seconds;
}

}  // namespace Engine::SystemClock
