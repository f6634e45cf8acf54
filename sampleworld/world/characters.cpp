/*
 * Holds the characters of all accounts in memory and writes the whole list to one file after each
 * creation, removal, renaming or move. The constructor fills the list through remember(), or with
 * the built-in characters if that fails. toKeep() and asKept() turn a live Person into its kept
 * form and back, with the features' parts going through memories() by name. The lock is recursive
 * because these methods call one another while they hold it, as create() does with all() and
 * save().
 */
#include "sampleworld/world/characters.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <system_error>

#include "engine/base/log.h"
#include "engine/files/new_file.h"
#include "net/packets/status.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/island.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/missions.h"
#include "sampleworld/world/party_area.h"

namespace morva::sample {
namespace {

// The least that create() gives out; Pip's 1000 lies below it.
constexpr int32 kFirstUuid = 1001;

/// A sword and clothes, as new characters get them.
constexpr std::array<Little<int32>, 4> kFirstEquip[] = {
    {4001, 1001, 3001, 0},
    {4001, 1002, 3101, 0},
    {4001, 1003, 3102, 0},
};

const PersonaFigure kFirstCharacters[] = {
    {.uuid = 1001,
     .name = "Mira",
     .equip = {6001, 1003, 3001, 0},
     .hairType = 1,
     .hairColor = 1,
     .gender = 1,
     .faceType = 2,
     .level = 420},
    {.uuid = 1002,
     .name = "Tobin",
     .equip = {4001, 1002, 3001, 0},
     .hairType = 2,
     .hairColor = 2,
     .gender = 0,
     .faceType = 0,
     .level = 7},
    {.uuid = 1003,
     .name = "ルカ~Luka",
     .equip = {5001, 1001, 3001, 0},
     .hairType = 3,
     .hairColor = 3,
     .gender = 1,
     .faceType = 1,
     .level = 1},
};
/// The second account's.
const PersonaFigure kPip{.uuid = 1000,
                         .name = "Pip",
                         .equip = {4001, 1001, 3102, 0},
                         .hairType = 1,
                         .hairColor = 2,
                         .level = 1};

/// As they are kept in the file: a large part in several pieces, one after another.
struct KeptPart {
  // The key in memories(). Pieces that share it belong together.
  std::string name;
  Bytes bytes;
};
struct KeptPerson {
  PersonaFigure figure;
  Place place;
  std::vector<KeptPart> parts;
  std::string account;
};

/// A part that makes no sense begins anew; the others are as they were.
std::shared_ptr<Person> asKept(const KeptPerson& kept, bool& isWhole) {
  auto who = std::make_shared<Person>(kept.figure);
  who->place = kept.place;
  who->account = kept.account;
  std::map<std::string, Bytes> parts;
  // Pieces are joined in the order of the file, which is front to back as toKeep() cut them.
  for (const auto& [name, piece] : kept.parts)
    parts[name].insert(parts[name].end(), piece.begin(), piece.end());
  // The try stands inside the loop, so an unreadable part costs only itself. A part whose name no
  // memory knows is passed over.
  for (const auto& [name, bytes] : parts) try {
      if (const auto memory = memories().find(name); memory != memories().end())
        memory->second.read(*who, bytes);
    } catch (const DataError& error) {
      logWarning("{}'s {} makes no sense: {}", kept.figure.name, name, error.what());
      isWhole = false;
    }
  return who;
}

KeptPerson toKeep(Person& who) {
  // A part of 70000 bytes becomes pieces of 32767, 32767 and 4466.
  constexpr size_t kPiece = INT16_MAX;
  // Islands and parties' own areas are a visit.
  KeptPerson kept{who.figure, who.part<Stay>().field.value_or(placeOutside(who)), {}, who.account};
  for (const auto& [name, memory] : memories()) {
    const Bytes bytes = memory.write(who);
    size_t begin = 0;
    // Runs at least once: an empty part still leaves one empty piece, and so its memory is asked
    // to read it again later.
    do {
      const auto piece = ByteView(bytes).subspan(begin, std::min(bytes.size() - begin, kPiece));
      kept.parts.push_back({name, Bytes(piece.begin(), piece.end())});
      begin += piece.size();
    } while (begin < bytes.size());
  }
  return kept;
}

}  // namespace

Characters::Characters(std::filesystem::path file) : _file(std::move(file)) {
  // Nothing is written here; the built-in characters reach the file with the first save().
  if (remember()) return;
  for (auto figure : kFirstCharacters) {
    figure.name = spoken(figure.name);
    _people.push_back(std::make_shared<Person>(figure));
  }
  _people.push_back(std::make_shared<Person>(kPip));
  _people.back()->account = kSecondAccount;
}

bool Characters::remember() {
  std::ifstream in(_file, std::ios::binary);
  const Bytes bytes{std::istreambuf_iterator<char>(in), {}};
  // A missing file looks like an empty one: no warning, and no copy.
  if (bytes.empty()) return false;
  // Two questions: a part that makes no sense clears only isWhole, so the characters are still
  // used though a copy is made.
  bool isRead = true, isWhole = true;
  try {
    // Read into a list of its own first. If the reader throws halfway, _people is still empty for
    // the constructor to fill.
    std::vector<KeptPerson> people;
    RecordReader reader(bytes);
    reader(people);
    for (const auto& kept : people) _people.push_back(asKept(kept, isWhole));
  } catch (const DataError& error) {
    logWarning("{} makes no sense: {}", _file.string(), error.what());
    isRead = isWhole = false;
  }
  if (!isWhole) {  // the next save would be the end of what can't be read
    NewFile copy(_file.string() + ".damaged");
    copy.write(bytes);
    copy.keep();
  }
  return isRead;
}

std::vector<PersonaFigure> Characters::all(const std::string& account) const {
  std::lock_guard lock(turn);
  std::vector<PersonaFigure> figures;
  for (auto& who : _people)
    if (who->account == account) figures.push_back(who->figure);
  return figures;
}

void Characters::move(const std::string& from, const std::string& to) {
  std::lock_guard lock(turn);
  // Must come before the accounts are changed, or the characters just moved would be erased, too.
  std::erase_if(_people, [&](auto& who) { return who->account == to; });
  for (auto& who : _people)
    if (who->account == from) who->account = to;
  save();
}

std::shared_ptr<Person> Characters::find(int32 uuid) const {
  std::lock_guard lock(turn);
  const auto found = std::ranges::find(_people, uuid, [](auto& who) { return who->uuid(); });
  return found == _people.end() ? nullptr : *found;
}

// Names are unique across all accounts, and an empty one counts as taken, so callers need a single
// check. It takes no lock itself: create() and rename() hold it already.
bool Characters::taken(const std::string& name) const {
  return name.empty() ||
         std::ranges::count(_people, name, [](auto& who) { return who->figure.name; });
}

int32 Characters::create(const CreateAvatarExtendPacket& wish, const std::string& account) {
  std::lock_guard lock(turn);
  // Refused before anything changes. The test of the size is what lets value() index extend_data
  // further down.
  if (taken(wish.name) || all(account).size() >= size_t(kSlots) ||
      wish.extend_data.size() < CreateAvatarExtendPacket::CA_MAX)
    return 0;
  int32 uuid = kFirstUuid;
  // One above the highest in use: 1004 after 1000 to 1003, but 1001 if only Pip is left.
  for (auto& who : _people) uuid = std::max(uuid, who->uuid() + 1);
  auto value = [&](int index) { return int16(wish.extend_data[size_t(index)]); };
  // Costumes count from 1 and the array from 0. A wish of 0 becomes 1 and takes the first row; a
  // wish of 9 becomes 3 and takes the last.
  const auto costume = std::clamp(value(CreateAvatarExtendPacket::AVATAR_COSTUME), int16(1),
                                  int16(std::size(kFirstEquip)));
  _people.push_back(std::make_shared<Person>(
      PersonaFigure{.uuid = uuid,
                    .name = wish.name,
                    .equip = kFirstEquip[costume - 1],
                    .hairType = value(CreateAvatarExtendPacket::AVATAR_HAIRTYPE),
                    .hairColor = value(CreateAvatarExtendPacket::AVATAR_HAIRCOLOR),
                    .gender = value(CreateAvatarExtendPacket::AVATAR_GENDER),
                    .faceType = value(CreateAvatarExtendPacket::AVATAR_FACETYPE),
                    .level = 1}));
  _people.back()->account = account;
  // All-round, with two points left to spend
  _people.back()->part<StatusAllocationPacket>() = {4, 2, 3, 2, 2, 1};
  beginStory(*_people.back());
  // Last, since it writes the character as it stands at this moment, story and all.
  save();
  return uuid;
}

bool Characters::remove(int32 uuid) {
  std::lock_guard lock(turn);
  const bool removed = std::erase_if(_people, [&](auto& who) { return who->uuid() == uuid; }) > 0;
  if (removed) save();
  return removed;
}

bool Characters::rename(int32 uuid, const std::string& name) {
  std::lock_guard lock(turn);
  const auto who = find(uuid);
  // The character's own present name is taken as well, so renaming to the same name gives false.
  if (!who || taken(name)) return false;
  who->figure.name = name;
  save();
  return true;
}

// Writes everybody anew, whatever changed. A failure is only logged and callers don't learn of it;
// the list in memory stands, and the next save writes it whole.
void Characters::save() const {
  std::lock_guard lock(turn);
  std::vector<KeptPerson> people;
  for (const auto& who : _people) people.push_back(toKeep(*who));
  try {
    NewFile file(_file);
    file.write(written(people));
    file.keep();
  } catch (const std::system_error& error) {  // the world goes on, and tries again
    logError("{}", error.what());
  }
}

}  // namespace morva::sample
