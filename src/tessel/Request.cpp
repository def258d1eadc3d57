#include "tessel/Request.h"

#include <algorithm>

#include "core/Lang.h"
#include "host/Host.h"
#include "host/Tasks.h"
#include "libs/Debug.h"
#include "tessel/Api.h"
#include "tessel/Popups.h"
#include "tessel/ReplyListeners.h"
#include "tessel/Startup.h"

namespace club {

// ---- Creating requests ----

Value makeBody(const char* path, std::span<const RequestField> fields, std::vector<Value> values) {
  if (fields.empty()) return {};
  values.resize(fields.size());
  const Value body = Value::recordWithCapacity(fields.size());
  for (size_t i = 0; i < fields.size(); ++i) {
    if (fields[i].isRequired && values[i].isAbsent())
      echoError(std::string(path) + " lacks " + fields[i].name);
    body.set(fields[i].name, values[i]);
  }
  return body;
}

Request Request::onFailed(FailureHandler handler) && {
  return std::move(*this).onFailed({}, std::move(handler));
}

Request Request::onFailed(Value failure, FailureHandler handler) && {
  failureHandlers_.emplace_back(std::move(failure), std::move(handler));
  return std::move(*this);
}

const FailureHandler* Request::handlerFor(const Value& failure) const {
  for (const auto& [failureCode, handler] : failureHandlers_)
    if (failureCode.isAbsent() || failureCode == failure) return &handler;
  return nullptr;
}

// ---- Sending requests ----

namespace {

Task<> runListener(Task<> listener) {
  try {
    co_await std::move(listener);
  } catch (...) {
    logException("a listener to requests", std::current_exception());
  }
}

Task<> callListeners(Reply reply, bool isOld = false) {
  const ReplyListeners& listeners = replyListeners();
  for (const auto& listener : std::vector(listeners.everyReply)) co_await runListener(listener(reply));
  if (reply.success && !isOld) listeners.callSuccessListeners(reply);
  for (const auto& [name, value] : reply.event.entries()) {
    const auto found = listeners.event.find(name.text());
    if (found == listeners.event.end()) continue;
    // Copied, because the listener may be replaced while it runs
    const auto listener = found->second;
    co_await runListener(listener(value));
  }
}

// The reply is lost, but the server may have processed the request.
bool isLost(const Reply& reply) { return reply.failed == "network" || reply.failed == "timedout"; }

Task<Retry> defaultOnFailed(Reply reply) {
  const auto& listeners = replyListeners().failure;
  const auto found = reply.failed.optionalNumber() ? listeners.find(reply.failed.num()) : listeners.end();
  if (found != listeners.end()) {
    const FailureHandler handler = found->second;
    co_return co_await handler(reply);
  }
  if (isLost(reply))
    co_return co_await askToRetry(trans("tips"), reply.msg, topmostOrder) ? Retry::Yes : Retry::No;
  co_await showAlert(trans("tips"), reply.msg, topmostOrder);
  co_return Retry::No;
}

// While an action runs, the reply to a query may become outdated.
struct Actions {
  int startedCount = 0;
  std::shared_ptr<char> runningActions = std::make_shared<char>();  // each running action holds a copy

  bool isAnyRunning() const { return runningActions.use_count() > 1; }
};

struct AnsweredQueries {
  std::map<std::string, int> latest;

  // Returns false if a newer reply has been accepted.
  bool accept(const Request& query, int seq) {
    // Two queries with the same path may have different arguments.
    if (!query.body.isAbsent()) return true;
    int& newest = latest[query.path];
    if (seq < newest) return false;
    newest = seq;
    return true;
  }
};

// Repeats the query if its reply is outdated.
Task<Reply> newestReply(Request query, int seq) {
  Actions& actions = service<Actions>();
  while (true) {
    while (actions.isAnyRunning()) co_await nextFrame();
    const int oldCount = actions.startedCount;
    Reply reply = co_await api().send(query, seq);
    const bool isOld = reply.success && (actions.startedCount != oldCount ||
                                         !service<AnsweredQueries>().accept(query, reply.seq));
    co_await callListeners(reply, isOld);
    if (!isOld) co_return reply;
    seq = 0;
  }
}

Task<Reply> finalReply(Request request, int seq) {
  std::shared_ptr<char> runningAction;
  if (request.kind == RequestKind::Action) {
    ++service<Actions>().startedCount;
    runningAction = service<Actions>().runningActions;
  }
  while (true) {
    Reply reply = co_await api().send(request, seq);
    if (!isLost(reply)) runningAction.reset();
    co_await callListeners(reply);
    const bool usesDefaultHandler =
        !reply.success && request.kind == RequestKind::Action && !request.handlerFor(reply.failed);
    if (!usesDefaultHandler || co_await defaultOnFailed(reply) == Retry::No) co_return reply;
    seq = reply.seq;  // so that the server doesn't execute the request twice
  }
}

// Runs as a separate task, so that the request completes even if the screen closes
Task<> complete(Request request, int seq, Deferred<Reply> answer) {
  Reply reply{.failed = true,
              .msg = trans("request not completed"),
              .path = request.path,
              .body = request.body,
              .seq = seq};
  try {
    const bool isQuery = request.kind == RequestKind::Query;
    reply = co_await (isQuery ? newestReply(request, seq) : finalReply(request, seq));
  } catch (...) {
    logException("the request " + request.path, std::current_exception());
  }
  co_await waitForEndOfFrame();
  answer.give(std::move(reply));
}

struct SentRequest {
  Request request;
  Deferred<Reply> answer;
};

SentRequest startSending(Request request) {
  const Deferred<Reply> answer;
  launch(complete(request, 0, answer));
  return {std::move(request), answer};
}

// `co_await Refusal()` throws in tasks with `throwsIfRequestFails`.
struct Refusal {
  bool isFatal = false;
  bool await_ready() const { return false; }
  template <class Promise>
  bool await_suspend(std::coroutine_handle<Promise> coroutine) {
    isFatal = coroutine.promise().task->throwsIfRequestFails;
    return false;
  }
  void await_resume() const {
    if (isFatal) throw RequestFailed();
  }
};

Task<Reply> finish(SentRequest sent) {
  while (true) {
    Reply reply = co_await sent.answer;
    const FailureHandler* const handler = reply.success ? nullptr : sent.request.handlerFor(reply.failed);
    if (!reply.success && !handler) co_await Refusal();
    if (!handler || !*handler || co_await (*handler)(reply) == Retry::No) co_return reply;
    sent.answer = {};
    launch(complete(sent.request, reply.seq, sent.answer));
  }
}

}  // namespace

Request::Awaiter Request::operator co_await() && {
  Task<Reply> sending = finish(startSending(std::move(*this)));
  return {{sending.handle()}, std::move(sending)};
}

// ---- Standard listeners ----

namespace {

// Without this limit, two servers that redirect to each other would restart the client forever.
struct Redirects {
  static constexpr int maxCount = 5;
  static constexpr double resetAfter = 600;  // in seconds
  int count = 0;
  double lastAt = 0;

  bool allowAnother() {
    const double now = hostTime().realTime;
    if (now - lastAt > resetAfter) count = 0;
    if (count == maxCount) return false;
    lastAt = now;
    ++count;
    return true;
  }
};

Task<Retry> followServer(Reply reply) {
  if (!reply.val.isText()) co_return Retry::No;
  if (!host().permanentServices.get<Redirects>().allowAnother() || !changeServerTo(reply.val.text()))
    co_await showAlert(trans("tips"), trans("server refuse", reply.failed), topmostOrder);
  co_return Retry::No;
}

Task<> endSession(Value reason) {
  if (reason == false) co_return;
  const Box notice = showAlertPop("tips", reason.isText() ? reason.text() : "loginExpire");
  resources().keepUntilRestart(*notice);
  co_await waitForAnswer(notice);
  restart();
}

constexpr int clubHasMovedErrorCode = 1002;  // the reply contains the new server's address

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.failure[clubHasMovedErrorCode] = followServer;
  on.event["restart"] = endSession;
});

}  // namespace

ReplyListeners::ReplyListeners() {
  for (const ListenerRegistration addListeners : registeredEntries<ListenerRegistration>())
    addListeners(*this);
}

void ReplyListeners::callSuccessListeners(const Reply& newReply) const {
  const auto tell = [&](const SuccessListeners& listeners) {
    for (const auto& listener : listeners)
      runSafely("the reply to " + newReply.path, [&] { listener(newReply); });
  };
  tell(success);
  if (const auto found = reply.find(newReply.path); found != reply.end()) tell(found->second);
}

ReplyListeners& replyListeners() { return service<ReplyListeners>(); }

}  // namespace club
