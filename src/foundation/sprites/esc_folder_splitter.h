#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"

// Tells a tool that builds a collection of sprites into which sub-collection a file goes. This one puts none
// into any.
class ESCFolderSplitter : public engine::Component {
public:
    static constexpr int NONE = -1;

    virtual int GetCollectionID(std::string_view /*filename*/) const { return NONE; }

    FIELDS(ESCFolderSplitter)
};

// A file goes into the first group that lists a beginning of its name.
class ESCFolderSplitterByNamePrefix : public ESCFolderSplitter {
public:
    struct ESCGroupDescription {
        std::vector<std::string> items;
        FIELDS(ESCGroupDescription, items)
    };
    std::vector<ESCGroupDescription> groups;

    int GetCollectionID(std::string_view filename) const override;

    FIELDS(ESCFolderSplitterByNamePrefix, groups)
};
