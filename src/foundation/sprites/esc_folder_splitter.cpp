/*
 * Sorts files into sub-collections by how their names begin; groups are tried in order, so with
 * "a" listed before "ab", "abc" goes into group 0.
 */
#include "foundation/sprites/esc_folder_splitter.h"

TYPE(ESCFolderSplitter, engine::Component);
TYPE(ESCFolderSplitterByNamePrefix::ESCGroupDescription);
TYPE(ESCFolderSplitterByNamePrefix, ESCFolderSplitter);

int ESCFolderSplitterByNamePrefix::GetCollectionID(std::string_view filename) const {
    for (std::size_t i = 0; i < groups.size(); ++i) {
        for (const std::string& prefix : groups[i].items) {
            if (filename.starts_with(prefix)) return static_cast<int>(i);
        }
    }
    return NONE;
}
