#pragma once
#include <algorithm>
#include <atomic>
#include <thread>
#include <vector>

namespace Packer {

/// Does `work(0)` … `work(count - 1)` on all cores and returns when all are done. `work` must not throw.
template <class Work>
void InParallel(size_t count, Work work) {
    std::atomic<size_t> next = 0;
    std::vector<std::jthread> workers;
    for (size_t i = std::min<size_t>(count, std::max(1u, std::thread::hardware_concurrency())); i > 0; --i)
        workers.emplace_back([&] {
            for (size_t job; (job = next++) < count;) work(job);
        });
}

}  // namespace Packer
