/*
 * Draws 32-bit words from Mersenne Twister engines, one shared and one in each SeededRandom.
 * Scale, Value and NextDouble turn such a word into a range or a share. While a Held lives,
 * NextWord takes its words from there and leaves the engine untouched.
 */
#include "Engine/Core/Random.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

namespace Engine {
namespace Random {
namespace {
constexpr double Words = 4294967296.0;  // how many values 32 bits have

std::mt19937 shared{std::random_device()()};
std::optional<std::mt19937> seeds;
Held* held = nullptr;
}  // namespace

uint32_t NextWord(std::mt19937& engine) {
    if (!held) return uint32_t(engine());
    double share = held->shares[std::min(held->next++, held->shares.size() - 1)];
    // Rounding up makes up for Scale rounding down: a third of a range of 3 gives 1, not 0. A
    // share of 1 would give 2^32, one more than fits, hence the cap.
    return uint32_t(std::min(std::ceil(share * Words), Words - 1));
}

static int32_t Scale(uint32_t word, int32_t min, int32_t max) {
    if (max <= min) return min;
    // Worked out in 64 bits, since max - min can exceed int32_t. Word 2^31 over 10 to 20 gives 15.
    return int32_t(min + int64_t(uint64_t(word) * uint64_t(int64_t(max) - min) >> 32));
}

void Seed(int32_t seed) {
    shared.seed(uint32_t(seed));
}

int32_t Range(int32_t min, int32_t max) {
    return Scale(NextWord(shared), min, max);
}

float Value() {
    return float(NextWord(shared) / (Words - 1));
}

float Range(float min, float max) {
    return std::lerp(min, max, Value());
}

int32_t FreshSeed() {
    // Opening the source takes far longer than reading it.
    thread_local std::random_device system;
    return int32_t(seeds ? uint32_t((*seeds)()) : system());
}

void Repeat(int32_t seed) {
    Seed(seed);
    seeds.emplace(uint32_t(seed));
}

// Holders nest like a stack, so they must end in the reverse order of their making.
Held::Held(std::vector<double> shares) : shares(std::move(shares)), outer(std::exchange(held, this)) {}

Held::~Held() {
    held = outer;
}

}  // namespace Random

int32_t SeededRandom::Next(int32_t min, int32_t max) {
    return Random::Scale(Random::NextWord(engine), min, max);
}

double SeededRandom::NextDouble() {
    return Random::NextWord(engine) / Random::Words;
}

}  // namespace Engine
