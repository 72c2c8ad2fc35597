#pragma once

#include <string>
#include <vector>

#include "foundation/extention_tools.h"
#include "gui/tables.h"

// The rows, cells or tabs that a window has copied from a template:
//
//     _rows.Clear();
//     for (const auto& recipe : recipes) _rows.Add(row_prefab).Draw(recipe);
//     _rows.LayOut();
template <class T>
class TemplateCopies {
public:
    // An active copy at the end, beside the template or below another parent. The template is hidden.
    T& Add(const Ref<T>& prefab, const Ref<engine::SceneObject>& parent = nullptr,
           const std::string& name = {}) {
        ExtentionTools::Deactivate(prefab);
        return *_copies.emplace_back(ExtentionTools::Copy(prefab, parent, true, name));
    }
    // Copies or destroys at the end until there are so many; the others stay as they are.
    void Resize(std::size_t count, const Ref<T>& prefab, const Ref<engine::SceneObject>& parent = nullptr) {
        while (size() > count) RemoveLast();
        while (size() < count) Add(prefab, parent);
    }
    // They are out of their table at once, and may still finish the call that they are in.
    void Clear() {
        while (!empty()) RemoveLast();
    }
    // Lets the table that they lie in give them their places.
    void LayOut() const {
        if (!empty() && front()) RepositionTableOn(*front()->object().parent());
    }

    const std::vector<Ref<T>>& all() const { return _copies; }
    std::size_t size() const { return _copies.size(); }
    bool empty() const { return _copies.empty(); }
    auto begin() const { return _copies.begin(); }
    auto end() const { return _copies.end(); }
    const Ref<T>& operator[](std::size_t index) const { return _copies.at(index); }
    const Ref<T>& front() const { return _copies.at(0); }
    const Ref<T>& back() const { return _copies.at(size() - 1); }

private:
    void RemoveLast() {
        const Ref<T> last = _copies.back();
        _copies.pop_back();
        if (last) DestroyRow(last->object());
    }

    std::vector<Ref<T>> _copies;
};
