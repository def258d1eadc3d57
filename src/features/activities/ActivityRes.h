// The kinds of activities that this client knows, by the server's names.
#pragma once

namespace club::activities {

inline constexpr const char* activityKinds[] = {
    "Sign",          "FirstPay",        "CumulativeConsumeSelf",
    "CumulativePay", "SerialPay",       "CumulativeLoginSelf",
    "PowerTarget",   "GrowthPlanLevel",
};

}  // namespace club::activities
