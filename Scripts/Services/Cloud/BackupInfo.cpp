/*
 * Reads and writes the account's backup notes, texts such as "1000:25". Latest picks one of the
 * account's two notes and splits it, and its result can then be shown as a time or compared with
 * today.
 */
#include "Scripts/Services/Cloud/BackupInfo.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Services/Login/UserInfo.h"

namespace Game {
namespace {

int64_t SecondsOf(const std::string& info) {
    // Without a colon the whole text goes to the conversion, since substr takes an npos length as
    // the rest.
    return EngineExtensions::ToInt(info.substr(0, info.find(':')));
}

/// The number of the day on which it is that time where the player lives.
int32_t DayThere(int64_t seconds) {
    return Tools::GetDayFormTimeStamp(seconds + GetServerTime::UTC_Offset);
}

}  // namespace

std::optional<BackupInfo> BackupInfo::Latest(const UserInfo& account) {
    const std::string &done = account.sucBakInfo, &begun = account.beginBakInfo;
    Log::i("==backInfo:" + done);
    Log::i("==beginBackupStr:" + begun);
    // The begun note wins a tie: with done "1000:25" and begun "2000:30" the result is 2000 and
    // "30".
    const std::string& info =
        done.empty() || (!begun.empty() && SecondsOf(begun) >= SecondsOf(done)) ? begun : done;
    size_t colon = info.find(':');
    // Exactly one colon is accepted, so an empty note and "1000:25:7" both give none.
    if (colon == info.npos || info.find(':', colon + 1) != info.npos) return {};
    return BackupInfo{SecondsOf(info), info.substr(colon + 1)};
}

std::string BackupInfo::Write(int64_t fans) {
    return std::to_string(TimeHelper::CalendarTime()) + ":" + std::to_string(fans);
}

std::string BackupInfo::Time() const {
    return Tools::GetDateTime(seconds + GetServerTime::UTC_Offset).ToString();
}

bool BackupInfo::IsOfToday() const {
    return DayThere(seconds) == DayThere(TimeHelper::CalendarTime());
}

}  // namespace Game
