// bench [WHAT]: measures everything, or only what has that in its name.
#include "bench/Bench.h"
#include "runtime/storage/Files.h"

int main(int count, char** arguments) {
    Files::package = "build/package";
    for (const auto& [name, run] : Bench::all()) {
        if (count == 1 || name.find(arguments[1]) != std::string::npos) run();
    }
}
