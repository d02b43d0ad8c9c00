#pragma once
#include <cstdint>
#include <random>
#include <vector>

namespace Engine {

/// Random numbers from a seed: the same seed gives the same numbers.
class SeededRandom {
public:
    explicit SeededRandom(int32_t seed) : engine(uint32_t(seed)) {}

    /// From [min, max); min when max is not above it.
    int32_t Next(int32_t min, int32_t max);
    int32_t Next(int32_t max) { return Next(0, max); }
    /// From [0, 1).
    double NextDouble();

private:
    std::mt19937 engine;
};

/// The one source that the whole game shares. Main thread only.
namespace Random {

void Seed(int32_t seed);
/// From [min, max); min when max is not above it.
int32_t Range(int32_t min, int32_t max);
/// Both ends included.
float Range(float min, float max);
/// From 0 to 1, both included.
float Value();

/// A seed that nobody can guess, from the operating system.
int32_t FreshSeed();

/// Lets a test decide: while it lives, every source gives these numbers in turn, and the last one for ever.
/// Each is a share of the range asked for, from 0, its lower end, to 1, its upper end.
class Held {
public:
    explicit Held(std::vector<double> shares);
    ~Held();
    Held(const Held&) = delete;

private:
    friend uint32_t NextWord(std::mt19937&);
    std::vector<double> shares;
    size_t next = 0;
    Held* outer;
};

/// Makes a whole run repeatable: seeds the shared source, and fresh seeds follow from this one.
void Repeat(int32_t seed);

}  // namespace Random
}  // namespace Engine
