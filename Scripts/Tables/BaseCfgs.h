#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "Engine/Core/Json.h"
#include "Scripts/Game.h"
#include "Scripts/Tables/Storable.h"

namespace Game {

/// The table as its file is now. TABLE in the table's source file makes it; see DefineTable.h.
template <class T>
std::shared_ptr<T> LoadTable();

/// What all config tables share whatever their rows are: finding and reading the file.
class ConfigTable : public ILoadable {
public:
    void AfterAllLoaded() override {}
    std::string GetDeviceID() const override { return ""; }
    std::string GetUnionID() const override { return ""; }
    std::string GetTkID() const override { return ""; }

    /// What its rows are made of.
    virtual const Engine::ValueType& RowType() const = 0;

    /// The folder with tables that were downloaded.
    static std::string roPath();

protected:
    /// Reads the table's file: a downloaded copy unless the packed one is newer. False, with an error line,
    /// when there is none or it is damaged; a damaged downloaded copy is not replaced.
    static bool LoadFromAB(const std::string& fileName, const Engine::ValueType& type, void* value);
    std::string ClassName() const { return Engine::PrettyTypeName(typeid(*this)); }

    /// The row of that ID, or null.
    const void* Find(std::string_view id) const;
    void ForgetIndex(bool hasRows);
    /// Remembers a row by its ID, unless one has that already.
    void AddToIndex(const std::string& id, const void* row);

private:
    bool isIndexed = false;
    std::unordered_map<std::string_view, const void*> index;
};

/// A config table: the rows of a JSON file named after the class, in the order of the file and by their ID.
/// What is compiled for each kind of row stands in DefineTable.h, where the table's source file asks for it.
///
/// Rows live as long as the process and are shared: keep pointers to them, never copies.
template <class TValue>
class BaseCfgs : public ConfigTable {
public:
    using Row = TValue;

    BaseCfgs();
    ~BaseCfgs() override;

    /// Reads the file of that name; without one, that of the class.
    void Init(const std::string& args = "") override;

    /// The row with that ID, or null. Of several, the first in the file.
    const TValue* GetConfig(std::string_view key) const { return static_cast<const TValue*>(Find(key)); }

    /// The rows in their order, to walk through.
    const std::vector<const TValue*>& DesList() const { return rows; }
    /// The same as a list of one's own, to sort and trim.
    std::vector<const TValue*> GetListCopy() const { return rows; }

    void OnLoadFailAndNew() override;
    void AfterLoaded() override;
    const Engine::ValueType& RowType() const override;

protected:
    virtual const std::string& GetID(const TValue& row) const;
    /// Before the rows are indexed; here a table may sort them or clear what it derived from old ones.
    virtual void DoAfterConfigLoaded() {}
    /// For each row in its order, doubles included.
    virtual void DispatchItem(TValue&) {}
    virtual void GenericDicEnd() {}

    /// For tables that are made of one row: that row. Where there is none, one with nothing in it.
    const TValue* FirstRow() const {
        static const TValue empty{};
        return datas && !datas->empty() ? datas->front().get() : &empty;
    }

    /// The rows in the order of the file; none when it could not be read.
    std::unique_ptr<std::vector<std::shared_ptr<TValue>>> datas;

private:
    struct File {
        std::unique_ptr<std::vector<std::shared_ptr<TValue>>> datas;
        DESCRIBE(File, Plain, datas)
    };

    std::vector<const TValue*> rows;
};

}  // namespace Game
