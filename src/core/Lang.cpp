#include "core/Lang.h"

#include "host/Host.h"

namespace club {

std::string translateWithArguments(const std::string& key, const std::vector<Value>& arguments) {
  std::vector<std::string> texts;
  for (const Value& argument : arguments) {
    if (argument.isAbsent()) break;
    texts.push_back(argument.text());
  }
  return host().texts.translate(key, texts);
}

}  // namespace club
