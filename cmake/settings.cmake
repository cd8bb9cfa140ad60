# What a studio tells the product `client`, without editing a source:
#     cmake --preset release -DCLIENT_platformWeb=https://accounts.example.com/ -DCLIENT_contentFolder=/opt/game/content
# The names are the members of BuildSettings (src/core/build_settings.h); one that isn't given keeps its default there.
set(texts platformWeb testWeb boardWeb replyKey privacyPage codingKey saveSalt accountListSalt serviceGuidePage
          shareLink sharePicture analyticsId quickPrivacy)
set(numbers gameServerWebPort checkConstant)

set(assignments "")
foreach(name ${texts} ${numbers})
  set(CLIENT_${name} "" CACHE STRING "BuildSettings::${name} of the product")
  if("${CLIENT_${name}}" STREQUAL "")
    continue()
  elseif(name IN_LIST numbers)
    string(APPEND assignments "    build.${name} = ${CLIENT_${name}};\n")
  else()
    string(APPEND assignments "    build.${name} = R\"setting(${CLIENT_${name}})setting\";\n")
  endif()
  if(name STREQUAL platformWeb)
    string(APPEND assignments "    build.testWeb = build.boardWeb = build.platformWeb;\n")
  endif()
endforeach()
set(CLIENT_storePages "" CACHE STRING "The game's page in each store: a list of CHANNEL=address, by GamePlatform's names")
if(CLIENT_storePages)
  string(APPEND assignments "    build.storePages.clear();\n")
endif()
foreach(page IN LISTS CLIENT_storePages)
  if(NOT page MATCHES "^([A-Za-z0-9]+)=(.+)$")
    message(FATAL_ERROR "CLIENT_storePages: \"${page}\" is not CHANNEL=address")
  endif()
  string(APPEND assignments
         "    build.storePages[GamePlatform::${CMAKE_MATCH_1}] = R\"setting(${CMAKE_MATCH_2})setting\";\n")
endforeach()
set(CLIENT_contentFolder "${CMAKE_BINARY_DIR}/content" CACHE STRING
    "The folder of the packages that come with the product; empty: content/ beside the program")
if(CLIENT_contentFolder STREQUAL "${CMAKE_BINARY_DIR}/content")
  set(CLIENT_content packages)  # the sample's, which the product then needs
endif()
if(CLIENT_contentFolder)
  string(APPEND assignments "    engine::setApplicationFolder(R\"setting(${CLIENT_contentFolder}/)setting\");\n")
endif()

set(CLIENT_name "" CACHE STRING "The folder of the player's data, below the system's; empty: client")
if(CLIENT_name)
  string(APPEND assignments "    engine::setApplicationName(R\"setting(${CLIENT_name})setting\");\n")
endif()

file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/generated/app/settings_of_the_build.h @ONLY CONTENT [=[
// Made by cmake/settings.cmake.
#pragma once
#include "core/build_settings.h"
#include "engine/assets/files.h"

namespace game {
inline void UseSettingsOfTheBuild() {
    [[maybe_unused]] BuildSettings& build = buildSettings();
@assignments@}
}  // namespace game
]=])
