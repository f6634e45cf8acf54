// Messages to whoever cares: the sender and the receivers know only the message's type.
#pragma once
#include "engine/base/callback_list.h"
#include "engine/base/global.h"

namespace morva {

namespace detail {
template <class Message>
inline Global<CallbackList<const Message&>> receivers;
}  // namespace detail

template <class Message>
void publish(const Message& message) {
  if (auto* all = detail::receivers<Message>.existing()) (*all)(message);
}

/// receive<BackPressed>(subscriptions, [](const BackPressed&) { ... });
template <class Message>
void receive(Subscriptions& group, std::function<void(const Message&)> callback) {
  detail::receivers<Message>->add(group, std::move(callback));
}

}  // namespace morva
