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

constexpr size_t maxLoggedLength = 2000;
constexpr size_t maxMessageLength = 200;

void log(int seq, std::string_view event, std::string_view text, bool isPrivate) {
  if (isPrivate) text = "(private)";
  const bool isWhole = text.size() <= maxLoggedLength;
  print(std::to_string(seq).append(event).append(text.substr(0, maxLoggedLength)) + (isWhole ? "" : " ..."));
}

HttpPost postOf(const Request& request, const std::string& token, int seq, int sendCount, double timeout) {
  const std::string body = request.body.isAbsent() ? "{}" : toJson(request.body);
  const std::string seqText = std::to_string(seq), rseqText = std::to_string(sendCount);
  HttpPost post{.url = normalizeUrl(request.path), .timeout = timeout};
  log(seq, ": " + post.url + ' ', body, request.hasPrivateText);

  const auto add = [&](const char* field, const char* header, const std::string& value) {
    post.form.emplace_back(field, value);
    post.headers.emplace_back(header, value);
  };
  post.form.emplace_back("d", body);
  if (!token.empty()) add("t", "UserToken", token);
  add("seq", "Seq", seqText);
  add("rseq", "RSeq", rseqText);

  if (const auto& encrypt = http().encrypt) {
    const Value envelope = {{"d", request.body.isAbsent() ? Value::record() : request.body}};
    if (!token.empty()) envelope.set("t", token);
    envelope.set("seq", seqText);
    envelope.set("rseq", rseqText);
    post.body = encrypt(toJson(envelope), token, seq);
    if (post.body) post.headers.emplace_back("Encrypted", "Y");
  }
  return post;
}

// Some servers send a sentence for the player instead of JSON.
bool isSentence(const std::string& text) {
  if (text.empty() || text.size() > maxMessageLength) return false;
  const auto first = static_cast<unsigned char>(text.front());
  return std::isalnum(first) || first >= 0x80;
}

void fail(Reply& reply, Value failure, std::string message) {
  reply.failed = std::move(failure);
  reply.msg = std::move(message);
}

// Reads a reply `{r, d, e}`: an error code, the requested data, and pushed events.
void read(Reply& reply, const std::string& text) {
  Value answer = parseJson(text);
  // One invalid character, for example in a player's name, must not make the reply unreadable.
  if (answer.isAbsent()) answer = parseJson(repairJsonCharacters(text));
  if (!answer.isRecord()) return fail(reply, true, isSentence(text) ? trans(text) : trans("server refuse"));
  const Value code = answer["r"];
  reply.val = answer["d"];
  reply.event = answer["e"];
  reply.success = !code.isTruthy() && code.view().empty();  // any text except "" is an error code, even "0"
  if (!reply.success) {
    const std::string message(reply.val.view());
    fail(reply, code, message.empty() ? trans("server refuse", code) : trans(message));
  } else if (reply.val.isAbsent() || reply.val == "" || (reply.val.isList() && reply.val.size() == 0)) {
    // A server may send null, "" or [] for an empty record.
    reply.val = Value::record();
  }
}

void readReply(Reply& reply, const HttpResponse& response, const std::string& token) {
  if (response.error == "timedout") return fail(reply, "timedout", trans("timedOut"));
  if (!response.error.empty()) return fail(reply, "network", trans("networkError"));
  const auto& decode = http().decode;
  if (!decode) return read(reply, response.text);
  std::string text;
  runSafely("decoding a reply", [&] { text = decode(response.text, token, reply.seq); });
  read(reply, text);
}

// The wait dialog blocks touches for one more frame, because the caller may open another dialog.
Task<> closeSoon(std::shared_ptr<DialogFrame> dialog) {
  co_await nextFrame();
  co_await waitForEndOfFrame();
  dialog->closeDialog();
}

}  // namespace

Task<Reply> Api::send(Request request, int seq) {
  if (seq == 0) seq = ++seq_;
  const std::string token = token_;
  ++sendCount_;
  const auto response = http().post(postOf(request, token, seq, sendCount_, timeout));
  // Opens the wait dialog after `postOf`, so that an exception there can't leave it open.
  const auto waitDialog = request.kind == RequestKind::Action ? dialogs().showWaitDialog() : nullptr;
  do co_await waitForNextEndOfFrame();
  while (!response->isDone);
  if (waitDialog) launch(closeSoon(waitDialog));
  log(seq, " answers ", response->error.empty() ? response->text : response->error, request.hasPrivateText);
  Reply reply{.path = request.path, .body = request.body, .seq = seq};
  readReply(reply, *response, token);
  co_return reply;
}

Api& api() { return service<Api>(); }

std::string normalizeUrl(const std::string& address) {
  const bool isComplete = address.starts_with("http://") || address.starts_with("https://");
  return isComplete ? address : config().gameServerUrl + address;
}

}  // namespace club
