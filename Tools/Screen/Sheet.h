#pragma once
#include <vector>

#include "Engine/Draw/Picture.h"

/// Pictures in rows, those of a row equally high, shrunk to what one look takes in. A single picture stays as
/// it is.
Engine::Picture Arrange(const std::vector<std::vector<Engine::Picture>>& rows, int mostWidth = 2400);
