/*
 * Looks a type up in a small table of clip names, creates that clip and fills in its text.
 */
#include "meta/ui/UserInterfaceFactory.h"

#include "base/language/LanguageData.h"
#include "base/player/UserInterfaceEvent.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

Ref<Clip> UserInterfaceFactory::getDescription(std::string_view text, std::string_view type) {
    static constexpr std::pair<std::string_view, std::string_view> CLIPS[] = {
        {"", "mcUserInterfaceDescription"},
        {UserInterfaceType::USER, "mcUserInterfaceDescriptionHelp"},
        {UserInterfaceType::MEDIA, "mcUserInterfaceDescriptionMedia"},
    };
    for (const auto& [known, name] : CLIPS) {
        if (known != type) continue;
        const auto label = ClipLibrary::app().create(name);
        // The text is read as markup, so plain text with special characters has to be escaped by
        // the caller.
        label->text("$text").setMarkup(text);
        // Other types may have no such field, which is why getHelp() can return null.
        if (type == UserInterfaceType::USER) label->text("$help").setText(LanguageData::localize(LanguageKey::HELP) + ":");
        return label;
    }
    return nullptr;
}
