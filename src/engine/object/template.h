// Scenes, objects, menus, windows and rows are XML files of one grammar.
//
//   <Lantern id="left" class="Flicker" position="0,2,0" color="#FFCC88" press="#door.Open">
//     <Object id="flame"/>
//   </Lantern>
//
// A tag is a component class, a part (a file of ui/parts/ or objects/parts/), or Object for one
// without a class; class= adds components. An attribute is a member of the object's classes, else
// it places the object. A member that is a list of records takes child elements of its name.
// A part has {placeholders}, filled by the attributes where it is used, and one <slot/> for the
// children given there; an attribute whose placeholder is not given is left out.
//
// An attribute like color="$accent" takes its value from the assets' file `style`, which gives
// names to what looks alike everywhere.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/scene_object.h"

namespace morva {

/// What is wrong with a template: file, line and reason.
struct TemplateError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The object that assets/objects/NAME.xml or assets/ui/NAME.xml describes; none when there is no
/// such file. It does not stand in the scene: instantiate() puts copies there.
Ref<SceneObject> loadTemplate(const std::string& name);
/// An object that holds what assets/scenes/NAME.xml describes; none when there is no such file.
std::shared_ptr<SceneObject> loadSceneTemplate(const std::string& name);

/// An attribute that places any object, as `position` does. Declare it beside what it sets:
/// const auto pivot = objectAttribute("pivot", [](SceneObject& object, ...) {...});
/// An object takes its attributes in the order in which they were declared.
using SetObjectAttribute = void (*)(SceneObject& object, const std::string& text,
                                    const TemplateContext& context);
bool objectAttribute(std::string_view name, SetObjectAttribute set);

/// The names that templates give to the 32 layers. The game says them once at its start.
void setLayerNames(std::vector<std::string> names);
int layerNamed(std::string_view name);  // -1 for none

}  // namespace morva
