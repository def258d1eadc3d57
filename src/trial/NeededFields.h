// What a request has to bring, though this server can do without: it knows but one club, and few servers. Others
// don't find whom or what is meant. What is missing is an error in the log, which fails a test.
#pragma once

#include <string>
#include <vector>

namespace club {

const std::vector<const char*>& fieldsNeededBy(const std::string& path);

}  // namespace club
