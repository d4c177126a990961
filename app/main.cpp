#include <string>

#include "app/run.h"

int main(int count, char** values) {
    std::string word = count > 1 ? values[1] : "";
    return word == "--check" ? app::run("", true) : app::run(word);
}
