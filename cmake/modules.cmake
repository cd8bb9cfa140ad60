# One line per module: module(NAME folder DEPS other modules ... LIBS imported targets ...).
# A module is every .cpp below its folder. Modules register classes by static objects, so executables take them whole.

if(NOT CMAKE_CXX_COMPILER_ID STREQUAL Clang)
  message(FATAL_ERROR "Clang builds all of this, as it does for phones: configure with `cmake --preset dev`")
endif()

# Whole numbers wrap around, as they do on the server that checks our battles.
add_compile_options(-pthread -Wall -Wextra -Werror -Wsuggest-override -Wno-missing-field-initializers
                    -fvisibility=hidden -fno-math-errno -ffp-contract=off -fwrapv
                    -fmacro-prefix-map=${CMAKE_SOURCE_DIR}/=)
add_link_options(-pthread -fuse-ld=lld)
if(SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()
if(FUZZ)
  add_compile_options(-fsanitize=fuzzer-no-link -stdlib=libc++)
  add_link_options(-stdlib=libc++)
endif()

# With its memory in large pages, the compiler needs half the time, and the linker two thirds.
set(large_pages ${CMAKE_COMMAND} -E env GLIBC_TUNABLES=glibc.malloc.hugetlb=1:glibc.malloc.top_pad=67108864)
set(CMAKE_CXX_COMPILER_LAUNCHER ${large_pages})
set(CMAKE_CXX_LINKER_LAUNCHER ${large_pages})

# One cache serves all checkouts, as long as no command and no generated source names the checkout's own path. It learns
# the headers from the compiler's list of them (DEPEND); preprocessing every source first would cost a third more.
find_program(CCACHE ccache)
if(CCACHE)
  list(APPEND CMAKE_CXX_COMPILER_LAUNCHER CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1
       CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()
# CMake would name the precompiled header's text as well, by its full path, and ccache takes that as it stands.
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
include_directories(${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR} ${CMAKE_BINARY_DIR}/generated)

# So the paths that the sample and the tests need stand in one small source: see sample/folders.h.
file(CONFIGURE OUTPUT folders.cpp CONTENT [[
#include "sample/folders.h"
const char* const sample::sourceFolder = "${CMAKE_SOURCE_DIR}/";
const char* const sample::buildFolder = "${CMAKE_BINARY_DIR}/";
const char* const sample::contentFolder = "${CMAKE_BINARY_DIR}/content/";
]])
add_library(folders STATIC ${CMAKE_BINARY_DIR}/folders.cpp)

set(empty ${CMAKE_BINARY_DIR}/empty.cpp)
file(CONFIGURE OUTPUT ${empty} CONTENT "")

# Headers, precompiled once for each way of compiling: the standard library, and for everything above the module player
# the windows too. Features and tests spend their time in the floors below them, so in development they are not
# optimised: that halves their compile time.
set(unoptimised $<$<CONFIG:Dev>:-O0>)
if(SANITIZE)
  # They double the compile time, and most of what they find stops the address sanitizer too.
  list(APPEND unoptimised -fno-sanitize=null,alignment,object-size,vptr)
endif()
find_package(GTest REQUIRED)
function(precompile name)
  add_library(${name} STATIC ${empty})
  target_precompile_headers(${name} PRIVATE ${ARGN})
  set_property(TARGET ${name} PROPERTY CXX_COMPILER_LAUNCHER
               ${large_pages} ${CMAKE_SOURCE_DIR}/cmake/precompile.sh)
  if(NOT name STREQUAL pch)
    target_compile_options(${name} PRIVATE ${unoptimised})
  endif()
endfunction()
precompile(pch <pch.h>)
precompile(pch_features <pch.h>)
precompile(pch_windows <pch_windows.h>)
precompile(pch_tests <pch.h> <gmock/gmock.h> <gtest/gtest.h>)
precompile(pch_window_tests <pch_windows.h> <gmock/gmock.h> <gtest/gtest.h>)
foreach(name pch_tests pch_window_tests)
  target_link_libraries(${name} PRIVATE GTest::gtest GTest::gmock)
endforeach()
# What modules and tests use. The lists of modules change it where the windows begin.
set(module_pch pch_features)
set(tests_pch pch_tests)

function(use_pch target header)
  target_precompile_headers(${target} REUSE_FROM ${header})
  if(NOT "${header}" STREQUAL "pch")
    target_compile_options(${target} PRIVATE ${unoptimised})
  endif()
endfunction()

# Most of a source's compile time goes to its headers, so the sources of one folder are compiled as one unit; a large
# folder makes several, so that no edit waits long and all cores have work.
# Replaces the paths in the list `sources`, which are relative to an include folder, by those units.
function(make_units target)
  set(names "")
  foreach(source ${sources})
    get_filename_component(folder ${source} DIRECTORY)
    string(MAKE_C_IDENTIFIER ${folder} folder)
    set(bytes 0)
    if(EXISTS ${CMAKE_SOURCE_DIR}/${source})  # not generated
      file(SIZE ${CMAKE_SOURCE_DIR}/${source} bytes)
    endif()
    math(EXPR bytes_${folder} "0${bytes_${folder}} + ${bytes}")
    math(EXPR part "${bytes_${folder}} / 60000")
    list(APPEND names ${folder}_${part})
    string(APPEND unit_${folder}_${part} "#include \"${source}\"\n")
  endforeach()
  list(REMOVE_DUPLICATES names)
  set(units "")
  foreach(name ${names})
    set(unit ${CMAKE_BINARY_DIR}/units/${target}/${name}.cpp)
    file(CONFIGURE OUTPUT ${unit} CONTENT "${unit_${name}}")
    list(APPEND units ${unit})
  endforeach()
  set(sources ${units} PARENT_SCOPE)
endfunction()

# Sets `sources` to the units of every .cpp below the folders, but for those whose path matches a pattern.
macro(find_units target folders)
  set(sources "")
  foreach(folder ${folders})
    get_filename_component(folder ${folder} ABSOLUTE)
    file(GLOB_RECURSE found CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${folder}/*.cpp)
    list(APPEND sources ${found})
  endforeach()
  foreach(pattern ${ARGN})
    list(FILTER sources EXCLUDE REGEX "/${pattern}")
  endforeach()
  make_units(${target})
endmacro()

set_property(GLOBAL PROPERTY client_modules "")

# HOT: optimised in development too, since tests and frames spend their time there.
function(module name folder)
  cmake_parse_arguments(arg "HOT" "" "DEPS;LIBS;EXCLUDE" ${ARGN})
  find_units(${name} ${folder} ${arg_EXCLUDE})
  if(NOT sources)
    set(sources ${empty})
  endif()
  add_library(${name} STATIC ${sources})
  target_link_libraries(${name} PUBLIC ${arg_DEPS} ${arg_LIBS})
  if(arg_HOT)
    use_pch(${name} pch)
  else()
    use_pch(${name} ${module_pch})
  endif()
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
  if(SANITIZE)
    target_sources(${name} PRIVATE ${CMAKE_SOURCE_DIR}/tools/keep_libraries.cpp)
  endif()
  target_link_libraries(${name} PRIVATE ${arg_DEPS})
  use_pch(${name} ${arg_PCH})
  # Once all modules are known: some are declared later than the program.
  cmake_language(EVAL CODE "cmake_language(DEFER DIRECTORY [[${CMAKE_SOURCE_DIR}]] CALL take_whole [[${name}]])")
endfunction()

# tests(NAME folders... DEPS modules...): every .cpp below these folders of tests/ in one program, NAME_tests.
function(tests name)
  cmake_parse_arguments(arg "" "" "DEPS;EXCLUDE" ${ARGN})
  find_units(${name}_tests "${arg_UNPARSED_ARGUMENTS}" ${arg_EXCLUDE})
  program(${name}_tests ${sources} PCH ${tests_pch} DEPS ${arg_DEPS} folders GTest::gtest GTest::gtest_main GTest::gmock)
  target_include_directories(${name}_tests PRIVATE ${CMAKE_SOURCE_DIR}/tests)
  gtest_discover_tests(${name}_tests DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60 PROPERTIES TIMEOUT 600 LABELS ${name})
endfunction()
