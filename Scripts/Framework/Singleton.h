#pragma once
#include <memory>
#include <mutex>
#include <stdexcept>
#include <string_view>
#include <type_traits>
#include <utility>

#include "Scripts/Game.h"

namespace K_SDK {

/// Makes singletons on behalf of their holders.
struct SingletonCreator {
    template <class T>
    static T* CreateSingleton() {
        if constexpr (!std::is_default_constructible_v<T>) {
            throw std::logic_error("缺少构造函数   " + Engine::PrettyTypeName(typeid(T)));
        } else {
            auto made = std::make_unique<T>();
            if constexpr (requires { made->OnSingletonInit(); }) made->OnSingletonInit();
            return made.release();
        }
    }
};

/// The one object of a type, made when first asked for; any thread may ask. It lives as long as the process,
/// so that nothing that ends late finds it gone.
template <class T>
class SingletonProperty {
public:
    static T& Instance() {
        std::lock_guard lock(mLock);
        if (!mInstance) mInstance = SingletonCreator::CreateSingleton<T>();
        return *mInstance;
    }
    /// Ends the object; the next one who asks gets a new one.
    static void Dispose() {
        std::lock_guard lock(mLock);
        delete std::exchange(mInstance, nullptr);
    }

private:
    static inline T* mInstance = nullptr;
    static inline std::recursive_mutex mLock;
};

/// Base of the managers: `class TimerMgr : public Singleton<TimerMgr>`, reached by TimerMgr::Instance().
/// One whose own methods listen to events derives from Object as well.
template <class T>
class Singleton {
public:
    virtual ~Singleton() = default;
    static T& Instance() { return SingletonProperty<T>::Instance(); }
    static void Dispose() { SingletonProperty<T>::Dispose(); }
    /// Runs once, before anyone else gets the instance; so it must not ask for it either.
    virtual void OnSingletonInit() {}
};

/// Finds or makes the nodes that component singletons live on.
struct MonoSingletonCreator {
    /// In unit tests, whoever disposes of a component singleton leaves nothing of it in the scene.
    static inline bool IsUnitTestMode = false;

    /// The node at a path such as "K_SDK/TimeMgr", looked for in the whole scene by its first part.
    /// Null when the path is empty or a part is missing and not to be built.
    static Node* FindSceneObject(std::string_view path, bool build);
    /// Ends a singleton's node; in unit tests at once, together with all nodes above it.
    static void DestroySceneObject(Node& node);

    template <class T>
    static Ref<T> CreateMonoSingleton() {
        Engine::Scene& scene = Engine::Scene::Current();
        T* found = scene.Root().GetBelow<T>();
        if (!found) {
            std::string name = Engine::PrettyTypeName(typeid(T));
            std::string path = "[MonoSingelton]/" + name;
            if constexpr (requires { T::PathInHierarchy; }) path = T::PathInHierarchy;
            Node* node = FindSceneObject(path, true);
            found = &(node ? *node : scene.Root().AddChild("Singleton of " + name)).template Add<T>();
        }
        if constexpr (requires { found->OnSingletonInit(); }) found->OnSingletonInit();
        return found;
    }
};

/// The one component of a type in the world, found or made when first asked for. Main thread only.
template <class T>
class MonoSingletonProperty {
public:
    static Ref<T> Instance() {
        if (!mInstance && Engine::Scene::Exists()) mInstance = MonoSingletonCreator::CreateMonoSingleton<T>();
        return mInstance;
    }
    static void Dispose() {
        if (mInstance) mInstance->GetNode().Destroy();
        mInstance = nullptr;
    }

private:
    static inline Ref<T> mInstance;
};

/// Base of the managers that are components. Once its component is destroyed, a type has none until the
/// world ends: what is torn down must not come back because someone still asks for it.
///
/// It lives on a node of its own below "[MonoSingelton]", or where its class says:
///     static constexpr std::string_view PathInHierarchy = "K_SDK/TimeMgr";
template <class T>
class MonoSingleton : public Component {
public:
    ~MonoSingleton() override {
        if (Engine::Scene::Exists()) Place().applicationIsQuitting = true;
    }
    static Ref<T> Instance() {
        if (!Engine::Scene::Exists()) return nullptr;
        auto& place = Place();
        if (!place.instance && !place.applicationIsQuitting)
            place.instance = MonoSingletonCreator::CreateMonoSingleton<T>();
        return place.instance;
    }
    virtual void Dispose() { MonoSingletonCreator::DestroySceneObject(GetNode()); }
    /// Runs once, before anyone else gets the instance; so it must not ask for it either.
    virtual void OnSingletonInit() {}

private:
    // Belongs to the scene, so that a new world starts afresh.
    struct ScenePlace : Engine::System {
        static constexpr Engine::Phase FramePhase = Engine::Phase::Updates;
        Ref<T> instance;
        bool applicationIsQuitting = false;
    };
    static ScenePlace& Place() { return Engine::Scene::Current().Get<ScenePlace>(); }
};

/// The component on a node of its own at the top of the scene, made on first use; none without a scene.
template <class T>
Ref<T> OnOwnNode(const char* nodeName) {
    static Ref<T> instance;
    if (!instance && Engine::Scene::Exists())
        instance = &Engine::Scene::Current().Root().AddChild(nodeName).template Add<T>();
    return instance;
}

}  // namespace K_SDK

/// The core framework names the same pair as its own.
namespace Kestrum::Core {
using K_SDK::MonoSingleton;
using K_SDK::MonoSingletonProperty;
using K_SDK::Singleton;
using K_SDK::SingletonProperty;
}  // namespace Kestrum::Core
