#include <gmock/gmock.h>

#include "host/Controls.h"
#include "host/Ui.h"
#include "support/Client.h"

namespace club {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

struct Settings : View {
  Ui<InputField> name{this, "name"};
  Ui<InputField> password{this, "password", InputField::Password};
  Ui<Slider> volume{this, "volume", Size{300, 20}};
  Ui<Slider> quality{this, "quality", Range{0, 2, 1}};
  Ui<Toggle> video{this, "video"};
  std::vector<std::string> told;

  Settings() {
    name->onChange = [this](const std::string& text) { told.push_back("name " + text); };
    name->onEndEdit = [this](const std::string& text) { told.push_back("done " + text); };
    volume->onChange = [this](double value) { told.push_back("volume " + Value(value).text()); };
    volume->onRelease = [this] { told.push_back("released"); };
    quality->onChange = [this](double value) { told.push_back("quality " + Value(value).text()); };
    video->onChange = [this](bool on) { told.push_back(on ? "video on" : "video off"); };
  }
};

TEST(Controls, ReportOnlyChangesMadeByThePlayer) {
  Client c;
  const auto settings = c.open<Settings>();
  settings->name->set("Ann");
  settings->volume->set(0.25);
  settings->video->set(true);
  EXPECT_THAT(settings->told, ElementsAre());
  c.type("name", "Bea");
  c.type("name", "Bea");
  c.slide("volume", 0.5);
  c.tap("video");
  EXPECT_THAT(std::exchange(settings->told, {}),
              ElementsAre("name Bea", "done Bea", "done Bea", "volume 0.5", "released", "video off"));
  c.slide("volume", 7);
  EXPECT_EQ(settings->volume->value(), 1);
}

TEST(Slider, SmallDragMovementsAddUpToAStep) {
  Client c;
  const auto settings = c.open<Settings>();
  c.drag("quality", {60, 0}, 6);  // the slider is 100 wide and has two steps
  EXPECT_THAT(settings->told, ElementsAre("quality 1"));
  c.drag("quality", {-20, 0});
  EXPECT_EQ(settings->quality->value(), 1);
}

TEST(Controls, IgnoreInputWhileDisabledOrCovered) {
  Client c;
  const auto settings = c.open<Settings>();
  settings->name->enabled = settings->volume->enabled = false;
  EXPECT_THROW(c.type("name", "Bea"), std::runtime_error);
  c.slide("volume", 0.5);
  settings->name->enabled = true;
  const auto cover = c.open<Node>();
  cover->canvas = std::make_unique<Canvas>(Canvas{.order = 1, .blocksTouchesBelow = true});
  EXPECT_THROW(c.type("name", "Bea"), std::runtime_error);
  EXPECT_THAT(settings->told, ElementsAre());
}

TEST(InputField, LimitsItsLengthInCharactersNotBytes) {
  Client c;
  struct Letter : View {
    Ui<InputField> words{this, "words", InputField::Plain, 3};
  };
  const auto letter = c.open<Letter>();
  c.type("words", "中éa!");
  EXPECT_EQ(letter->words->text(), "中éa");
}

TEST(InputField, PrintsPasswordsAsAsterisks) {
  Client c;
  c.open<Settings>();
  c.type("password", "sesame");
  EXPECT_THAT(c.tree(), AllOf(HasSubstr("password InputField \"***\""), Not(HasSubstr("sesame"))));
}

}  // namespace
}  // namespace club
