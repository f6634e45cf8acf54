/*
 * Turns template and scene files into trees of objects. Builder first makes every object with its
 * components and queues the filling of attributes; the queue runs once the tree stands, so an
 * attribute can refer to something further down the file. An attribute goes to a component's
 * member of that name, else to a registered object attribute, else it fails with its place in the
 * file. Templates are kept by name after the first load, while scenes are built anew each time.
 */
#include "engine/object/template.h"

#include <algorithm>
#include <map>
#include <sstream>

#include "engine/base/global.h"
#include "engine/object/template_file.h"

namespace morva {
namespace {

using detail::Element, detail::Attribute, detail::Place;

// Made on first use and never deleted, so objectAttribute can be called from static initializers
// in any source file.
std::vector<std::pair<std::string_view, SetObjectAttribute>>& objectAttributes() {
  static auto& all = *new std::vector<std::pair<std::string_view, SetObjectAttribute>>;
  return all;
}
bool isObjectAttribute(std::string_view name) {
  return std::ranges::any_of(objectAttributes(), [&](auto& known) { return known.first == name; });
}

// Holds only references to the place and the object, so it is good for the one call it is made
// for.
class Context final : public TemplateContext {
 public:
  Context(const Place& place, SceneObject& object) : _place(place), _object(object) {}
  SceneObject& object() const override { return _object; }

  /// The nearest: first below the object itself, then below its parent, and so on. A path may
  /// leave out objects on its way, so that nobody needs to know how a part is built.
  SceneObject& named(std::string_view id) const override {
    for (SceneObject* scope = &_object; scope; scope = scope->parent()) {
      SceneObject* found = nullptr;
      for (auto rest = id; !rest.empty();) {
        auto slash = std::min(rest.find('/'), rest.size());
        auto name = rest.substr(0, slash);
        rest.remove_prefix(std::min(slash + 1, rest.size()));
        // Only the first name may be the scope itself; later ones are sought at any depth below
        // the last find. From Hand below Body, "Body/Head" finds nothing under Hand, then matches
        // Body by its own name and looks for Head below it.
        if (!found && scope->name() == name)
          found = scope;
        else
          found = (found ? found : scope)->below(name).get();
        // One missing name gives up this scope; the search starts over with the whole id from its
        // parent.
        if (!found) break;
      }
      if (found) return *found;
    }
    fail("there is no #" + std::string(id));
  }
  [[noreturn]] void fail(const std::string& why) const override { _place.fail(why); }

 private:
  const Place& _place;
  SceneObject& _object;
};

/// Makes the tree first, so that attributes can refer to anything in it.
class Builder {
 public:
  // The queued fills refer to the elements, so the element tree must last until this returns.
  std::shared_ptr<SceneObject> build(const Element& element) {
    auto root = make(element);
    for (auto& fill : _fills) fill();
    return root;
  }

 private:
  std::shared_ptr<SceneObject> make(const Element& element) {
    auto* id = element.attribute("id");
    auto object = std::make_shared<SceneObject>(id ? id->value : element.tag);
    std::vector<std::string> classes;
    // Any tag but "Object" is itself a class and comes before those of the class attribute: a Door
    // with class "Lock Bell" gets Door, Lock and Bell, in that order.
    if (element.tag != "Object") classes.push_back(element.tag);
    if (auto* more = element.attribute("class")) {
      std::istringstream words(more->value);
      for (std::string word; words >> word;) classes.push_back(word);
    }
    for (auto& name : classes) {
      auto* type = ClassInfo::named(name);
      if (!type || !type->make) element.fail("there is no class or part " + name);
      object->add(*type);
    }
    // Queued before the children are made, so a parent is filled before them. A parent's layer is
    // set on the whole tree, and a child's own layer, coming later, replaces it.
    _fills.push_back([this, &element, object] { setAttributes(element, *object); });
    for (auto& child : element.children) {
      // Asked first, so a list member of that name wins over a class of that name.
      if (addToList(child, *object)) continue;
      make(child)->setParent(object.get(), Keep::Local);
    }
    return object;
  }

  // The first component with a readable member of that name wins. The target is its address as the
  // class that declares the member, which is what read casts it back to.
  static const MemberInfo* memberOf(SceneObject& object, std::string_view name, void** target) {
    for (auto& component : object.components()) {
      const ClassInfo* owner = nullptr;
      if (auto* member = component->type().member(name, &owner); member && member->read) {
        *target = owner->address(*component);
        return member;
      }
    }
    return nullptr;
  }

  void setAttributes(const Element& element, SceneObject& object) {
    void* ignored = nullptr;
    // These run in the order of their registration, not of the file, and before any member is
    // read. A component's member of the same name takes precedence.
    for (auto& [name, set] : objectAttributes())
      if (auto* own = element.attribute(name); own && !memberOf(object, name, &ignored))
        set(object, own->value, Context(own->place, object));
    for (auto& [name, value, place] : element.attributes) {
      // Both were used up when the object was made.
      if (name == "id" || name == "class") continue;
      void* target = nullptr;
      if (auto* member = memberOf(object, name, &target))
        member->read(target, value, Context(place, object));
      else if (!isObjectAttribute(name))
        place.fail(object.name() + " has no member " + name);
    }
  }

  /// An element that is named like a list of records of its parent is an item of that list.
  bool addToList(const Element& element, SceneObject& parent) {
    void* target = nullptr;
    // The parent's components are complete here, as make adds them before it visits the children.
    auto* list = memberOf(parent, element.tag, &target);
    if (!list || !list->addItem) return false;
    _fills.push_back([&element, &parent, list, target] {
      // Added and filled within one step of the queue, so a later item that makes the list move
      // its storage can't invalidate this pointer.
      void* item = list->addItem(target);
      auto members = list->itemMembers();
      for (auto& [name, value, place] : element.attributes) {
        auto member = std::ranges::find(members, name, &MemberInfo::name);
        if (member == members.end() || !member->read)
          place.fail(element.tag + " has no member " + name);
        member->read(item, value, Context(place, parent));
      }
    });
    return true;
  }

  std::vector<std::function<void()>> _fills;
};

struct Templates {
  std::map<std::string, std::shared_ptr<SceneObject>> loaded;
};
Global<Templates> templates;

struct Layers {
  std::vector<std::string> names = std::vector<std::string>(32);
};
Global<Layers> layers;

// Runs during static initialization and only registers; texts and layer names are looked at when a
// template is built.
const bool builtIn = [] {
  using Text = const std::string&;
  using Context = const TemplateContext&;
  objectAttribute("active", [](SceneObject& object, Text text, Context context) {
    object.setActive(detail::readBool(text, context));
  });
  objectAttribute("tag", [](SceneObject& object, Text text, Context) { object.setTag(text); });
  objectAttribute("layer", [](SceneObject& object, Text text, Context context) {
    int layer = layerNamed(text);
    if (layer < 0) context.fail("there is no layer " + text);
    object.setLayer(layer, true);
  });
  objectAttribute("position", [](SceneObject& object, Text text, Context context) {
    Vector3 value;
    ValueType<Vector3>::read(value, text, context);
    object.setLocalPosition(value);
  });
  objectAttribute("rotation", [](SceneObject& object, Text text, Context context) {
    Vector3 value;
    ValueType<Vector3>::read(value, text, context);
    object.setLocalRotation(Quaternion::euler(value));
  });
  objectAttribute("scale", [](SceneObject& object, Text text, Context context) {
    Vector3 value;
    ValueType<Vector3>::read(value, text, context);
    object.setLocalScale(value);
  });
  return true;
}();

}  // namespace

bool objectAttribute(std::string_view name, SetObjectAttribute set) {
  objectAttributes().emplace_back(name, set);
  return true;
}

Ref<SceneObject> loadTemplate(const std::string& name) {
  // The entry exists before the file is read. A name without a file thus keeps an empty entry and
  // is not looked for again. The iterator stays valid if building loads further templates, as a
  // map doesn't move its entries.
  auto [found, isNew] = templates->loaded.try_emplace(name);
  if (isNew) try {
      // The first folder that has the file wins, so "objects/" hides a file of the same name in
      // "ui/".
      for (auto* folder : {"objects/", "ui/"})
        if (auto element = detail::readTemplateFile(folder + name + ".xml")) {
          found->second = Builder().build(*element);
          break;
        }
    } catch (...) {
      // Otherwise the empty entry would make the next call report a missing template instead of
      // trying again.
      templates->loaded.erase(name);
      throw;
    }
  return found->second.get();
}

std::shared_ptr<SceneObject> loadSceneTemplate(const std::string& name) {
  auto scene = detail::readTemplateFile("scenes/" + name + ".xml");
  if (!scene) return nullptr;
  // The root's own tag would be taken for a class. Without an id the root is therefore named
  // "Object".
  scene->tag = "Object";
  return Builder().build(*scene);
}

void setLayerNames(std::vector<std::string> names) {
  // Keeps the table at 32 entries: a shorter list is filled up with empty names, a longer one is
  // cut.
  names.resize(32);
  layers->names = std::move(names);
}

int layerNamed(std::string_view name) {
  auto found = std::ranges::find(layers->names, name);
  // Unused entries are empty, so an empty name would match the first of them; it gives -1 instead,
  // like an unknown one.
  return name.empty() || found == layers->names.end() ? -1 : int(found - layers->names.begin());
}

}  // namespace morva
