#pragma once
#include <string>

#include "runtime/core/Callback.h"

class ContentLoaderView;

// Brings movies and pictures into the ResourceManager.
namespace ResourceLoader {

using Receiver = CallbackWith<const std::string&>;  // is told the name

// What is there already is told at once, everything else on a later step. An address that ends in ".svg" is a movie's: where the package
// has a file of that name, it isn't fetched. With `showsLoader`, "Loading..." covers the screen meanwhile. The `view` goes when the load
// ends.
void load(const std::string& name, const std::string& address, const Receiver& onComplete = {}, const Receiver& onError = {},
          bool showsLoader = false, const Ref<ContentLoaderView>& view = {});

}
