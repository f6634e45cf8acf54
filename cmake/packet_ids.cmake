# The names of the protocol's ids come from the headers that hold them.
file(GLOB headers CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/src/net/packets/*.h)
set(names ${PROJECT_BINARY_DIR}/packet_ids.cpp)
add_custom_command(
  OUTPUT ${names}
  COMMAND ${PROJECT_SOURCE_DIR}/tools/packet_ids ${headers} > ${names}.new
  COMMAND ${CMAKE_COMMAND} -E copy_if_different ${names}.new ${names}
  DEPENDS ${headers} ${PROJECT_SOURCE_DIR}/tools/packet_ids
  VERBATIM)
target_sources(net_packets PRIVATE ${names})
