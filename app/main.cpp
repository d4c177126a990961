#include "app/run.h"

int main(int count, char** values) { return app::run(count > 1 ? values[1] : ""); }
