# The sheets of all creatures, made anew when a row or the painter has changed.
set(rows ${CMAKE_SOURCE_DIR}/data/vorladex.json)
add_custom_command(OUTPUT ${made}/data/sprite_meta.json
                   COMMAND creatures paint ${made} --rows ${rows}
                   DEPENDS ${CMAKE_BINARY_DIR}/tools/creatures ${rows}
                   COMMENT "Painting the creatures" VERBATIM)
add_custom_target(${target}_creatures DEPENDS ${made}/data/sprite_meta.json)
add_dependencies(${target} ${target}_creatures)
