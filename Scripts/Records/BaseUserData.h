#pragma once
#include <string>
#include <vector>

#include "Engine/Core/Json.h"
#include "Scripts/Game.h"
#include "Scripts/Tables/Storable.h"

namespace Game {

/// What all save records share: whose they are, and how they are saved.
class UserDataRecord : public Object, public ILoadable, public ISaveable {
public:
    static constexpr bool IsFoundByName = false;

    void Init(const std::string&) override {}
    void OnLoadFailAndNew() override {}
    void AfterLoaded() override {}
    void AfterAllLoaded() override {}
    std::string GetDeviceID() const override { return deviceId; }
    std::string GetUnionID() const override { return unionId; }
    std::string GetTkID() const override { return tkID; }

    std::string DefaultFileName() const override;
    void BeforeSave() override { SetSign(); }
    /// Saves the record as it is now. The writing itself happens on another thread; returns at once.
    virtual void SaveData();

    /// Another file name than the class's.
    std::string FileName;

protected:
    /// Says whose it is. A stamp once set is never changed.
    void SetSign();

private:
    std::string deviceId, unionId, tkID;

    DESCRIBE(UserDataRecord, Plain, deviceId, unionId, tkID)
};

/// While one lives, records remember that they have changed and are saved at its end, each once. For what
/// changes them a thousand times in a frame.
class SavedOnce {
public:
    SavedOnce() { depth++; }
    ~SavedOnce();
    SavedOnce(const SavedOnce&) = delete;

private:
    friend class UserDataRecord;
    static inline int depth = 0;
    static inline std::vector<Ref<UserDataRecord>> changed;
};

/// A save record: one file, named after its class T. What is compiled for each stands in DefineRecord.h,
/// where the record's source file asks for it.
///
///     class FansUserData : public BaseUserData<FansUserData> {
///         std::vector<FansUserDataArgs> fans;
///         DESCRIBE(FansUserData, UserDataRecord, fans)
///     };
template <class T>
class BaseUserData : public UserDataRecord {
public:
    std::string WriteText() const override;
    /// Takes what the text says; false when it is no JSON.
    bool ReadText(std::string_view json, std::string* error = nullptr);
};

enum class SaveOwner;
using LoadedRecords = std::vector<std::shared_ptr<UserDataRecord>>;
/// The record as it was saved, or a new one, which also joins the others. RECORD in the record's source file
/// makes it; see DefineRecord.h.
template <class T>
std::shared_ptr<T> LoadRecord(SaveOwner owner, LoadedRecords& all);

/// Copies a described object field by field. What a field points to is shared, not copied.
class CloneExtend {
public:
    /// None, with an error, when a field can't be copied.
    template <class T>
    static std::shared_ptr<T> Clone(const T& source) {
        auto copy = std::make_shared<T>();
        return CopyFields(T::Description(), copy.get(), &source) ? copy : nullptr;
    }

private:
    static bool CopyFields(const Engine::RecordType& type, void* to, const void* from);
};

}  // namespace Game
