#include "host/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdint>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <functional>
#include <optional>
#include <stdexcept>
#include <utility>
#include <vector>

#include "libs/Debug.h"
#include "libs/Json.h"
#include "libs/Text.h"

namespace club {
namespace {

constexpr const char *preferencesFolder = "host", *preferencesName = "preferences", *backupName = "before";
constexpr const char* lockName = "client.lock";
// The preferences contain the player's login, so other users must not read them.
constexpr mode_t ownerOnlyMode = S_IRUSR | S_IWUSR;
constexpr size_t chunkSize = 64 << 10;  // bytes

std::string safeName(std::string_view name) {
  std::string safe;
  for (const char c : name) {
    const bool isPlain = c != '/' && c != '\\' && c != '%' && static_cast<unsigned char>(c) >= 32 &&
                         !(c == '.' && safe.empty());  // prevents the name ".."
    safe += isPlain ? std::string(1, c) : format("%%%02X", static_cast<unsigned char>(c));
  }
  return safe;
}

struct OpenFile {
  const int file;
  OpenFile(const std::string& path, int flags)
      : file(::open(path.c_str(), flags | O_CLOEXEC, ownerOnlyMode)) {}
  OpenFile(const OpenFile&) = delete;
  ~OpenFile() {
    if (file >= 0) ::close(file);
  }
  // Waits until the data is on the disk. Some systems can't do this for a folder (EINVAL).
  bool sync() const { return ::fsync(file) == 0 || errno == EINVAL; }
};

bool writeFile(const std::string& path, std::string_view bytes) {
  // Removes a file left over from a crash, because O_EXCL only creates new files
  ::unlink(path.c_str());
  const OpenFile target(path, O_WRONLY | O_CREAT | O_EXCL);
  if (target.file < 0) return false;
  while (!bytes.empty()) {
    const ssize_t size = ::write(target.file, bytes.data(), bytes.size());
    if (size <= 0) return false;
    bytes.remove_prefix(static_cast<size_t>(size));
  }
  return target.sync();
}

}  // namespace

std::string Files::path(std::string_view subfolder, std::string_view name, std::string_view kind) const {
  const std::string folder = subfolder.empty() ? "/" : '/' + safeName(subfolder) + '/';
  return folder_ + folder + safeName(name) + '.' + std::string(kind);
}

ReadError::ReadError(const std::string& file, int errorNumber)
    : std::runtime_error("Can't read " + file + ": " + std::strerror(errorNumber) + '.'),
      errorNumber(errorNumber) {}

std::optional<std::string> Files::read(std::string_view subfolder, std::string_view name) const {
  const std::string source = path(subfolder, name);
  // Without `O_NONBLOCK`, opening a pipe would wait for a writer.
  const OpenFile from(source, O_RDONLY | O_NONBLOCK);
  if (from.file < 0 && errno == ENOENT) return {};
  if (from.file < 0) throw ReadError(source, errno);
  std::string text;
  ssize_t size = 0;
  do {
    const size_t end = text.size();
    text.resize(end + chunkSize);
    size = ::read(from.file, text.data() + end, chunkSize);
    if (size < 0) throw ReadError(source, errno);
    text.resize(end + static_cast<size_t>(size));
  } while (size > 0);
  return text;
}

Files::WriteResult Files::write(std::string_view subfolder, std::string_view name, std::string_view bytes,
                                std::string_view kind) const {
  const std::string target = path(subfolder, name, kind), temporaryPath = target + ".new";
  if (const std::string lossReason = lock_ ? lock_->ensureLocked() : ""; !lossReason.empty()) {
    echoError("can't write " + target + ": " + lossReason);
    return {lossReason};
  }
  const std::string parent = std::filesystem::path(target).parent_path();
  std::error_code noFolder;
  std::filesystem::create_directories(parent, noFolder);

  const bool written = writeFile(temporaryPath, bytes) &&
                       std::rename(temporaryPath.c_str(), target.c_str()) == 0 &&
                       OpenFile(parent, O_RDONLY).sync();
  if (written) return {};
  const std::string problem = std::strerror(noFolder ? noFolder.value() : errno);
  echoError("can't write " + target + ": " + problem);
  ::unlink(temporaryPath.c_str());
  return {problem};
}

void Files::deleteAllButNewest(std::string_view subfolder, size_t count) const {
  std::vector<std::filesystem::directory_entry> entries;
  std::error_code ignored;
  for (const auto& each : std::filesystem::directory_iterator(folder_ + '/' + safeName(subfolder), ignored))
    if (each.is_regular_file()) entries.push_back(each);
  std::ranges::sort(entries, std::greater(), [&](const auto& each) { return each.last_write_time(ignored); });
  for (size_t i = count; i < entries.size(); ++i) std::filesystem::remove(entries[i], ignored);
}

std::string availablePath(const std::string& path) {
  std::string candidate = path;
  std::error_code ignored;
  for (int number = 2; std::filesystem::exists(std::filesystem::symlink_status(candidate, ignored)); ++number)
    candidate = path + '.' + std::to_string(number);
  return candidate;
}

namespace {

uint64_t inodeOf(const std::string& path) {
  struct stat status{};
  return ::stat(path.c_str(), &status) == 0 ? status.st_ino : 0;
}

[[noreturn]] void throwFolderInUse(const std::string& folder) {
  std::string process;
  std::ifstream(folder + '/' + lockName) >> process;
  throw std::runtime_error(
      "Another game is being played in " + folder + ". If Ctrl-Z has stopped it, \"fg\" continues it" +
      (process.empty() ? "." : ", and \"kill -9 " + process + "\" ends it: its club is kept."));
}

std::optional<int> lockFolder(const std::string& folder) {
  std::error_code ignored;
  std::filesystem::create_directories(folder, ignored);
  const int file = ::open((folder + '/' + lockName).c_str(), O_RDWR | O_CREAT | O_CLOEXEC, ownerOnlyMode);
  if (::flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
    ::close(file);
    return {};
  }
  if (file >= 0 && ::ftruncate(file, 0) == 0) ::dprintf(file, "%d\n", ::getpid());
  return file;
}

}  // namespace

FolderLock::FolderLock(std::string folder) : folder_(std::move(folder)) {
  const std::optional<int> file = lockFolder(folder_);
  if (!file) throwFolderInUse(folder_);
  fileDescriptor_ = *file;
}

std::string FolderLock::ensureLocked() const {
  struct stat status{};
  // Without a lock file, for example in a read-only folder, there is nothing to check.
  if (fileDescriptor_ < 0 || ::fstat(fileDescriptor_, &status) != 0) return "";
  const uint64_t currentInode = inodeOf(folder_ + '/' + lockName);
  if (currentInode == status.st_ino) return "";
  if (currentInode == 0 && errno != ENOENT) return "";
  // If the lock file still exists elsewhere, the folder was moved rather than deleted.
  if (currentInode == 0 && status.st_nlink > 0) return folder_ + " isn't there any more";
  const std::optional<int> newLock = currentInode == 0 ? lockFolder(folder_) : std::nullopt;
  if (!newLock) return "another game was started in " + folder_;
  ::close(std::exchange(fileDescriptor_, *newLock));
  return "";
}

bool FolderLock::wasEverUsed(const std::string& folder) {
  const std::string preferencesPath = Files(folder).path(preferencesFolder, preferencesName);
  return inodeOf(folder + '/' + lockName) != 0 || inodeOf(preferencesPath) != 0;
}

FolderLock::~FolderLock() {
  if (fileDescriptor_ >= 0) ::close(fileDescriptor_);
}

// Restores the copy from the last start if the preferences are missing or damaged.
Preferences::Preferences(const Files& files) : files_(files) {
  const auto text = files_.read(preferencesFolder, preferencesName);
  std::string error;
  Value savedValues = parseJson(text.value_or(""), &error);
  if (savedValues.isRecord()) {
    files_.write(preferencesFolder, backupName, *text);
  } else {
    if (text) {
      const std::string path = files_.path(preferencesFolder, preferencesName),
                        backupPath = availablePath(path + ".broken");
      echoError("the preferences can't be read (" + error + ") and are kept as " + backupPath);
      std::rename(path.c_str(), backupPath.c_str());
    }
    savedValues = parseJson(files_.read(preferencesFolder, backupName).value_or(""));
    hasUnsavedChanges_ = isSaveRequested_ = savedValues.isRecord();
  }
  for (const auto& [key, value] : savedValues.entries()) values_[key.text()] = value.text();
}

std::string Preferences::get(const std::string& key) const {
  const auto found = values_.find(key);
  return found == values_.end() ? "" : found->second;
}

void Preferences::set(const std::string& key, std::string text) {
  std::string& stored = values_[key];
  hasUnsavedChanges_ |= stored != text;
  stored = std::move(text);
}

void Preferences::remove(const std::string& key) { hasUnsavedChanges_ |= values_.erase(key) > 0; }

void Preferences::saveIfRequested() {
  if (std::exchange(isSaveRequested_, false)) save();
}

void Preferences::save() {
  std::error_code ignored;
  const std::string path = files_.path(preferencesFolder, preferencesName);
  const bool isDeleted = !values_.empty() && !std::filesystem::exists(path, ignored);
  if (!hasUnsavedChanges_ && !isDeleted) return;
  const Value record = Value::record();
  for (const auto& [key, text] : values_) record.set(key, text);
  saveError_ = files_.write(preferencesFolder, preferencesName, toJson(record)).problem;
  hasUnsavedChanges_ = !saveError_.empty();
}

}  // namespace club
