#include "standin/SystemSheet.h"

#include "base/language/LanguageData.h"
#include "runtime/display/Stage.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

static const Exhibit systemSheet("system:KIND", "the grey sheet: sign_in, permission, pay, request, share, email or page",
                                 [](const std::string& kind) {
                                     startGame(37);
                                     // Set before open, so that the sheet finds the way of
                                     // answering and the language ready.
                                     SystemSheet::answer = SystemSheet::byHand;
                                     SystemSheet::language = [] { return std::string(LanguageData::LANGUAGE); };
                                     SystemSheet::open(kind, "Ana", {});
                                     return Stage::get().area;
                                 });
