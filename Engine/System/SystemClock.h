#pragma once

/// The two clocks of the device. Whoever asks the time asks here, so that a test can hold it.
namespace Engine::SystemClock {

/// Unix seconds as the device shows them; jumps when someone sets the device's clock.
double Wall();

/// Seconds since the program started. Runs on while the device sleeps and never jumps.
double Running();

/// Holds both clocks still while it lives; they move only when told to.
class Held {
public:
    explicit Held(double wall, double running = 0);
    ~Held();
    Held(const Held&) = delete;
    Held& operator=(const Held&) = delete;

    void Advance(double seconds);
    void SetWall(double seconds);
};

}  // namespace Engine::SystemClock
