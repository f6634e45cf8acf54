# The texts that players read are compiled in.
file(GLOB texts CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/assets/text/*.tsv)
set(tables ${PROJECT_BINARY_DIR}/string_tables.cpp)
add_custom_command(
  OUTPUT ${tables}
  COMMAND ${PROJECT_SOURCE_DIR}/tools/string_tables ${texts} > ${tables}.new
  COMMAND ${CMAKE_COMMAND} -E rename ${tables}.new ${tables}
  DEPENDS ${texts} ${PROJECT_SOURCE_DIR}/tools/string_tables
  VERBATIM)
target_sources(foundation PRIVATE ${tables})
