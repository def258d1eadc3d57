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

constexpr const char *folderName = "trial", *latestFile = "club", *lastStartFile = "before";

// ---- A file ----

constexpr size_t maxBytes = JsonLimits{}.bytes;

// A file contains ["checksum", {...}]. Files from earlier versions of the game contain only {...}.
std::string withChecksum(std::string_view text) {
  const auto checksum = ::crc32_z(0, reinterpret_cast<const Bytef*>(text.data()), text.size());
  return format("[\"%08lx\",", checksum).append(text).append("]");
}

Files::WriteResult write(const Files& files, const char* name, const Value& state) {
  const std::string file = withChecksum(toJson(state));
  return file.size() > maxBytes ? Files::WriteResult{"it has become too big"}
                                : files.write(folderName, name, file);
}

Value stateIn(std::string_view file) {
  if (file.starts_with('[')) {
    const size_t prefixLength = withChecksum("").size() - 1;
    const std::string_view text =
        file.size() > prefixLength ? file.substr(prefixLength, file.size() - prefixLength - 1) : "";
    if (file != withChecksum(text)) return {};
    file = text;
  }
  const Value state = parseJson(file, nullptr, {.bytes = maxBytes, .values = maxBytes});
  return state["player"]["info"].isRecord() ? state : Value();
}

struct SavedState {
  bool exists = false;
  Value state = {};
  bool isIntact() const { return state.isRecord(); }
};

SavedState read(const Files& files, const char* name) {
  try {
    const auto file = files.read(folderName, name);
    return file ? SavedState{true, stateIn(*file)} : SavedState{};
  } catch (const ReadError& error) {
    if (error.errorNumber != EIO && error.errorNumber != EISDIR) throw;  // the error may be temporary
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
  return std::ranges::any_of(std::array{latestFile, lastStartFile}, [&](const char* name) {
    return std::filesystem::exists(files.path(folderName, name));
  });
}

bool isSavedClubUnreadable(const Files& files) {
  return hasSavedClub(files) && !read(files, latestFile).isIntact() && !read(files, lastStartFile).isIntact();
}

LoadedClub loadOrCreateClub(const Files& files, const std::function<TrialClub()>& createClub) {
  const std::string path = files.path(folderName, latestFile);
  SavedState saved = read(files, latestFile);
  const bool isSavedClubDamaged = saved.exists && !saved.isIntact();
  if (!saved.isIntact()) saved = read(files, lastStartFile);
  if (!saved.isIntact() && (isSavedClubDamaged || saved.exists))
    throw std::runtime_error("The club in " + path + " is damaged. Begin again with --new: it will be kept.");

  LoadedClub result{saved.isIntact() ? migrateClub(TrialClub(saved.state)) : createClub(), ""};
  if (isSavedClubDamaged) {
    const std::string backupPath = availablePath(path + ".broken");
    std::rename(path.c_str(), backupPath.c_str());
    result.warning =
        "Your club was damaged on the disk. It's again as it was when you last started the game. "
        "The damaged one is kept as " +
        backupPath + '.';
    echoError(result.warning);
  }
  write(files, lastStartFile, result.club.state);
  return result;
}

Files::WriteResult save(const TrialClub& club, const Files& files) {
  return write(files, latestFile, club.state);
}

void checkSerializable(const Value& state) {
  std::set<const void*> visited;
  check(state, "", visited);
}

}  // namespace club
