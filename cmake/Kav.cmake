# What every folder of the project shares: warnings, sanitizers, compiler cache,
# the precompiled toolkit header and the functions that make a folder a target.

find_package(wxWidgets REQUIRED COMPONENTS html richtext core base)
find_package(PkgConfig REQUIRED)
pkg_check_modules(GTK3 REQUIRED gtk+-3.0)

find_program(CCACHE_PROGRAM ccache)
if(CCACHE_PROGRAM)
    # Files with a precompiled header are cached only with this sloppiness, and those of another
    # checkout are found only when paths are taken relative to its top folder.
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env
        CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
        ${CCACHE_PROGRAM})
    set(CMAKE_C_COMPILER_LAUNCHER ${CMAKE_CXX_COMPILER_LAUNCHER})
endif()

# Compiler and linker settings of all our own code.
add_library(kav_settings INTERFACE)
target_compile_options(kav_settings INTERFACE
    -fPIC -fpch-preprocess -Wall -Wextra -Wpedantic
    # At -O3 GCC 12 raises it wrongly for lines like: text = "\\";
    $<$<COMPILE_LANG_AND_ID:CXX,GNU>:-Wno-restrict>)
# Two types of one name link without a word otherwise, and crash. The linker compares them when it optimises.
target_link_options(kav_settings INTERFACE -Werror=odr)
if(KAV_SANITIZE)
    target_compile_options(kav_settings INTERFACE
        -fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
    target_link_options(kav_settings INTERFACE -fsanitize=address,undefined)
endif()

# The toolkit. Its headers count as system headers: their warnings are not ours.
add_library(toolkit INTERFACE)
target_include_directories(toolkit SYSTEM INTERFACE ${wxWidgets_INCLUDE_DIRS} ${GTK3_INCLUDE_DIRS})
target_compile_definitions(toolkit INTERFACE ${wxWidgets_DEFINITIONS})
target_compile_options(toolkit INTERFACE ${wxWidgets_CXX_FLAGS})
target_link_libraries(toolkit INTERFACE ${wxWidgets_LIBRARIES} ${GTK3_LIBRARIES})

# The precompiled toolkit header, one for the whole project. It fits libraries and programs alike
# because everything is compiled with -fPIC.
file(WRITE ${CMAKE_BINARY_DIR}/toolkit_pch.cpp.in "")
configure_file(${CMAKE_BINARY_DIR}/toolkit_pch.cpp.in ${CMAKE_BINARY_DIR}/toolkit_pch.cpp COPYONLY)
add_library(toolkit_pch OBJECT ${CMAKE_BINARY_DIR}/toolkit_pch.cpp)
target_link_libraries(toolkit_pch PRIVATE kav_settings toolkit)
target_precompile_headers(toolkit_pch PRIVATE <wx/wx.h>)

# kav_includes_toolkit(RESULT FILE): whether the file includes a toolkit header, itself or through our own headers.
function(kav_includes_toolkit result file)
    get_property(known GLOBAL PROPERTY kav_toolkit_in_${file})
    if("${known}" STREQUAL "")
        set_property(GLOBAL PROPERTY kav_toolkit_in_${file} OFF)    # ends the recursion of headers in a circle
        set(known OFF)
        file(STRINGS ${file} includes REGEX "^#include")
        if(includes MATCHES "<(wx|gtk|gdk)/")
            set(known ON)
        else()
            string(REGEX MATCHALL "\"[^\"]+\"" headers "${includes}")
            foreach(header IN LISTS headers)
                string(REPLACE "\"" "" header ${header})
                foreach(root ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/tests)
                    if(NOT known AND EXISTS ${root}/${header})
                        kav_includes_toolkit(known ${root}/${header})
                    endif()
                endforeach()
            endforeach()
        endif()
        set_property(GLOBAL PROPERTY kav_toolkit_in_${file} ${known})
    endif()
    set(${result} ${known} PARENT_SCOPE)
endfunction()

# kav_use_toolkit_pch(TARGET SOURCE...): the precompiled header for the sources that include the toolkit.
# The others compile without it, so that a missing include shows.
function(kav_use_toolkit_pch target)
    set(wanted OFF)
    foreach(source ${ARGN})
        kav_includes_toolkit(toolkit ${source})
        if(toolkit)
            set(wanted ON)
        else()
            set_source_files_properties(${source} PROPERTIES SKIP_PRECOMPILE_HEADERS ON)
        endif()
    endforeach()
    if(wanted)
        target_precompile_headers(${target} REUSE_FROM toolkit_pch)
    endif()
endfunction()

# The sources of the current folder and of the folders in it.
function(kav_sources result)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*.cpp)
    set(${result} ${sources} PARENT_SCOPE)
endfunction()

# kav_library(NAME folder...): the sources of this folder and of those in it as a static library that uses the given folders.
function(kav_library name)
    kav_sources(sources)
    add_library(${name} STATIC ${sources})
    target_link_libraries(${name} PRIVATE kav_settings PUBLIC toolkit ${ARGN})
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR})
    kav_use_toolkit_pch(${name} ${sources})
endfunction()
