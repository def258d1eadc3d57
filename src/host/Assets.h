// Stands in for the game's asset files: every asset exists unless it has been removed.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>

namespace club {

class Assets {
 public:
  bool has(std::string_view path) const {
    return removedAssets_.empty() || !removedAssets_.contains(std::string(path));
  }
  void remove(std::string_view path) { removedAssets_.emplace(path); }
  void restore(std::string_view path) { removedAssets_.erase(std::string(path)); }

  std::string voicePackId;

  double soundLength(const std::string& path) const;  // in seconds
  void setSoundLength(const std::string& path, double seconds) { soundLengths_[path] = seconds; }

 private:
  std::unordered_set<std::string> removedAssets_;
  std::unordered_map<std::string, double> soundLengths_;
};

Assets& assets();

}  // namespace club
