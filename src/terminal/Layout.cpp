#include "terminal/Layout.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "host/Controls.h"
#include "libs/Text.h"
#include "terminal/ChoiceNumbers.h"
#include "terminal/DisplayWidth.h"
#include "terminal/Drawings.h"
#include "terminal/Labels.h"
#include "terminal/Rows.h"
#include "terminal/Styles.h"

namespace club::terminal {
namespace {

constexpr size_t barsShare = 3;

// ---- Parts ----

bool hasChoice(const Entry& entry) { return !entry.choices.empty(); }

std::string wordsOf(const Entry& entry) {
  const Lines& texts = entry.columns;
  return texts.size() == 2 && looksNumeric(texts.back())
             ? styled(Style::Caption, texts.front()) + ' ' + texts.back()
             : join(texts, " ");
}

bool isLocked(const Entry& entry) {
  return !hasChoice(entry) && std::ranges::any_of(entry.columns, [](const std::string& text) {
    return text.find("(locked)") != text.npos;
  });
}

bool isSentence(const std::string& text) {
  constexpr size_t several = 4;
  return std::string_view(".!?\"").find(text.empty() ? ' ' : text.back()) != std::string_view::npos &&
         split(text, " ").size() >= several;
}

std::string looseText(const Entry& entry) {
  if (isLocked(entry)) return marked(join(entry.columns, " "), Style::Faint);
  if (entry.choices.size() == 1)
    return numberedText(entry.choices.front(),
                        trim(join(entry.columns, " ") + ' ' + entry.choices.front().label));
  Lines parts{wordsOf(entry)};
  for (const Choice& choice : entry.choices) parts.push_back(shown(choice));
  std::erase(parts, "");
  return join(parts, gap);
}

// "tempo, from patient to fast" becomes "tempo" and a slider between "patient" and "fast".
std::vector<std::string> knobOf(const Slider& slider, const std::string& words, size_t place) {
  constexpr double mostSteps = 12;
  const auto [from, to, step] = slider.range();
  const double steps = step > 0 ? std::min(mostSteps, (to - from) / step) : mostSteps;
  std::string line;
  for (double i = 0, at = std::round((slider.value() - from) / (to - from) * steps); i <= steps; ++i)
    line += i == at ? styled(Style::Chosen, "●") : "─";
  line = clickableDrawing(place, line);
  const size_t ends = words.find(", from "), other = words.find(" to ", ends);
  if (other == words.npos) return {words, "", line, Value(slider.value()).text()};
  constexpr size_t toFirst = std::string_view(", from ").size(), toOther = std::string_view(" to ").size();
  return {words.substr(0, ends),
          clickableDrawing(place, words.substr(ends + toFirst, other - ends - toFirst)), line,
          clickableDrawing(place, words.substr(other + toOther))};
}

bool takeControl(const Entry& entry, std::vector<Entry>& form) {
  if (entry.choices.size() != 1) return false;
  Entry row = entry;
  Choice& choice = row.choices.front();
  const std::string words = choice.label.substr(0, choice.label.find(": "));
  if (const auto* slider = dynamic_cast<const Slider*>(choice.view.get()))
    row.columns = knobOf(*slider, words, choice.place);
  else if (const auto* toggle = dynamic_cast<const Toggle*>(choice.view.get()))
    row.columns = {words, toggle->on() ? "(on)" : "(off)"};
  else
    return false;
  choice.label.clear();
  form.push_back(std::move(row));
  return true;
}

bool joinsCaptions(const std::string& heading, std::string& captions) {
  const std::string plain = withoutStyles(captions);
  const size_t room = std::min(plain.find_first_not_of(' '), plain.size()),
               needed = displayWidth(heading) + 1;
  if (room < needed) return false;
  captions = heading + styled(Style::Caption, plain.substr(needed - 1));
  return true;
}

void capitalise(Entry& entry, bool isFirst) {
  const std::string words = join(entry.columns, " ");
  const size_t firstWord = words.find(' ');
  if (hasChoice(entry) || words.empty() || looksNumeric(words)) return;
  if (isFirst || (firstWord != words.npos && firstWord > 1))
    entry.columns.front() = ucfirst(entry.columns.front());
}

std::vector<Lines> linesIn(const Part& part, size_t width) {
  Lines texts, ofMain, buttons, locked;
  bool isRead = false;
  std::vector<Entry> sliders, switches;
  if (!part.heading.empty()) texts.push_back(styled(Style::Heading, ucfirst(part.heading)));
  for (Entry entry : part.loose) {
    capitalise(entry, texts.empty());
    const bool isMain = hasChoice(entry) && entry.choices.front().isMainAction;
    isRead |= !hasChoice(entry) && isSentence(join(entry.columns, " "));
    const bool isSwitch = hasChoice(entry) && dynamic_cast<const Toggle*>(entry.choices.front().view.get());
    if (isMain)
      ofMain.insert(ofMain.begin(), looseText(entry));
    else if (!takeControl(entry, isSwitch ? switches : sliders))
      (hasChoice(entry)           ? buttons
       : entry.isMainActionDetail ? ofMain
       : isLocked(entry)          ? locked
                                  : texts)
          .push_back(looseText(entry));
  }
  const Lines below = switches.size() > 1 ? wrappedItems(std::exchange(buttons, {}), width) : Lines();
  Lines lines = wrappedItems(texts, width);
  append(lines, wrappedItems(ofMain, width));
  if (lines.size() < 2 && ofMain.empty() && !isRead) {
    std::ranges::move(buttons, std::back_inserter(texts));
    lines = wrappedItems(texts, width);
  } else {
    append(lines, wrappedItems(buttons, width));
  }
  append(lines, wrappedItems(locked, width));
  std::vector<Lines> all;
  for (std::string& line : lines) all.push_back({std::move(line)});
  for (const std::vector<Entry>* entries :
       std::initializer_list<const std::vector<Entry>*>{&sliders, &switches, &part.rows}) {
    std::vector<Lines> rows = linesOf(*entries, width);
    if (!all.empty() && !rows.empty()) {
      if (rows.front().size() > 1 && texts.size() == 1 &&
          joinsCaptions(all.back().back(), rows.front().front()))
        all.back().clear();
      rows.front().insert(rows.front().begin(), all.back().begin(), all.back().end());
      all.pop_back();
    }
    std::ranges::move(rows, std::back_inserter(all));
  }
  for (const std::string& line : below) all.push_back({line});
  return all;
}

std::vector<Lines> linesOf(Part part, size_t width) {
  constexpr size_t widest = 66;
  if (!part.isSpeech || !terminalFeatures.canMoveCursor) return linesIn(part, width);
  const std::string speaker = std::exchange(part.heading, "");
  const size_t box = std::min(width, widest);
  Lines said;
  for (Lines& lines : linesIn(part, box - frame)) append(said, std::move(lines));
  return {framed(said, speaker, box)};
}

Lines allLines(const std::vector<Part>& parts, size_t width) {
  Lines all;
  for (const Part& part : parts)
    for (Lines& lines : linesOf(part, width)) append(all, std::move(lines));
  return all;
}

// ---- Sheets ----

auto offers(bool (*isWanted)(const Choice&)) {
  return [=](const Part& part) {
    return std::ranges::any_of(
        part.loose, [=](const Entry& entry) { return std::ranges::any_of(entry.choices, isWanted); });
  };
}

bool isWaitedFor(const Choice& choice) {
  return choice.onlyContinues || choice.isTutorialTarget || choice.isRecommended;
}

auto endOfGroup(auto first, auto last) {
  return std::find_if(std::next(first), last, [&](const auto& next) { return next.depth <= first->depth; });
}

void bringForward(std::vector<Part>& parts, const auto& isWanted) {
  const auto part = std::ranges::find_if(parts, isWanted);
  if (part != parts.end()) std::rotate(parts.begin(), part, endOfGroup(part, parts.end()));
}

struct Block {
  std::string heading;
  std::vector<Lines> lines;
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

// Splits the page into sheets. If the next part doesn't fit on a sheet, a shorter part may fill the gap.
std::vector<Lines> sheetsOf(std::vector<Part> parts, size_t room, size_t width) {
  const size_t hardly = room / 4;
  bringForward(parts, offers(isWaitedFor));
  std::ranges::stable_partition(parts, [](const Part& part) { return !part.isLongList; });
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
        const Lines heading = wrapped(styled(Style::Heading, ucfirst(next.heading) + " (more)"), width);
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

bool isBalance(const Entry& entry) {
  if (entry.choices.size() != 1 || !entry.columns.empty()) return false;
  const Choice& choice = entry.choices.front();
  return !choice.figure.empty() && choice.label.ends_with(' ' + choice.figure);
}

std::string balance(const Choice& choice) {
  const std::string caption = choice.label.substr(0, choice.label.size() - choice.figure.size());
  return clickable(choice.place, styled(Style::Caption, caption) + choice.figure);
}

void eachInBars(const Page& page, const auto& tell) {
  for (const Part& bar : page.bars)
    for (const auto* entries : {&bar.loose, &bar.rows})
      for (const Entry& entry : *entries) tell(entry);
}

Lines asBar(Lines lines, size_t width) {
  for (std::string& line : lines) line = styled(Style::Bar, padded(line, width));
  return lines;
}

Lines barsOf(const Page& page, size_t width) {
  Lines things;
  eachInBars(page, [&](const Entry& entry) {
    if (hasChoice(entry) && !isBalance(entry)) things.push_back(looseText(entry));
  });
  if (!page.exits.empty())
    things.push_back(clickable(
        page.exits.front().place,
        styled(Style::Key, terminalFeatures.canMoveCursor ? "Esc" : "b") + ' ' + page.exits.front().label));
  return page.dialog ? wrappedItems(things, width) : asBar(wrappedItems(things, width), width);
}

Lines headOf(const Page& page, const std::string& sheets, size_t width) {
  Lines heads{styled(Style::Title, page.title.empty() ? "" : ' ' + toUpperCase(page.title) + ' '), page.score,
              sheets},
      stock;
  eachInBars(page, [&](const Entry& entry) {
    if (!hasChoice(entry)) heads.push_back(wordsOf(entry));
    if (isBalance(entry)) stock.push_back(balance(entry.choices.front()));
  });
  std::erase(heads, "");
  Lines lines = wrappedItems(heads, width);
  const std::string balances = join(stock, gap);
  if (displayWidth(balances) > width) {
    append(lines, wrappedItems(stock, width));
  } else if (!balances.empty()) {
    if (lines.empty() || displayWidth(lines.back()) + displayWidth(balances) + 2 > width)
      lines.emplace_back();
    lines.back() = padded(lines.back(), width - std::min(width, displayWidth(balances))) + balances;
  }
  return page.dialog ? lines : asBar(std::move(lines), width);
}

Lines apart(const std::vector<Part>& parts, size_t width, size_t room) {
  Lines together = allLines(parts, width), all;
  if (together.size() + parts.size() > room) return together;
  for (const Part& part : parts) {
    if (!all.empty() && part.depth == 0) all.emplace_back();
    append(all, allLines({part}, width));
  }
  return all;
}

Sheet sheetOf(Page page, Window window, size_t sheet) {
  const size_t width = window.columns;
  Lines bars = barsOf(page, width);
  if (bars.size() * barsShare > window.rows) {
    for (const Part& bar : page.bars) page.body.push_back({"", bar.loose, bar.rows});
    page.bars.clear();
    bars = barsOf(page, width);
  }
  bringForward(page.body, offers([](const Choice& choice) { return choice.isMainAction; }));
  bringForward(page.body, &Part::isMainActionSubject);
  bringForward(page.body, &Part::isSpeech);
  const auto top = [&](size_t number, size_t count) {
    const std::string next = terminalFeatures.canMoveCursor ? "" : "n: next";
    const std::string sheets = count > 1 ? format("%zu of %zu ", number, count) + next : "";
    Lines lines = headOf(page, sheets, width);
    append(lines, allLines(page.tabs, width));
    return lines;
  };
  const size_t bodyWidth = widthBesideDrawings(page, width);
  Lines lines = top(1, 1), body = allLines(page.body, bodyWidth);
  size_t count = 1;
  if (lines.size() + body.size() + bars.size() > window.rows) {
    const size_t fixed = top(1, 2).size() + bars.size(), room = std::max(window.rows, fixed + 1) - fixed;
    std::vector<Lines> sheets = sheetsOf(page.body, room, width);
    count = sheets.size();
    const size_t shown = (sheet - 1) % count;
    lines = top(shown + 1, count);
    body = std::move(sheets[shown]);
  } else {
    body = apart(page.body, bodyWidth, window.rows - lines.size() - bars.size());
  }
  append(lines, std::move(body));
  placeDrawings(page, {window.rows - std::min(window.rows, bars.size()), width}, lines);
  return {std::move(lines), std::move(bars), count};
}

// ---- Dialogs ----

constexpr size_t boxRows = 12, boxColumns = 50;
// Dialogs usually have one of these two widths, so that successive dialogs look alike.
constexpr size_t boxes[] = {42, 66};

void endWithWayOn(Page& page) {
  Part last;
  for (Part& part : page.body)
    std::erase_if(part.loose, [&](const Entry& entry) {
      const bool leadsOn =
          entry.columns.empty() && entry.choices.size() == 1 && entry.choices[0].onlyContinues;
      if (leadsOn) last.loose.push_back(entry);
      return leadsOn;
    });
  page.bars.push_back(std::move(last));
}

}  // namespace

bool isDialogBox(const Page& page, Window window) {
  return terminalFeatures.canMoveCursor && page.dialog && page.score.empty() && window.rows >= boxRows &&
         window.columns >= boxColumns;
}

Sheet layOut(Page page, Window window, size_t sheet) {
  for (Part& part : page.body)
    if (page.dialog && toLowerCase(part.heading) == toLowerCase(page.title)) part.heading.clear();
  if (!isDialogBox(page, window)) return sheetOf(std::move(page), window, sheet);
  const std::string title = ucfirst(std::exchange(page.title, ""));
  for (Part& part : page.body) part.isSpeech = false;
  endWithWayOn(page);
  const auto inside = [&](size_t width) {
    Sheet sheetInside = sheetOf(page, {window.rows - 2, width - frame}, sheet);
    append(sheetInside.lines, std::exchange(sheetInside.bars, {}));
    return sheetInside;
  };
  constexpr size_t fewLines = 6;
  for (const size_t width : boxes) {
    if (width > window.columns) break;
    const Sheet box = inside(width);
    if (box.count == 1 && (width != boxes[0] || box.lines.size() <= fewLines))
      return {framed(box.lines, title, width), {}, 1};
  }
  const Sheet box = inside(window.columns);
  return {framed(box.lines, title, window.columns), {}, box.count};
}

size_t sheetNumberFor(const Choice& choice, Page page, Window window, size_t currentSheet) {
  const std::vector<Choice> all = choicesOf(page);
  const auto index = static_cast<size_t>(std::ranges::find(all, choice.key, &Choice::key) - all.begin());
  const size_t count = layOut(page, window).count, first = (currentSheet - 1) % count;
  for (size_t i = first; i < first + count; ++i) {
    const auto [lines, bars, sheets] = layOut(page, window, i + 1);
    if (std::ranges::count(paint(lines).clickAreas, index, &ClickArea::place) > 0) return i % count + 1;
  }
  return first + 1;
}

std::string printed(Page page) {
  ChoiceNumbers().assign(page);
  const auto [lines, bars, count] = layOut(std::move(page), {.rows = 1000, .columns = 110});
  std::string all;
  for (const Lines& part : {lines, bars})
    for (const std::string& line : part) all += rtrim(withoutStyles(line)) + '\n';
  return all;
}

}  // namespace club::terminal
