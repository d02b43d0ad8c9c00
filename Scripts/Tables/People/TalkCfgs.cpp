/*
 * Keeps two indexes over the streamer's lines, by type for random picks and by ID for lookup; both
 * point into the loaded rows, so clearing must come before the rows are dispatched.
 */
#include "Scripts/Tables/People/TalkCfgs.h"

#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(TalkCfgs)

void TalkCfgs::DoAfterConfigLoaded() {
    streamerTalkD.clear();
    allStreamerTalkD.clear();
}

void TalkCfgs::DispatchItem(TalkCfgsItem& row) {
    for (auto& line : row.StreamerTalk) {
        streamerTalkD[line.Type].push_back(&line);
        // With a repeated ID emplace keeps the first line, while the list by type takes both.
        allStreamerTalkD.emplace(line.ID, &line);
    }
}

std::string TalkCfgs::RandomGetTargetTypeStramerTalk(const std::string& type) const {
    auto* line = ExtendMethods::_GetRandElement(ExtendMethods::_TryGetValueSafely(streamerTalkD, type));
    return line ? line->Msg : "";
}

const StreamerTalk* TalkCfgs::GetDataById(const std::string& id) const {
    return ExtendMethods::_TryGetValueSafely(allStreamerTalkD, id);
}

}  // namespace Game
