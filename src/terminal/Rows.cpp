#include "terminal/Rows.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "libs/Text.h"
#include "terminal/Columns.h"
#include "terminal/Touch.h"
#include "terminal/Words.h"

namespace club::terminal {
namespace {

constexpr size_t numberWidth = 2;

bool isWayOn(const Entry& row) { return std::ranges::any_of(row.choices, isMove); }

// Of several buttons what they share
std::string numberOf(const Entry& row) {
  const std::string number = row.choices.empty() ? "" : row.choices.front().number;
  if (row.choices.size() == 1) return number;
  return number.substr(0, number.find_last_not_of("abcdefghijklmnopqrstuvwxyz") + 1);
}

size_t widthOfNumbers(const std::vector<Entry>& rows) {
  size_t widest = numberWidth;
  for (const Entry& row : rows) widest = std::max(widest, numberOf(row).size());
  return widest;
}

// What ends a line is as long as it likes.
std::vector<size_t> widthsOf(const std::vector<Entry>& rows) {
  std::vector<size_t> widths;
  for (const Entry& row : rows) {
    widths.resize(std::max(widths.size(), row.columns.size()));
    for (size_t i = 0; i < row.columns.size(); ++i)
      if (i + 1 < row.columns.size() || !row.choices.empty())
        widths[i] = std::max(widths[i], columnsOf(row.columns[i]));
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
Lines table(const std::vector<Entry>& rows, const char* between = gap) {
  const std::vector<size_t> widths = widthsOf(rows);
  const size_t numbers = widthOfNumbers(rows);
  Lines lines;
  const bool areNumbered = std::ranges::any_of(rows, [](const Entry& row) { return !numberOf(row).empty(); });
  for (const Entry& row : rows) {
    Lines texts, cells;
    for (size_t i = 0; i < widths.size(); ++i)
      texts.push_back(padded(i < row.columns.size() ? row.columns[i] : "", widths[i]));
    if (areNumbered) cells.push_back(padded(numberOf(row), numbers));
    if (!texts.empty()) cells.push_back(join(texts, between));
    append(cells, buttonsOf(row));
    lines.push_back(rtrim(join(cells, gap)));
  }
  return lines;
}

// A text that needs several lines begins behind what it belongs to.
Lines withLongTexts(const Lines& cells, size_t width) {
  Lines things;
  for (const std::string& cell : cells)
    if (columnsOf(cell) > width)
      things = {ltrim(join(things, gap) + gap + cell)};
    else if (!cell.empty())
      things.push_back(cell);
  return things;
}

// Where a line is too short for a row, the row goes on below its name.
std::vector<Lines> longRows(const std::vector<Entry>& rows, size_t width) {
  const size_t numbers = widthOfNumbers(rows);
  const std::string margin(numbers + std::string_view(gap).size(), ' ');
  const std::vector<size_t> widths = widthsOf(rows);
  const size_t names = widths.empty() || widths.front() > width / 3 ? 0 : widths.front();
  std::vector<Lines> all;
  for (const Entry& row : rows) {
    Lines cells = row.columns;
    if (!cells.empty()) cells.front() = padded(cells.front(), names);
    append(cells, buttonsOf(row));
    Lines own = flowing(withLongTexts(cells, width - margin.size()), width - margin.size());
    for (std::string& line : own) line = rtrim(margin + line);
    if (!own.empty()) own.front().replace(0, numbers, padded(numberOf(row), numbers));
    all.push_back(std::move(own));
  }
  return all;
}

// "4-4-2", which belongs to its name
bool isFormation(std::string_view figure) { return std::ranges::count(figure, '-') > 1; }

// "points 12" in every row is a column of points.
std::string captionOf(const std::vector<Entry>& rows, size_t column) {
  std::string caption;
  for (const Entry& row : rows) {
    if (row.columns.size() <= column) return "";
    const std::string& cell = row.columns[column];
    const size_t blank = cell.rfind(' ');
    if (blank == cell.npos || !isFigure(cell.substr(blank)) || isFormation(cell.substr(blank))) return "";
    if (!caption.empty() && caption != cell.substr(0, blank)) return "";
    caption = cell.substr(0, blank);
    if (caption.find_first_of("0123456789") != caption.npos) return "";  // "progress 0 / 6"
  }
  return caption;
}

// So each caption is said once, above them all.
Lines tableWithHead(std::vector<Entry> rows, const char* between) {
  Lines captions;
  for (size_t column = 0; column < rows.front().columns.size(); ++column) {
    captions.push_back(captionOf(rows, column));
    if (const size_t caption = captions.back().size(); caption > 0)
      for (Entry& row : rows) row.columns[column].erase(0, caption + 1);
  }
  if (!join(captions, "").empty())
    rows.insert(rows.begin(), Entry{.key = "", .columns = captions, .choices = {}});
  return table(rows, between);
}

// Short rows lie beside each other.
Lines beside(const Lines& rows, size_t width) {
  size_t longest = 1;
  for (const std::string& row : rows) longest = std::max(longest, columnsOf(row));
  const size_t columns = std::max<size_t>(1, (width + 2) / (longest + 2));
  const size_t height = (rows.size() + columns - 1) / columns;
  Lines lines(height);
  for (size_t i = 0; i < rows.size(); ++i) {
    std::string& line = lines[i % height];
    line = i < height ? rows[i] : padded(line, (longest + 2) * (i / height)) + rows[i];
  }
  return lines;
}

// Ways to play on leave room for the pitch: two columns, each as wide as it must be.
Lines closely(const std::vector<Entry>& ways, size_t width) {
  Lines all;
  for (const Entry& way : ways)
    all.push_back(padded(numberOf(way), numberWidth) + ' ' + join(way.columns, " "));
  const size_t height = (all.size() + 1) / 2;
  size_t first = 0;
  for (size_t i = 0; i < height; ++i) first = std::max(first, columnsOf(all[i]));
  Lines lines(all.begin(), all.begin() + static_cast<std::ptrdiff_t>(height));
  for (size_t i = height; i < all.size(); ++i)
    lines[i - height] = padded(all[i - height], first) + gap + all[i];
  return fit(lines, width) ? lines : flowing(all, width);
}

// "Scouting  (chosen)": what a row is about comes first, and how it stands last, wherever that lies on a phone.
void endWithSigns(std::vector<Entry>& rows) {
  const auto isButton = [](const Entry& row) {
    return row.choices.size() == 1 && !row.choices.front().label.empty() &&
           std::ranges::all_of(row.columns, isSign);
  };
  const bool haveSigns =
      std::ranges::any_of(rows, [&](const Entry& row) { return isButton(row) && !row.columns.empty(); });
  for (Entry& row : rows) {
    auto& columns = row.columns;
    if (haveSigns && isButton(row))
      columns.insert(columns.begin(), std::exchange(row.choices.front().label, ""));
    std::ranges::stable_partition(columns, std::not_fn(isSign));
  }
}

std::vector<Lines> oneByOne(const Lines& lines) {
  std::vector<Lines> all;
  for (const std::string& line : lines) all.push_back({line});
  return all;
}

}  // namespace

std::string numbered(const Choice& choice) { return trim(choice.number + ' ' + choice.label); }

std::vector<Lines> linesOf(std::vector<Entry> rows, size_t width) {
  if (rows.empty()) return {};
  endWithSigns(rows);
  if (const Lines lines = table(rows); fit(lines, width)) {
    const Lines together = beside(lines, width);
    const bool isPressed = together.size() == rows.size() && std::ranges::any_of(rows, isWayOn);
    return oneByOne(isPressed ? closely(rows, width) : together);
  }
  if (rows.size() == 1) return longRows(rows, width);  // a head would say nothing once
  for (const char* between : {gap, " "})
    if (const Lines lines = tableWithHead(rows, between); fit(lines, width)) return {lines};
  return longRows(rows, width);
}

}  // namespace club::terminal
