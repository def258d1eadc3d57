// Writes the log file <pathPrefix><date and time>.txt. The path is relative to the program's folder.
#pragma once

#include <cstdarg>
#include <cstdio>
#include <ctime>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <string>

namespace emulator {

class LogFile {
 public:
  explicit LogFile(const std::string& pathPrefix) {
    const auto program = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    const std::time_t now = std::time(nullptr);
    char stamp[40];
    std::strftime(stamp, sizeof stamp, "%Y_%m_%d_%H_%M_%S", std::localtime(&now));
    const auto path = (program / (pathPrefix + stamp + ".txt")).lexically_normal();
    std::filesystem::create_directories(path.parent_path());
    file_.reset(std::fopen(path.c_str(), "w"));
    if (!file_) throw std::runtime_error("can't write " + path.string());
    std::printf("log: %s\n", path.c_str());
  }

  [[gnu::format(printf, 2, 3)]] void write(const char* format, ...) {
    std::va_list arguments;
    va_start(arguments, format);
    std::vfprintf(file_.get(), format, arguments);
    va_end(arguments);
    std::fputc('\n', file_.get());
  }

  void writeFailureRate(int failures, int runs) {
    write("fail count = %d, fail rate = %.6f%%", failures, failures * 100.0 / runs);
    std::fflush(file_.get());
  }

 private:
  struct Close {
    void operator()(std::FILE* file) const { std::fclose(file); }
  };
  std::unique_ptr<std::FILE, Close> file_;
};

}  // namespace emulator
