// The inbox, and a code that the player can enter for a gift
#include <algorithm>

#include "libs/Durations.h"
#include "libs/Text.h"
#include "trial/Serve.h"
#include "trial/mail/Mail.h"

namespace club {
namespace {

constexpr double mailLifetime = 7 * secondsPerDay, readMailLifetime = 3 * secondsPerDay;

Value newMail(const Value& title, const Value& desc, const Value& contents = {}, const Value& addType = {}) {
  return {{"type", 1}, {"title", title},       {"desc", desc},
          {"read", 0}, {"contents", contents}, {"addType", addType}};
}

bool isExpired(const Value& mail, double now) {
  const bool isWaiting = mail.has("contents") && !mail["read"].isTruthy();
  return !isWaiting && mail["overtime"].num() <= now;
}

void add(const Value& inbox, const Value& mail, double now) {
  double last = 0;
  for (const Value& oldMail : inbox.items()) last = std::max(last, oldMail["mid"].num());
  std::erase_if(inbox.mutableElements(), [now](const Value& oldMail) { return isExpired(oldMail, now); });
  mail.set("mid", last + 1);
  mail.set("starttime", now);
  mail.set("overtime", now + mailLifetime);
  inbox.push(mail);
}

Value firstMails(double now) {
  const Value mails = Value::list(
      {newMail("Welcome to the League", "The league wishes your club a long and merry life."),
       newMail("From the Sponsors", "We liked what we saw. Here is something for the next season.",
               {{"m", 50'000}, {"d", 20}}, "jump"),
       newMail("The Groundsman's Find", "This lay under the stand. Perhaps the team can use it.",
               {{"item", makeItemList(2, 3)}, {"d", 10}})});
  const Value inbox = Value::list();
  for (const Value& mail : mails.items()) add(inbox, mail, now);
  return inbox;
}

Value inboxOf(const TrialClub& club) {
  const Value inbox = club.modeState("mail");
  if (!inbox.has("list")) inbox.set("list", firstMails(club.now()));
  return inbox["list"];
}

Value mailsOf(const TrialClub& club) {
  const Value mails = Value::list();
  for (const Value& mail : inboxOf(club).items())
    if (!isExpired(mail, club.now())) mails.push(mail);
  return mails;
}

Value collect(const TrialClub& club, const Value& mail) {
  if (mail["read"].isTruthy()) throw Refused{"You have already collected this."};
  mail.set("read", 1);
  mail.set("overtime", club.now() + readMailLifetime);
  return {{"mid", mail["mid"]},
          {"contents", club.give(mail.has("contents") ? mail["contents"] : Value::record())}};
}

void redeem(const TrialClub& club, const Value& code) {
  if (toUpperCase(code.text()) != giftCode) throw Refused{"This code isn't valid."};
  const Value inbox = club.modeState("mail"), mails = inboxOf(club);
  if (inbox["redeemed"].isTruthy()) throw Refused{"You have already used this code."};
  inbox.set("redeemed", true);
  const Value gift =
      newMail("Your Gift", "You had the right code. Here is your gift.", {{"m", 100'000}, {"d", 50}});
  add(mails, gift, club.now());
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("activationCode/exchange", [=](const Value& body) -> Value {
    redeem(club, body["code"]);
    return {};
  });
  server.counter("email", [=]() -> Value {
    return std::ranges::count_if(mailsOf(club).elements(),
                                 [](const Value& mail) { return !mail["read"].isTruthy(); });
  });
  server.on("mail/", [=](const Value&) {
    const Value list = mailsOf(club).clone();
    for (const Value& mail : list.items())
      if (mail["read"].isTruthy()) mail.set("lasttime", mail["overtime"].num() - club.now());
    return list;
  });
  server.on("mail/collect", [=](const Value& body) {
    for (const Value& mail : mailsOf(club).items())
      if (mail["mid"].text() == body["mid"].text()) return collect(club, mail);
    throw Refused{"This message no longer exists."};
  });
  server.on("mail/collectAll", [=](const Value&) {
    const Value collected = Value::list();
    for (const Value& mail : mailsOf(club).items())
      if (!mail["read"].isTruthy()) collected.push(collect(club, mail));
    return collected;
  });
});

}  // namespace

void sendMail(const TrialClub& club, const std::string& title, const std::string& text,
              const Value& contents) {
  add(inboxOf(club), newMail(title, text, contents), club.now());
}

}  // namespace club
