/*
 * Starts the app with its first argument, or the self-check for --check.
 */
#include <string>

#include "app/run.h"
#include "engine/net/url.h"

int main(int count, char** values) {
    engine::allowOtherMachines();
    std::string word = count > 1 ? values[1] : "";
    return word == "--check" ? app::run("", true) : app::run(word);
}
