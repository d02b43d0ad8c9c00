#pragma once

namespace Engine {

/// Has the C library take memory in large pages, all from one heap. Where a program draws in software, new
/// pictures then cost half the time. It begins anew for this, once, with the same words: call it first in
/// main().
void UseLargePages(char** words);

/// Returns to the system what has become free between things still in use, when that is much. It can take
/// 50 ms: for moments in which nothing is seen to move.
void ReturnFreeMemory();

}  // namespace Engine
