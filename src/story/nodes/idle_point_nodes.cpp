// Nodes that hand out the points at which people idle, so that no two stand on the same.

#include <optional>

#include "data/item.h"
#include "engine/core/random.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "story/my_flow_node.h"

using Prefix = GDPoint::IdlePointPrefix;

namespace {

// Who has which point of a group. It is kept in the parameters of a stock object, and saved with that: one
// for each point, named like its tag, which is 1 while the point is reserved.
class IdleBook {
public:
    // The book keeps a reference to the stock and stores nothing itself, so it must not outlive
    // the object. The nodes make one for a single run.
    IdleBook(WorldGameObject& stock, std::string prefix) : _stock(stock), _prefix(std::move(prefix)) {}

    // With a prefix of, say, "inn_" the stock is tagged "inn_stock" and its points "inn_1",
    // "inn_2" and so on.
    static std::string StockTag(Prefix group) { return GDPoint::GetIdlePrefix(group) + "stock"; }

    std::string Point(int number) const { return engine::Join(_prefix, number); }
    // Compares the beginning only; whether the number behind it is within the stock's count is not
    // checked.
    bool Has(const std::string& point) const { return point.starts_with(_prefix); }
    // None, with an error, when the stock does not say how many there are.
    std::vector<std::string> AllPoints() const {
        // Points are numbered from 1 to this count: 3 gives the numbers 1, 2 and 3. With 0 or less
        // the loop does not run and the list is empty, which callers take as the sign of the
        // error.
        const int count = _stock.GetParamInt("max_idle_points");
        if (count < 1) {
            LogError("Max idle points with prefix \"", _prefix, "\", stored in [", _stock.object().name(),
                     "::", _stock.obj_id, "] is wrong: ", count);
        }
        std::vector<std::string> points;
        for (int number = 1; number <= count; ++number) points.push_back(Point(number));
        return points;
    }

    // Any value but 0 counts as reserved.
    bool IsFree(const std::string& point) const { return _stock.data()->GetParamInt(point) == 0; }
    void Reserve(const std::string& point) const { Write(point, 1, "lock"); }
    void Free(const std::string& point) const { Write(point, 0, "free"); }
    // Does the same as Free, but writes no log line.
    void FreeQuietly(const std::string& point) const { _stock.data()->SetParam(point, 0); }

private:
    void Write(const std::string& point, float value, const char* verb) const {
        _stock.data()->SetParam(point, value);
        LogInfo("#ipm# [", _stock.obj_id, "]: ", verb, " idle point {", point, "}");
    }

    WorldGameObject& _stock;
    std::string _prefix;
};

constexpr const char* NO_STOCK = "Stock WGO not connected!";

}  // namespace

NODE(Flow_GetStockWGO, MyFlowNode) {
    auto given = Input<Prefix>("Prefix");
    auto stock = Output<WorldGameObject>("Stock WGO");
    auto prefix = Output<std::string>("Prefix String");
    FlowIn("In", [=, found = FlowOut("Found")] {
        const Prefix group = given();
        if (group == Prefix::None) return LogError("Prefix is NULL!");
        // Set before the stock is searched, so it is valid even when the search fails. With the
        // prefix None no output is changed.
        prefix = GDPoint::GetIdlePrefix(group);
        const std::string tag = IdleBook::StockTag(group);
        stock = WorldMap::GetWorldGameObjectByCustomTag(tag);
        stock() ? found() : LogError("Stock WGO with custom_tag=\"", tag, "\" not found!");
    });
}

// Gives back the point that the person stands on, or else the one with the number, and reserves a free one.
NODE(Flow_GetIdlePoint, MyFlowNode) {
    auto given_stock = InputWGO("Stock WGO");
    auto prefix = InputText("Points Prefix");
    auto given_npc = InputWGO("NPC");
    auto old_number = Input<int>("Free Point Num");
    auto point = Output<std::string>("Point Name");
    auto found = FlowOut("Found");
    auto not_found = FlowOut("Not Found");
    FlowIn("In", [=] {
        const Ref<WorldGameObject> stock = given_stock();
        if (!stock || prefix().empty()) {
            // When both are missing, only the stock is reported.
            LogError(stock ? "Points prefix is null!" : NO_STOCK);
            return not_found();
        }
        const IdleBook book(*stock, prefix());
        std::vector<std::string> points = book.AllPoints();
        // AllPoints has already logged the error. The flow ends here, with neither "Found" nor
        // "Not Found".
        if (points.empty()) return;

        // The old point is given back before the search, so it is among the candidates: in a group
        // with a single point, the person can get his own again. The number is used only when the
        // person is missing or stands on no point of this group, and 0 or less frees nothing.
        if (const Ref<WorldGameObject> npc = given_npc(); npc && book.Has(npc->cur_gd_point)) {
            book.Free(npc->cur_gd_point);
        } else if (const int number = old_number(); number > 0) {
            book.Free(book.Point(number));
        }
        // Of three points with the second reserved, the first and third remain.
        std::erase_if(points, [&](const std::string& tag) { return !book.IsFree(tag); });
        if (points.empty()) return not_found();
        point = points.size() == 1 ? points.front() : engine::RandomOf(points);
        // Reserved before "Found" is taken, since whatever follows may ask for a point of the same
        // group and must not get this one.
        book.Reserve(point());
        found();
    });
}

NODE(Flow_TryFreeIdlePoint, MyFlowNode) {
    auto given_stock = InputWGO("Stock WGO");
    auto prefix = InputText("Points Prefix");
    auto given_npc = InputWGO("NPC");
    auto given_number = Input<int>("Free Point Num");
    Decide("Done", "Error", [=] {
        const Ref<WorldGameObject> stock = given_stock(), npc = given_npc();
        if (!stock) return Fail(NO_STOCK);
        const IdleBook book(*stock, prefix());
        const int number = given_number();
        // A person who stands elsewhere is an error here, even if a number is given;
        // Flow_GetIdlePoint would fall back on the number.
        if (npc && !book.Has(npc->cur_gd_point)) {
            return Fail("Can not free idle point: npc.gd_point is not idle point!");
        }
        if (!npc && number < 1) return Fail("Can not free idle point: point to free not set!");
        // The person goes before the number, which counts only when no person is given.
        const std::string point = npc ? npc->cur_gd_point : book.Point(number);
        // Freeing a point twice ends in "Error", so a script can notice that nobody held it.
        if (book.IsFree(point)) return Fail("Can not free idle point: point is already free or not set!");
        book.FreeQuietly(point);
        return true;
    });
}

NODE(Flow_FreeAllIdlePoints, MyFlowNode) {
    Do([given = Input<Prefix>("prefix")] {
        const Prefix group = given();
        if (group == Prefix::None) return LogError("Wrong IdlePointPrefix: ", group);
        const std::string tag = IdleBook::StockTag(group);
        const Ref<WorldGameObject> stock = WorldMap::GetWorldGameObjectByCustomTag(tag);
        if (!stock) return LogError("Not found stock WGO with custom tag \"", tag, "\"!");
        const IdleBook book(*stock, GDPoint::GetIdlePrefix(group));
        // Covers the numbers up to the stock's present count. Points that are free already are
        // skipped, so the log names only those that changed.
        for (const std::string& point : book.AllPoints()) {
            if (!book.IsFree(point)) book.Free(point);
        }
    });
}

NODE(Flow_IsCurGDPointIsIdlePoint, MyFlowNode) {
    auto given = InputWGO("NPC");
    auto point_number = Output<int>("Point Num");
    auto point_group = Output<Prefix>("Prefix Enum");
    auto prefix = Output<std::string>("Prefix String");
    auto idle = FlowOut("Is Idle Point");
    auto not_idle = FlowOut("Not Idle Point");
    // Gives the output a defined value before the first run.
    point_group = Prefix::None;
    FlowIn("In", [=] {
        const Ref<WorldGameObject> npc = WGOParamOrSelf(given, "NPC is null!");
        if (!npc) return;
        // Somebody at no point at all leaves here, and the outputs keep what they held.
        if (npc->cur_gd_point.empty()) return not_idle();
        Prefix group = Prefix::None;
        int number = 0;
        const bool is_idle = GDPoint::TryParseIdlePointTag(npc->cur_gd_point, group, number, false);
        // Group and number are written whether or not the tag was parsed, so they match this run;
        // the prefix string changes only for an idle point.
        point_group = group;
        point_number = number;
        if (!is_idle) return not_idle();
        prefix = GDPoint::GetIdlePrefix(group);
        idle();
    });
}

NODE(Flow_RandomIdlePointsGroup, MyFlowNode) {
    auto group = Output<Prefix>("random prefix");
    // None until the first run; after that the drawn group is kept until the node runs again,
    // however often it is read.
    group = Prefix::None;
    Do([=] { group = static_cast<Prefix>(engine::RandomInt(0, std::ssize(GDPoint::IDLE_POINT_PREFIXES))); });
}
