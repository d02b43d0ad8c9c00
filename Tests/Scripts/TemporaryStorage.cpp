#include "Tests/Scripts/TemporaryStorage.h"

// No test touches what the player of this machine has saved.
static TemporaryStorage ofAllTests;
