# Everything that the game reads at run time, made or copied into data/ of the build folder:
#   data/atlas/    the pictures that content/art names, packed
#   data/fonts/    the fonts
#   data/instruments/  the notes of recorded instruments
#   data/files.list  what there is, for the game to see whether all of it is still there
#   data/content/  the rest of content/, and what the tables of merge lines and places are made into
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

# What the build makes of tables: art/ for the packer, content/ for the game.
set(MADE ${CMAKE_BINARY_DIR}/made)
set(MERGE_FILES)
foreach(TYPE MergeObjectTemplate SourceMergeObjectTemplate SelectableRewardMergeObjectTemplate MergeLineTemplate StringTable)
    list(APPEND MERGE_FILES ${MADE}/content/merge/lines/${TYPE}.json)
endforeach()
add_custom_command(
    OUTPUT ${MADE}/art/MergeObjects.json ${MERGE_FILES}
    COMMAND make_merge_lines content/merge/lines.json ${MADE}
    DEPENDS make_merge_lines content/merge/lines.json
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Making the merge lines")

set(PRODUCT_FILES ${MADE}/prices.json)
foreach(TYPE ProductTemplate StringTable)
    list(APPEND PRODUCT_FILES ${MADE}/content/shop/${TYPE}.json)
endforeach()
add_custom_command(
    OUTPUT ${PRODUCT_FILES}
    COMMAND make_products content/shop/products.json ${MADE}
    DEPENDS make_products content/shop/products.json
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Making the products")

sources(PLACES content/park/places/*.json)
sources(PARK_SHAPES content/art/shapes/park/*.svg)
set(PLACE_FILES ${MADE}/content/tools/sample_export.csv)
foreach(TYPE BeautifyObjectData ItemKind Prefab StringTable)
    list(APPEND PLACE_FILES ${MADE}/content/park/places/${TYPE}.json)
endforeach()
add_custom_command(
    OUTPUT ${MADE}/art/Places.json ${PLACE_FILES}
    COMMAND make_places content/art/shapes/park ${MADE} ${PLACES}
    DEPENDS make_places ${PLACES} ${PARK_SHAPES}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Making the places of the park")

# Emoji and fonts travel with their licences. The package of the emoji holds none.
set(EMOJI_LICENCE ${CMAKE_SOURCE_DIR}/content/art/emoji_licence.txt)
sources(ART_FILES content/art/*.json content/art/*.svg)
listing(${CMAKE_BINARY_DIR}/art.list ${ART_FILES})
add_custom_command(
    OUTPUT ${DATA}/atlas/index.json
    COMMAND pack_art content/art ${PACKAGES}/@lobehub/fluent-emoji-3d/assets ${DATA}/atlas ${MADE}/art
    COMMAND ${CMAKE_COMMAND} -E copy ${EMOJI_LICENCE} ${DATA}/atlas/LICENCE
    DEPENDS pack_art ${EMOJI_LICENCE} ${ART_FILES} ${MADE}/art/MergeObjects.json ${MADE}/art/Places.json ${CMAKE_BINARY_DIR}/art.list package-lock.json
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
set(FONT_PACKAGES ${FONT_FILES})
list(TRANSFORM FONT_PACKAGES REPLACE "/[^/]+/[^/]+$" "")
list(REMOVE_DUPLICATES FONT_PACKAGES)
set(COPY_FONT_LICENCES)
foreach(PACKAGE ${FONT_PACKAGES})
    cmake_path(GET PACKAGE FILENAME NAME)
    list(APPEND COPY_FONT_LICENCES
        COMMAND ${CMAKE_COMMAND} -E copy_if_different ${PACKAGE}/LICENSE_FONT ${DATA}/fonts/${NAME}.licence)
endforeach()
add_custom_command(
    OUTPUT ${DATA}/fonts.stamp
    COMMAND ${CMAKE_COMMAND} -E make_directory ${DATA}/fonts
    COMMAND ${CMAKE_COMMAND} -E copy_if_different ${FONT_FILES} ${DATA}/fonts
    ${COPY_FONT_LICENCES}
    COMMAND ${CMAKE_COMMAND} -E touch ${DATA}/fonts.stamp
    DEPENDS ${FONT_FILES} package-lock.json
    COMMENT "Copying the fonts")

add_custom_command(
    OUTPUT ${DATA}/emoji.stamp
    COMMAND ${CMAKE_COMMAND} -E rm -rf ${DATA}/fonts/emoji
    COMMAND pack_emoji ${PACKAGES}/@lobehub/fluent-emoji-3d/assets ${DATA}/fonts/emoji
    COMMAND ${CMAKE_COMMAND} -E copy ${EMOJI_LICENCE} ${DATA}/fonts/emoji/LICENCE
    COMMAND ${CMAKE_COMMAND} -E touch ${DATA}/emoji.stamp
    DEPENDS pack_emoji ${EMOJI_LICENCE} package-lock.json
    COMMENT "Packing the emoji")

set(SOUND_FONT /usr/share/sounds/sf3/FluidR3Mono_GM.sf3)
add_custom_command(
    OUTPUT ${DATA}/instruments.stamp
    COMMAND ${CMAKE_COMMAND} -E rm -rf ${DATA}/instruments
    COMMAND make_instruments ${SOUND_FONT} ${DATA}/instruments
    COMMAND ${CMAKE_COMMAND} -E copy /usr/share/doc/fluidr3mono-gm-soundfont/copyright ${DATA}/instruments/LICENCE
    COMMAND ${CMAKE_COMMAND} -E touch ${DATA}/instruments.stamp
    DEPENDS make_instruments ${SOUND_FONT}
    COMMENT "Recording the instruments")

# What translators have still to do, in texts/ of the build folder. `cmake --build --preset play --target texts` makes
# no more than that, and always anew.
sources(TEXTS content/texts/*.json)
set(CHECK_TEXTS check_texts ${CMAKE_BINARY_DIR}/texts content/texts ${MADE}/content)
set(TEXT_FILES check_texts ${TEXTS} ${MERGE_FILES} ${PLACE_FILES} ${PRODUCT_FILES})
add_custom_target(texts COMMAND ${CHECK_TEXTS} DEPENDS ${TEXT_FILES} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
add_custom_command(
    OUTPUT ${CMAKE_BINARY_DIR}/texts.stamp
    COMMAND ${CHECK_TEXTS}
    COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/texts.stamp
    DEPENDS ${TEXT_FILES}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Checking the languages")

sources(CONTENT_FILES content/*)
list(FILTER CONTENT_FILES EXCLUDE REGEX "/content/art/")
listing(${CMAKE_BINARY_DIR}/content.list ${CONTENT_FILES})
add_custom_command(
    OUTPUT ${DATA}/content.stamp
    COMMAND ${CMAKE_COMMAND} -E rm -rf ${DATA}/content
    COMMAND ${CMAKE_COMMAND} -E copy_directory content ${DATA}/content
    COMMAND ${CMAKE_COMMAND} -E rm -rf ${DATA}/content/art ${DATA}/content/merge/lines.json ${DATA}/content/park/places
        ${DATA}/content/shop/products.json
    COMMAND ${CMAKE_COMMAND} -E copy_directory ${MADE}/content ${DATA}/content
    COMMAND ${CMAKE_COMMAND} -E touch ${DATA}/content.stamp
    DEPENDS ${CONTENT_FILES} ${MERGE_FILES} ${PLACE_FILES} ${PRODUCT_FILES} ${CMAKE_BINARY_DIR}/content.list
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Copying the content")

add_custom_command(
    OUTPUT ${DATA}/files.list
    COMMAND check_content ${DATA} src
    DEPENDS check_content ${DATA}/atlas/index.json ${DATA}/fonts.stamp ${DATA}/emoji.stamp ${DATA}/instruments.stamp
        ${DATA}/content.stamp
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Checking the content")

add_custom_target(content DEPENDS ${DATA}/files.list ${CMAKE_BINARY_DIR}/texts.stamp)
