#pragma once

#include <cstddef>

namespace Engine {

/// Has the C library take memory in large pages, all from one heap. Where a program draws in software, new
/// pictures then cost half the time. It begins anew for this, once, with the same words: call it first in
/// main().
void UseLargePages(char** words);

/// Returns to the system what has become free between things still in use, when that is much. It can take
/// 50 ms: for moments in which nothing is seen to move.
void ReturnFreeMemory();

/// Touches as much memory and frees it again, so that whoever takes it next need not wait for the system to
/// hand it out, page by page: a worker does it for a picture that the driver is about to copy.
void WarmMemory(size_t bytes);

}  // namespace Engine
