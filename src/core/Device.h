// The facts of the device, asked for once, and how much may be asked of it.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

enum class DeviceLevel { Low, Middle, High };

struct Device {
  Device();

  double width = 0, height = 0;
  std::string phoneType, cpuName;
  double cpuCoresNum = 0;
  Value cpuKernel;
  double memTotal = 0, memAvail = 0;
  Value maxCpuFreq, minCpuFreq, curCpuFreq;  // lists of texts
  DeviceLevel level;
};

Device& device();

// By which the servers know this installation, and the club of a player without an account: a secret.
std::string morvid();

DeviceLevel levelOf(const Device& device, const std::string& platform);

}  // namespace club
