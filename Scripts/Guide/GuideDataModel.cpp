/*
 * Keeps one record for each guide name, filled from a saved list and handed back as a list for
 * saving. Looking something up adds no record; the two setters make one on first use.
 */
#include "Scripts/Guide/GuideDataModel.h"

#include "Scripts/Records/GameDataMgr.h"

namespace Game {

GuideDataModel::GuideDataModel(const std::vector<GuideCompleteData>& saved) {
    for (auto& guide : saved) _GuideDatasDic[guide.GuideType] = guide;
}

const GuideCompleteData* GuideDataModel::FindGuideData(const std::string& guide) const {
    return _GuideDatasDic.Find(guide);
}

GuideCompleteData& GuideDataModel::Entry(const std::string& guide) {
    auto& entry = _GuideDatasDic[guide];
    // The name is also kept in the record, because GetDataList hands out the records without their
    // keys.
    entry.GuideType = guide;
    return entry;
}

bool GuideDataModel::IsGuideComplete(const std::string& guide) const {
    auto* entry = FindGuideData(guide);
    return entry && entry->IsComplete;
}

void GuideDataModel::SetGuideComplete(const std::string& guide) {
    // This changes the record in memory only; GuideManager saves after the guide has finished.
    Entry(guide).IsComplete = true;
}

void GuideDataModel::SetLastGuideStep(const std::string& guide, const std::string& stepId) {
    Entry(guide).LastGuideStepId = stepId;
    GameDataMgr::_GuideUserData->SaveData();
}

std::string GuideDataModel::GetLastGuideStepId(const std::string& guide) const {
    auto* entry = FindGuideData(guide);
    return entry ? entry->LastGuideStepId : "";
}

std::vector<GuideCompleteData> GuideDataModel::GetDataList() const {
    std::vector<GuideCompleteData> list;
    for (auto& [guide, entry] : _GuideDatasDic) list.push_back(entry);
    return list;
}

}  // namespace Game
