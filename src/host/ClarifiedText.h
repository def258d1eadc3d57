// A text that is clear only beside its pictures. The terminal shows another version:
//
//   Ui<ClarifiedText> server{this, "server"};
//   server->set(".1", "server 1");
#pragma once

#include "host/Graphics.h"

namespace club {

class ClarifiedText : public Text {
 public:
  void set(const Value& text, const std::string& terminalText = "") {
    Text::set(text);
    terminalText_ = terminalText;
  }
  const std::string& terminalText() const { return terminalText_.empty() ? text() : terminalText_; }

 private:
  std::string terminalText_;
};

}  // namespace club
