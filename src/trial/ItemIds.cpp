#include "trial/ItemIds.h"

#include <algorithm>
#include <set>
#include <string>

#include "core/Tables.h"

namespace club {
namespace {

// An account's stickers are a list, and its medals are a record by id.
double highestId(const Value& records, const char* id) {
  double highest = 0;
  for (const Value& record : records.items()) highest = std::max(highest, record[id].num());
  for (const auto& [key, record] : records.entries()) highest = std::max(highest, record[id].num());
  return highest;
}

// If a skill comes from a sticker, its `ptid` is the sticker's id.
void replaceId(const TrialClub& club, const ItemStorageKeys& fields, const Value& duplicate,
               const Value& skills) {
  const Value oldId = duplicate[fields.idKey], sid = tables()["Paster"][duplicate["ptcid"].text()]["skill"];
  duplicate.set(fields.idKey, allocateItemId(club, fields));
  for (const Value& skill : skills.items())
    if (skill.has("ptid") && skill["ptid"] == oldId && skill["sid"] == sid)
      skill.set("ptid", duplicate["ptid"]);
}

void replaceDuplicates(const TrialClub& club, const ItemStorageKeys& fields) {
  std::set<std::string> takenIds;
  const auto isDuplicate = [&](const Value& item) {
    return !takenIds.insert(item[fields.idKey].text()).second;
  };
  for (const Value& card : club.player["cards"].items())
    for (const Value& item : card[fields.cardKey].items())
      if (isDuplicate(item)) replaceId(club, fields, item, card["skills"]);
  const Value bag = club.player[fields.bagKey];
  for (const Value& item : bag.items())
    if (isDuplicate(item)) replaceId(club, fields, item, {});
  for (const auto& [key, item] : bag.clone().entries()) {
    if (!isDuplicate(item)) continue;
    const Value duplicate = bag.take(key);
    replaceId(club, fields, duplicate, {});
    bag.set(duplicate[fields.idKey].text(), duplicate);
  }
}

}  // namespace

Value allocateItemId(const TrialClub& club, const ItemStorageKeys& fields) {
  const auto& [idKey, bagKey, cardKey] = fields;
  const Value ids = club.modeState("ids");
  if (!ids.has(idKey)) {  // the first new id must be higher than all existing ones
    double last = highestId(club.player[bagKey], idKey);
    for (const Value& card : club.player["cards"].items())
      last = std::max(last, highestId(card[cardKey], idKey));
    ids.set(idKey, last + 1);
  }
  const Value nextId = ids[idKey];
  ids.set(idKey, nextId.num() + 1);
  return nextId;
}

void replaceDuplicateIds(const TrialClub& club) {
  replaceDuplicates(club, stickerStorageKeys);
  replaceDuplicates(club, medalStorageKeys);
}

}  // namespace club
