// What MEMBERS expands to. Only members.h includes this.
#pragma once
#include <tuple>

#include "engine/object/kept.h"

namespace morva::detail {

// Owner is deduced from the pointer's type, and &T::hook has the type of the class that declares
// the hook, not of T. So it stays Component until T or a class between them declares its own.
template <class Owner>
constexpr bool overridden(void (Owner::*)()) {
  return !std::is_same_v<Owner, Component>;
}
// Each hook has its own class parameter because they may be declared at different levels. Where
// only fixedStep is overridden, the result is kHasFixedStep alone.
template <class A, class B, class C>
constexpr uint8 hooksOf(void (A::*step)(), void (B::*fixedStep)(), void (C::*lateStep)()) {
  return uint8((overridden(step) ? kHasStep : 0) | (overridden(fixedStep) ? kHasFixedStep : 0) |
               (overridden(lateStep) ? kHasLateStep : 0));
}

template <class V>
struct ListItem {};
template <class V>
struct ListItem<std::vector<V>> {
  using type = V;
};
// False, not an error, when V is no vector, since ListItem<V> then has no type, and when its items
// have no static members().
template <class V>
concept RecordList = requires { ListItem<V>::type::members(); };

template <auto pointer, class T, class V>
void describeField(MemberInfo& info, V T::*) {
  info.read = [](void* object, const std::string& text, const TemplateContext& context) {
    ValueType<V>::read(static_cast<T*>(object)->*pointer, text, context);
  };
  info.copy = [](const void* from, void* to, const Copies& copies) {
    ValueType<V>::copy(static_cast<const T*>(from)->*pointer, static_cast<T*>(to)->*pointer,
                       copies);
  };
  if constexpr (RecordList<V>) {
    // The address points into the vector, so it holds only until the next item is added.
    info.addItem = [](void* object) -> void* {
      return &(static_cast<T*>(object)->*pointer).emplace_back();
    };
    info.itemMembers = [] { return ListItem<V>::type::members(); };
  }
}

template <auto pointer, class T, class Result, class... Args>
void describeOperation(MemberInfo& info) {
  static_assert(sizeof...(Args) <= 1, "a template calls operations with one argument at most");
  if constexpr (sizeof...(Args) == 0) {
    info.call = [](void* object, const void*) { (void)(static_cast<T*>(object)->*pointer)(); };
    info.argumentType = &typeid(void);
  } else {
    using Arg = std::remove_cvref_t<std::tuple_element_t<0, std::tuple<Args...>>>;
    // The cast checks nothing: the argument must point to exactly an Arg, which a caller can tell
    // beforehand from argumentType.
    info.call = [](void* object, const void* argument) {
      (void)(static_cast<T*>(object)->*pointer)(*static_cast<const Arg*>(argument));
    };
    info.argumentType = &typeid(Arg);
    info.constant = [](const std::string& text, const TemplateContext& context) {
      // Made as an Arg, so the shared_ptr still destroys an Arg after its type is hidden behind
      // const void.
      auto value = std::make_shared<Arg>();
      ValueType<Arg>::read(*value, text, context);
      return std::shared_ptr<const void>(std::move(value));
    };
  }
}

template <auto pointer, class T, class Owner, class Result, class... Args>
void describe(MemberInfo& info, Result (Owner::*)(Args...)) {
  describeOperation<pointer, T, Result, Args...>(info);
}
template <auto pointer, class T, class Owner, class Result, class... Args>
void describe(MemberInfo& info, Result (Owner::*)(Args...) const) {
  describeOperation<pointer, T, Result, Args...>(info);
}
// A member function also matches V Owner::*, with a function type as V. The constraint leaves
// those to the two overloads above.
template <auto pointer, class T, class Owner, class V>
  requires(!std::is_function_v<V>)
void describe(MemberInfo& info, V Owner::*) {
  // A member inherited from a base is a pointer into Owner, from which describeField, with T
  // fixed, could not deduce V.
  describeField<pointer, T>(info, static_cast<V T::*>(pointer));
}

template <auto pointer, class T>
MemberInfo member(std::string_view name) {
  MemberInfo info;
  info.name = name;
  describe<pointer, T>(info, pointer);
  return info;
}

const ClassInfo& addClass(ClassInfo info);

template <class T>
const ClassInfo& makeClass(std::string_view name, std::string_view file, const ClassInfo* base,
                           std::vector<MemberInfo> members, uint8 hooks) {
  ClassInfo info{name, file, base, std::move(members), nullptr, nullptr, hooks, 0, {}};
  if constexpr (requires { T::stepsFirst; })
    if (T::stepsFirst) info.hooks |= kStepsFirst;
  // The cast may shift the pointer when T has several bases. Readers, copiers and calls cast the
  // void* straight back to T*, so it has to come from here.
  info.address = [](Component& object) -> void* { return static_cast<T*>(&object); };
  if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>)
    info.make = []() -> std::shared_ptr<Component> { return std::make_shared<T>(); };
  return addClass(std::move(info));
}

}  // namespace morva::detail
