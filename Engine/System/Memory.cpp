#include "Engine/System/Memory.h"

#include <malloc.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <memory>

namespace Engine {

void UseLargePages(char** words) {
    // These are read only while a program starts. Whoever has set them knows better.
    constexpr const char* Name = "GLIBC_TUNABLES";
    constexpr const char* Settings =
        "glibc.malloc.hugetlb=1:"
        // What workers unpack and what the driver keeps take over each other's memory.
        "glibc.malloc.arena_max=1:glibc.malloc.mmap_threshold=33554432:"
        "glibc.malloc.trim_threshold=16777216:glibc.malloc.top_pad=1048576";
    if (std::getenv(Name) || setenv(Name, Settings, 1) != 0) return;
    // Where this fails, the program runs on as it is.
    std::error_code missing;
    execv(std::filesystem::read_symlink("/proc/self/exe", missing).c_str(), words);
}

void ReturnFreeMemory() {
    // What is given back must be touched anew when it is wanted again, and frames wait for that.
    constexpr size_t Much = 48 << 20, Kept = 8 << 20;
    if (mallinfo2().fordblks > Much) malloc_trim(Kept);
}

void WarmMemory(size_t bytes) {
    constexpr size_t Page = 4096;
    const std::unique_ptr<std::byte[]> memory(new std::byte[bytes]);
    for (size_t i = 0; i < bytes; i += Page) static_cast<volatile std::byte&>(memory[i]) = std::byte(0);
}

}  // namespace Engine
