// The client's files and preferences on the device
#pragma once

#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace club {

struct ReadError : std::runtime_error {
  int errorNumber;
  ReadError(const std::string& file, int errorNumber);
};

class FolderLock;

class Files {
 public:
  explicit Files(std::string folder, const FolderLock* lock = nullptr)
      : folder_(std::move(folder)), lock_(lock) {}
  const std::string& folder() const { return folder_; }

  // Returns "<folder>/<subfolder>/<name>.<kind>".
  std::string path(std::string_view subfolder, std::string_view name, std::string_view kind = "json") const;
  // Returns nothing if the file doesn't exist. Throws `ReadError` if it can't be read.
  std::optional<std::string> read(std::string_view subfolder, std::string_view name) const;
  struct WriteResult {
    std::string problem;
    explicit operator bool() const { return problem.empty(); }
  };
  WriteResult write(std::string_view subfolder, std::string_view name, std::string_view bytes,
                    std::string_view kind = "json") const;
  void deleteAllButNewest(std::string_view subfolder, size_t count) const;

 private:
  std::string folder_;
  const FolderLock* lock_;
};

// Adds a number if the path is taken, as in "old.2".
std::string availablePath(const std::string& path);

// Stops two clients from overwriting each other's data: the constructor throws if another client is using the
// folder.
class FolderLock {
 public:
  explicit FolderLock(std::string folder);
  static bool wasEverUsed(const std::string& folder);
  // Returns why this client can no longer use the folder, or "". If the folder was deleted, recreates it.
  std::string ensureLocked() const;
  FolderLock(const FolderLock&) = delete;
  ~FolderLock();

 private:
  const std::string folder_;
  mutable int fileDescriptor_ = -1;
};

class Preferences {
 public:
  explicit Preferences(const Files& files);
  ~Preferences() { save(); }
  std::string get(const std::string& key) const;
  void set(const std::string& key, std::string text);
  void remove(const std::string& key);
  void requestSave() { isSaveRequested_ = true; }  // saves at the end of the frame
  void saveIfRequested();
  const std::string& saveError() const { return saveError_; }

 private:
  const Files& files_;
  std::map<std::string, std::string> values_;
  bool hasUnsavedChanges_ = false, isSaveRequested_ = false;
  std::string saveError_;

  void save();
};

Files& files();
Preferences& preferences();

}  // namespace club
