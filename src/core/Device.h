// Facts about the device, read once, and the performance level that follows from them.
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

// Identifies this installation to the servers. Whoever knows this secret can open the club of a player
// without an account, so each account server that the player chooses gets another id.
std::string morvid();

DeviceLevel levelOf(const Device& device, const std::string& platform);

}  // namespace club
