// The scripts of a field and the places where they wait for the player. Fields are grouped by
// hundreds: all of a group share their code and their shops.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/bytes.h"
#include "engine/math/vector.h"

namespace morva {

/// A rectangle of cells; its end cells don't belong to it.
struct CellBox {
  int32 x = 0, y = 0, endX = 0, endY = 0;
  bool has(int32 cellX, int32 cellY) const {
    return cellX >= x && cellX < endX && cellY >= y && cellY < endY;
  }
};

/// Where a person stands, or an event begins.
struct EventPanel {
  enum Mode : int32 { NO_TOUCH = 1, AREA = 2, TAPPED = 8 };
  CellBox cells;
  Vector3 ring;  // below the person
  int32 mode = 0;
  int32 script = 0;
  std::string name;  // "#" and the name of a person; all others are for the scripts' makers

  /// It begins for who stands there and wants it to.
  bool isTouched() const { return !(mode & (NO_TOUCH | AREA)); }
  bool isArea() const { return mode & AREA; }
  /// Empty for what isn't a person.
  std::string_view person() const {
    return name.starts_with('#') ? std::string_view(name).substr(1) : "";
  }
};

/// Where one gets to another floor of the place.
struct FloorLink {
  CellBox cells;
  int32 floor = 0;
};

struct ScriptShop {
  struct Ware {
    int32 item = 0, price = 0;
  };
  std::string name;
  std::vector<Ware> wares;
};

struct FieldScripts {
  static constexpr size_t kMost = 128;  // scripts and panels

  /// A group without code has no scripts. What can't be read is logged and left out.
  static FieldScripts load(int32 field);
  // From its three files. What is damaged throws, and what was read before that stays
  void readCode(Bytes bytes);
  void readMap(ByteView bytes);
  void readShops(ByteView bytes);

  // The group's code
  Bytes file;
  size_t codeBegin = 0;
  std::vector<int32> entries;  // where scripts begin in the code
  ByteView code() const { return ByteView(file).subspan(codeBegin); }
  bool hasScript(int32 number) const { return size_t(number) < entries.size(); }

  std::vector<ScriptShop> shops;

  // The field's places
  std::vector<EventPanel> panels;
  std::vector<FloorLink> links;
  std::vector<Bytes> bitmap;  // a row of cells each, a bit for each; the first one is the lowest
  bool bitCheck(int32 x, int32 y) const;
  // Cells outside are left out
  void mark(const CellBox& cells);
  void toggle(const CellBox& cells);
  /// The first one there; -1 is none.
  int32 findPanel(int32 x, int32 y) const;
  int32 findLink(int32 x, int32 y) const;

  std::vector<std::string> models;  // files of the figures and effects that scripts place
  size_t ownModels = 0;             // of those, the field's figures; the scripts' effects follow
  /// From 1000 on a number is one of the scripts' effects. Empty for none.
  std::string modelFile(int32 number) const {
    const size_t index = number < 1000 ? size_t(number) : size_t(number % 1000) + ownModels;
    return index < models.size() ? models[index] : "";
  }
};

}  // namespace morva
