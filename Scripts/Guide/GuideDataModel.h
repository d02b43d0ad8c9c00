#pragma once
#include "Scripts/Game.h"
#include "Scripts/Records/GuideUserData.h"

namespace Game {

/// The guides, in the order in which a player meets them.
enum class GuideGroupType {
    Null = 0,
    FirstGuide = 10,
    SecondGuide = 20,
    ThirdGuide = 30,
    FourthGuide = 40,
    FifthGuide = 50,
    SixthGuide = 60,
    SeventhGuide = 70,
    EighthGuide = 80,
    NinthGuide = 90,
    TenthGuide = 100,
    EleventhGuide = 110,
    TwelfthGuide = 120,
    ThirteenthGuide = 130,
    FourteenthGuide = 140,
    FifteenthGuide = 150,
};
DESCRIBE_ENUM(GuideGroupType, Null, FirstGuide, SecondGuide, ThirdGuide, FourthGuide, FifthGuide, SixthGuide,
              SeventhGuide, EighthGuide, NinthGuide, TenthGuide, EleventhGuide, TwelfthGuide, ThirteenthGuide,
              FourteenthGuide, FifteenthGuide)

/// How far the player has come in each guide. Guides go by the names of their groups.
class GuideDataModel {
public:
    GuideDataModel() = default;
    /// Of two entries for one guide the later counts.
    explicit GuideDataModel(const std::vector<GuideCompleteData>& saved);

    const GuideCompleteData* FindGuideData(const std::string& guide) const;
    bool IsGuideComplete(const std::string& guide) const;
    void SetGuideComplete(const std::string& guide);
    /// From where the guide goes on when it is interrupted. Saved at once.
    void SetLastGuideStep(const std::string& guide, const std::string& stepId);
    /// Empty when it begins at its beginning.
    std::string GetLastGuideStepId(const std::string& guide) const;
    std::vector<GuideCompleteData> GetDataList() const;

private:
    GuideCompleteData& Entry(const std::string& guide);
    OrderedMap<std::string, GuideCompleteData> _GuideDatasDic;
};

}  // namespace Game
