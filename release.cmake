# What a build tells of itself.
set(GAME_VERSION "6.2")  # as players read it, and as newer releases are compared with it

# All addresses begin with https. Without one, nobody is asked and what leads there is hidden.
set(LATEST_RELEASE "")  # answers with the latest release, as JSON
set(RELEASES_PAGE "")   # where all releases can be downloaded
set(SOURCE_PAGE "")     # where the game's source is at home
set(DONATIONS_PAGE "")  # where players can support the game

set(told "")
foreach(name GAME_VERSION LATEST_RELEASE RELEASES_PAGE SOURCE_PAGE DONATIONS_PAGE)
  list(APPEND told "${name}=\"${${name}}\"")
endforeach()
set_source_files_properties(${CMAKE_CURRENT_LIST_DIR}/src/content/release.cpp
                            PROPERTIES COMPILE_DEFINITIONS "${told}")
