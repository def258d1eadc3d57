// The phone's hardware and performance level, and the secret id that logs in players without an account
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

enum class PerformanceLevel { Low, Medium, High };

struct Device {
  Device();

  double width = 0, height = 0;
  std::string phoneType, cpuName;
  double cpuCoresNum = 0;
  Value cpuKernel;
  double memTotal = 0, memAvail = 0;
  Value maxCpuFreq, minCpuFreq, curCpuFreq;
  PerformanceLevel performanceLevel;
};

Device& device();

// Returns the secret id that logs in a player without an account. Each chosen account server gets its own.
std::string morvid();

PerformanceLevel performanceLevelOf(const Device& device, const std::string& platform);

}  // namespace club
