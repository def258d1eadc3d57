#include "tessel/Api.h"

#include <cctype>

#include "core/Config.h"
#include "core/Lang.h"
#include "host/Http.h"
#include "host/Session.h"
#include "libs/Debug.h"
#include "libs/Json.h"
#include "tessel/SceneStack.h"

namespace club {
namespace {

constexpr size_t longestLogged = 2000;  // bytes: a login reply has millions
constexpr size_t longestMessage = 200;  // bytes: beyond it no one reads a reply that makes no sense

void log(int seq, std::string_view what, std::string_view text, bool isPrivate) {
  if (isPrivate) text = "(private)";
  const bool whole = text.size() <= longestLogged;
  print(std::to_string(seq).append(what).append(text.substr(0, longestLogged)) + (whole ? "" : " ..."));
}

HttpPost postOf(const Request& request, const std::string& token, int seq, int rseq, double timeout) {
  const std::string body = request.body.isAbsent() ? "{}" : writeJson(request.body);
  const std::string number = std::to_string(seq), send = std::to_string(rseq);
  HttpPost post{.url = normalizeUrl(request.path), .timeout = timeout};
  log(seq, ": " + post.url + ' ', body, request.isPrivate);

  const auto add = [&](const char* field, const char* header, const std::string& value) {
    post.form.emplace_back(field, value);
    post.headers.emplace_back(header, value);
  };
  post.form.emplace_back("d", body);
  if (!token.empty()) add("t", "UserToken", token);
  add("seq", "Seq", number);
  add("rseq", "RSeq", send);

  if (const auto& encrypt = http().encrypt) {
    const Value envelope = {{"d", request.body.isAbsent() ? Value::record() : request.body}};
    if (!token.empty()) envelope.set("t", token);
    envelope.set("seq", number);
    envelope.set("rseq", send);
    post.body = encrypt(writeJson(envelope), token, seq);
    if (post.body) post.headers.emplace_back("Encrypted", "Y");
  }
  return post;
}

// Some servers write a sentence in the place of an answer.
bool isSentence(const std::string& text) {
  const unsigned char first = text.empty() ? '{' : static_cast<unsigned char>(text.front());
  return text.size() <= longestMessage && (std::isalnum(first) || first >= 0x80);
}

void fail(Reply& reply, Value failure, std::string why) {
  reply.failed = std::move(failure);
  reply.msg = std::move(why);
}

// `{r, d, e}`: a code if the request failed, what was asked for, and what the server pushes along.
void read(Reply& reply, const std::string& text) {
  Value answer = readJson(text);
  if (answer.isAbsent()) answer = readJson(validUtf8(text));  // one name that was cut spoils no other
  if (!answer.isRecord()) return fail(reply, true, isSentence(text) ? trans(text) : trans("server refuse"));
  const Value code = answer["r"];
  reply.val = answer["d"];
  reply.event = answer["e"];
  reply.success = !code.isTrue() && code.view().empty();  // any text is a failure, "0" too
  if (!reply.success) {
    const std::string why(reply.val.view());
    fail(reply, code, why.empty() ? trans("server refuse", code) : trans(why));
  } else if (reply.val.isAbsent() || reply.val == "" || (reply.val.isList() && reply.val.size() == 0)) {
    reply.val = Value::record();  // so an empty record may come, and whoever asked may write in it
  }
}

void takeIn(Reply& reply, const HttpReply& came, const std::string& token) {
  if (came.error == "timedout") return fail(reply, "timedout", trans("timedOut"));
  if (!came.error.empty()) return fail(reply, "network", trans("networkError"));
  const auto& decode = http().decode;
  if (!decode) return read(reply, came.text);
  std::string text;
  guarded("decoding a reply", [&] { text = decode(came.text, token, reply.seq); });
  read(reply, text);
}

// A frame later, so that the next dialog is there before the screen can be touched.
Task<> closeSoon(std::shared_ptr<DialogFrame> waiting) {
  co_await nextFrame();
  co_await waitForEndOfFrame();
  waiting->closeDialog();
}

}  // namespace

Task<Reply> Api::send(Request request, int seq) {
  if (seq == 0) seq = ++seq_;
  const std::string token = token_;
  const auto came = http().post(postOf(request, token, seq, ++rseq_, timeout));
  // Only if it could go out
  const auto waiting = request.kind == RequestKind::Deed ? dialogs().showWait() : nullptr;
  do co_await waitForNextEndOfFrame();
  while (!came->done);
  if (waiting) launch(closeSoon(waiting));
  log(seq, " answers ", came->error.empty() ? came->text : came->error, request.isPrivate);
  Reply reply{.path = request.path, .body = request.body, .seq = seq};
  takeIn(reply, *came, token);
  co_return reply;
}

Api& api() { return service<Api>(); }

std::string normalizeUrl(const std::string& address) {
  const bool whole = address.starts_with("http://") || address.starts_with("https://");
  return whole ? address : config().baseUrl + address;
}

}  // namespace club
