#pragma once

/// benchmarks --launch WIDTH HEIGHT: starts the game, draws its first picture and prints when that was done.
/// StartGame runs it, since a program that has played before starts sooner.
int Launch(char** words);
