// What characters still have when the sample world runs the next time. A feature says it beside the
// part that it keeps with them:
//
//   const auto remembered = remembers<Bag>("belongings");
#pragma once
#include "net/packets/reader.h"
#include "net/packets/writer.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

struct Memory {
  Bytes (*write)(Person& who);
  void (*read)(Person& who, ByteView bytes);
};

/// By name, in the file's order.
inline std::map<std::string, Memory>& memories() {
  static std::map<std::string, Memory> all;
  return all;
}

/// The part is made of what records are made of.
template <class Part>
[[nodiscard]] bool remembers(const char* name) {
  return memories()
      .emplace(name, Memory{[](Person& who) { return written(who.part<Part>()); },
                            [](Person& who, ByteView bytes) {
                              Part part;
                              RecordReader reader(bytes);
                              reader(part);
                              if (reader.goesOn()) throw DataError("there is more of it");
                              who.part<Part>() = std::move(part);
                            }})
      .second;
}

}  // namespace morva::sample
