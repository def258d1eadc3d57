#include "core/Device.h"

#include <string_view>

#include "host/Host.h"
#include "host/NativeEvents.h"
#include "libs/Text.h"

namespace club {
namespace {

using enum PerformanceLevel;

struct Model {
  std::string_view name;
  PerformanceLevel level;
};

constexpr Model appleModels[] = {
    {"ipad 1,1", Low},      {"ipad 2,1", Low},      {"ipad 2,2", Low},      {"ipad 2,3", Low},
    {"ipad 2,4", Low},      {"ipad 2,5", Low},      {"ipad 2,6", Low},      {"ipad 2,7", Low},
    {"ipad 3,1", Medium},   {"ipad 3,2", Medium},   {"ipad 3,3", Medium},   {"ipad 3,4", Medium},
    {"ipad 3,5", Medium},   {"ipad 3,6", Medium},   {"iphone 1,1", Low},    {"iphone 1,2", Low},
    {"iphone 2,1", Low},    {"iphone 3,1", Medium}, {"iphone 3,2", Medium}, {"iphone 3,3", Medium},
    {"iphone 4,1", Medium}, {"iphone 5,1", High},   {"iphone 5,2", High},   {"ipod 1,1", Low},
    {"ipod 2,1", Low},      {"ipod 3,1", Medium},   {"ipod 4,1", Medium},   {"ipod 5,1", High},
};
constexpr Model androidModels[] = {{"Nexus 7", Low}, {"SO-01H", Low}};

constexpr double lowMemory = 2;  // in gigabytes
constexpr double lowWidth = 960, lowHeight = 640;

Value frequencies(const char* eventName) {
  Value answer = natevt().trig(eventName);
  if (answer.isAbsent()) return Value::list();
  if (!answer.isText()) return answer;
  const Value parts = Value::list();
  for (const std::string& part : split(answer.text(), ":")) parts.push(part);
  return parts;
}

}  // namespace

PerformanceLevel performanceLevelOf(const Device& device, const std::string& platform) {
  if (platform == "iOS") {
    for (const Model& model : appleModels)
      if (model.name == device.phoneType) return model.level;
    return High;
  }
  if (platform != "Android") return High;
  for (const Model& model : androidModels)
    if (model.name == device.phoneType) return model.level;
  const bool isWeak = device.memTotal <= lowMemory || device.width <= lowWidth || device.height <= lowHeight;
  return isWeak ? Low : Medium;
}

Device& device() { return service<Device>(); }

Device::Device() {
  const Value ratio = natevt().trig(native::GetRatio);
  width = ratio[0].num();
  height = ratio[1].num();
  phoneType = natevt().trig(native::GetPhoneType).text();
  cpuName = natevt().trig(native::GetCpuName).text();
  cpuCoresNum = natevt().trig(native::GetCpuCoresNum).num();
  cpuKernel = natevt().trig(native::GetCpuKernel);
  if (cpuKernel.isAbsent()) cpuKernel = 0;
  memTotal = natevt().trig(native::GetMemTotal).num();
  memAvail = natevt().trig(native::GetMemAvail).num();
  maxCpuFreq = frequencies(native::GetMaxCpuFreq);
  minCpuFreq = frequencies(native::GetMinCpuFreq);
  curCpuFreq = frequencies(native::GetCurCpuFreq);
  performanceLevel = performanceLevelOf(*this, host().options().platform);
}

}  // namespace club
