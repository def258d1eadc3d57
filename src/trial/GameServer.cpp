#include "trial/GameServer.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "libs/ChangeRecorder.h"
#include "libs/Debug.h"
#include "trial/ClubClock.h"
#include "trial/Today.h"

namespace club {
namespace {

constexpr size_t maxSavedReplies = 20;

std::string fieldOf(const ServerRequest& request, const char* name) {
  const auto found = request.form.find(name);
  return found == request.form.end() ? "" : found->second;
}

}  // namespace

double requireNumber(const Value& value, double min, double max, const char* refusal) {
  const std::optional<double> number = value.optionalNumber();
  if (!number || !(min <= *number && *number <= max)) throw Refused{refusal};
  return *number;
}

int requireInteger(const Value& value, double min, double max, const char* refusal) {
  const double number = requireNumber(value, min, max, refusal);
  if (number != std::floor(number)) throw Refused{refusal};
  return static_cast<int>(number);
}

// `val`, `code` and `pushed` become JSON, so the code of a successful request is "null".
GameServer::SerializedReply::SerializedReply(const ServerReply& reply)
    : text(reply.text),
      val(toJson(formatted(reply.val))),
      code(toJson(reply.code)),
      pushed(reply.pushed.isAbsent() ? "" : toJson(reply.pushed)),
      delay(reply.delay),
      fault(reply.fault),
      status(reply.status),
      gzip(reply.gzip) {}

HostOptions GameServer::options(HostOptions base) {
  base.network = this;
  base.addresses = {{"account", address}};
  return base;
}

Value GameServer::ask(const std::string& path, const Value& body) {
  const Value reply = parseJson(handle({.url = address + path, .form = {{"d", toJson(body)}}}).reply.text);
  if (reply["r"].isTruthy()) throw std::runtime_error(path + ": " + reply["d"].text());
  return reply["d"];
}

void GameServer::on(const std::string& path, const ServerReply& reply) {
  setHandler(path,
             [serializedReply = SerializedReply(reply)](const ServerRequest&) { return serializedReply; });
}

void GameServer::setHandler(const std::string& path, RequestHandler handler) {
  if (addedPaths_ && !addedPaths_->insert(path).second)
    throw std::logic_error("two handlers for the request " + path);
  handlers_[path] = std::move(handler);
}

void GameServer::resetTo(const Value& state, std::function<void()> onChange,
                         const std::function<void()>& addHandlers) {
  state_ = state;
  updateClubClock();
  beforeEach_.clear();
  counterGroups_.clear();
  onChange_ = std::move(onChange);
  addedPaths_.emplace();
  addHandlers();
  addedPaths_.reset();
}

std::vector<std::string> GameServer::handledPaths() const {
  std::vector<std::string> paths;
  for (const auto& [path, handler] : handlers_) paths.push_back(path);
  return paths;
}

void GameServer::countAction(const std::string& actionName, double times) const {
  if (state_.isRecord() && !actionName.empty()) state_.ensureRecordAt(actionCountsKey).add(actionName, times);
}

double GameServer::now() const { return clubClockAt(date(), state_[clockKey])["now"].num(); }

void GameServer::updateClubClock() const {
  if (state_.isRecord()) state_.set(clockKey, clubClockAt(date(), state_[clockKey]));
}

GameServer::SerializedReply GameServer::replyTo(ServerRequest request) {
  const std::lock_guard lock(mutex_);
  if (fieldOf(request, "rseq") == "1")
    sentReplies_.clear();  // the client has restarted, so its request numbers start again at 1
  updateClubClock();
  ChangeRecorder changes;  // created after the clock update, which needn't be saved
  for (const auto& update : beforeEach_) runSafely("updating the club", update);
  changes.commit();
  SerializedReply reply = findOrCreateReply(request, changes);
  if (reply.text.empty())
    reply.text = R"({"r":)" + reply.code + R"(,"d":)" + reply.val + R"(,"e":)" + pushes(reply) + '}';
  // The club isn't saved if only an action was counted.
  if (onChange_ && changes.hasChanges(state_[actionCountsKey])) runSafely("saving", onChange_);
  if (recordsRequests) {
    request.hasChangedState = changes.hasUncommittedChanges(state_[actionCountsKey]);
    if (reply.code != "null") request.refusal = parseJson(reply.val).text();
    received.push_back(std::move(request));
  }
  return reply;
}

GameServer::SerializedReply GameServer::findOrCreateReply(const ServerRequest& request,
                                                          const ChangeRecorder& changes) {
  const std::string number = fieldOf(request, "seq"), requestId = number.empty() ? "" : request.path + number;
  const auto sentReply =
      std::ranges::find(sentReplies_, requestId, &std::pair<std::string, SerializedReply>::first);
  if (sentReply != sentReplies_.end()) return sentReply->second;

  bool isLost = false;
  if (auto& plannedReplies = nextReplies_[request.path]; !plannedReplies.empty()) {
    const SerializedReply plannedReply = std::move(plannedReplies.front());
    plannedReplies.pop_front();
    isLost = plannedReply.fault == ConnectionFault::ReplyLost;
    if (!isLost) return plannedReply;
  }
  SerializedReply reply = replyFromHandler(request, changes);
  if (reply.code == "null" && !requestId.empty()) sentReplies_.emplace_back(requestId, reply);
  if (sentReplies_.size() > maxSavedReplies) sentReplies_.pop_front();
  if (isLost) reply.fault = ConnectionFault::ReplyLost;
  return reply;
}

GameServer::SerializedReply GameServer::replyFromHandler(const ServerRequest& request,
                                                         const ChangeRecorder& changes) {
  const auto found = handlers_.find(request.path);
  if (found == handlers_.end()) {
    if (state_.isRecord()) echoError("no handler for " + request.path);
    return {};
  }
  const RequestHandler handler = found->second;  // a copy, because a handler may replace itself
  try {
    currentAction_ = request.path;
    SerializedReply reply = handler(request);
    if (shouldRefuse && shouldRefuse(request.path)) {
      changes.undo();
      reply.code = "9";  // any error
    }
    if (reply.code == "null") countAction(currentAction_);
    return reply;
  } catch (const Refused& refused) {
    changes.undo();
    return SerializedReply({.val = refused.reason, .code = refused.code, .pushed = refused.pushed});
  } catch (...) {
    changes.undo();
    logException(request.path, std::current_exception());
    return SerializedReply({.val = "Something went wrong on the server. Nothing has changed.", .code = 1});
  }
}

std::string GameServer::pushes(const SerializedReply& reply) const {
  if (counters_.empty() && counterGroups_.empty() && reply.pushed.empty()) return jsonPushedWithEveryReply_;
  const Value counters = Value::record();
  const auto add = [&counters](const Value& counts) {
    for (const auto& [name, value] : counts.entries()) counters.set(name, value);
  };
  for (const auto& [name, count] : counters_)
    runSafely("counting " + name, [&] { counters.set(name, formatted(count())); });
  for (const auto& count : counterGroups_) runSafely("counting", [&] { add(formatted(count())); });
  add(parseJson(jsonPushedWithEveryReply_));
  if (!reply.pushed.empty()) add(parseJson(reply.pushed));
  return toJson(counters);
}

HttpHandler::DelayedResponse GameServer::handle(const HttpPost& post) {
  constexpr double never = 1e9;
  const size_t schemeEnd = post.url.find("://");
  const size_t pathStart = schemeEnd == post.url.npos ? 0 : post.url.find('/', schemeEnd + 3) + 1;
  ServerRequest request{.path = post.url.substr(pathStart)};
  request.headers.insert(post.headers.begin(), post.headers.end());
  request.form.insert(post.form.begin(), post.form.end());
  request.raw = post.body.value_or("");
  SerializedReply reply = replyTo(std::move(request));
  if (replyDelay) reply.delay += replyDelay();
  if (reply.fault == ConnectionFault::NoReply) return {{}, never};
  if (reply.fault != ConnectionFault::None) return {{.error = "connection lost"}, reply.delay};
  if (reply.status != 200) return {{.error = "HTTP " + std::to_string(reply.status)}, reply.delay};
  return {{.text = reply.text}, reply.delay};
}

}  // namespace club
