/*
 * Shows the guide's two kinds of tips at their fullest, over the pop for choosing a game. The
 * longest text of the guide tables is looked up in the current language and put into a tip that
 * hangs below that pop.
 */
#include "Engine/Scene/Template.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Guide/AnimCharacterTips.h"
#include "Scripts/Guide/GuideTextTips.h"
#include "Scripts/Live/Preparing/Pop_SelectGame.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/GuideCfgs.h"
#include "Scripts/UI/PopMgr.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

/// The longest of all words that the guides say there, in the player's language.
static std::string Longest(std::vector<std::string> GuideCfgsItem::*words) {
    // The pointer to member picks which list of keys is searched. Length is counted in bytes after
    // translation, not in characters; on a tie the first text stays, and without any text the
    // result is empty.
    std::string longest;
    for (auto* row : GameDataMgr::GuideCfgs->GetListCopy())
        for (auto& key : row->*words)
            if (auto text = ExtendMethods::_ToLanguage(key); text.size() > longest.size()) longest = text;
    return longest;
}

/// Over a pop, with which it goes.
template <class Tips>
static Tips& Make(const char* name) {
    auto form = AssetBundleMgr::Instance().LoadAsset<Engine::Template>(ABNames::guide, name);
    auto pop = PopMgr::Instance()->Open<Pop_SelectGame>();
    // Instantiated under the pop's node, so the tip is removed together with the pop.
    return *form->Instantiate(pop->GetNode()).template Get<Tips>();
}

static const bool joined = Screens::Join({
    {"GuideAnimCharacter",
     [] { Make<AnimCharacterTips>("GuideAnimCharacter").ShowGuide({Longest(&GuideCfgsItem::LanIDs)}); }},
    {"GuideTextTips",
     [] {
         auto& hint = Make<GuideTextTips>("GuideTextTips");
         hint.SetText(Longest(&GuideCfgsItem::LanWhiteTextID));
         // The words go in first, so the hint is placed with its final text. The tab is searched
         // below the hint's parent, which is the pop.
         hint.StandBeside(hint.GetNode().Parent()->FindBelow("Tab_PC")->WorldRect());
     }},
});
