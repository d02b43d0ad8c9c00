#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "Phone/SimulatedPhone.h"

/// What analytics has heard of an event, in its order: "奖励个数:3". Analytics must have been started:
///
///     game.phone.analytics.Start("", "");
inline std::vector<std::string> Reported(const Phone::SimulatedPhone& phone, const std::string& event) {
    std::vector<std::string> reports;
    for (auto& call : phone.bridge.Calls()) {
        if (call.type != "GameAnalytics" || call.arguments.size() < 2) continue;
        if (call.arguments[0].ToText().find(event) == std::string::npos) continue;
        std::string report = call.arguments[1].ToText();
        std::erase_if(
            report, [](char each) { return std::string_view("{}\" ").find(each) != std::string_view::npos; });
        reports.push_back(report);
    }
    return reports;
}
