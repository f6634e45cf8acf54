// How a template's texts become the values of fields, and how copies get theirs.
#pragma once
#include <charconv>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/math/color.h"
#include "engine/math/vector.h"
#include "engine/object/members.h"

namespace morva {

/// The surroundings of an attribute that is being read.
class TemplateContext {
 public:
  virtual ~TemplateContext() = default;
  /// The object whose element bears the attribute.
  virtual SceneObject& object() const = 0;
  /// What "#id" or "#id/path" names in the same template. Throws when there is none.
  virtual SceneObject& named(std::string_view id) const = 0;
  [[noreturn]] virtual void fail(const std::string& why) const = 0;
};

/// Which object is the copy of which, while a tree is being copied.
class Copies {
 public:
  void add(const Kept* original, Kept* copy) { _copies[original] = copy; }
  /// The copy; the original itself when it lies outside of what is copied.
  Kept* of(Kept* original) const {
    auto found = _copies.find(original);
    return found == _copies.end() ? original : found->second;
  }

 private:
  std::unordered_map<const Kept*, Kept*> _copies;
};

/// The names of an enumeration in templates: overload `enumNames(E)` beside it.
template <class E>
using EnumNames = std::vector<std::pair<std::string_view, E>>;

namespace detail {

double readNumber(const std::string& text, const TemplateContext& context);
std::vector<float> readNumbers(const std::string& text, size_t count,
                               const TemplateContext& context);
bool readBool(const std::string& text, const TemplateContext& context);
Color readColor(const std::string& text, const TemplateContext& context);
Kept* componentOrObject(SceneObject& object, const ClassInfo* type, std::string_view id,
                        const TemplateContext& context);
std::vector<std::string> splitList(const std::string& text);

}  // namespace detail

template <class V>
struct ValueType {
  static void read(V& value, const std::string& text, const TemplateContext& context) {
    if constexpr (std::is_same_v<V, bool>) {
      value = detail::readBool(text, context);
    } else if constexpr (std::is_enum_v<V>) {
      if constexpr (requires { enumNames(V{}); }) {
        for (auto& [name, named] : enumNames(V{}))
          if (name == text) return void(value = named);
        context.fail("\"" + text + "\" is none of its names");
      } else {
        value = V(toWhole<int64>(detail::readNumber(text, context)));
      }
    } else if constexpr (std::is_integral_v<V>) {
      value = toWhole<V>(detail::readNumber(text, context));
    } else if constexpr (std::is_floating_point_v<V>) {
      value = V(detail::readNumber(text, context));
    } else if constexpr (std::is_same_v<V, std::string>) {
      value = text;
    } else if constexpr (std::is_same_v<V, Color>) {
      value = detail::readColor(text, context);
    } else if constexpr (std::is_same_v<V, Vector2>) {
      auto n = detail::readNumbers(text, 2, context);
      value = {n[0], n[1]};
    } else if constexpr (std::is_same_v<V, Vector3>) {
      auto n = detail::readNumbers(text, 3, context);
      value = {n[0], n[1], n[2]};
    } else {
      context.fail("a value of this type can't be written as text");
    }
  }
  static void copy(const V& from, V& to, const Copies& copies) {
    if constexpr (requires { V::members(); }) {
      for (auto& member : V::members()) member.copy(&from, &to, copies);
    } else if constexpr (std::is_copy_assignable_v<V>) {
      to = from;
    }
  }
};

/// "#id": an object of the template, or its component of the wanted class.
template <class T>
struct ValueType<Ref<T>> {
  static void read(Ref<T>& value, const std::string& text, const TemplateContext& context) {
    if (text.empty() || text[0] != '#') context.fail("expected #id");
    const ClassInfo* type = nullptr;
    if constexpr (!std::is_same_v<T, SceneObject>) type = &T::classInfo();
    value = static_cast<T*>(
        detail::componentOrObject(context.named(text.substr(1)), type, text, context));
  }
  static void copy(const Ref<T>& from, Ref<T>& to, const Copies& copies) {
    to = static_cast<T*>(copies.of(from.get()));
  }
};

/// An asset by its name: T::load(name) gives it, or none when there is no such file.
template <class T>
struct ValueType<std::shared_ptr<T>> {
  static void read(std::shared_ptr<T>& value, const std::string& text,
                   const TemplateContext& context) {
    if constexpr (requires { T::load(text); }) {
      if (!(value = T::load(text))) context.fail("there is no \"" + text + "\"");
    } else {
      context.fail("a value of this type can't be written as text");
    }
  }
  static void copy(const std::shared_ptr<T>& from, std::shared_ptr<T>& to, const Copies&) {
    to = from;
  }
};

/// As an attribute: values separated by commas.
template <class V>
struct ValueType<std::vector<V>> {
  static void read(std::vector<V>& value, const std::string& text, const TemplateContext& context) {
    value.clear();
    for (auto& item : detail::splitList(text)) {
      V one{};
      ValueType<V>::read(one, item, context);
      value.push_back(std::move(one));
    }
  }
  static void copy(const std::vector<V>& from, std::vector<V>& to, const Copies& copies) {
    to.clear();
    for (const V& item : from) {
      V one{};
      ValueType<V>::copy(item, one, copies);
      to.push_back(std::move(one));
    }
  }
};

}  // namespace morva
