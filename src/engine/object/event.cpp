/*
 * Turns the text of a template's event into calls on components, and runs or copies them.
 * readCalls splits the text, and readCall finds the component and operation for each piece, so
 * that a WiredCall needs no lookup by name when the event fires.
 */
#include "engine/object/event.h"

#include "engine/base/trimmed.h"
#include "engine/object/scene_object.h"

namespace morva::detail {
namespace {

/// Calls end at a ";" outside of brackets.
std::vector<std::string> splitCalls(const std::string& text) {
  std::vector<std::string> calls(1);
  int depth = 0;
  for (char c : text) {
    // A ";" inside brackets belongs to the constant: "A(x;y);B" gives "A(x;y)" and "B".
    depth += (c == '(') - (c == ')');
    if (c == ';' && depth <= 0)
      calls.emplace_back();
    else
      calls.back() += c;
  }
  for (auto& call : calls) call = std::string(trimmed(call));
  std::erase(calls, "");
  return calls;
}

WiredCall readCall(std::string text, const std::type_info* carried,
                   const TemplateContext& context) {
  std::optional<std::string> constant;
  if (auto open = text.find('('); open != std::string::npos) {
    if (text.back() != ')') context.fail("\"" + text + "\" lacks its closing bracket");
    // The 2 stands for both brackets: "SetText(Hi)" has 11 characters, open is 7, and 2 remain.
    // Cutting the constant off first keeps its dots out of the search below.
    constant = text.substr(open + 1, text.size() - open - 2);
    text.resize(open);
  }

  SceneObject* from = &context.object();
  bool named = text[0] == '#';
  if (named) {
    auto dot = text.rfind('.');
    if (dot == std::string::npos) context.fail("\"" + text + "\" names no operation");
    from = &context.named(text.substr(1, dot - 1));
    text.erase(0, dot + 1);
  }
  // A named object is searched alone; otherwise the search climbs from the event's own object, and
  // the nearest match wins.
  for (; from; from = named ? nullptr : from->parent())
    for (auto& component : from->components()) {
      const ClassInfo* owner = nullptr;
      const MemberInfo* operation = component->type().member(text, &owner);
      if (!operation || !operation->isOperation()) continue;
      WiredCall call{component.get(), owner, operation, nullptr};
      if (constant) {
        if (!operation->constant) context.fail(text + " takes no value");
        call.constant = operation->constant(*constant, context);
      } else if (carried && *operation->argumentType != typeid(void) &&
                 *operation->argumentType != *carried) {
        context.fail(text + " takes another type of value than the event carries");
      }
      return call;
    }
  context.fail("nobody has the operation " + text);
}

}  // namespace

void WiredCall::operator()(const void* carried) const {
  // A target that has been destroyed is passed over silently. The template's constant takes
  // precedence over the event's value.
  if (auto* component = target.get())
    operation->call(owner->address(*component), constant ? constant.get() : carried);
}

std::vector<WiredCall> readCalls(const std::string& text, const std::type_info* carried,
                                 const TemplateContext& context) {
  std::vector<WiredCall> calls;
  for (auto& call : splitCalls(text)) calls.push_back(readCall(call, carried, context));
  return calls;
}

std::vector<WiredCall> copyCalls(const std::vector<WiredCall>& calls, const Copies& copies) {
  auto result = calls;
  // Only the target differs in a copy; the class, operation and constant are shared.
  for (auto& call : result) call.target = static_cast<Component*>(copies.of(call.target.get()));
  return result;
}

}  // namespace morva::detail
