// The one codec of all records. It is heavy: only the records' own source files include it.
//
// A record's members are its fields in wire order. A record of which some fields travel only at
// times has a `fields(codec)`, which the reader and the writer both follow.
#pragma once
#include "net/packets/printer.h"
#include "net/packets/reader.h"
#include "net/packets/registry.h"
#include "net/packets/writer.h"

namespace morva {

template <class Record>
Record Wire<Record>::read(ByteView payload) {
  Record record;
  RecordReader reader(payload);
  reader(record);
  if (reader.goesOn()) throw DataError("bytes left over behind a record");
  return record;
}

template <class Record>
size_t Wire<Record>::size(const Record& record) {
  RecordWriter counter;
  counter(record);
  return counter.size();
}

template <class Record>
void Wire<Record>::append(const Record& record, Bytes& bytes) {
  size_t start = bytes.size();
  bytes.resize(start + size(record));
  RecordWriter writer(bytes.data() + start);
  writer(record);
}

template <class Record>
std::string Wire<Record>::print(const Record& record) {
  RecordPrinter printer;
  printer(record);
  return std::move(printer.line);
}

template <class Record>
std::string_view Wire<Record>::name() {
  return typeName<Record>();
}

template <class Record>
constexpr uint16 idOf() {
  if constexpr (BearsId<Record>)
    return Record::id;
  else
    return 0;
}

template <class Record>
Bytes copied(ByteView payload) {
  Bytes bytes;
  Wire<Record>::append(Wire<Record>::read(payload), bytes);
  return bytes;
}

template <class Record>
std::string printed(ByteView payload) {
  return Wire<Record>::print(Wire<Record>::read(payload));
}

template <class Record>
const bool Wire<Record>::listed = listRecord(
    typeName<Record>(), {.copy = copied<Record>, .print = printed<Record>, .id = idOf<Record>()});

}  // namespace morva
