#include "sampleworld/world/characters.h"

#include <algorithm>
#include <fstream>
#include <iterator>

#include "engine/base/log.h"
#include "engine/files/new_file.h"

namespace morva::sample {
namespace {

constexpr int32 kFirstUuid = 1001;

/// A sword and clothes, as new characters get them.
constexpr std::array<Little<int32>, 4> kFirstEquip[] = {
    {4001, 1001, 3001, 0},
    {4001, 1002, 3101, 0},
    {4001, 1003, 3102, 0}
};

const PersonaFigure kFirstCharacters[] = {
    {.uuid = 1001,
     .name = "Mira",
     .equip = {6001, 1003, 0, 0},
     .hairType = 1,
     .hairColor = 1,
     .gender = 1,
     .faceType = 2,
     .level = 12},
    {.uuid = 1002,
     .name = "Tobin",
     .equip = {4001, 1002, 0, 0},
     .hairType = 2,
     .hairColor = 2,
     .gender = 0,
     .faceType = 0,
     .level = 7 },
    {.uuid = 1003,
     .name = "ルカ",
     .equip = {5001, 1001, 0, 0},
     .hairType = 3,
     .hairColor = 3,
     .gender = 1,
     .faceType = 1,
     .level = 1 },
};

}  // namespace

Characters::Characters(std::filesystem::path file) : _file(std::move(file)) {
  std::ifstream in(_file, std::ios::binary);
  Bytes bytes{std::istreambuf_iterator<char>(in), {}};
  _figures.assign(std::begin(kFirstCharacters), std::end(kFirstCharacters));
  if (bytes.empty()) return;
  try {
    _figures = Wire<PersonaSlotPacket>::read(bytes).array;
  } catch (const DataError& error) {
    logWarning("{} makes no sense: {}", _file.string(), error.what());
  }
}

std::vector<PersonaFigure> Characters::all() const {
  std::lock_guard lock(_mutex);
  return _figures;
}

bool Characters::taken(const std::string& name) const {
  return name.empty() || std::ranges::count(_figures, name, &PersonaFigure::name);
}

std::optional<PersonaFigure> Characters::create(const CreateAvatarExtendPacket& wish) {
  std::lock_guard lock(_mutex);
  if (taken(wish.name) || _figures.size() >= size_t(kSlots) ||
      wish.extend_data.size() < CreateAvatarExtendPacket::CA_MAX)
    return std::nullopt;
  int32 uuid = kFirstUuid;
  for (auto& figure : _figures) uuid = std::max(uuid, figure.uuid + 1);
  auto value = [&](int index) { return int16(wish.extend_data[size_t(index)]); };
  const auto costume = std::clamp(value(CreateAvatarExtendPacket::AVATAR_COSTUME), int16(1),
                                  int16(std::size(kFirstEquip)));
  _figures.push_back({.uuid = uuid,
                      .name = wish.name,
                      .equip = kFirstEquip[costume - 1],
                      .hairType = value(CreateAvatarExtendPacket::AVATAR_HAIRTYPE),
                      .hairColor = value(CreateAvatarExtendPacket::AVATAR_HAIRCOLOR),
                      .gender = value(CreateAvatarExtendPacket::AVATAR_GENDER),
                      .faceType = value(CreateAvatarExtendPacket::AVATAR_FACETYPE),
                      .level = 1});
  save();
  return _figures.back();
}

bool Characters::remove(int32 uuid) {
  std::lock_guard lock(_mutex);
  bool removed = std::erase_if(_figures, [&](auto& figure) { return figure.uuid == uuid; }) > 0;
  if (removed) save();
  return removed;
}

bool Characters::rename(int32 uuid, const std::string& name) {
  std::lock_guard lock(_mutex);
  auto figure = std::ranges::find(_figures, uuid, &PersonaFigure::uuid);
  if (figure == _figures.end() || taken(name)) return false;
  figure->name = name;
  save();
  return true;
}

void Characters::save() const {
  Bytes bytes;
  Wire<PersonaSlotPacket>::append({kSlots, _figures}, bytes);
  NewFile file(_file);
  file.write(bytes);
  file.keep();
}

}  // namespace morva::sample
