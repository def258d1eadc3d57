#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

enum class DeviceLevel { Low, Medium, High };

struct Device {
  Device();

  double width = 0, height = 0;
  std::string phoneType, cpuName;
  double cpuCoresNum = 0;
  Value cpuKernel;
  double memTotal = 0, memAvail = 0;
  Value maxCpuFreq, minCpuFreq, curCpuFreq;
  DeviceLevel level;
};

Device& device();

// Returns the secret id of this installation. A player without an account logs in with it, so each account
// server gets a different one.
std::string morvid();

DeviceLevel levelOf(const Device& device, const std::string& platform);

}  // namespace club
