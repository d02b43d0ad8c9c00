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

/// What all config tables share whatever their rows are: finding and reading the file.
class ConfigTable : public ILoadable {
public:
    void AfterAllLoaded() override {}
    std::string GetDeviceID() const override { return ""; }
    std::string GetUnionID() const override { return ""; }
    std::string GetTkID() const override { return ""; }

    /// The folder with tables that were downloaded.
    static std::string roPath();

protected:
    /// Reads the table's file: a downloaded copy unless the packed one is newer. False, with an error line,
    /// when there is none or it is damaged; a damaged downloaded copy is not replaced.
    static bool LoadFromAB(const std::string& fileName, const Engine::ValueType& type, void* value);
    std::string ClassName() const { return Engine::PrettyTypeName(typeid(*this)); }
};

/// A config table: the rows of a JSON file named after the class, in the order of the file and by their ID.
///
/// Rows live as long as the process and are shared: keep pointers to them, never copies.
template <class TValue>
class BaseCfgs : public ConfigTable {
public:
    using Row = TValue;

    /// Reads the file of that name; without one, that of the class.
    void Init(const std::string& args = "") override {
        File file;
        if (!LoadFromAB(args.empty() ? ClassName() : args, Engine::ValueTypeOf<File>(), &file))
            file.datas.reset();
        datas = std::move(file.datas);
        if (datas) std::erase(*datas, nullptr);
        AfterLoaded();
    }

    /// The row with that ID, or null. Of several, the first in the file.
    TValue* GetConfig(std::string_view key) const {
        if (!isIndexed) {
            Engine::WriteLog(Engine::LogKind::Error, ClassName() + " 配置的字典尚未初始化，无法查找");
            return nullptr;
        }
        auto found = _Dictionary.find(key);
        return found == _Dictionary.end() ? nullptr : found->second;
    }

    /// The rows in their order; a list of one's own to sort and trim.
    std::vector<TValue*> GetListCopy() const {
        std::vector<TValue*> rows;
        if (datas)
            for (auto& row : *datas) rows.push_back(row.get());
        return rows;
    }

    void OnLoadFailAndNew() override {
        Engine::WriteLog(Engine::LogKind::Error, Engine::PrettyTypeName(typeid(TValue)) + " LoadFail");
    }
    void AfterLoaded() override {
        DoAfterConfigLoaded();
        _Dictionary.clear();
        isIndexed = datas != nullptr;
        if (!datas) {
            Engine::WriteLog(Engine::LogKind::Error,
                             "读取到了空的表,type=" + Engine::PrettyTypeName(typeid(TValue)));
            return;
        }
        for (auto& row : *datas) {
            if (!GetID(*row).empty()) _Dictionary.emplace(GetID(*row), row.get());
            DispatchItem(*row);
        }
        GenericDicEnd();
    }

protected:
    using Rows = std::vector<std::shared_ptr<TValue>>;

    virtual const std::string& GetID(const TValue& row) const { return row.ID; }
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
    std::unique_ptr<Rows> datas;

private:
    struct File {
        std::unique_ptr<Rows> datas;
        DESCRIBE(File, Plain, datas)
    };

    bool isIndexed = false;
    std::unordered_map<std::string_view, TValue*> _Dictionary;
};

}  // namespace Game
