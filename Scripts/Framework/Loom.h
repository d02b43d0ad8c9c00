#pragma once
#include <functional>

#include "Scripts/Game.h"

namespace K_SDK {

/// Connects the main thread with the workers: work goes out, and what it found comes back in a later frame.
///
///     Loom::RunAsync([=] {
///         auto packed = Pack(files);
///         Loom::QueueOnMainThread([=] { Show(packed); });
///     });
class Loom : public Component {
public:
    using Action = std::function<void()>;

    /// Makes the node "Loom", which runs what is queued. Until then it waits.
    static void Initialize();
    static Ref<Loom> Current();

    /// Runs the action on the main thread, in the next frame at the latest. Any thread may queue.
    static void QueueOnMainThread(Action action);
    /// The same, so many seconds of game time later.
    static void QueueOnMainThread(Action action, float delaySeconds);

    /// Runs the action on another thread. At most eight run at once: the ninth caller waits. What the action
    /// throws is dropped.
    static void RunAsync(Action action);

private:
    void Created() override;
    void Update() override;
};

}  // namespace K_SDK
