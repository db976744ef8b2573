# Paints all recipes when one of them or the program changed.
file(GLOB recipes CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/data/things/*)
set(stamp ${made}/.things)
add_custom_command(
  OUTPUT ${stamp}
  COMMAND things --out ${made}
  COMMAND ${CMAKE_COMMAND} -E touch ${stamp}
  DEPENDS ${CMAKE_BINARY_DIR}/tools/things ${recipes} ${CMAKE_SOURCE_DIR}/data/icons.json
  WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} VERBATIM)
add_custom_target(${target}_things DEPENDS ${stamp})
add_dependencies(${target} ${target}_things)
