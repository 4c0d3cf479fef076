# Everything that the game reads at run time, made or copied into data/ of the build folder:
#   data/atlas/    the pictures that content/art names, packed into pages
#   data/fonts/    the fonts
#   data/instruments/  the notes of recorded instruments
#   data/content/  the rest of content/, and what the merge lines are made into
# A part is made anew when something that it is made from changes, comes or goes.
set(PACKAGES ${CMAKE_SOURCE_DIR}/node_modules)
set(DATA ${CMAKE_BINARY_DIR}/data)

if(NOT EXISTS ${PACKAGES}/@lobehub/fluent-emoji-3d/assets OR NOT EXISTS ${PACKAGES}/@expo-google-fonts/fredoka)
    message(FATAL_ERROR "The pictures and fonts are missing: run `npm ci` first.")
endif()

# A file that lists the given files, and changes only when one comes or goes.
function(listing FILE)
    string(REPLACE ";" "\n" lines "${ARGN}")
    file(CONFIGURE OUTPUT ${FILE} CONTENT "${lines}\n" @ONLY)
endfunction()

set(MERGE_LINES ${CMAKE_BINARY_DIR}/merge_lines)
set(MERGE_FILES)
foreach(TYPE MergeObjectTemplate SourceMergeObjectTemplate SelectableRewardMergeObjectTemplate MergeLineTemplate StringTable)
    list(APPEND MERGE_FILES ${MERGE_LINES}/content/${TYPE}.json)
endforeach()
add_custom_command(
    OUTPUT ${MERGE_LINES}/art/MergeObjects.json ${MERGE_FILES}
    COMMAND make_merge_lines content/merge/lines.json ${MERGE_LINES}
    DEPENDS make_merge_lines content/merge/lines.json
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Making the merge lines")

sources(ART_FILES content/art/*.json content/art/*.svg)
listing(${CMAKE_BINARY_DIR}/art.list ${ART_FILES})
add_custom_command(
    OUTPUT ${DATA}/atlas/index.json
    COMMAND pack_art content/art ${PACKAGES}/@lobehub/fluent-emoji-3d/assets ${DATA}/atlas ${MERGE_LINES}/art
    DEPENDS pack_art ${ART_FILES} ${MERGE_LINES}/art/MergeObjects.json ${CMAKE_BINARY_DIR}/art.list package-lock.json
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Packing the pictures")

set(FONT_FILES
    ${PACKAGES}/@expo-google-fonts/fredoka/500Medium/Fredoka_500Medium.ttf
    ${PACKAGES}/@expo-google-fonts/fredoka/600SemiBold/Fredoka_600SemiBold.ttf
    ${PACKAGES}/@expo-google-fonts/fredoka/700Bold/Fredoka_700Bold.ttf
    ${PACKAGES}/@expo-google-fonts/m-plus-rounded-1c/500Medium/MPLUSRounded1c_500Medium.ttf
    ${PACKAGES}/@expo-google-fonts/m-plus-rounded-1c/800ExtraBold/MPLUSRounded1c_800ExtraBold.ttf
    ${PACKAGES}/@expo-google-fonts/baloo-bhaijaan-2/500Medium/BalooBhaijaan2_500Medium.ttf
    ${PACKAGES}/@expo-google-fonts/baloo-bhaijaan-2/700Bold/BalooBhaijaan2_700Bold.ttf
    ${PACKAGES}/@expo-google-fonts/baloo-2/500Medium/Baloo2_500Medium.ttf
    ${PACKAGES}/@expo-google-fonts/baloo-2/700Bold/Baloo2_700Bold.ttf
    ${PACKAGES}/@expo-google-fonts/jua/400Regular/Jua_400Regular.ttf
    ${PACKAGES}/@expo-google-fonts/zcool-kuaile/400Regular/ZCOOLKuaiLe_400Regular.ttf)
add_custom_command(
    OUTPUT ${DATA}/fonts.stamp
    COMMAND ${CMAKE_COMMAND} -E make_directory ${DATA}/fonts
    COMMAND ${CMAKE_COMMAND} -E copy_if_different ${FONT_FILES} ${DATA}/fonts
    COMMAND ${CMAKE_COMMAND} -E copy_directory ${PACKAGES}/@lobehub/fluent-emoji-3d/assets ${DATA}/fonts/emoji
    COMMAND ${CMAKE_COMMAND} -E touch ${DATA}/fonts.stamp
    DEPENDS ${FONT_FILES} package-lock.json
    COMMENT "Copying the fonts")

set(SOUND_FONT /usr/share/sounds/sf3/FluidR3Mono_GM.sf3)
add_custom_command(
    OUTPUT ${DATA}/instruments.stamp
    COMMAND ${CMAKE_COMMAND} -E rm -rf ${DATA}/instruments
    COMMAND make_instruments ${SOUND_FONT} ${DATA}/instruments
    COMMAND ${CMAKE_COMMAND} -E copy /usr/share/doc/fluidr3mono-gm-soundfont/copyright ${DATA}/instruments/LICENCE
    COMMAND ${CMAKE_COMMAND} -E touch ${DATA}/instruments.stamp
    DEPENDS make_instruments ${SOUND_FONT}
    COMMENT "Recording the instruments")

sources(CONTENT_FILES content/*)
list(FILTER CONTENT_FILES EXCLUDE REGEX "/content/art/")
listing(${CMAKE_BINARY_DIR}/content.list ${CONTENT_FILES})
add_custom_command(
    OUTPUT ${DATA}/content.stamp
    COMMAND ${CMAKE_COMMAND} -E rm -rf ${DATA}/content
    COMMAND ${CMAKE_COMMAND} -E copy_directory content ${DATA}/content
    COMMAND ${CMAKE_COMMAND} -E rm -rf ${DATA}/content/art ${DATA}/content/merge/lines.json
    COMMAND ${CMAKE_COMMAND} -E copy_directory ${MERGE_LINES}/content ${DATA}/content/merge/lines
    COMMAND ${CMAKE_COMMAND} -E touch ${DATA}/content.stamp
    DEPENDS ${CONTENT_FILES} ${MERGE_FILES} ${CMAKE_BINARY_DIR}/content.list
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Copying the content")

add_custom_command(
    OUTPUT ${DATA}/checked.stamp
    COMMAND check_content ${DATA} src
    COMMAND ${CMAKE_COMMAND} -E touch ${DATA}/checked.stamp
    DEPENDS check_content ${DATA}/atlas/index.json ${DATA}/fonts.stamp ${DATA}/instruments.stamp ${DATA}/content.stamp
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Checking the content")

add_custom_target(content DEPENDS ${DATA}/checked.stamp)
