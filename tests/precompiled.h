// What nearly every test includes anyway; it only saves compile time.
#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/precompiled.h"
#include "tests/expect_error.h"
