#include "host/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "libs/Debug.h"
#include "libs/Json.h"
#include "libs/Text.h"

namespace club {
namespace {

// In a folder of their own, which no name of a file can lead into.
constexpr const char *preferencesFolder = "host", *preferencesName = "preferences";

std::string safeName(std::string_view name) {
  std::string safe;
  for (const char c : name) {
    const bool plain = c != '/' && c != '\\' && c != '%' && static_cast<unsigned char>(c) >= 32 &&
                       !(c == '.' && safe.empty());  // or the name could be ".."
    safe += plain ? std::string(1, c) : format("%%%02X", static_cast<unsigned char>(c));
  }
  return safe;
}

// Makes sure that the device has it all, not only the system's memory.
bool settle(const std::string& path) {
  const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
  if (file < 0) return false;
  const bool done = ::fsync(file) == 0;
  ::close(file);
  return done;
}

}  // namespace

std::string Files::path(std::string_view subfolder, std::string_view name, std::string_view kind) const {
  const std::string inside = subfolder.empty() ? "/" : '/' + safeName(subfolder) + '/';
  return folder_ + inside + safeName(name) + '.' + std::string(kind);
}

std::optional<std::string> Files::read(std::string_view subfolder, std::string_view name) const {
  std::ifstream file(path(subfolder, name), std::ios::binary);
  if (!file) return {};
  return std::string(std::istreambuf_iterator<char>(file), {});
}

bool Files::write(std::string_view subfolder, std::string_view name, std::string_view bytes,
                  std::string_view kind) const {
  const std::string target = path(subfolder, name, kind), beside = target + ".new";
  const std::string parent = std::filesystem::path(target).parent_path();
  std::error_code ignored;  // a folder that can't be made shows when the file can't be opened
  std::filesystem::create_directories(parent, ignored);

  std::ofstream file(beside, std::ios::binary | std::ios::trunc);
  file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
  file.close();
  const bool written =
      file && settle(beside) && std::rename(beside.c_str(), target.c_str()) == 0 && settle(parent);
  if (!written) echoError("can't write " + target + ": " + std::strerror(errno));
  return written;
}

Preferences::Preferences(const Files& where) : files_(where) {
  const auto text = files_.read(preferencesFolder, preferencesName);
  if (!text) return;
  std::string error;
  const Value stored = readJson(*text, &error);
  if (!error.empty()) {
    const std::string path = files_.path(preferencesFolder, preferencesName);
    echoError("the preferences can't be read (" + error + ") and are kept as " + path + ".broken");
    std::rename(path.c_str(), (path + ".broken").c_str());
  }
  for (const auto& [key, value] : stored.entries()) texts_[key.text()] = value.text();
}

std::string Preferences::get(const std::string& key) const {
  const auto found = texts_.find(key);
  return found == texts_.end() ? "" : found->second;
}

void Preferences::set(const std::string& key, std::string text) {
  std::string& stored = texts_[key];
  changed_ |= stored != text;
  stored = std::move(text);
}

void Preferences::remove(const std::string& key) { changed_ |= texts_.erase(key) > 0; }

void Preferences::saveIfAsked() {
  if (std::exchange(flush_, false)) save();
}

void Preferences::save() {
  if (!changed_) return;
  const Value all = Value::record();
  for (const auto& [key, text] : texts_) all.set(key, text);
  changed_ = !files_.write(preferencesFolder, preferencesName, writeJson(all));
}

}  // namespace club
