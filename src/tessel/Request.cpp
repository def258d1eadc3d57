#include "tessel/Request.h"

#include <algorithm>

#include "core/Lang.h"
#include "host/Host.h"
#include "host/Tasks.h"
#include "libs/Debug.h"
#include "tessel/Api.h"
#include "tessel/Popups.h"
#include "tessel/RequestListeners.h"
#include "tessel/Startup.h"

namespace club {

// What a request is made of

Value makeBody(const char* path, std::span<const RequestField> fields, std::vector<Value> values) {
  if (fields.empty()) return {};
  values.resize(fields.size());
  const Value body = Value::recordFor(fields.size());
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
  handlers_.emplace_back(std::move(failure), std::move(handler));
  return std::move(*this);
}

const FailureHandler* Request::handlerOf(const Value& failure) const {
  for (const auto& [which, handler] : handlers_)
    if (which.isAbsent() || which == failure) return &handler;
  return nullptr;
}

// What happens to it

namespace {

// An error in a listener ends neither the request nor those after it.
Task<> told(Task<> listener) {
  try {
    co_await std::move(listener);
  } catch (...) {
    report("a listener to requests", std::current_exception());
  }
}

Task<> tellAll(std::map<std::string, RequestListeners::Listener> listeners, Reply reply) {
  for (const auto& [name, listener] : listeners) co_await told(listener(reply));
}

Task<> tellListeners(Reply reply, bool isOld = false) {
  const RequestListeners& on = requestListeners();
  co_await tellAll(on.prepare, reply);
  if (reply.event != "none") co_await tellAll(on.prepareEvent, reply);
  if (reply.success && !isOld) on.take(reply);
  for (const auto& [name, value] : reply.event.entries()) {
    const auto found = on.event.find(name.text());
    if (found == on.event.end()) continue;
    const auto listener = found->second;  // lives as long as its task, whoever takes its place
    co_await told(listener(value));
  }
}

// The server may have acted.
bool isLost(const Reply& reply) { return reply.failed == "network" || reply.failed == "timedout"; }

Task<Retry> defaultOnFailed(Reply reply) {
  const auto& listeners = requestListeners().failure;
  const auto own = reply.failed.number() ? listeners.find(reply.failed.num()) : listeners.end();
  if (own != listeners.end()) {
    const FailureHandler handler = own->second;
    co_return co_await handler(reply);
  }
  if (isLost(reply))
    co_return co_await retried(trans("tips"), reply.msg, topmostOrder) ? Retry::Yes : Retry::No;
  co_await showAlert(trans("tips"), reply.msg, topmostOrder);
  co_return Retry::No;
}

// What the player waits for may change his club. Whoever asks quietly how things stand would hear of it as well:
// before the answer, which then counts twice, or too late, so that the state of before comes back.
struct Deeds {
  int begun = 0;
  std::shared_ptr<char> underWay = std::make_shared<char>();  // held by those that are

  bool anyUnderWay() const { return underWay.use_count() > 1; }
};

// Answers may come in another order than the questions went out. Then the later one has the newer state.
struct Answered {
  std::map<std::string, int> last;  // by path, the number of the question

  bool isOvertaken(const Request& question, int seq) {
    if (!question.body.isAbsent()) return false;  // it may ask about somebody else
    int& newest = last[question.path];
    if (seq < newest) return true;
    newest = seq;
    return false;
  }
};

// A question that was overtaken is asked anew.
Task<Reply> newestReply(Request question, int seq) {
  Deeds& deeds = service<Deeds>();
  while (true) {
    while (deeds.anyUnderWay()) co_await nextFrame();
    const int begun = deeds.begun;
    Reply reply = co_await api().send(question, seq);
    const bool isOld =
        reply.success && (deeds.begun != begun || service<Answered>().isOvertaken(question, reply.seq));
    co_await tellListeners(reply, isOld);
    if (!isOld) co_return reply;
    seq = 0;
  }
}

// What does something keeps its number when it is sent again, so that the server does it once.
Task<Reply> finalReply(Request request, int seq) {
  std::shared_ptr<char> deed;
  if (request.kind == RequestKind::Deed) {
    ++service<Deeds>().begun;
    deed = service<Deeds>().underWay;
  }
  while (true) {
    Reply reply = co_await api().send(request, seq);
    if (!isLost(reply)) deed.reset();
    co_await tellListeners(reply);
    const bool isOpen =
        !reply.success && request.kind == RequestKind::Deed && !request.handlerOf(reply.failed);
    if (!isOpen || co_await defaultOnFailed(reply) == Retry::No) co_return reply;
    seq = reply.seq;
  }
}

// Runs as a task of its own, so that what came is taken in also when the screen that asked has left. The
// caller always gets a reply: where code fails, it is that of a failed request.
Task<> settle(Request request, int seq, Deferred<Reply> settled) {
  Reply reply{.failed = true,
              .msg = trans("request not completed"),
              .path = request.path,
              .body = request.body,
              .seq = seq};
  try {
    const bool asks = request.kind == RequestKind::Question;
    reply = co_await (asks ? newestReply(request, seq) : finalReply(request, seq));
  } catch (...) {
    report("the request " + request.path, std::current_exception());
  }
  co_await waitForEndOfFrame();
  settled.give(std::move(reply));
}

struct Sent {
  Request request;
  Deferred<Reply> settled;
};

Sent sent(Request request, Deferred<Reply> settled = {}) {
  launch(settle(request, 0, settled));
  return {std::move(request), settled};
}

// Where a screen asks ahead, nobody goes on without an answer: `BaseCtrl::show` catches this.
struct Refusal {
  bool isFatal = false;
  bool await_ready() const { return false; }
  template <class Promise>
  bool await_suspend(std::coroutine_handle<Promise> waiting) {
    isFatal = waiting.promise().task->stopsWithoutReply;
    return false;
  }
  void await_resume() const {
    if (isFatal) throw RequestFailed();
  }
};

// Runs in the caller's task, and ends with it.
Task<Reply> finish(Sent sent) {
  while (true) {
    Reply reply = co_await sent.settled;
    const FailureHandler* const handler = reply.success ? nullptr : sent.request.handlerOf(reply.failed);
    if (!reply.success && !handler) co_await Refusal();
    if (!handler || !*handler || co_await (*handler)(reply) == Retry::No) co_return reply;
    sent.settled = {};
    launch(settle(sent.request, reply.seq, sent.settled));
  }
}

}  // namespace

Request::Awaiter Request::operator co_await() && {
  Task<Reply> sending = finish(sent(std::move(*this)));
  return {{sending.handle()}, std::move(sending)};
}

Task<std::vector<Reply>> waitall(std::vector<Request> requests) {
  std::vector<Sent> all;
  for (Request& request : requests) all.push_back(sent(std::move(request)));
  std::vector<Reply> replies;
  for (Sent& each : all) replies.push_back(co_await finish(std::move(each)));
  co_return replies;
}

Task<Reply> waitany(std::vector<Request> requests) {
  const Deferred<Reply> first;
  for (Request& request : requests) sent(std::move(request), first);
  co_return co_await first;
}

// Who listens

namespace {

// Servers that name each other, or themselves, would keep the client starting for ever.
struct Moves {
  static constexpr int most = 5;
  static constexpr double forgotten = 600;  // seconds after the last
  int count = 0;
  double last = 0;

  bool another() {
    const double now = gameClock().unscaled;
    if (now - last > forgotten) count = 0;
    if (count == most) return false;
    last = now;
    return ++count > 0;
  }
};

// The server has moved and sends its new address.
Task<Retry> followServer(Reply reply) {
  if (!reply.val.isText()) co_return Retry::No;
  if (!host().lasting.of<Moves>().another() || !changeServerTo(reply.val.text()))
    co_await showAlert(trans("tips"), trans("server refuse", reply.failed), topmostOrder);
  co_return Retry::No;
}

Task<> endSession(Value why) {
  if (why == false) co_return;
  const Box told = showAlertPop("tips", why.isText() ? why.text() : "loginExpire");
  resources().keepAcrossScenesAndDestroyAll(*told);  // until he has read it
  co_await answerOf(told);
  restart();
}

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  on.failure[1002] = followServer;
  on.event["restart"] = endSession;
});

}  // namespace

RequestListeners::RequestListeners() {
  for (const Fill fill : registered<Fill>()) fill(*this);
}

void RequestListeners::take(const Reply& successful) const {
  const auto own = reply.find(successful.path);
  if (own == reply.end()) return;
  for (const auto& listener : own->second)
    guarded("the reply to " + successful.path, [&] { listener(successful); });
}

RequestListeners& requestListeners() { return service<RequestListeners>(); }

}  // namespace club
