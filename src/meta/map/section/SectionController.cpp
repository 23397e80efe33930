/*
 * Keeps the sections' records by id, reading each from its file when it is first asked for, and
 * puts up and takes down the map's view and camera as a pair.
 */
#include "meta/map/section/SectionController.h"

#include "engine/resource/JSONManager.h"
#include "engine/resource/Resource.h"
#include "engine/util/NumberUtil.h"
#include "meta/map/MobileMapCamera.h"
#include "meta/map/section/SectionUtil.h"
#include "meta/map/section/SectionsView.h"
#include "runtime/core/Log.h"
#include "runtime/value/Json.h"

const SectionModel& SectionController::getSection(int id) {
    const auto found = sections.find(id);
    return found != sections.end() ? found->second : readSection(id);
}

const SectionModel& SectionController::readSection(int id) {
    const auto file = Text::join("json/sections/section_", NumberUtil::getTextByNumber(SectionUtil::getSectionId(id)), ".json");
    Value content;
    try {
        content = JSONManager::load(file, Text::join(Resource::SECTION, id));
    } catch (const Json::ReadError&) {
        // The loader has told the developers.
    }
    // After a failed read the content is still empty, but a record is made from it all the same,
    // so callers get a reference either way. A second read fills the same map entry, and
    // references given out before stay valid.
    sections[id].deserialize(id, content);
    if (sections[id].isMakeshift) trace("[MAP] no ten levels in ", file);
    return sections[id];
}

void SectionController::show(const Ref<Container>& layer) {
    destroy();
    view = make<SectionsView>(layer);
    camera = make<MobileMapCamera>(view, layer);
    view->createUserPic();
    view->centerMapByUserPic();
}

void SectionController::destroy() {
    if (!view) return;
    // The camera was made with the view, so it goes first.
    std::exchange(camera, nullptr)->destroy();
    std::exchange(view, nullptr)->destroy();
}
