# Takes all sources of a folder to the compiler as one, because what they include costs more than they do.
# A source that uses a name of its own which one before it has as well is compiled alone.

# These too: the one needs templates that stay unseen, the other has its names in a list.
set(alone ${CMAKE_SOURCE_DIR}/Scripts/Tables/GameTables.cpp ${CMAKE_SOURCE_DIR}/Scripts/Guide/Lessons/NinthGuide.cpp)

# What a source names outside of its classes: `Kind` in "struct Kind {", `Live` in "LiveUserData& Live() {".
function(read_names result source)
    file(STRINGS ${source} lines REGEX "^[A-Za-z]")
    set(names "")
    foreach(line ${lines})
        string(REGEX REPLACE "::| final" "" line "${line}")
        if(line MATCHES "^using enum")
            list(APPEND names enum)
        elseif(NOT line MATCHES "^(namespace|using [^=]*$)" AND
               line MATCHES "^[^(=:;{]*[ *&]([A-Za-z0-9_]+) ?[(=:;{[]")
            list(APPEND names ${CMAKE_MATCH_1})
        endif()
    endforeach()
    set(${result} ${names} PARENT_SCOPE)
endfunction()

foreach(target engine phone scripts packing economy play_game test_engine_sources test_phone_sources
        test_scripts_sources)
    get_target_property(sources ${target} SOURCES)
    list(REMOVE_ITEM sources ${alone})
    # Whoever changes a source may bring a name that another has.
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${sources})
    foreach(source ${sources})
        get_filename_component(folder ${source} DIRECTORY)
        file(RELATIVE_PATH folder ${CMAKE_SOURCE_DIR} ${folder})
        string(MAKE_C_IDENTIFIER ${folder} folder)
        read_names(names ${source})
        set(taken ${names})
        list(FILTER taken INCLUDE REGEX "^(${names_in_${folder}})$")
        if(NOT taken)
            set_source_files_properties(${source} TARGET_DIRECTORY ${target} PROPERTIES UNITY_GROUP ${folder})
            list(JOIN names "|" names)
            string(APPEND names_in_${folder} "|${names}")
        endif()
    endforeach()
    set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
    # In so much at once, the compiler sees headers and uninitialised values where there are none.
    target_compile_options(${target} PRIVATE -Wno-subobject-linkage -Wno-maybe-uninitialized)
endforeach()
