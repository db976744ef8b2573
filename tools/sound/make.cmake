# Plays the effects and each track into the folder audio when their texts or the program changed.
set(texts ${CMAKE_SOURCE_DIR}/data/sound)
set(audio ${made}/audio)
file(MAKE_DIRECTORY ${audio})
set(files)

set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${texts}/effects.txt)
file(STRINGS ${texts}/effects.txt heads REGEX "^effect ")
foreach(head ${heads})
  string(REGEX REPLACE "^effect ([^ ]+).*" "${audio}/sfx_\\1.ogg" file ${head})
  list(APPEND files ${file})
endforeach()
add_custom_command(
  OUTPUT ${files}
  COMMAND sound effects data/sound/effects.txt ${audio}
  DEPENDS ${CMAKE_BINARY_DIR}/tools/sound ${texts}/effects.txt
  WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})

file(GLOB scores CONFIGURE_DEPENDS ${texts}/music/*.txt)
foreach(score ${scores})
  get_filename_component(name ${score} NAME_WE)
  add_custom_command(
    OUTPUT ${audio}/mus_${name}.ogg
    COMMAND sound music data/sound/voices.txt data/sound/music/${name}.txt ${audio}/mus_${name}.ogg
    DEPENDS ${CMAKE_BINARY_DIR}/tools/sound ${texts}/voices.txt ${score}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  list(APPEND files ${audio}/mus_${name}.ogg)
endforeach()

# The game would still find what earlier texts have left.
file(GLOB old ${audio}/*.ogg)
list(REMOVE_ITEM old ${files})
if(old)
  file(REMOVE ${old})
endif()

add_custom_target(${target}_sounds DEPENDS ${files})
add_dependencies(${target} ${target}_sounds)
