// What others speak of in their headers.
#pragma once
#include "battle/buff.h"
