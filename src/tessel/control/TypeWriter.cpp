#include "tessel/control/TypeWriter.h"

#include "host/Graphics.h"
#include "libs/Text.h"
#include "tessel/Sounds.h"

namespace club {
namespace {

constexpr double stepsPerTick = 3;

Task<> tick(double letterPause) {
  while (true) {
    UISoundManager::play("Match/matchLoading", 1);
    co_await seconds(stepsPerTick * letterPause);
  }
}

void show(const TypeWriterElement& element) {
  if (const auto text = std::dynamic_pointer_cast<Text>(element.object)) {
    text->set(element.content);
  } else if (const auto image = std::dynamic_pointer_cast<Image>(element.object)) {
    image->sprite = element.content;
    image->enabled = true;
  } else {
    element.object->show();
  }
}

Task<> reveal(TypeWriterElement element, double letterPause) {
  std::vector<std::string> steps{element.content};
  if (std::dynamic_pointer_cast<Text>(element.object)) steps = splitCharacter(element.content);
  element.content.clear();
  for (const std::string& step : steps) {
    element.content += step;
    show(element);
    co_await seconds(letterPause);
  }
}

}  // namespace

Task<> revealLine(TypeWriterLine line, double letterPause) {
  // Stops the ticking sound even if `revealLine` is stopped early
  struct Ticking {
    TaskHandle task;
    ~Ticking() { task.stop(); }
  } ticking{launch(tick(letterPause))};
  for (const TypeWriterElement& element : line) co_await reveal(element, letterPause);
}

Task<> revealLines(std::vector<TypeWriterLine> lines, double letterPause, double linePause) {
  for (size_t i = 0; i < lines.size(); ++i) {
    if (i > 0) co_await seconds(linePause);
    co_await revealLine(lines[i], letterPause);
  }
}

void showAllLines(const std::vector<TypeWriterLine>& lines) {
  for (const TypeWriterLine& line : lines)
    for (const TypeWriterElement& element : line) show(element);
}

}  // namespace club
