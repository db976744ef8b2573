# What the game links on a desktop and no browser has, from the sources that tools/web/sources
# fetches. Their own builds look for things that a browser hasn't got, so each is a list of files.
set(from ${game}/build/web/sources)
set(configured ${CMAKE_BINARY_DIR}/configured)
file(MAKE_DIRECTORY ${configured})

function(library name)
  cmake_parse_arguments(PARSE_ARGV 1 its "" "" "FILES;WITHOUT;INCLUDE;DEFINE;USES")
  list(TRANSFORM its_FILES PREPEND ${from}/)
  file(GLOB files ${its_FILES})
  foreach(other ${its_WITHOUT})
    list(FILTER files EXCLUDE REGEX /${other}$)
  endforeach()
  list(TRANSFORM its_INCLUDE PREPEND ${from}/ REGEX "^[^/]")
  add_library(${name} STATIC ${files})
  target_include_directories(${name} SYSTEM PUBLIC ${configured} ${its_INCLUDE})
  target_compile_definitions(${name} PRIVATE ${its_DEFINE})
  target_compile_options(${name} PRIVATE -w)
  target_link_libraries(${name} PUBLIC ${its_USES})
endfunction()

# An older compiler's own C++ library lacks much of C++20. Then tools/web/sources fetches this one, and
# all C++ here is compiled with it.
set(cxx llvm-toolchain-16/libcxx)
if(EXISTS ${from}/${cxx}/include)
  file(CONFIGURE OUTPUT ${configured}/c++/__config_site @ONLY CONTENT "#define _LIBCPP_ABI_NAMESPACE __16
#define _LIBCPP_HAS_MUSL_LIBC
#define _LIBCPP_HAS_THREAD_API_PTHREAD
#define _LIBCPP_HAS_NO_VENDOR_AVAILABILITY_ANNOTATIONS
#define _LIBCPP_ENABLE_ASSERTIONS_DEFAULT 0
")
  add_compile_options("$<$<COMPILE_LANGUAGE:CXX>:-nostdinc++;SHELL:-isystem ${configured}/c++;SHELL:-isystem ${from}/${cxx}/include;SHELL:-isystem ${from}/${cxx}abi/include>")
  library(c++16
    FILES ${cxx}/src/*.cpp ${cxx}/src/ryu/*.cpp WITHOUT legacy_debug_handler.cpp
    INCLUDE ${cxx}/src
    DEFINE _LIBCPP_BUILDING_LIBRARY LIBCXX_BUILDING_LIBCXXABI)
else()
  add_library(c++16 INTERFACE)
endif()

library(zlib FILES zlib/*.c WITHOUT gz.*.c INCLUDE zlib DEFINE HAVE_UNISTD_H)

file(COPY_FILE ${from}/libpng1.6/scripts/pnglibconf.h.prebuilt ${configured}/pnglibconf.h
     ONLY_IF_DIFFERENT)
library(png FILES libpng1.6/*.c WITHOUT pngtest.c example.c INCLUDE libpng1.6 USES zlib)

file(CONFIGURE OUTPUT ${configured}/ogg/config_types.h @ONLY CONTENT "#include <stdint.h>
typedef int16_t ogg_int16_t;
typedef uint16_t ogg_uint16_t;
typedef int32_t ogg_int32_t;
typedef uint32_t ogg_uint32_t;
typedef int64_t ogg_int64_t;
typedef uint64_t ogg_uint64_t;
")
library(ogg FILES libogg/src/*.c INCLUDE libogg/include)
library(vorbis
  FILES libvorbis/lib/*.c WITHOUT barkmel.c psytune.c tone.c
  INCLUDE libvorbis/include libvorbis/lib
  USES ogg)

# Only what reads the faces in fonts/.
file(CONFIGURE OUTPUT ${configured}/modules.h @ONLY CONTENT "FT_USE_MODULE(FT_Module_Class, autofit_module_class)
FT_USE_MODULE(FT_Driver_ClassRec, tt_driver_class)
FT_USE_MODULE(FT_Driver_ClassRec, cff_driver_class)
FT_USE_MODULE(FT_Module_Class, psaux_module_class)
FT_USE_MODULE(FT_Module_Class, psnames_module_class)
FT_USE_MODULE(FT_Module_Class, pshinter_module_class)
FT_USE_MODULE(FT_Module_Class, sfnt_module_class)
FT_USE_MODULE(FT_Renderer_Class, ft_smooth_renderer_class)
FT_USE_MODULE(FT_Renderer_Class, ft_raster1_renderer_class)
")
set(modules autofit cff psaux pshinter psnames raster sfnt smooth truetype)
list(TRANSFORM modules REPLACE "(.+)" "freetype/src/\\1/\\1.c")
set(base base init system debug bitmap mm)
list(TRANSFORM base REPLACE "(.+)" "freetype/src/base/ft\\1.c")
library(freetype
  FILES ${modules} ${base} freetype/src/gzip/ftgzip.c
  INCLUDE freetype/include
  DEFINE FT2_BUILD_LIBRARY FT_CONFIG_MODULES_H=<modules.h> FT_CONFIG_OPTION_SYSTEM_ZLIB
  USES zlib)

# The page plays all sounds itself.
set(sdl libsdl2/src)
library(sdl2
  FILES ${sdl}/*.c ${sdl}/*/*.c ${sdl}/*/emscripten/*.c ${sdl}/*/dummy/*.c ${sdl}/thread/generic/*.c
        ${sdl}/timer/unix/*.c ${sdl}/loadso/dlopen/*.c
  WITHOUT test/.* locale/dummy/.*
  INCLUDE libsdl2/include
  DEFINE SDL_AUDIO_DISABLED SDL_RENDER_DISABLED SDL_LEAN_AND_MEAN)
target_compile_options(sdl2 PRIVATE -Os)
target_compile_options(freetype PRIVATE -Os)
