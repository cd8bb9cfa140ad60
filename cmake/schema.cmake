# Turns every .proto below src/schema into plain structs: #include "schema/arena.wire.h", "schema/tables/item_rows.wire.h".
find_package(Protobuf REQUIRED)

set(schema_source ${CMAKE_SOURCE_DIR}/src/schema)
set(schema_out ${CMAKE_BINARY_DIR}/generated/schema)
file(MAKE_DIRECTORY ${schema_out}/tables ${CMAKE_BINARY_DIR}/plugin)

add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/plugin/wire_options.pb.cc ${CMAKE_BINARY_DIR}/plugin/wire_options.pb.h
  COMMAND protobuf::protoc -I${schema_source} --cpp_out=${CMAKE_BINARY_DIR}/plugin wire_options.proto
  DEPENDS ${schema_source}/wire_options.proto)
add_executable(protoc-gen-wire wire/protoc-gen-wire.cpp ${CMAKE_BINARY_DIR}/plugin/wire_options.pb.cc)
target_include_directories(protoc-gen-wire SYSTEM PRIVATE ${CMAKE_BINARY_DIR}/plugin)
target_link_libraries(protoc-gen-wire PRIVATE protobuf::libprotoc protobuf::libprotobuf)
target_compile_options(protoc-gen-wire PRIVATE -O0 -w)
if(FUZZ)  # the library that it links is built so
  target_compile_options(protoc-gen-wire PRIVATE -stdlib=libstdc++)
  target_link_options(protoc-gen-wire PRIVATE -stdlib=libstdc++)
endif()

module(wire wire HOT EXCLUDE protoc-gen-wire.cpp)

# One library for the messages, one for the table rows.
set(schema_generated "")
file(GLOB_RECURSE schemas CONFIGURE_DEPENDS RELATIVE ${schema_source} ${schema_source}/*.proto)
list(REMOVE_ITEM schemas wire_options.proto)
foreach(schema ${schemas})
  string(REPLACE ".proto" "" name ${schema})
  # The plugin's output changes only for a changed schema, so one edit rebuilds one file and its users.
  add_custom_command(OUTPUT ${schema_out}/${name}.wire.cpp ${schema_out}/${name}.wire.h
    COMMAND protobuf::protoc -I${schema_source} --plugin=protoc-gen-wire=$<TARGET_FILE:protoc-gen-wire>
            --wire_out=${schema_out} --dependency_out=${schema_out}/${name}.d ${schema}
    DEPENDS ${schema_source}/${schema} protoc-gen-wire
    DEPFILE ${schema_out}/${name}.d)
  list(APPEND schema_generated ${schema_out}/${name}.wire.cpp ${schema_out}/${name}.wire.h)
endforeach()
file(GLOB sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} ${schema_source}/*.cpp)
list(TRANSFORM schemas REPLACE "(.*)\\.proto" "schema/\\1.wire.cpp")
list(APPEND sources ${schemas})
make_units(schema)
set_source_files_properties(${schema_generated} PROPERTIES HEADER_FILE_ONLY ON)
add_custom_target(schema_headers DEPENDS ${schema_generated})
add_dependencies(pch_windows schema_headers)
add_dependencies(pch_window_tests schema_headers)
add_library(schema STATIC ${sources} ${schema_generated})
add_dependencies(schema schema_headers)
target_link_libraries(schema PUBLIC wire)
use_pch(schema pch_features)
set_property(GLOBAL APPEND PROPERTY client_modules schema)
