// Fills the master database from the downloaded archives.
#pragma once
#include "engine/task/task.h"

namespace morva {

enum eDbReadState { DB_NON, DB_READING, DB_SUCCESS, DB_FAIL };
/// How the last load ended.
eDbReadState dbReadState();

/// Reads all scripts, while the waiting mark shows; done at once when the present data were read
/// whole. A load starts with an empty database, and takes the old one's place only when it is
/// whole.
Task<bool> CreateDataBaseAsync(CancelToken token = {});
/// False makes the next load read everything again: new archives have come.
void setReadSQLFlag(bool read);

}  // namespace morva
