# One line per module: module(NAME folder DEPS other modules ... LIBS imported targets ...).
# A module is every .cpp below its folder. Modules register classes by static objects, so executables take them whole.

add_compile_options(-pthread -Wall -Wextra -Werror -Wsuggest-override -Wno-missing-field-initializers
                    -fvisibility=hidden -fno-math-errno -ffp-contract=off)
if(CMAKE_CXX_COMPILER_ID STREQUAL GNU)
  # GCC 12 reports these for sound code inlined from the standard library.
  add_compile_options(-Wno-restrict -Wno-maybe-uninitialized -Wno-stringop-overflow -Wno-array-bounds
                      -Wno-dangling-pointer -Wno-free-nonheap-object)
endif()
add_link_options(-pthread -fuse-ld=lld)
if(SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  # One cache serves all build folders; the precompiled header needs the sloppiness.
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
      CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
  add_compile_options($<$<CXX_COMPILER_ID:GNU>:-fpch-preprocess>)
endif()

set(empty ${CMAKE_BINARY_DIR}/empty.cpp)
if(NOT EXISTS ${empty})
  file(WRITE ${empty} "")
endif()

# The standard library, precompiled once and lent to every module; for the tests with their framework.
add_library(pch STATIC ${empty})
target_precompile_headers(pch PRIVATE ${CMAKE_SOURCE_DIR}/src/pch.h)
find_package(GTest REQUIRED)
add_library(pch_tests STATIC ${empty})
target_precompile_headers(pch_tests PRIVATE ${CMAKE_SOURCE_DIR}/src/pch.h <gmock/gmock.h> <gtest/gtest.h>)
target_link_libraries(pch_tests PRIVATE GTest::gtest GTest::gmock)

set_property(GLOBAL PROPERTY client_modules "")

# Sets `sources` to every .cpp below the folder, but for those that match a pattern.
macro(find_sources folder)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${folder}/*.cpp)
  foreach(pattern ${ARGN})
    list(FILTER sources EXCLUDE REGEX "/${folder}/${pattern}")
  endforeach()
endmacro()

function(module name folder)
  cmake_parse_arguments(arg "" "" "DEPS;LIBS;EXCLUDE" ${ARGN})
  find_sources(${folder} ${arg_EXCLUDE})
  if(NOT sources)
    set(sources ${empty})
  endif()
  add_library(${name} STATIC ${sources})
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src)
  target_link_libraries(${name} PUBLIC ${arg_DEPS} ${arg_LIBS})
  target_precompile_headers(${name} REUSE_FROM pch)
  set_property(GLOBAL APPEND PROPERTY client_modules ${name})
endfunction()

function(take_whole target)
  get_property(all GLOBAL PROPERTY client_modules)
  list(JOIN all "," all)
  set_property(TARGET ${target} PROPERTY LINK_LIBRARY_OVERRIDE "WHOLE_ARCHIVE,${all}")
endfunction()

# program(NAME sources... DEPS modules... PCH target): PCH names whose precompiled header it uses.
function(program name)
  cmake_parse_arguments(arg "" "PCH" "DEPS" ${ARGN})
  if(NOT arg_PCH)
    set(arg_PCH pch)
  endif()
  add_executable(${name} ${arg_UNPARSED_ARGUMENTS})
  target_link_libraries(${name} PRIVATE ${arg_DEPS})
  target_precompile_headers(${name} REUSE_FROM ${arg_PCH})
  # Once all modules are known: some are declared later than the program.
  cmake_language(EVAL CODE "cmake_language(DEFER DIRECTORY [[${CMAKE_SOURCE_DIR}]] CALL take_whole [[${name}]])")
endfunction()

# tests(MODULE DEPS more modules...): every .cpp below tests/<module folder> in one program, <module>_tests.
function(tests name folder)
  cmake_parse_arguments(arg "" "" "DEPS;LIBS;EXCLUDE" ${ARGN})
  find_sources(${folder} ${arg_EXCLUDE})
  if(NOT sources)
    return()
  endif()
  # The other modules first, since they know this one: a library repeated behind its user would be taken whole twice.
  program(${name}_tests ${sources} PCH pch_tests
          DEPS ${arg_DEPS} ${name} ${arg_LIBS} GTest::gtest GTest::gtest_main GTest::gmock)
  target_include_directories(${name}_tests PRIVATE ${CMAKE_SOURCE_DIR}/tests ${CMAKE_SOURCE_DIR})
  gtest_discover_tests(${name}_tests DISCOVERY_MODE PRE_TEST PROPERTIES TIMEOUT 300)
endfunction()
