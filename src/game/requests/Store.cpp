#include "game/requests/Store.h"

#include "game/requests/HostFacts.h"

namespace club::req {

Request cardExchange(const Value& targetPcid, const Value& source, const Value& secondSource) {
  const Value sources = Value::list({source});
  if (!secondSource.isAbsent()) sources.push(secondSource);
  return Endpoint{"store/cardExchange", "targetPcid", "sourcePcids"}(targetPcid, sources);
}

Request payInit(const Value& product, bool isAdult) {
  return {"pay/init",
          {{"product", product}, {"notfull18", isAdult ? 0 : 1}, {"device", clientFields(deviceFieldNames)}}};
}

}  // namespace club::req
