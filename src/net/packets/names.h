// The names of records and of their members, as the source spells them.
#pragma once
#include <boost/pfr.hpp>
#include <string_view>

namespace morva {
namespace spelling {

template <class Record>
struct Holder {
  Record record;
};
template <class Record>
extern const Holder<Record> example;  // never exists: only its members' addresses are spelt

template <class Member>
struct Address {
  const Member* member;
};
template <class Member>
Address(const Member*) -> Address<Member>;

template <class Type>
constexpr std::string_view type() {
  return __PRETTY_FUNCTION__;
}
template <Address address>
constexpr std::string_view member() {
  return __PRETTY_FUNCTION__;
}

}  // namespace spelling

template <class Type>
constexpr std::string_view typeName() {
  auto text = spelling::type<Type>();  // "... [Type = morva::ItemPacket]"
  text.remove_prefix(text.find(" = ") + 3);
  text.remove_suffix(1);
  constexpr std::string_view here = "morva::";
  if (text.starts_with(here)) text.remove_prefix(here.size());
  return text;
}

#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wundefined-var-template"
template <class Record, size_t index>
constexpr std::string_view memberName() {
  using boost::pfr::get;
  auto text = spelling::member<spelling::Address{&get<index>(spelling::example<Record>.record)}>();
  text = text.substr(0, text.find_last_not_of("]})") + 1);
  return text.substr(text.find_last_of('.') + 1);
}
#pragma clang diagnostic pop

}  // namespace morva
