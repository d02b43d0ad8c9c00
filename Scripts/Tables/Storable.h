#pragma once
#include <string>

namespace Game {

/// What the loaders know of a table or a record.
class ILoadable {
public:
    virtual ~ILoadable() = default;
    virtual void Init(const std::string& args) = 0;
    /// Nothing could be read: this is a new one.
    virtual void OnLoadFailAndNew() = 0;
    virtual void AfterLoaded() = 0;
    /// All others are there too.
    virtual void AfterAllLoaded() = 0;
    virtual std::string GetDeviceID() const = 0;
    virtual std::string GetUnionID() const = 0;
    virtual std::string GetTkID() const = 0;
};

/// What the writer knows of a record.
class ISaveable {
public:
    virtual ~ISaveable() = default;
    virtual std::string DefaultFileName() const = 0;
    virtual void BeforeSave() = 0;
    virtual std::string WriteText() const = 0;
};

}  // namespace Game
