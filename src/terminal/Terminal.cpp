#include "terminal/Terminal.h"

#include <sys/ioctl.h>
#include <unistd.h>

#include <algorithm>
#include <sstream>

#include "host/Controls.h"
#include "host/Pointer.h"
#include "host/Printed.h"
#include "host/Stage.h"
#include "libs/Debug.h"
#include "libs/Text.h"
#include "terminal/MatchView.h"
#include "terminal/Page.h"
#include "tessel/Startup.h"

namespace club::terminal {
namespace {

constexpr const char* help = "a number touches, \"3 Ann\" writes into field 3; b goes back, q quits";

// The cursor waits behind the prompt in the first line, so that nothing that is drawn disturbs who types.
constexpr const char *prompt = "\033[H\033[2K> ", *leavePrompt = "\0337\033[2;1H", *toPrompt = "\033[J\0338",
                     *lineEnd = "\033[K\n";

// ---- The page ----

struct Window {
  size_t rows, columns;
};

Window windowOf(std::FILE* out) {
  constexpr Window usual{50, 120}, least{12, 40};
  winsize size{};
  if (::ioctl(::fileno(out), TIOCGWINSZ, &size) != 0 || size.ws_row == 0) return usual;
  return {std::max<size_t>(size.ws_row, least.rows), std::max<size_t>(size.ws_col, least.columns)};
}

// Beside each other, as many as fit
std::vector<std::string> inColumns(const std::vector<std::string>& items, size_t width) {
  constexpr size_t gap = 3;
  size_t longest = 0;
  for (const std::string& item : items) longest = std::max(longest, utf8len(item) + gap);
  const size_t columns = std::max<size_t>(1, width / std::max<size_t>(1, longest));
  const size_t rows = (items.size() + columns - 1) / columns;
  std::vector<std::string> lines(rows);
  for (size_t i = 0; i < items.size(); ++i) {
    std::string& line = lines[i % rows];
    line += items[i];
    if (i + rows < items.size()) line.append(longest - utf8len(items[i]), ' ');
  }
  return lines;
}

// At blanks, where a line is longer than the window is wide
std::vector<std::string> wrapped(std::string line, size_t width) {
  std::vector<std::string> lines;
  while (utf8len(line) > width) {
    const size_t blank = line.rfind(' ', width);
    if (blank == line.npos || blank == 0) break;
    lines.push_back(line.substr(0, blank));
    line.erase(0, blank + 1);
  }
  lines.push_back(line);
  return lines;
}

void use(View& view, const std::string& text) {
  if (auto* field = dynamic_cast<InputField*>(&view); field && !text.empty())
    type(*field, text);
  else if (auto* slider = dynamic_cast<Slider*>(&view))
    slide(*slider, Value(text).num());
  else
    tap(view);
}

std::string title() {
  const std::string path = screenName();
  std::string name = path.substr(path.rfind('/') + 1);
  if (name.ends_with("Ctrl")) name.resize(name.size() - 4);
  Node named;
  named.name = name;
  return upperCase(nameOf(named));
}

}  // namespace

Terminal::Terminal(Host& host, std::FILE* out) : host_(host), out_(out) { std::fputs(prompt, out_); }

Terminal::Content Terminal::screen() {
  const Page page = pageOf(stage().root());
  Content content{.title = title(), .lines = page.lines};
  for (const auto& [view, label] : page.choices)
    content.choices.push_back({label, [view](const std::string& text) { use(*view, text); }});
  return content;
}

Terminal::Content Terminal::screen(const match::MatchScene& match, int rows) {
  const Page page = pageOf(stage().root());
  Content content{.title = scoreLine(match), .lines = pitchFromAbove(match, rows)};
  content.lines.push_back(commentary());
  content.lines.push_back(join(page.lines, "  "));
  for (const auto& [view, label] : page.choices) {
    const std::string name = nameOf(*view);  // only its picture tells a pass from a dribble
    content.choices.push_back(
        {name == label ? label : name + "  " + label, [view](const std::string& text) { use(*view, text); }});
  }
  if (asksForShot(match))
    for (const Aim& aim : aims)
      content.choices.push_back({aim.name, [&](const std::string&) { shoot(match, aim); }});
  return content;
}

Terminal::Content Terminal::content() const {
  constexpr int besideThePitch = 12, least = 11, most = 25;  // rows
  const auto* match = match::MatchScene::current();
  if (!match) return screen();
  return screen(*match, std::clamp(static_cast<int>(windowOf(out_).rows) - besideThePitch, least, most));
}

void Terminal::draw() {
  const auto [rows, columns] = windowOf(out_);
  const size_t width = columns - 1;
  const Content content = this->content();

  std::vector<std::string> lines{said_, content.title, ""};
  for (const std::string& line :
       match::MatchScene::current() ? content.lines : inColumns(content.lines, width))
    std::ranges::move(wrapped(line, width), std::back_inserter(lines));
  lines.emplace_back();
  std::vector<std::string> choices;
  for (const Choice& choice : content.choices)
    choices.push_back(format("%3zu  %s", choices.size() + 1, choice.label.c_str()));
  for (const std::string& line : inColumns(choices, width)) lines.push_back(line);
  if (lines.size() > rows - 2) {
    lines.resize(rows - 3);
    lines.emplace_back("... there is more: make the window higher");
  }

  std::string page;
  for (const std::string& line : lines) page += line + lineEnd;
  if (page == drawn_) return;
  drawn_ = page;
  std::fputs((leavePrompt + page + toPrompt).c_str(), out_);
  std::fflush(out_);
}

// ---- What the player types ----

void Terminal::touch(const std::string& number, const std::string& text) {
  const auto choices = content().choices;
  const size_t place = static_cast<size_t>(std::max(0, Value(number).toint()));
  if (place == 0 || place > choices.size())
    said_ = "There is no " + number + " here.";
  else
    choices[place - 1].act(text);
}

void Terminal::obey(const std::string& line) {
  std::istringstream words(line);
  std::string command, rest;
  std::getline(words >> command >> std::ws, rest);
  said_.clear();
  if (!command.empty() && std::isdigit(static_cast<unsigned char>(command[0]))) {
    touch(command, rest);
  } else if (command == "b") {
    host_.back();
  } else if (command == "q") {
    host_.quit();
  } else if (command == "server") {
    changeServerTo(rest);
  } else if (command == "tree") {
    print(club::printed(stage().root()));
    said_ = "The tree is in the log.";
  } else if (const auto named = command == "tap" ? stage().root().find(rest) : nullptr) {
    tap(*named);
  } else if (!command.empty()) {
    said_ = help;
  }
  drawn_.clear();
  std::fputs(prompt, out_);
}

}  // namespace club::terminal
