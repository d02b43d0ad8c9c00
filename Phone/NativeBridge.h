#pragma once
#include <deque>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/Delegate.h"
#include "Phone/Device.h"
#include "Phone/NativeValue.h"

namespace Phone {

using NativeArguments = std::vector<NativeValue>;

/// One call that the game made.
struct NativeCall {
    std::string type, method;
    NativeArguments arguments;

    /// "com.maker.Class.method("a", 1)".
    std::string ToText() const;
};

/// The way between the game and the native side of the phone. The game calls by class and method; answers
/// come back by the name of a scene object, that of its method and one text, always in a later frame.
class NativeBridge {
public:
    /// The activity that many native methods want to be given.
    static constexpr const char* Activity = "activity";

    explicit NativeBridge(const Device& device) : device(device) {}
    NativeBridge(const NativeBridge&) = delete;

    // ---- for the game

    /// Calls a native method. Where the game does not run on the phone there is none: nothing happens and
    /// nothing comes back. A method that the phone doesn't have is thrown as std::logic_error.
    NativeValue Call(const std::string& type, const std::string& method, NativeArguments arguments = {});

    /// Takes the answers for this method of this object, in place of an earlier listener.
    void Listen(const std::string& object, const std::string& method,
                Engine::Delegate<const std::string&> listener);

    /// Everything called so far, in its order; of very many the latest.
    const std::deque<NativeCall>& Calls() const { return calls; }
    void ForgetCalls() { calls.clear(); }

    // ---- for the native side

    /// A method that returns nothing answers with nothing.
    template <class F>
    void Offer(const std::string& type, const std::string& method, F run) {
        if constexpr (std::is_void_v<std::invoke_result_t<F&, const NativeArguments&>>)
            methods[{type, method}] = [run](const NativeArguments& arguments) {
                run(arguments);
                return NativeValue();
            };
        else
            methods[{type, method}] = run;
    }
    /// Methods that need no more than to be called.
    void Offer(const std::string& type, std::initializer_list<const char*> methods);

    void Answer(std::string object, std::string method, std::string text);

    /// Delivers what was answered since the last call. First thing in a frame, so that no answer comes in
    /// the frame of its question.
    void Update();

private:
    using Method = std::function<NativeValue(const NativeArguments&)>;
    struct PendingAnswer {
        std::string object, method, text;
    };

    const Device& device;
    std::map<std::pair<std::string, std::string>, Method> methods;
    std::map<std::pair<std::string, std::string>, Engine::Delegate<const std::string&>> listeners;
    std::vector<PendingAnswer> answers;
    std::deque<NativeCall> calls;
};

}  // namespace Phone
