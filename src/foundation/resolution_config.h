#pragma once

#include <string>
#include <vector>

// How large a pixel of the art is on this screen, and how large the GUI. It follows the size of the window.
class ResolutionConfig {
public:
    int x;
    int y;
    int pixel_size;             // how many pixels of the screen one pixel of the art covers, each way
    float world_per_pixel;      // units of the world that a pixel of the screen shows
    float ui_camera_size;       // the GUI's share of a pixel
    float large_gui_scale = 1;  // shrinks large windows on low screens

    ResolutionConfig(int w, int h);

    // It holds until somebody asks for another size.
    static const ResolutionConfig& GetResolutionConfigOrNull(int width, int height);

    // The sizes that a player could choose from. There are none: the game takes the size of its window.
    static void InitResolutions();
    static std::vector<std::string> GetResolutionsStringArray();
    static const ResolutionConfig& GetResolutionByIndex(std::size_t i);

    bool IsHardwareSupported() const { return true; }
    std::string ToString() const;
    // "1280x720"; red where the GUI has to shrink.
    std::string GetResolutionName() const;
};
