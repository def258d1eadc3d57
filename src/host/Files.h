// The client's data on the device: files in its data folder, mostly JSON, and preferences.
//
// New data is written to a second file, which then replaces the old one. So a crash never loses the old
// value. Names may contain any characters. Characters that could lead out of the folder are encoded, for
// example "/" as "%2F". Only the player's user account on the device can read the files.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace club {

// Thrown if a file exists, but can't be read
struct ReadError : std::runtime_error {
  int reason;  // the value of `errno`
  ReadError(const std::string& file, int errorNumber);
};

class FolderLock;

class Files {
 public:
  // If `lock` is given, files can be written only while this client holds the lock.
  explicit Files(std::string folder, const FolderLock* lock = nullptr)
      : folder_(std::move(folder)), lock_(lock) {}
  const std::string& folder() const { return folder_; }

  // `path`, `read` and `write` use the file "<folder>/<subfolder>/<name>.<kind>", where `kind` is "json" by
  // default.
  std::string path(std::string_view subfolder, std::string_view name, std::string_view kind = "json") const;
  // Returns nothing if the file doesn't exist. Throws `ReadError` if it exists but can't be read, so that the
  // caller doesn't overwrite it.
  std::optional<std::string> read(std::string_view subfolder, std::string_view name) const;
  // The result of a write. After a failure, `problem` is the reason, such as "No space left on device".
  struct Written {
    std::string problem;
    explicit operator bool() const { return problem.empty(); }
  };
  Written write(std::string_view subfolder, std::string_view name, std::string_view bytes,
                std::string_view kind = "json") const;
  // Deletes all files except the `count` newest ones
  void keepNewest(std::string_view subfolder, size_t count) const;

 private:
  std::string folder_;
  const FolderLock* lock_;
};

// Returns the first of "log.txt", "log.txt.2", "log.txt.3" and so on that doesn't exist or may be replaced.
std::string unusedPath(const std::string& path,
                       const std::function<bool(const std::string& path)>& mayReplace = {});

// Prevents two clients from using the same folder, because they would overwrite each other's data. If another
// client is using the folder, the constructor throws an error that explains how to end that client.
class FolderLock {
 public:
  explicit FolderLock(std::string folder);
  static bool wasEverUsed(const std::string& folder);
  // Returns the reason why this client can no longer use the folder, or "". For example, the folder was
  // moved, and another client was started at the old path. If the folder was deleted, creates it again.
  std::string lockLossReason() const;
  FolderLock(const FolderLock&) = delete;
  ~FolderLock();

 private:
  const std::string folder_;
  mutable int fileDescriptor_ = -1;
};

// Texts by key. Changes are saved at the end of each frame in which `flush` was called, and at the end of the
// program.
class Preferences {
 public:
  explicit Preferences(const Files& files);
  ~Preferences() { save(); }
  std::string get(const std::string& key) const;  // "" if the key is missing
  void set(const std::string& key, std::string text);
  void remove(const std::string& key);
  void flush() { isSavePending_ = true; }
  void saveIfChanged();
  const std::string& saveError() const { return saveError_; }  // "" if the last save succeeded

 private:
  const Files& files_;
  std::map<std::string, std::string> texts_;
  bool hasChanged_ = false, isSavePending_ = false;
  std::string saveError_;

  void save();
};

Files& files();
Preferences& preferences();

}  // namespace club
