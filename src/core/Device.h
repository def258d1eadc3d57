// The phone's hardware and performance level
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

PerformanceLevel performanceLevelOf(const Device& device, const std::string& platform);

}  // namespace club
