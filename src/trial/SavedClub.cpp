#include "trial/SavedClub.h"

#include <stdexcept>

#include "libs/Json.h"

namespace club {
namespace {

constexpr const char *folder = "trial", *name = "club";

}  // namespace

SampleAccount savedClub(const Files& files, const std::function<SampleAccount()>& begins) {
  const auto text = files.read(folder, name);
  if (!text) return begins();
  const Value state = readJson(*text);
  if (state["player"]["info"].isRecord()) return SampleAccount(state);
  throw std::runtime_error("The club in " + files.path(folder, name) + " can't be read.");
}

void save(const SampleAccount& club, const Files& files) { files.write(folder, name, writeJson(club.state)); }

}  // namespace club
