#pragma once
#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "Scripts/Game.h"

namespace Game {

/// What a pool must be told: how its things are made, shown, hidden and destroyed.
template <class T>
struct IObjectPoolHelper {
    virtual ~IObjectPoolHelper() = default;
    virtual T getInstance(const std::string& resName) = 0;
    virtual void resetBeforeSpawn(T& instance) = 0;
    virtual void disableBeforeUnspawn(T& instance) = 0;
    virtual void destroy(T& instance) = 0;
};

/// Keeps things that are often shown, so that they need not be made anew each time. The helper must outlive
/// the pool. Main thread only.
template <class T>
class SimpleObjectPool {
public:
    /// How many of one key wait at most.
    int32_t _PoolCapacity = 10;
    /// So many seconds after the last return of a key, all that wait are destroyed; 0 keeps them.
    float _WaitForDestroy = 5;

    void Init(IObjectPoolHelper<T>& helper, int32_t poolCapacity) {
        _PoolHelper = &helper;
        _PoolCapacity = poolCapacity;
        _ActiveObjectsDic.clear();
        _RecyclePoolDic.clear();
    }

    /// Hands out the one that came back last, or a new one.
    T Spawn(const std::string& key) {
        auto& waiting = _RecyclePoolDic[key];
        T instance = waiting.empty() ? _PoolHelper->getInstance(key) : waiting.back()._Instance;
        if (!waiting.empty()) waiting.pop_back();
        _PoolHelper->resetBeforeSpawn(instance);
        _ActiveObjectsDic[key].push_back(instance);
        return instance;
    }

    /// Takes it back, or destroys it when enough are waiting.
    void UnSpawn(const std::string& key, T instance) {
        auto& waiting = _RecyclePoolDic[key];
        bool hasRoom = int32_t(waiting.size()) < _PoolCapacity;
        if (hasRoom) _PoolHelper->disableBeforeUnspawn(instance);
        auto& active = _ActiveObjectsDic[key];
        if (auto place = std::find(active.begin(), active.end(), instance); place != active.end())
            active.erase(place);
        if (hasRoom)
            waiting.push_back({instance, GameTime()});
        else
            _PoolHelper->destroy(instance);
    }

    /// Destroys what has waited too long. Its owner calls this once a frame, if it wants to.
    void Update() {
        std::erase_if(_ActiveObjectsDic, [](auto& group) { return group.second.empty(); });
        if (_WaitForDestroy <= 0) return;
        for (auto& [key, waiting] : _RecyclePoolDic)
            while (!waiting.empty() && GameTime() - waiting.back().firstSpawnTime >= _WaitForDestroy) {
                T instance = waiting.back()._Instance;
                waiting.pop_back();
                _PoolHelper->destroy(instance);
            }
        std::erase_if(_RecyclePoolDic, [](auto& group) { return group.second.empty(); });
    }

    /// Destroys everything, also what is handed out. What goes may return others, which then go too.
    void Dispose() {
        DestroyAll(_ActiveObjectsDic, [](const T& instance) { return instance; });
        DestroyAll(_RecyclePoolDic, [](const RecycleObjectInfo& stored) { return stored._Instance; });
    }

private:
    struct RecycleObjectInfo {
        T _Instance;
        float firstSpawnTime;
    };

    template <class Groups, class InstanceOf>
    void DestroyAll(Groups& groups, InstanceOf instanceOf) {
        while (!groups.empty()) {
            auto& group = groups.begin()->second;
            if (group.empty()) {
                groups.erase(groups.begin());
                continue;
            }
            T instance = instanceOf(group.front());
            group.erase(group.begin());
            _PoolHelper->destroy(instance);
        }
    }

    std::map<std::string, std::vector<T>> _ActiveObjectsDic;
    std::map<std::string, std::vector<RecycleObjectInfo>> _RecyclePoolDic;
    IObjectPoolHelper<T>* _PoolHelper = nullptr;
};

/// Pools nodes made from the built-in templates.
struct SceneObjectPoolHelper : IObjectPoolHelper<Ref<Node>> {
    Ref<Node> getInstance(const std::string& resName) override;
    void resetBeforeSpawn(Ref<Node>& instance) override { instance->SetActive(true); }
    void disableBeforeUnspawn(Ref<Node>& instance) override { instance->SetActive(false); }
    void destroy(Ref<Node>& instance) override {
        if (instance) instance->Destroy();
    }
};

}  // namespace Game
