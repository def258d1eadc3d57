#include "terminal/Rows.h"

#include <algorithm>
#include <functional>
#include <map>
#include <set>
#include <tuple>
#include <utility>

#include "libs/Text.h"
#include "terminal/Styles.h"

namespace club::terminal {
namespace {

struct Column {
  std::string caption;
  size_t place = 0;  // among the columns without a caption; the first contains notes
  auto operator<=>(const Column&) const = default;
  bool hasCaption() const { return !caption.empty(); }
};
const Column rankColumn{"rank"}, notesColumn;

struct Row {
  const Entry* entry;
  std::string key;
  States states{};
  std::map<Column, Cell> cells{};
  std::vector<Column> columns{};
  Lines buttons{};
};

struct Table {
  std::vector<Row> rows;
  std::vector<Column> columns;
};

Cells readRow(Row& row) {
  Cells cells = row.entry->cells;
  const std::vector<Choice>& choices = row.entry->choices;
  for (const Choice& choice : choices) {
    if (choice.label.isEmpty()) continue;
    if (choices.size() == 1 && std::ranges::none_of(cells, &Cell::hasName))
      cells.insert(cells.begin(), labelWithValue(choice));
    else
      row.buttons.push_back(choices.size() == 1 ? ltrim(withSign(labelWithValue(choice), Style::Bold))
                                                : numberedLabel(choice));
  }
  row.states = joined(cells).states;
  std::erase_if(cells, std::not_fn(&Cell::hasWords));
  return cells;
}

// A new column follows the column of the row's previous text, so that all rows keep the order of their texts. The
// rank comes first.
void addCell(const Column& column, Cell cell, Row& row, std::vector<Column>& columns) {
  const bool isRank = column == rankColumn;
  if (std::ranges::count(columns, column) == 0) {
    const auto previousColumn =
        std::ranges::find_if(columns.rbegin(), columns.rend(), [&](const Column& each) {
          return each == rankColumn || (!row.columns.empty() && each == row.columns.back());
        });
    columns.insert(isRank ? columns.begin() : previousColumn.base(), column);
  }
  row.cells[column] = std::move(cell);
  row.columns.insert(isRank ? row.columns.begin() : row.columns.end(), column);
}

Table tableOf(const std::vector<Entry>& rows, bool hasCaptions = true) {
  constexpr size_t minRowsForColumn = 3;
  std::map<std::string, size_t> captionCounts;
  for (const Entry& row : rows)
    for (const Cell& cell : row.cells)
      if (row.cells.size() > 1 && hasCaptions) ++captionCounts[cell.caption];
  captionCounts.erase("");
  Table table;
  for (const Entry& entry : rows) {
    Row row{&entry, ""};
    size_t place = notesColumn.place;
    for (Cell& cell : readRow(row)) {
      const bool isSharedCaption =
          captionCounts[cell.caption] >= minRowsForColumn && !row.cells.contains({cell.caption});
      Column column = isSharedCaption  ? Column{cell.caption}
                      : cell.hasName() ? Column{"", ++place}
                                       : notesColumn;
      while (row.cells.contains(column)) column = {"", ++place};
      cell.text = cell.crestColors + (isSharedCaption ? trim(cell.text + ' ' + cell.note) : wordsOf(cell));
      addCell(column, std::move(cell), row, table.columns);
    }
    row.key = keyLabel(entry.choices.empty() ? "" : entry.number);
    table.rows.push_back(std::move(row));
  }
  return table;
}

Style qualityStyle(const std::string& quality) {
  switch (quality[0]) {
    case 'S': return quality[1] == 'S' ? Style::GradeSS : Style::GradeS;
    case 'A': return Style::GradeA;
    case 'B': return Style::GradeB;
    case 'C': return Style::GradeC;
    default: return Style::GradeD;
  }
}

std::string styledCell(const Row& row, const Column& column) {
  const Cell& cell = row.cells.at(column);
  const std::string& text = cell.text;
  if (cell.kind == Cell::Kind::Quality) return styled(qualityStyle(text), text);
  if (cell.isPlayersClub) return styled(Style::Chosen, text);
  const bool isRanked = row.columns.front() == rankColumn && row.columns.size() > 1;
  if (column != row.columns[isRanked ? 1 : 0]) return text;
  return row.entry->choices.empty() ? text : styled(Style::Bold, text);
}

bool isNumericColumn(const Column& column, const std::vector<Row>& rows) {
  return column.hasCaption() && std::ranges::all_of(rows, [&](const Row& row) {
           const auto cell = row.cells.find(column);
           return cell == row.cells.end() ||
                  cell->second.text.find_first_of("0123456789-") != std::string::npos;
         });
}

std::string clickableRow(const Row& row, const std::string& line) {
  const std::vector<Choice>& choices = row.entry->choices;
  const auto rowChoice =
      choices.size() == 1
          ? choices.begin()
          : std::ranges::find_if(choices, [](const Choice& choice) { return choice.label.isEmpty(); });
  return rowChoice == choices.end() ? line : clickable(rowChoice->index, line);
}

std::string alignedRight(const std::string& text, size_t width) {
  return std::string(width - std::min(width, displayWidth(text)), ' ') + text;
}

size_t keyWidth(const Table& table) {
  size_t widest = 0;
  for (const Row& row : table.rows) widest = std::max(widest, displayWidth(row.key));
  return widest;
}

std::pair<std::string, Lines> linesOf(const Table& table, const char* separator) {
  std::map<Column, size_t> widths;
  std::set<Column> numericColumns;
  for (const Column& column : table.columns) {
    if (isNumericColumn(column, table.rows)) numericColumns.insert(column);
    widths[column] = displayWidth(column.caption);
    for (const Row& row : table.rows)
      if (const auto cell = row.cells.find(column); cell != row.cells.end())
        widths[column] = std::max(widths[column], displayWidth(cell->second.text));
  }
  const size_t keyColumns = keyWidth(table);
  const auto lineOf = [&](const std::string& key, const States& states, const auto& textIn) {
    std::string line;
    size_t end = 0;
    for (const Column& column : table.columns) {
      const std::string text = textIn(column);
      line =
          padded(line, end) + (numericColumns.contains(column) ? alignedRight(text, widths[column]) : text);
      end += widths[column] + std::string_view(separator).size();
      if (text.empty()) line = rtrim(line);
    }
    return alignedRight(key, keyColumns) + signOf(states) + line;
  };
  Lines lines;
  for (const Row& row : table.rows) {
    std::string line = lineOf(row.key, row.states, [&](const Column& column) {
      return row.cells.contains(column) ? styledCell(row, column) : "";
    });
    if (!row.buttons.empty()) line += columnGap + join(row.buttons, columnGap);
    lines.push_back(clickableRow(row, line));
  }
  if (std::ranges::none_of(table.columns, &Column::hasCaption)) return {"", lines};
  return {styled(Style::Caption, lineOf("", {}, std::mem_fn(&Column::caption))), lines};
}

std::vector<Lines> wrappedRows(const Table& table, size_t width) {
  const size_t keyColumns = keyWidth(table) + 1;
  const std::string margin(keyColumns, ' ');
  std::vector<Lines> all;
  for (const Row& row : table.rows) {
    Lines cells;
    size_t sentenceEnd = 0;
    for (const Column& column : row.columns) {
      cells.push_back(styledCell(row, column));
      if (row.cells.at(column).text.ends_with('.')) sentenceEnd = cells.size();
    }
    append(cells, row.buttons);
    Lines rowLines = wrappedItems(cells, width - keyColumns);
    // The facts after a sentence begin on a new line, where they are easy to find.
    if (rowLines.size() > 1 && cells.size() > sentenceEnd + 1) {
      const Lines facts(cells.begin() + static_cast<std::ptrdiff_t>(sentenceEnd), cells.end());
      cells.resize(sentenceEnd);
      rowLines = wrappedItems(cells, width - keyColumns);
      append(rowLines, wrappedItems(facts, width - keyColumns));
    }
    for (std::string& line : rowLines) line = margin + line;
    if (rowLines.empty()) continue;
    rowLines.front().replace(0, keyColumns, alignedRight(row.key, keyColumns - 1) + signOf(row.states));
    for (std::string& line : rowLines) line = clickableRow(row, line);
    all.push_back(std::move(rowLines));
  }
  return all;
}

Lines sideBySide(const std::string& captionLine, const Lines& rows, size_t width) {
  constexpr size_t gapWidth = 2;
  size_t widestRow = 1;
  for (const std::string& row : rows) widestRow = std::max(widestRow, displayWidth(row));
  // The last gap may be narrower.
  const size_t columns = std::max<size_t>(1, (width + gapWidth + 1) / (widestRow + gapWidth));
  const size_t height = (rows.size() + columns - 1) / columns;
  Lines lines(height);
  std::string repeatedCaptions;
  for (size_t i = 0; i < rows.size(); ++i) {
    const size_t from = std::min((widestRow + gapWidth) * (i / height), width - std::min(width, widestRow));
    lines[i % height] = padded(lines[i % height], from) + rows[i];
    if (i % height == 0) repeatedCaptions = padded(repeatedCaptions, from) + captionLine;
  }
  if (!captionLine.empty()) lines.insert(lines.begin(), repeatedCaptions);
  return lines;
}

}  // namespace

std::string withSign(const Cell& cell, Style textStyle) {
  const std::string name = nameIn(cell);
  return signOf(cell.states) + styled(textStyle, name) +
         styled(Style::Caption, wordsOf(cell).substr(name.size()));
}

std::string numberedText(const Choice& choice, const Cell& text) {
  return clickable(choice.index, keyLabel(choice.number, wordsOf(text)) +
                                     withSign(text, choice.isMainAction ? Style::Main : Style::Bold));
}

std::string numberedLabel(const Choice& choice) { return numberedText(choice, labelWithValue(choice)); }

std::vector<Lines> layOutRows(const std::vector<Entry>& rows, size_t width) {
  if (rows.empty()) return {};
  const Table table = tableOf(rows);
  auto [captionLine, lines] = linesOf(table, columnGap);
  if (!canFit(lines, width)) std::tie(captionLine, lines) = linesOf(table, " ");
  if (!canFit(lines, width)) return wrappedRows(tableOf(rows, false), width);
  std::vector<Lines> all;
  for (std::string& line : sideBySide(captionLine, lines, width)) all.push_back({std::move(line)});
  if (!captionLine.empty() && all.size() > 1) {  // the captions stay on the same sheet as the first row
    all[1].insert(all[1].begin(), all[0].front());
    all.erase(all.begin());
  }
  return all;
}

}  // namespace club::terminal
