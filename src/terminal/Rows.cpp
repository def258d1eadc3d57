#include "terminal/Rows.h"

#include <algorithm>
#include <map>
#include <set>
#include <tuple>
#include <utility>

#include "libs/Text.h"
#include "terminal/DisplayWidth.h"
#include "terminal/Labels.h"
#include "terminal/Styles.h"

namespace club::terminal {
namespace {

// ---- Marks ----

struct Mark {
  std::string_view words, sign;
  Style look;
};
constexpr Mark marks[] = {
    {"(next step)", "▸", Style::Waits}, {"(suggested)", "▸", Style::Waits}, {"(chosen)", "●", Style::Chosen},
    {"(on)", "■", Style::Chosen},       {"(off)", "□", Style::Faint},       {"(!)", "!", Style::Waits},
    {"(new)", "!", Style::Waits},       {"(locked)", "×", Style::Faint},    {"(done)", "✓", Style::Done},
    {"(collected)", "✓", Style::Done},  {"(reached)", "✓", Style::Done},    {"(yours)", "✓", Style::Done}};

const Mark* takeMark(std::string& words) {
  const Mark* taken = nullptr;
  for (const Mark& each : marks) {
    const size_t at = words.find(each.words);
    if (at == words.npos) continue;
    words = trim(rtrim(words.substr(0, at)) + words.substr(at + each.words.size()));
    if (!taken) taken = &each;
  }
  return taken;
}

const Mark* stronger(const Mark* one, const Mark* other) {
  return one && (!other || one < other) ? one : other;
}

std::string signOf(const Mark* mark) { return mark ? styled(mark->look, std::string(mark->sign)) : " "; }

// ---- Columns ----

constexpr const char* rank = "rank";

struct Cell {
  std::string caption, text;
};

// Reads "points 12" as 12 in the column "points".
Cell cellOf(const std::string& text, const Entry& entry) {
  constexpr std::string_view level = "Lv.";
  if (text.starts_with(level) && isAllDigits(text.substr(level.size())))
    return {"level", text.substr(level.size())};
  for (const std::string_view ranked : {"Rank ", "Ranks "})
    if (text.starts_with(ranked) && isAllDigits(text.substr(ranked.size(), 1)))
      return {rank, text.substr(ranked.size())};
  if (const auto crest = entry.crestColorsByClub.find(text); crest != entry.crestColorsByClub.end())
    return {"", crest->second + text};
  const auto label = entry.labels.find(text);
  if (label == entry.labels.end()) return {"", text};
  return {text.substr(0, label->second), text.substr(label->second + 1)};
}

struct Row {
  const Entry* entry;
  std::string key;
  const Mark* mark = nullptr;
  std::map<std::string, std::string> cells{};
  std::vector<std::string> names{};
  Lines buttons{};
};

struct Table {
  std::vector<Row> rows;
  std::vector<std::string> columns;
};

std::string numberOf(const Entry& row) {
  const std::string number = row.choices.empty() ? "" : row.choices.front().number;
  if (row.choices.size() == 1) return number;
  return number.substr(0, number.find_last_not_of("abcdefghijklmnopqrstuvwxyz") + 1);
}

bool haveSameButtons(const std::vector<Entry>& rows) {
  constexpr size_t several = 3;
  const auto first = std::ranges::find_if_not(rows, &std::vector<Choice>::empty, &Entry::choices);
  return rows.size() >= several && first != rows.end() && std::ranges::all_of(rows, [&](const Entry& row) {
           return row.choices.empty() ||
                  (!row.columns.empty() &&
                   std::ranges::equal(row.choices, first->choices, {}, &Choice::label, &Choice::label));
         });
}

Lines readRow(Row& row, bool haveSameWords) {
  Lines texts = row.entry->columns;
  const std::vector<Choice>& choices = row.entry->choices;
  for (const Choice& choice : choices) {
    if (choice.label.empty() || haveSameWords) continue;
    if (choices.size() == 1 && std::ranges::all_of(texts, isStatusLabel))
      texts.insert(texts.begin(), choice.label);
    else
      row.buttons.push_back(choices.size() == 1 ? ltrim(marked(choice.label, Style::Words)) : shown(choice));
  }
  for (std::string& text : texts) row.mark = stronger(row.mark, takeMark(text));
  std::erase(texts, "");
  return texts;
}

void addCell(const std::string& column, const std::string& text, Row& row,
             std::vector<std::string>& columns) {
  if (std::ranges::count(columns, column) == 0) {
    const auto last = std::ranges::find_if(columns.rbegin(), columns.rend(), [&](const std::string& each) {
      return each == rank || each == (row.names.empty() ? "" : row.names.back());
    });
    columns.insert(column == rank ? columns.begin() : last.base(), column);
  }
  row.cells[column] = text;
  row.names.insert(column == rank ? row.names.begin() : row.names.end(), column);
}

Table tableOf(const std::vector<Entry>& rows, bool hasHead = true) {
  constexpr size_t several = 3;
  std::map<std::string, size_t> captions;
  for (const Entry& row : rows)
    for (const std::string& text : row.columns)
      ++captions[row.columns.size() > 1 ? cellOf(text, row).caption : ""];
  captions.erase("");
  if (!hasHead) captions.clear();
  Table table;
  const bool areSame = hasHead && haveSameButtons(rows);
  for (const Entry& entry : rows) {
    Row row{&entry, ""};
    size_t plain = 0;
    for (const std::string& text : readRow(row, areSame)) {
      const auto [caption, figure] = cellOf(text, entry);
      const bool isCounted = captions[caption] >= several && !row.cells.contains(caption);
      std::string column = isCounted ? caption : isStatusLabel(text) ? "(" : '#' + std::to_string(plain++);
      while (row.cells.contains(column)) column = '#' + std::to_string(plain++);
      addCell(column, isCounted || caption.empty() ? figure : text, row, table.columns);
    }
    if (areSame && entry.choices.size() > 1)
      for (const Choice& choice : entry.choices)
        if (!choice.label.empty())
          addCell(choice.label, clickable(choice.place, keyLabel(choice.number)), row, table.columns);
    row.key = keyLabel(numberOf(entry), row.names.empty() ? "" : row.cells[row.names.front()]);
    table.rows.push_back(std::move(row));
  }
  return table;
}

bool isQuality(const std::string& text) {
  const size_t letters = std::min(text.find('+'), text.size());
  return !text.empty() && std::string_view("ABCDS").find(text[0]) != std::string_view::npos &&
         text.substr(0, letters) == std::string(letters, text[0]) && letters + 1 >= text.size();
}

Style lookOf(const std::string& quality) {
  switch (quality[0]) {
    case 'S': return quality[1] == 'S' ? Style::Waits : Style::Gold;
    case 'A': return Style::Purple;
    case 'B': return Style::Key;
    case 'C': return Style::Done;
    default: return Style::Caption;
  }
}

std::string painted(const Row& row, const std::string& column) {
  const std::string& text = row.cells.at(column);
  if (isQuality(text)) return styled(lookOf(text), text);
  if (!row.entry->ownClubName.empty() && text.ends_with(row.entry->ownClubName))
    return styled(Style::Chosen, text);
  const bool isRanked = row.names.front() == rank && row.names.size() > 1;
  if (column != row.names[isRanked ? 1 : 0]) return text;
  const auto quality =
      std::ranges::find_if(row.cells, [](const auto& cell) { return isQuality(cell.second); });
  const std::string name = quality == row.cells.end() ? text : styled(lookOf(quality->second), text);
  return row.entry->choices.empty() ? name : styled(Style::Words, name);
}

bool isCaption(const std::string& column) { return column[0] != '#' && column[0] != '('; }

bool holdsFigures(const std::string& column, const std::vector<Row>& rows) {
  return isCaption(column) && std::ranges::all_of(rows, [&](const Row& row) {
           const auto cell = row.cells.find(column);
           return cell == row.cells.end() || cell->second.find_first_of("0123456789-") != std::string::npos;
         });
}

std::string whole(const Row& row, const std::string& line) {
  const std::vector<Choice>& choices = row.entry->choices;
  const auto own =
      choices.size() == 1 ? choices.begin() : std::ranges::find(choices, std::string(), &Choice::label);
  return own == choices.end() ? line : clickable(own->place, line);
}

std::string toRight(const std::string& text, size_t width) {
  return std::string(width - std::min(width, displayWidth(text)), ' ') + text;
}

size_t widthOfKeys(const Table& table) {
  size_t widest = 0;
  for (const Row& row : table.rows) widest = std::max(widest, displayWidth(row.key));
  return widest;
}

std::pair<std::string, Lines> linesOf(const Table& table, const char* between) {
  std::map<std::string, size_t> widths;
  std::set<std::string> figures;
  for (const std::string& column : table.columns) {
    if (holdsFigures(column, table.rows)) figures.insert(column);
    widths[column] = isCaption(column) ? displayWidth(column) : 0;
    for (const Row& row : table.rows)
      if (const auto cell = row.cells.find(column); cell != row.cells.end())
        widths[column] = std::max(widths[column], displayWidth(cell->second));
  }
  const size_t keys = widthOfKeys(table);
  const auto lineOf = [&](const std::string& key, const Mark* mark, const auto& cellOf) {
    std::string line;
    size_t end = 0;
    for (const std::string& column : table.columns) {
      const std::string text = cellOf(column);
      line = padded(line, end) + (figures.contains(column) ? toRight(text, widths[column]) : text);
      end += widths[column] + std::string_view(between).size();
      if (text.empty()) line = rtrim(line);
    }
    return toRight(key, keys) + signOf(mark) + line;
  };
  Lines lines;
  for (const Row& row : table.rows) {
    std::string line = lineOf(row.key, row.mark, [&](const std::string& column) {
      return row.cells.contains(column) ? painted(row, column) : "";
    });
    if (!row.buttons.empty()) line += gap + join(row.buttons, gap);
    lines.push_back(whole(row, line));
  }
  if (std::ranges::none_of(table.columns, isCaption)) return {"", lines};
  return {
      styled(Style::Caption,
             lineOf("", nullptr, [](const std::string& column) { return isCaption(column) ? column : ""; })),
      lines};
}

std::vector<Lines> longRows(const Table& table, size_t width) {
  const size_t keys = widthOfKeys(table) + 1;
  const std::string margin(keys, ' ');
  std::vector<Lines> all;
  for (const Row& row : table.rows) {
    Lines cells;
    for (const std::string& name : row.names) cells.push_back(painted(row, name));
    append(cells, row.buttons);
    Lines own = wrappedItems(cells, width - keys);
    for (std::string& line : own) line = margin + line;
    if (own.empty()) continue;
    own.front().replace(0, keys, toRight(row.key, keys - 1) + signOf(row.mark));
    for (std::string& line : own) line = whole(row, line);
    all.push_back(std::move(own));
  }
  return all;
}

Lines beside(const std::string& head, const Lines& rows, size_t width) {
  constexpr size_t between = 2;
  size_t longest = 1;
  for (const std::string& row : rows) longest = std::max(longest, displayWidth(row));
  const size_t columns = std::max<size_t>(1, (width + between) / (longest + between));
  const size_t height = (rows.size() + columns - 1) / columns;
  Lines lines(height);
  std::string heads;
  for (size_t i = 0; i < rows.size(); ++i) {
    const size_t from = (longest + between) * (i / height);
    lines[i % height] = padded(lines[i % height], from) + rows[i];
    if (i % height == 0) heads = padded(heads, from) + head;
  }
  if (!head.empty()) lines.insert(lines.begin(), heads);
  return lines;
}

}  // namespace

std::string marked(std::string words, Style look) {
  const std::string sign = signOf(takeMark(words));
  const size_t note = std::min(words.find(" ("), words.size());
  return sign + styled(look, words.substr(0, note)) + styled(Style::Caption, words.substr(note));
}

std::string numberedText(const Choice& choice, const std::string& words) {
  return clickable(choice.place, keyLabel(choice.number, words) +
                                     marked(words, choice.isMainAction ? Style::Main : Style::Words));
}

std::string shown(const Choice& choice) { return numberedText(choice, choice.label); }

std::vector<Lines> linesOf(const std::vector<Entry>& rows, size_t width) {
  if (rows.empty()) return {};
  const Table table = tableOf(rows);
  auto [head, lines] = linesOf(table, gap);
  if (!fit(lines, width)) std::tie(head, lines) = linesOf(table, " ");
  if (!fit(lines, width)) return longRows(tableOf(rows, false), width);
  std::vector<Lines> all;
  for (std::string& line : beside(head, lines, width)) all.push_back({std::move(line)});
  if (!head.empty() && all.size() > 1) {
    all[1].insert(all[1].begin(), all[0].front());
    all.erase(all.begin());
  }
  return all;
}

}  // namespace club::terminal
