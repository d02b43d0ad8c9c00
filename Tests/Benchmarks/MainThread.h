#pragma once
#include <chrono>
#include <ctime>

/// Seconds of work that this thread has done.
inline double ThreadSeconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

/// The clock on the wall, in seconds: with all that the thread waits for. All programs share it.
inline double WallSeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}
