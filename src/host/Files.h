// What the client keeps on the device: files in its data folder, nearly all JSON, and preferences.
//
// A file is written beside the old one and then takes its place, so a crash in the middle never costs the old
// value. Names may hold anything: what could lead out of the folder is written as "%2F" and the like. Only
// the player's own account on the device can read them.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace club {

// Of a file that is there
struct ReadError : std::runtime_error {
  int reason;  // as `errno` says
  ReadError(const std::string& file, int why);
};

class FolderLock;

class Files {
 public:
  // With a lock nothing is written once that is lost.
  explicit Files(std::string folder, const FolderLock* lock = nullptr)
      : folder_(std::move(folder)), lock_(lock) {}
  const std::string& folder() const { return folder_; }

  // All name the file "<folder>/<subfolder>/<name>.json", or of another kind.
  std::string path(std::string_view subfolder, std::string_view name, std::string_view kind = "json") const;
  // Nothing if there is no such file. Throws `ReadError` if there is one, or the next value would take its place.
  std::optional<std::string> read(std::string_view subfolder, std::string_view name) const;
  // False if it couldn't be written, and why: "No space left on device"
  struct Written {
    std::string problem;
    explicit operator bool() const { return problem.empty(); }
  };
  Written write(std::string_view subfolder, std::string_view name, std::string_view bytes,
                std::string_view kind = "json") const;
  void deleteOldest(std::string_view subfolder, size_t count) const;  // the others go

 private:
  std::string folder_;
  const FolderLock* lock_;
};

// The first of "log.txt", "log.txt.2", "log.txt.3" and so on where nothing is yet, or what may be replaced.
std::string unusedPath(const std::string& path,
                       const std::function<bool(const std::string& path)>& mayReplace = {});

// Keeps other clients out of a folder, as each would overwrite what the other has kept. Throws if one is
// there, and tells how to end it.
class FolderLock {
 public:
  explicit FolderLock(std::string folder);
  static bool isUsed(const std::string& folder);  // whether a client has ever kept something there
  // "" as long as the folder is ours. It may be moved while we use it, and another begun in its place. Where it was
  // deleted it is made anew.
  std::string lossReason() const;
  FolderLock(const FolderLock&) = delete;
  ~FolderLock();

 private:
  const std::string folder_;
  mutable int file_ = -1;
};

// Texts by key. They are written at the end of the frame in which someone asked to flush them, all at once.
class Preferences {
 public:
  explicit Preferences(const Files& files);
  ~Preferences() { save(); }
  std::string get(const std::string& key) const;  // "" for a missing one
  void set(const std::string& key, std::string text);
  void remove(const std::string& key);
  void flush() { savesSoon_ = true; }
  void saveIfChanged();
  const std::string& saveProblem() const { return problem_; }  // or ""

 private:
  const Files& files_;
  std::map<std::string, std::string> texts_;
  bool hasChanged_ = false, savesSoon_ = false;
  std::string problem_;

  void save();
};

Files& files();
Preferences& preferences();

}  // namespace club
