// MEMBERS inside a class makes the class and its members known by name: templates fill the fields
// and wire events to the operations, and a copy copies exactly these fields.
//
//   class WindowConfirm : public UIHierarchyWindow {
//     ...
//     MEMBERS(WindowConfirm, UIHierarchyWindow, _title, OnSelect)
//   };
//
// What follows it in the class is public. Plain records that lists hold name theirs with
// FIELDS(ButtonData, name, button).
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/base/types.h"

// 32 names a pass, and 21 passes: room for 672. More passes would slow every compile.
#define MORVA_EACH(T, ...) __VA_OPT__(MORVA_PASSES(MORVA_32(T, __VA_ARGS__)))
#define MORVA_PASSES(...) MORVA_PASS2(MORVA_PASS2(MORVA_PASS2(MORVA_PASS2(__VA_ARGS__))))
#define MORVA_PASS2(...) MORVA_PASS1(MORVA_PASS1(MORVA_PASS1(MORVA_PASS1(__VA_ARGS__))))
#define MORVA_PASS1(...) __VA_ARGS__
#define MORVA_PARENS ()
#define MORVA_AGAIN() MORVA_32
#define MORVA_ONE(T, a) ::morva::detail::member<&T::a, T>(#a)
#define MORVA_32(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_31(T, __VA_ARGS__))
#define MORVA_31(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_30(T, __VA_ARGS__))
#define MORVA_30(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_29(T, __VA_ARGS__))
#define MORVA_29(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_28(T, __VA_ARGS__))
#define MORVA_28(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_27(T, __VA_ARGS__))
#define MORVA_27(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_26(T, __VA_ARGS__))
#define MORVA_26(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_25(T, __VA_ARGS__))
#define MORVA_25(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_24(T, __VA_ARGS__))
#define MORVA_24(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_23(T, __VA_ARGS__))
#define MORVA_23(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_22(T, __VA_ARGS__))
#define MORVA_22(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_21(T, __VA_ARGS__))
#define MORVA_21(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_20(T, __VA_ARGS__))
#define MORVA_20(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_19(T, __VA_ARGS__))
#define MORVA_19(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_18(T, __VA_ARGS__))
#define MORVA_18(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_17(T, __VA_ARGS__))
#define MORVA_17(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_16(T, __VA_ARGS__))
#define MORVA_16(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_15(T, __VA_ARGS__))
#define MORVA_15(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_14(T, __VA_ARGS__))
#define MORVA_14(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_13(T, __VA_ARGS__))
#define MORVA_13(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_12(T, __VA_ARGS__))
#define MORVA_12(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_11(T, __VA_ARGS__))
#define MORVA_11(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_10(T, __VA_ARGS__))
#define MORVA_10(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_9(T, __VA_ARGS__))
#define MORVA_9(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_8(T, __VA_ARGS__))
#define MORVA_8(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_7(T, __VA_ARGS__))
#define MORVA_7(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_6(T, __VA_ARGS__))
#define MORVA_6(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_5(T, __VA_ARGS__))
#define MORVA_5(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_4(T, __VA_ARGS__))
#define MORVA_4(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_3(T, __VA_ARGS__))
#define MORVA_3(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_2(T, __VA_ARGS__))
#define MORVA_2(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_1(T, __VA_ARGS__))
#define MORVA_1(T, a, ...) MORVA_ONE(T, a) __VA_OPT__(, MORVA_AGAIN MORVA_PARENS(T, __VA_ARGS__))

#define FIELDS(T, ...) \
  static std::vector<::morva::MemberInfo> members() { return {MORVA_EACH(T, __VA_ARGS__)}; }

#define MEMBERS(T, Base, ...)                                                   \
 public:                                                                        \
  static const ::morva::ClassInfo& classInfo() {                                \
    static const auto& info = ::morva::detail::makeClass<T>(                    \
        #T, __FILE_NAME__, &Base::classInfo(), members(),                       \
        ::morva::detail::hooksOf(&T::onStep, &T::onFixedStep, &T::onLateStep)); \
    return info;                                                                \
  }                                                                             \
  const ::morva::ClassInfo& type() const override { return classInfo(); }       \
                                                                                \
 private:                                                                       \
  FIELDS(T, __VA_ARGS__)                                                        \
  static inline const ::morva::ClassInfo& known_ = classInfo();                 \
                                                                                \
 public:

namespace morva {

class Component;
class SceneObject;
class TemplateContext;
class Copies;

/// One member of a class, reached by name. `object` is always the address as the class's own type.
struct MemberInfo {
  std::string_view name;

  // A field: read it from a template's text; copy it from another object of the class.
  void (*read)(void* object, const std::string& text, const TemplateContext& context) = nullptr;
  void (*copy)(const void* from, void* to, const Copies& copies) = nullptr;

  // A list of records: add an item, and fill it by its own members.
  void* (*addItem)(void* object) = nullptr;
  std::vector<MemberInfo> (*itemMembers)() = nullptr;

  // An operation: call it with what `argument` points to, a value of type `argumentType` (void for
  // none); read such a value from text.
  void (*call)(void* object, const void* argument) = nullptr;
  const std::type_info* argumentType = nullptr;
  std::shared_ptr<const void> (*constant)(const std::string& text,
                                          const TemplateContext& context) = nullptr;

  bool isOperation() const { return call != nullptr; }
};

/// Which steps a class has. One with `static constexpr bool stepsFirst = true` steps before all
/// others.
enum Hooks : uint8 { kHasStep = 1, kHasFixedStep = 2, kHasLateStep = 4, kStepsFirst = 8 };

/// A component class, known by name: a second one of that name stops the program at its start.
struct ClassInfo {
  std::string_view name;
  std::string_view file;  // where it stands
  const ClassInfo* base;  // null for Component
  std::vector<MemberInfo> members;
  std::shared_ptr<Component> (*make)();  // null for an abstract class
  void* (*address)(Component& object);   // the object as this class
  uint8 hooks;                           // bits of Hooks
  int id = 0;
  mutable std::vector<const ClassInfo*> derived;

  bool is(const ClassInfo& other) const {
    for (const auto* info = this; info; info = info->base)
      if (info == &other) return true;
    return false;
  }
  /// Of this class or its bases.
  const MemberInfo* member(std::string_view name, const ClassInfo** owner = nullptr) const;

  static const ClassInfo* named(std::string_view name);
};

/// How a field of type V is read and copied. Specialise it for types of your own.
template <class V>
struct ValueType;

}  // namespace morva

#include "engine/object/members_detail.h"  // IWYU pragma: keep
