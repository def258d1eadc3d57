#include "trial/ItemNumbers.h"

#include <algorithm>
#include <set>
#include <string>

#include "core/Tables.h"

namespace club {
namespace {

double highest(const Value& records, const char* id) {
  double found = 0;
  for (const Value& record : records.items()) found = std::max(found, record[id].num());
  for (const auto& [key, record] : records.entries()) found = std::max(found, record[id].num());
  return found;
}

// Gives a sticker or medal a new number. Also updates the sticker's skill, which refers to the number.
void renumber(const TrialClub& club, const NumberedItemKind& things, const Value& twin, const Value& skills) {
  const Value before = twin[things.id], sid = tables()["Paster"][twin["ptcid"].text()]["skill"];
  twin.set(things.id, nextItemNumber(club, things));
  for (const Value& skill : skills.items())
    if (skill.has("ptid") && skill["ptid"] == before && skill["sid"] == sid) skill.set("ptid", twin["ptid"]);
}

void tellApart(const TrialClub& club, const NumberedItemKind& things) {
  std::set<std::string> taken;
  const auto isTwin = [&](const Value& one) { return !taken.insert(one[things.id].text()).second; };
  for (const Value& card : club.player["cards"].items())
    for (const Value& worn : card[things.cardKey].items())
      if (isTwin(worn)) renumber(club, things, worn, card["skills"]);
  const Value bag = club.player[things.bagKey];
  for (const Value& one : bag.items())
    if (isTwin(one)) renumber(club, things, one, {});
  for (const auto& [key, one] : bag.clone().entries()) {  // medals are stored by number
    if (!isTwin(one)) continue;
    const Value twin = bag.take(key);
    renumber(club, things, twin, {});
    bag.set(twin[things.id].text(), twin);
  }
}

}  // namespace

Value nextItemNumber(const TrialClub& club, const NumberedItemKind& things) {
  const auto& [id, inBag, onCard] = things;
  const Value ids = club.modeState("ids");
  if (!ids.has(id)) {  // the club was saved before numbers were counted
    double last = highest(club.player[inBag], id);
    for (const Value& card : club.player["cards"].items()) last = std::max(last, highest(card[onCard], id));
    ids.set(id, last + 1);
  }
  const Value next = ids[id];
  ids.set(id, next.num() + 1);
  return next;
}

void renumberDuplicates(const TrialClub& club) {
  tellApart(club, numberedStickers);
  tellApart(club, numberedMedals);
}

}  // namespace club
