/*
 * Loads each .xml file listed under ui, objects and scenes and keeps the message of what it
 * throws, so a broken file doesn't stop the search; a file gives one fault at most, its first.
 */
#include "engine/object/template_check.h"

#include "engine/files/folder.h"
#include "engine/object/template.h"

namespace morva {

std::vector<std::string> templateFaults() {
  std::vector<std::string> faults;
  for (const std::string folder : {"ui", "objects", "scenes"})
    for (std::string file : assets().list(folder)) {
      if (!file.ends_with(".xml")) continue;
      const std::string name = file.substr(0, file.size() - 4);
      try {
        if (folder == "scenes")
          loadSceneTemplate(name);
        else
          loadTemplate(name);
      } catch (const std::exception& fault) {
        faults.emplace_back(fault.what());
      }
    }
  return faults;
}

}  // namespace morva
