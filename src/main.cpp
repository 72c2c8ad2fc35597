#include "engine/app/app.h"

int main() {
    engine::App app;
    while (!engine::App::quitting()) {
        app.Frame(1 / 60.0f);
        engine::App::Quit();
    }
}
