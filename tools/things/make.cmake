# Paints all recipes when one of them or the program changed.
file(GLOB recipes CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/data/things/*)
set(stamp ${MADE}/.things)
add_custom_command(
  OUTPUT ${stamp}
  COMMAND things --out ${MADE}
  COMMAND ${CMAKE_COMMAND} -E touch ${stamp}
  DEPENDS ${CMAKE_BINARY_DIR}/tools/things ${recipes} ${CMAKE_SOURCE_DIR}/data/icons.json
  WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} VERBATIM)
add_custom_target(made_things DEPENDS ${stamp})
add_dependencies(made made_things)
