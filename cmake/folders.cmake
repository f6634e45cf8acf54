# Every folder of src/ is an object library (a static one would drop files that only register
# themselves), every folder of tests/ and bench/ a program linked with the floors up to its own.
# A new file or folder needs no line here, unless the folder stands on a floor of its own.
# While developing, all floors together are one shared library, `game`: a changed line links that
# alone, not a dozen programs. The release is one program.

# Lowest floor first. Menus name classes of all floors, so whoever tests or measures what stands
# above the bridge needs the whole game.
set(BELOW_MENUS engine foundation text gfx net/packets state net bridge)
set(FOLDERS ${BELOW_MENUS}
  audio world ui characters battle skills presentation script hud features island scenes)

add_library(common INTERFACE)
target_include_directories(common INTERFACE ${PROJECT_SOURCE_DIR}/src ${PROJECT_SOURCE_DIR})
target_link_libraries(common INTERFACE fmt::fmt PkgConfig::LIBS BZip2::BZip2 Threads::Threads)
target_compile_definitions(common INTERFACE $<$<CONFIG:Release>:NDEBUG>)

# Sources below `root/folder`, without those of a deeper folder that is listed itself.
function(folder_sources out root folder)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/${root}/${folder}/*.cpp)
  foreach(other IN LISTS FOLDERS)
    if(other MATCHES "^${folder}/")
      list(FILTER sources EXCLUDE REGEX "/${root}/${other}/")
    endif()
  endforeach()
  set(${out} ${sources} PARENT_SCOPE)
endfunction()

# They read and pose hundreds of pictures and models as soon as a game starts, as it does for each
# test.
file(GLOB readers ${PROJECT_SOURCE_DIR}/src/engine/ui/vector_picture.cpp
  ${PROJECT_SOURCE_DIR}/src/gfx/archives/*.cpp ${PROJECT_SOURCE_DIR}/src/gfx/scenegraph/*.cpp
  ${PROJECT_SOURCE_DIR}/src/gfx/figure/*.cpp)
if(NOT CMAKE_BUILD_TYPE STREQUAL Release)
  set_source_files_properties(${readers} PROPERTIES SKIP_PRECOMPILE_HEADERS ON
    COMPILE_OPTIONS "-O2;-include;engine/precompiled.h")
endif()

set(below "")  # all floors up to this one
foreach(folder IN LISTS FOLDERS)
  string(REPLACE "/" "_" name ${folder})
  folder_sources(sources src ${folder})
  if(sources)
    add_library(${name} OBJECT ${sources})
    target_link_libraries(${name} PUBLIC common)
    if(TARGET engine AND NOT name STREQUAL engine)
      target_precompile_headers(${name} REUSE_FROM engine)
    else()
      target_precompile_headers(${name} PRIVATE <engine/precompiled.h>)
    endif()
    list(APPEND below ${name})
  endif()
  set(needed_by_${name} ${below})
endforeach()

set(game ${below} sample_parts sample_world)  # what a program needs that plays the game
if(NOT CMAKE_BUILD_TYPE STREQUAL Release)
  add_library(game SHARED)
  target_link_libraries(game PUBLIC common PRIVATE ${game})
  if(NOT SANITIZE)  # the sanitizers' own functions are in the programs
    target_link_options(game PRIVATE LINKER:--no-undefined)
  endif()
  set(game game)
  set(CMAKE_LINK_DEPENDS_NO_SHARED ON)  # what is linked with it needn't be linked anew
endif()

foreach(folder IN LISTS FOLDERS)
  string(REPLACE "/" "_" name ${folder})
  if(folder IN_LIST BELOW_MENUS)
    list(APPEND needed_by_${name} sample_parts)
  else()
    set(needed_by_${name} ${game})
  endif()

  folder_sources(sources tests ${folder})
  if(sources)
    add_executable(${name}_test ${sources} ${PROJECT_SOURCE_DIR}/tests/fresh_data.cpp
      ${PROJECT_SOURCE_DIR}/tests/expect_error.cpp
      $<$<BOOL:${SANITIZE}>:${PROJECT_SOURCE_DIR}/tests/keep_drivers_loaded.cpp>)
    target_link_libraries(${name}_test PRIVATE ${needed_by_${name}} GTest::gmock GTest::gtest_main)
    target_precompile_headers(${name}_test PRIVATE <tests/precompiled.h>)
    # With threads of its own, the software renderer now and then writes to what it has freed.
    set(how DISCOVERY_MODE PRE_TEST WORKING_DIRECTORY ${PROJECT_SOURCE_DIR}
      PROPERTIES TIMEOUT 600  # for those that hang: a busy machine takes minutes
      ENVIRONMENT "SDL_VIDEODRIVER=offscreen;ALSOFT_DRIVERS=null;LP_NUM_THREADS=0")
    gtest_discover_tests(${name}_test TEST_FILTER -TwoGames.* ${how})
    if(name STREQUAL scenes)  # these play in real time, and need the machine for themselves
      gtest_discover_tests(${name}_test TEST_FILTER TwoGames.* TEST_LIST real_time ${how}
        RUN_SERIAL TRUE)
    endif()
  endif()

  folder_sources(sources bench ${folder})  # built with everything, so that none rots; run by hand
  if(sources)
    add_executable(${name}_bench ${sources})
    target_precompile_headers(${name}_bench REUSE_FROM engine)
    target_link_libraries(${name}_bench PRIVATE ${needed_by_${name}} benchmark::benchmark_main)
    file(GLOB messages CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/bench/${folder}/*.proto)
    if(messages)
      find_package(Protobuf REQUIRED)
      target_link_libraries(${name}_bench PRIVATE protobuf::libprotobuf)
      protobuf_generate(TARGET ${name}_bench PROTOS ${messages} PROTOC_OUT_DIR ${PROJECT_BINARY_DIR})
      target_include_directories(${name}_bench SYSTEM PRIVATE ${PROJECT_BINARY_DIR})
    endif()
  endif()
endforeach()

# Parts of the sample world that know no protocol: makers of models, sounds and all that is
# downloaded, and its web server.
# The world and the tests share them.
file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/sampleworld/models/*.cpp
  ${PROJECT_SOURCE_DIR}/sampleworld/sounds/*.cpp ${PROJECT_SOURCE_DIR}/sampleworld/contents/*.cpp
  ${PROJECT_SOURCE_DIR}/sampleworld/web/*.cpp ${PROJECT_SOURCE_DIR}/sampleworld/scripts/*.cpp)
add_library(sample_parts OBJECT ${sources})
target_link_libraries(sample_parts PUBLIC common)
target_compile_options(sample_parts PRIVATE -O2)  # they paint hundreds of textures, in tests too
target_precompile_headers(sample_parts PRIVATE <engine/precompiled.h>)

# The world itself speaks the protocol: it shares the records with the client, and nothing above.
file(GLOB sources CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/sampleworld/world/*.cpp)
add_library(sample_world OBJECT ${sources})
target_link_libraries(sample_world PUBLIC common)
target_precompile_headers(sample_world REUSE_FROM engine)
add_executable(build_archives ${PROJECT_SOURCE_DIR}/sampleworld/build_archives.cpp)
target_link_libraries(build_archives PRIVATE engine sample_parts)
target_precompile_headers(build_archives REUSE_FROM engine)
add_custom_command(OUTPUT sampleworld.built
  COMMAND ${CMAKE_COMMAND} -E rm -rf sampleworld  # else one that is made no more would stay
  COMMAND build_archives sampleworld
  COMMAND ${CMAKE_COMMAND} -E touch sampleworld.built DEPENDS build_archives
  COMMENT "Making the sample world's archives")
add_custom_target(sample_archives DEPENDS sampleworld.built)
add_dependencies(sample_world sample_archives)
foreach(folder IN ITEMS state net bridge)
  target_link_libraries(${folder}_test PRIVATE sample_world)
endforeach()

# Each file of tests/fuzz/ is a program that tries inputs without end. The tests run it for a moment,
# with the same seed each time: a change shall fail for its own faults alone.
if(SANITIZE)
  file(GLOB sources CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/tests/fuzz/*.cpp)
  foreach(source IN LISTS sources)
    get_filename_component(name ${source} NAME_WE)
    add_executable(fuzz_${name} ${source})
    target_link_libraries(fuzz_${name} PRIVATE ${game})
    target_link_options(fuzz_${name} PRIVATE -fsanitize=fuzzer)
    target_precompile_headers(fuzz_${name} REUSE_FROM engine)
    add_test(NAME fuzz_${name} COMMAND fuzz_${name} -seed=1 -runs=20000 -max_total_time=10 -max_len=2048 -verbosity=0)
  endforeach()
endif()

add_executable(morva ${PROJECT_SOURCE_DIR}/src/main.cpp)
target_link_libraries(morva PRIVATE ${game})
target_precompile_headers(morva REUSE_FROM engine)
if(TARGET scenes_bench)
  add_dependencies(scenes_bench morva)  # it plays the game
endif()
