#include "game/account/Stock.h"

#include "game/account/Records.h"

namespace club {

void CountStock::setNum(const Value& recordId, const Value& num) const {
  const std::string name = recordId.text();
  const auto count = num.optionalNumber();
  if (name.empty() || !count) return;
  if (*count <= 0 && !keepsEmptyEntries)
    getMap().take(name);
  else if (const Value existing = getData(recordId); existing.isRecord())
    existing.set("num", *count);
  else
    getMap().set(name, {{id, recordId}, {"num", *count}});
  sendSafely(changed, recordId, *count);
}

void CountStock::updateFromReward(const Value& contents) const {
  if (!contents.has(reward)) return;
  for (const auto& [name, entry] : recordsById(id, contents[reward]).entries())
    setNum(entry[id], entry["num"]);
}

namespace {

bool storeRecord(const RecordStock& stock, const Value& record) {
  const std::string name = record[stock.id].text();
  if (name.empty()) return false;
  if (const Value existing = stock.getData(name); existing.isRecord())
    replaceContent(existing, record);
  else
    stock.getMap().set(name, record);
  return true;
}

}  // namespace

void RecordStock::resetData(const Value& record) const {
  if (storeRecord(*this, record)) sendSafely(changed);
}

void RecordStock::removeRecord(const Value& recordId) const {
  getMap().take(recordId.text());
  sendSafely(changed);
}

void RecordStock::updateFromReward(const Value& contents) const {
  if (!contents.has(reward)) return;
  for (const auto& [name, record] : recordsById(id, contents[reward].clone()).entries())
    storeRecord(*this, record);
  sendSafely(changed);
}

}  // namespace club
