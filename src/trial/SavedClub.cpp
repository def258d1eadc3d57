#include "trial/SavedClub.h"

#include <zlib.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <set>
#include <stdexcept>
#include <string>

#include "libs/Debug.h"
#include "libs/Json.h"
#include "libs/Text.h"
#include "trial/Migrations.h"

namespace club {
namespace {

constexpr const char *folder = "trial", *latest = "club", *atLastStart = "before";

// ---- A file ----

constexpr size_t longest = JsonLimits{}.bytes;

// A file contains ["checksum", {...}]. Files from earlier versions of the game contain only {...}.
std::string sealed(std::string_view text) {
  const auto checksum = ::crc32_z(0, reinterpret_cast<const Bytef*>(text.data()), text.size());
  return format("[\"%08lx\",", checksum).append(text).append("]");
}

Files::Written write(const Files& files, const char* name, const Value& state) {
  const std::string file = sealed(writeJson(state));
  return file.size() > longest ? Files::Written{"it has become too big"} : files.write(folder, name, file);
}

Value stateIn(std::string_view file) {
  if (file.starts_with('[')) {
    const size_t prefixLength = sealed("").size() - 1;
    const std::string_view text =
        file.size() > prefixLength ? file.substr(prefixLength, file.size() - prefixLength - 1) : "";
    if (file != sealed(text)) return {};
    file = text;
  }
  const Value state = readJson(file, nullptr, {.bytes = longest, .values = longest});
  return state["player"]["info"].isRecord() ? state : Value();
}

struct Kept {
  bool isThere = false;
  Value state = {};
  bool isWhole() const { return state.isRecord(); }
};

Kept read(const Files& files, const char* name) {
  try {
    const auto file = files.read(folder, name);
    return file ? Kept{true, stateIn(*file)} : Kept{};
  } catch (const ReadError& error) {
    if (error.reason != EIO && error.reason != EISDIR) throw;  // other read errors may be temporary
    return {true};
  }
}

// ---- Checks before saving ----

void check(const Value& node, const std::string& path, std::set<const void*>& visited) {
  if (!node.isList() && !node.isRecord()) return;
  if (!visited.insert(node.identity()).second) throw std::logic_error(path + " stands in another place, too");
  for (const Value& item : node.items()) check(item, path + "/[]", visited);
  for (const auto& [key, value] : node.entries()) {
    if (!key.isText()) throw std::logic_error(path + " has the number " + key.text() + " for a key");
    check(value, path + '/' + key.text(), visited);
  }
}

}  // namespace

bool hasSavedClub(const Files& files) {
  return std::ranges::any_of(std::array{latest, atLastStart}, [&](const char* name) {
    return std::filesystem::exists(files.path(folder, name));
  });
}

bool isSavedClubDamaged(const Files& files) {
  return hasSavedClub(files) && !read(files, latest).isWhole() && !read(files, atLastStart).isWhole();
}

SavedClub loadOrCreateClub(const Files& files, const std::function<TrialClub()>& createClub) {
  const std::string path = files.path(folder, latest);
  Kept saved = read(files, latest);
  const bool isSavedClubDamaged = saved.isThere && !saved.isWhole();
  if (!saved.isWhole()) saved = read(files, atLastStart);
  if (!saved.isWhole() && (isSavedClubDamaged || saved.isThere))
    throw std::runtime_error("The club in " + path + " is damaged. Begin again with --new: it will be kept.");

  SavedClub found{saved.isWhole() ? migrateClub(TrialClub(saved.state)) : createClub(), ""};
  if (isSavedClubDamaged) {
    const std::string backupPath = availablePath(path + ".broken");
    std::rename(path.c_str(), backupPath.c_str());
    found.problem =
        "Your club was damaged on the disk. It's again as it was when you last started the game. "
        "The damaged one is kept as " +
        backupPath + '.';
    echoError(found.problem);
  }
  write(files, atLastStart, found.club.state);
  return found;
}

Files::Written save(const TrialClub& club, const Files& files) { return write(files, latest, club.state); }

void checkSerializable(const Value& state) {
  std::set<const void*> visited;
  check(state, "", visited);
}

}  // namespace club
