#pragma once

#include <string>
#include <vector>

#include "data/item_ptr.h"
#include "gui/widgets_fwd.h"

// A line of the list of what was picked up.
class DropCollectItem : public engine::Component {
public:
    static constexpr float LIFETIME = 3.5f;

    std::string item_id;
    int n = 0;  // of money: hundredths of a silver coin
    Ref<engine::Label> txt_num;
    Ref<engine::Label> txt_right;  // for money
    Ref<BaseItemCellGUI> item_icon;
    bool show_counter_if_one = false;
    bool show_counter_x = false;

    void Draw(const Item& i);
    // Its time begins anew.
    void AddMoreItems(int amount);
    void Redraw();

    void Update() override;

private:
    float time = 0;

    FIELDS(DropCollectItem, txt_num, txt_right, item_icon, show_counter_if_one, show_counter_x)
};

// Lists what the player has just picked up, a line for each kind of thing.
class DropCollectGUI : public engine::Component {
public:
    Ref<DropCollectItem> item_prefab;
    Ref<engine::Grid> grid;

    // What fills both hands is not listed.
    static void OnDropCollected(const ItemPtr& item);
    // In silver.
    static void OnMoneyCollected(float money);
    // Lets a line fade and sink away.
    static void Despawn(DropCollectItem& i);
    // For the end of a game.
    static void RemoveAll();

    // Oldest first.
    const std::vector<Ref<DropCollectItem>>& items() const { return _items; }

    void Start() override;

private:
    static inline Ref<DropCollectGUI> _me;

    std::vector<Ref<DropCollectItem>> _items;

    FIELDS(DropCollectGUI, item_prefab, grid)
};
