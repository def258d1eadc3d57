// Questions for the training base's quiz. The first answer is the correct one. The server changes the order.
#pragma once

#include <array>
#include <string_view>

namespace club {

struct QuizQuestion {
  std::string_view text;
  std::array<std::string_view, 4> answers;
};

inline constexpr QuizQuestion quizQuestions[] = {
    {"How many players may a side have on the pitch?", {"Eleven", "Ten", "Twelve", "Nine"}},
    {"From how far is a penalty taken?", {"11 m", "9 m", "16 m", "18 m"}},
    {"How long is a match without extra time?", {"90 minutes", "80 minutes", "100 minutes", "60 minutes"}},
    {"How high is the crossbar?", {"2.44 m", "2.10 m", "2.80 m", "3.05 m"}},
    {"How wide is a goal?", {"7.32 m", "5.50 m", "6.80 m", "9.15 m"}},
    {"How far from a free kick must the wall stand?", {"9.15 m", "7.32 m", "5 m", "11 m"}},
    {"What follows when a player gets a second yellow card?",
     {"A red card", "A third one", "A penalty", "A break of ten minutes"}},
    {"Who may touch the ball with his hands in play?", {"The goalkeeper", "The captain", "Nobody"}},
    {"From which of these can nobody be offside?", {"A throw-in", "A free kick", "A long pass", "A header"}},
    {"What does the referee give when a defender puts the ball over his own goal line?",
     {"A corner", "A goal kick", "A throw-in", "A drop ball"}},
    {"How long is each half of extra time?", {"15 minutes", "10 minutes", "20 minutes", "5 minutes"}},
    {"How many kicks has each side in a shoot-out before it goes on kick by kick?",
     {"Five", "Three", "Seven", "Eleven"}},
    {"Three goals by one player in a match are called...",
     {"a hat-trick", "a clean sheet", "a treble pass", "a one-two"}},
    {"When has a goalkeeper kept a clean sheet?",
     {"He let in no goal", "He saved a penalty", "He got no card", "He played all matches"}},
    {"How must a throw-in be taken?",
     {"With both hands from behind the head", "With one hand", "From the chest"}},
    {"What is a nutmeg?",
     {"The ball goes between somebody's legs", "A header at the far post", "A foul from behind"}},
    {"The whole ball is on the goal line. Is it a goal?",
     {"No, it has to be over it", "Yes", "Only from a header"}},
    {"How do players pass a one-two?",
     {"One passes, runs on and gets the ball back", "Two shoot at once", "One passes twice to himself"}},
    {"What does a sweeper do?",
     {"He covers behind the defenders", "He takes all corners", "He plays on the left wing"}},
    {"Which foul can bring a penalty?",
     {"A trip in his own penalty area", "A trip at the halfway line", "A foul throw"}},
};

}  // namespace club
