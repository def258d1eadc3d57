#include "terminal/Layout.h"

#include <algorithm>
#include <utility>

#include "libs/Text.h"
#include "terminal/Numbers.h"
#include "terminal/Rows.h"

namespace club::terminal {
namespace {

constexpr size_t barsShare = 3;  // they stay at the bottom while they leave two thirds of the window

// ---- Parts ----

bool hasChoice(const Entry& entry) { return !entry.choices.empty(); }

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

// Each with the lines that stay together: a heading with its first row
std::vector<Lines> linesOf(const Part& part, size_t width) {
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
  std::vector<Lines> all;
  for (std::string& line : lines) all.push_back({std::move(line)});
  std::vector<Lines> rows = linesOf(part.rows, width);
  if (!all.empty() && !rows.empty()) {
    rows.front().insert(rows.front().begin(), all.back().front());
    all.pop_back();
  }
  std::ranges::move(rows, std::back_inserter(all));
  return all;
}

Lines allLines(const std::vector<Part>& parts, size_t width) {
  Lines all;
  for (const Part& part : parts)
    for (Lines& lines : linesOf(part, width)) append(all, std::move(lines));
  return all;
}

// ---- Sheets ----

// What Enter would touch, or an arrow advises: he has it before him with all that it says, such as a price.
bool isWaitedFor(const Part& part) {
  const auto isNext = [](const Choice& choice) {
    return choice.leadsOn || choice.isPointedAt || choice.isAdvised;
  };
  return std::ranges::any_of(part.loose,
                             [&](const Entry& entry) { return std::ranges::any_of(entry.choices, isNext); });
}

// Behind all that lies within the first
auto endOfGroup(auto first, auto last) {
  return std::find_if(std::next(first), last, [&](const auto& next) { return next.depth <= first->depth; });
}

void beginWithWaitedFor(std::vector<Part>& parts) {
  auto others = parts.begin();
  for (auto part = others, end = part; part != parts.end(); part = end) {
    const bool isNext = isWaitedFor(*part);
    end = isNext ? endOfGroup(part, parts.end()) : std::next(part);
    if (isNext) others = std::rotate(others, part, end);
  }
}

struct Block {
  std::string heading;
  std::vector<Lines> lines;  // each stays together
  size_t size = 0, depth = 0;
};

std::vector<Block> blocksOf(const std::vector<Part>& parts, size_t width) {
  std::vector<Block> blocks;
  for (const Part& part : parts) {
    Block block{part.heading, linesOf(part, width), 0, part.depth};
    for (const Lines& lines : block.lines) block.size += lines.size();
    if (block.size > 0) blocks.push_back(std::move(block));
  }
  return blocks;
}

// To the front, with the parts within it; false if nothing fits
bool bringFitting(std::vector<Block>& blocks, size_t room) {
  for (auto first = blocks.begin(), end = first; first != blocks.end(); first = end) {
    end = endOfGroup(first, blocks.end());
    size_t size = 0;
    for (auto block = first; block != end; ++block) size += block->size;
    if (size > room) continue;
    std::rotate(blocks.begin(), first, end);
    return true;
  }
  return false;
}

// Lines that belong together stay so, and where there is hardly room for a part it begins on the next sheet. What still
// fits goes before it.
std::vector<Lines> sheetsOf(std::vector<Part> parts, size_t room, size_t width) {
  const size_t hardly = room / 4;
  beginWithWaitedFor(parts);
  std::vector<Lines> sheets(1);
  const auto left = [&] { return room - sheets.back().size(); };
  const auto canBegin = [&](const Block& block) {
    return block.size <= left() ||
           (block.lines.front().size() <= left() && (block.size > room || left() > hardly));
  };
  for (std::vector<Block> blocks = blocksOf(parts, width); !blocks.empty();) {
    if (!sheets.back().empty() && !canBegin(blocks.front()) && !bringFitting(blocks, left())) {
      sheets.emplace_back();
      continue;
    }
    const Block next = std::move(blocks.front());
    blocks.erase(blocks.begin());
    for (const Lines& lines : next.lines) {
      if (lines.size() > left() && !sheets.back().empty()) {
        sheets.emplace_back();
        const Lines heading = wrapped(ucfirst(next.heading) + " (more):", width);
        if (&lines != &next.lines.front() && !next.heading.empty() && heading.size() < room)
          sheets.back() = heading;
      }
      for (const std::string& line : lines) {
        if (left() == 0) sheets.emplace_back();
        sheets.back().push_back(line);
      }
    }
  }
  return sheets;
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
  const auto top = [&](size_t number, size_t count) {
    const std::string sheets = count > 1        ? format("%zu of %zu, n: next", number, count)
                               : page.hidesRows ? "n: next"
                                                : "";
    Lines heads{upperCase(page.title), page.score, sheets};
    std::erase(heads, "");
    Lines lines = flowing(heads, width);
    append(lines, allLines(page.tabs, width));
    return lines;
  };
  Lines lines = top(1, 1), body = allLines(page.body, width);
  size_t count = 1;
  if (lines.size() + body.size() + bars.size() > window.rows) {
    const size_t fixed = top(1, 2).size() + bars.size(), room = std::max(window.rows, fixed + 1) - fixed;
    std::vector<Lines> sheets = sheetsOf(page.body, room, width);
    count = sheets.size();
    const size_t shown = (sheet - 1) % count;
    lines = top(shown + 1, count);
    body = std::move(sheets[shown]);
  }
  append(lines, std::move(body));
  return {std::move(lines), std::move(bars), count};
}

size_t sheetWith(const Choice& choice, Page page, Window window, size_t shown) {
  constexpr const char* mark = "\u0332";  // takes no room
  for (Entry* entry : entriesOf(page))
    for (Choice& each : entry->choices)
      if (each.key == choice.key) (each.label.empty() ? entry->columns.front() : each.label) += mark;
  const size_t count = layOut(page, window).count, first = (shown - 1) % count;
  for (size_t i = first; i < first + count; ++i)
    if (join(layOut(page, window, i + 1).lines, "").find(mark) != std::string::npos) return i % count + 1;
  return first + 1;
}

std::string printed(Page page) {
  Numbers().give(page);
  const auto [lines, bars, count] = layOut(std::move(page), {.rows = 1000, .columns = 110});
  return join(lines, "\n") + '\n' + join(bars, "\n") + '\n';
}

}  // namespace club::terminal
