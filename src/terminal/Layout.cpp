#include "terminal/Layout.h"

#include <algorithm>
#include <utility>

#include "libs/Text.h"
#include "terminal/Numbers.h"
#include "terminal/Words.h"

namespace club::terminal {
namespace {

using Lines = std::vector<std::string>;

constexpr const char* gap = "  ";
constexpr size_t numberWidth = 2;
constexpr size_t barsShare = 3;  // they stay at the bottom while they leave two thirds of the window

std::string padded(const std::string& text, size_t width) {
  return text + std::string(width - std::min(width, utf8len(text)), ' ');
}

void append(Lines& lines, Lines more) { std::ranges::move(more, std::back_inserter(lines)); }

// ---- Things beside each other, as many as fit ----

// At a blank, unless there is none
std::string takeLine(std::string& text, size_t width) {
  const std::vector<std::string> characters = splitCharacter(text);
  size_t bytes = 0, end = 0;
  for (size_t i = 0; i < characters.size() && i <= width; ++i) {
    if (characters[i] == " ") end = bytes;
    bytes += characters[i].size();
    if (end == 0 && i + 1 == width) end = bytes;
  }
  std::string line = text.substr(0, end);
  text = ltrim(text.substr(end));
  return line;
}

Lines flowing(const Lines& things, size_t width) {
  Lines lines;
  bool begins = true;  // a line of its own
  for (std::string thing : things) {
    if (thing.find('\n') != thing.npos) {  // a long text, which keeps its lines
      for (const std::string& line : split(thing, "\n")) append(lines, flowing({line}, width));
      begins = true;
      continue;
    }
    if (std::exchange(begins, false)) lines.emplace_back();
    std::string& last = lines.back();
    if (!last.empty() && utf8len(last) + std::string_view(gap).size() + utf8len(thing) > width)
      lines.emplace_back();
    else if (!last.empty())
      thing = gap + thing;
    while (utf8len(lines.back()) + utf8len(thing) > width) {
      lines.back() += takeLine(thing, width - utf8len(lines.back()));
      lines.emplace_back();
    }
    lines.back() += thing;
  }
  return lines;
}

// ---- Entries ----

bool hasChoice(const Entry& entry) { return !entry.choices.empty(); }

std::string numbered(const Choice& choice) { return trim(choice.number + ' ' + choice.label); }

std::string looseText(const Entry& entry) {
  const std::string words = join(entry.columns, " ");
  if (entry.choices.size() == 1) {
    const Choice& choice = entry.choices.front();
    return trim(choice.number + ' ' + trim(words + ' ' + choice.label));
  }
  Lines parts{words};
  for (const Choice& choice : entry.choices) parts.push_back(numbered(choice));
  return trim(join(parts, gap));
}

// Of several buttons what they share
std::string numberOf(const Entry& row) {
  const std::string number = row.choices.empty() ? "" : row.choices.front().number;
  if (row.choices.size() == 1) return number;
  return number.substr(0, number.find_last_not_of("abcdefghijklmnopqrstuvwxyz") + 1);
}

// What ends a line is as long as it likes.
std::vector<size_t> widthsOf(const std::vector<Entry>& rows) {
  std::vector<size_t> widths;
  for (const Entry& row : rows) {
    widths.resize(std::max(widths.size(), row.columns.size()));
    for (size_t i = 0; i < row.columns.size(); ++i)
      if (i + 1 < row.columns.size() || hasChoice(row))
        widths[i] = std::max(widths[i], utf8len(row.columns[i]));
  }
  return widths;
}

Lines buttonsOf(const Entry& row) {
  Lines buttons;
  for (const Choice& choice : row.choices)
    if (!choice.label.empty()) buttons.push_back(row.choices.size() == 1 ? choice.label : numbered(choice));
  return buttons;
}

// A line each, with their texts one below the other
Lines table(const std::vector<Entry>& rows) {
  const std::vector<size_t> widths = widthsOf(rows);
  Lines lines;
  const bool areNumbered = std::ranges::any_of(rows, [](const Entry& row) { return !numberOf(row).empty(); });
  for (const Entry& row : rows) {
    Lines cells;
    if (areNumbered) cells.push_back(padded(numberOf(row), numberWidth));
    for (size_t i = 0; i < widths.size(); ++i)
      cells.push_back(padded(i < row.columns.size() ? row.columns[i] : "", widths[i]));
    append(cells, buttonsOf(row));
    lines.push_back(rtrim(join(cells, gap)));
  }
  return lines;
}

// A text that needs several lines begins behind what it belongs to.
Lines withLongTexts(const Lines& cells, size_t width) {
  Lines things;
  for (const std::string& cell : cells)
    if (utf8len(cell) > width)
      things = {ltrim(join(things, gap) + gap + cell)};
    else if (!cell.empty())
      things.push_back(cell);
  return things;
}

// Where a line is too short for a row, the row goes on below its name.
Lines longRows(const std::vector<Entry>& rows, size_t width) {
  const std::string margin(numberWidth + std::string_view(gap).size(), ' ');
  const std::vector<size_t> widths = widthsOf(rows);
  const size_t names = widths.empty() || widths.front() > width / 3 ? 0 : widths.front();
  Lines lines;
  for (const Entry& row : rows) {
    Lines cells = row.columns;
    if (!cells.empty()) cells.front() = padded(cells.front(), names);
    append(cells, buttonsOf(row));
    Lines own = flowing(withLongTexts(cells, width - margin.size()), width - margin.size());
    for (std::string& line : own) line = rtrim(margin + line);
    if (!own.empty()) own.front().replace(0, numberWidth, padded(numberOf(row), numberWidth));
    append(lines, std::move(own));
  }
  return lines;
}

// "points 12" in every row is a column of points.
std::string captionOf(const std::vector<Entry>& rows, size_t column) {
  std::string caption;
  for (const Entry& row : rows) {
    if (row.columns.size() <= column) return "";
    const std::string& cell = row.columns[column];
    const size_t blank = cell.rfind(' ');
    if (blank == cell.npos || !isFigure(cell.substr(blank))) return "";
    if (!caption.empty() && caption != cell.substr(0, blank)) return "";
    caption = cell.substr(0, blank);
    if (isFigure(caption.substr(caption.rfind(' ') + 1))) return "";  // a date and a time
  }
  return caption;
}

// So each caption is said once, above them all.
Lines tableWithHead(std::vector<Entry> rows) {
  Entry head;
  for (size_t column = 0; column < rows.front().columns.size(); ++column) {
    head.columns.push_back(captionOf(rows, column));
    if (const size_t caption = head.columns.back().size(); caption > 0)
      for (Entry& row : rows) row.columns[column].erase(0, caption + 1);
  }
  rows.insert(rows.begin(), std::move(head));
  return table(rows);
}

// Short rows lie beside each other.
Lines beside(const Lines& rows, size_t width) {
  size_t longest = 1;
  for (const std::string& row : rows) longest = std::max(longest, utf8len(row));
  const size_t columns = std::max<size_t>(1, (width + 2) / (longest + 2));
  const size_t height = (rows.size() + columns - 1) / columns;
  Lines lines(height);
  for (size_t i = 0; i < rows.size(); ++i) {
    std::string& line = lines[i % height];
    line = i < height ? rows[i] : padded(line, (longest + 2) * (i / height)) + rows[i];
  }
  return lines;
}

Lines linesOf(const std::vector<Entry>& rows, size_t width) {
  if (rows.empty()) return {};
  for (const Lines& lines : {table(rows), tableWithHead(rows)})
    if (std::ranges::all_of(lines, [&](const std::string& line) { return utf8len(line) <= width; }))
      return beside(lines, width);
  return longRows(rows, width);
}

// ---- Parts ----

Lines linesOf(const Part& part, size_t width) {
  Lines texts, buttons;
  if (!part.heading.empty()) texts.push_back(ucfirst(part.heading) + ':');
  for (const Entry& entry : part.loose) (hasChoice(entry) ? buttons : texts).push_back(looseText(entry));
  Lines lines = flowing(texts, width);
  if (lines.size() < 2) {
    std::ranges::move(buttons, std::back_inserter(texts));
    lines = flowing(texts, width);
  } else {
    append(lines, flowing(buttons, width));
  }
  append(lines, linesOf(part.rows, width));
  return lines;
}

Lines linesOf(const std::vector<Part>& parts, size_t width) {
  Lines lines;
  for (const Part& part : parts) append(lines, linesOf(part, width));
  return lines;
}

// A text that only has to be read: its button stays with it.
bool isSpeech(const Part& part) {
  return part.rows.empty() && part.loose.size() == 2 && std::ranges::count_if(part.loose, hasChoice) == 1;
}

// Buttons, then lists with buttons, then what can only be read: each under its heading
void putChoicesFirst(std::vector<Part>& parts) {
  std::vector<Part> buttons, lists, texts;
  for (const Part& part : parts) {
    if (isSpeech(part)) {
      buttons.push_back(part);
      continue;
    }
    for (auto* each : {&buttons, &lists, &texts}) each->push_back({part.heading, {}, {}});
    for (const Entry& entry : part.loose) (hasChoice(entry) ? buttons : texts).back().loose.push_back(entry);
    const bool isMenu = std::ranges::any_of(part.rows, hasChoice);  // its rows stay together
    (isMenu ? lists : texts).back().rows = part.rows;
  }
  parts.clear();
  for (auto* each : {&buttons, &lists, &texts}) std::ranges::move(*each, std::back_inserter(parts));
  std::erase_if(parts, [](const Part& part) { return part.loose.empty() && part.rows.empty(); });
}

// ---- The page ----

Lines barsOf(const Page& page, size_t width) {
  Lines things;
  if (!page.waysOut.empty()) things.push_back("b " + page.waysOut.front().label);
  for (const Part& bar : page.bars)
    for (const auto* entries : {&bar.loose, &bar.rows})
      for (const Entry& entry : *entries) things.push_back(looseText(entry));
  return flowing(things, width);
}

}  // namespace

Sheet layOut(Page page, Window window, size_t sheet) {
  const size_t width = window.columns;
  Lines bars = barsOf(page, width);
  if (bars.size() * barsShare > window.rows) {
    for (const Part& bar : page.bars) page.body.push_back({"", bar.loose, bar.rows});
    page.bars.clear();
    bars = barsOf(page, width);
  }
  const auto top = [&](const std::string& sheets) {
    Lines heads{upperCase(page.title), page.score, sheets};
    std::erase(heads, "");
    Lines lines = flowing(heads, width);
    append(lines, linesOf(page.tabs, width));
    return lines;
  };
  Lines lines = top(""), body = linesOf(page.body, width);
  size_t count = 1;
  if (lines.size() + body.size() + bars.size() > window.rows) {
    putChoicesFirst(page.body);
    body = linesOf(page.body, width);
    const auto sheets = [](size_t number, size_t count) {
      return format("%zu of %zu, n: next", number, count);
    };
    const size_t fixed = top(sheets(1, 1)).size() + bars.size(),
                 room = std::max(window.rows, fixed + 1) - fixed;
    count = (body.size() + room - 1) / room;
    const size_t shown = (sheet - 1) % count;
    lines = top(sheets(shown + 1, count));
    body.erase(body.begin(), body.begin() + static_cast<std::ptrdiff_t>(shown * room));
    body.resize(std::min(body.size(), room));
  }
  append(lines, std::move(body));
  return {std::move(lines), std::move(bars), count};
}

std::vector<std::string> wrapped(const std::string& text, size_t width) { return flowing({text}, width); }

std::string printed(Page page) {
  Numbers().give(page);
  const auto [lines, bars, count] = layOut(std::move(page), {.rows = 1000, .columns = 110});
  return join(lines, "\n") + '\n' + join(bars, "\n") + '\n';
}

}  // namespace club::terminal
