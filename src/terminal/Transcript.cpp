#include "terminal/Transcript.h"

#include <algorithm>
#include <cctype>
#include <regex>
#include <utility>

#include "host/Time.h"
#include "libs/Text.h"

namespace club::terminal {
namespace {

bool isMatchRunning() { return canPauseMatch() && !isDialogOverMatch(); }

Lines plainLines(const Lines& styledLines) {
  Lines lines;
  for (const std::string& line : styledLines)
    if (std::string plainLine = rtrim(withoutStyles(line)); !plainLine.empty())
      lines.push_back(std::move(plainLine));
  return lines;
}

std::string withoutDigits(std::string line) {
  std::erase_if(line, [](unsigned char c) { return std::isdigit(c); });
  return line;
}

std::string withoutTimes(const std::string& line) {
  static const std::regex time("[0-9]+(:[0-9]{2})+");
  return std::regex_replace(line, time, "");
}

}  // namespace

double Transcript::now() { return hostTime().realTime; }

void Transcript::onInput() {
  inputAt_ = now();
  isAfterPrompt_ = false;  // the terminal has begun a new line
  // If the next command has the same answer, the player must hear the answer again.
  for (const std::string& line : wrapped(message_, page_.view.window().columns))
    std::erase(writtenLines_, line);
  mustShowEffect_ = isMatchRunning() && written_.decision.empty();
}

Transcript::Moment Transcript::currentMoment() const {
  const PageView& view = page_.view;
  Moment moment{view.page().title, view.page().dialog, view.sheetNumber()};
  if (const auto* const match = match::MatchScene::current()) moment.goalCount = goalCountOf(*match);
  if (!isMatchRunning()) return moment;
  for (const Choice& choice : view.choices())
    if (needsAnswerInMatch(choice)) moment.decision += choice.key + ' ';
  return moment;
}

std::string Transcript::newText(const std::string& prompt) {
  const Moment moment = currentMoment();
  const bool isOpenPlay = isMatchRunning() && moment.decision.empty(),
             needsPage =
                 moment.needsPageAfter(written_) || (mustShowEffect_ && now() >= inputAt_ + 2 * settlingTime);
  if (isOpenPlay) written_.decision.clear();
  if (isOpenPlay && !needsPage) return checkedAt_ = now(), write(newCommentary(), "");
  const Lines lines = plainLines(page_.view.lines());
  if (!hasSettled(isOpenPlay ? Lines() : lines) || (!needsPage && !canInterrupt())) return "";
  Lines news = needsPage ? lines : changedLines(lines);
  written_ = moment, writtenLines_ = lines;
  commentary_ = page_.view.page().commentary, message_ = page_.messages.text();
  mustShowEffect_ = false;
  if (!news.empty() && news == lines) news.insert(news.begin(), "");
  return write(news, isOpenPlay ? "" : prompt);
}

// A new page changes for a few frames, and longer if it has no choices yet. Some pages never stop changing, so the
// transcript doesn't wait for ever.
bool Transcript::hasSettled(const Lines& lines) {
  if (lines != lastLines_) lastLines_ = lines, changedAt_ = now();
  const bool hasChoices = !page_.view.choices().empty(),
             isQuiet = hasChoices && now() >= changedAt_ + settlingTime;
  if (!isQuiet && now() < checkedAt_ + (hasChoices ? readingTime : fillingTime)) return false;
  checkedAt_ = now();
  return true;
}

// Returns the whole page if the changed lines would be unclear on their own.
Lines Transcript::changedLines(const Lines& lines) const {
  // A different time is only a countdown. So is any other number, unless the player has done something.
  const auto meaning = [&](const std::string& line) {
    return isAnswer() ? withoutTimes(line) : withoutDigits(line);
  };
  Lines changed = lines;
  std::erase_if(changed, [&](const std::string& line) {
    return std::ranges::count(writtenLines_, meaning(line), meaning) > 0;
  });
  constexpr size_t minPartOfPage = 4;
  return changed.size() * minPartOfPage > lines.size() ? lines : changed;
}

Lines Transcript::newCommentary() {
  Lines news;
  const size_t width = page_.view.window().columns;
  const std::string &commentary = page_.view.page().commentary, message = page_.messages.text();
  if (std::exchange(commentary_, commentary) != commentary) append(news, wrapped(commentary, width));
  if (message_.find(message) == message_.npos) append(news, wrapped(message, width));
  message_ = message;
  std::erase(news, "");
  return news;
}

std::string Transcript::write(const Lines& lines, const std::string& prompt) {
  // Without an answer, the game would seem to hang.
  const bool needsPrompt = !isAfterPrompt_ && !prompt.empty() && now() >= inputAt_ + 2 * settlingTime;
  if (lines.empty() && !needsPrompt) return "";
  writtenAt_ = now();
  return (std::exchange(isAfterPrompt_, !prompt.empty()) ? "\n" : "") + join(lines, "\n") + '\n' + prompt;
}

}  // namespace club::terminal
