#include "trial/SavedClub.h"

#include <set>
#include <stdexcept>
#include <string>

#include "libs/Json.h"
#include "trial/OlderClubs.h"

namespace club {
namespace {

constexpr const char *folder = "trial", *name = "club";

void check(const Value& node, const std::string& path, std::set<const void*>& seen) {
  if (!node.isList() && !node.isRecord()) return;
  if (!seen.insert(node.identity()).second) throw std::logic_error(path + " stands in another place, too");
  for (const Value& item : node.items()) check(item, path + "/[]", seen);
  for (const auto& [key, value] : node.entries()) {
    if (!key.isText()) throw std::logic_error(path + " has the number " + key.text() + " for a key");
    check(value, path + '/' + key.text(), seen);
  }
}

}  // namespace

SampleAccount savedClub(const Files& files, const std::function<SampleAccount()>& begins) {
  const auto text = files.read(folder, name);
  if (!text) return begins();
  const Value state = readJson(*text);
  if (state["player"]["info"].isRecord()) return ofToday(SampleAccount(state));
  throw std::runtime_error("The club in " + files.path(folder, name) + " can't be read.");
}

bool save(const SampleAccount& club, const Files& files) {
  return files.write(folder, name, writeJson(club.state));
}

void checkIsKept(const Value& state) {
  std::set<const void*> seen;
  check(state, "", seen);
}

}  // namespace club
