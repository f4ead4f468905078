namespace Lanternhold;

/// <summary>The map editor's wish: that a building opens others, or no longer does.</summary>
public sealed record BuildingLinkingDelivery(Unit mainBuilding, UnitConditionOpenContainer container);

/// <summary>
/// Lets the map editor change which buildings a building opens. The chosen building and those that it opens are ringed, with the level at which they do.
/// </summary>
public sealed class BuildingLinkEditing : BattleListener
{
    static readonly Tint chosen = Tint.Parse("#FFD83D"), linked = Tint.Parse("#7BD33E"), dim = Tint.Parse("#60FFFFFF");

    RangeView? ring;
    WordsView? words;

    BuildingBaseUnitView View => Get<BuildingBaseUnitView>()!;

    public override void OnCreate()
    {
        Hear(EventName.MapEditor.AddOpenBuilding, AddOpenBuilding);
        Hear(EventName.MapEditor.RemoveOpenBuilding, RemoveOpenBuilding);
        Hear(EventName.MapEditor.HighLightBuilding, HighLightBuilding);
        Hear(EventName.MapEditor.LowLightBuilding, () => Mark(null));
        Hear(EventName.MapEditor.DeleteUnit, () => DeleteUnit().Forget("Forgetting a deleted building"));
    }

    static BuildingLinkEditing? Of(Unit unit) => unit.Exists() ? unit.Object.Get<BuildingLinkEditing>() : null;

    void AddOpenBuilding(BuildingLinkingDelivery wish)
    {
        if (wish.mainBuilding != Get<Unit>()) return;
        var wanted = wish.container;
        var links = View.openBuildings;
        if (links.Contains(wanted) && wanted.buildings.Count > 0)
        {
            UILoader.ShowNotification("Đã linking nhà này rồi ở level: " + wanted.level);
            return;
        }
        var group = links.Find(g => g.level == wanted.level);
        foreach (var unit in wanted.buildings.ToArray())
        {
            if (unit == Get<Unit>() || group?.buildings.Contains(unit) == true) continue;
            if (Opens(unit, Get<Unit>()!, []))
            {
                UILoader.ShowNotification("2 Nhà linking lẫn nhau rồi, check lại đê");
                return;
            }
            if (group == null) links.Add(group = new() { level = wanted.level });
            group.buildings.Add(unit);
            Of(unit)?.Mark(linked, wanted.level);
        }
    }

    /// <summary>Whether a building opens another, directly or through those that it opens.</summary>
    static bool Opens(Unit from, Unit to, HashSet<Unit> seen) => seen.Add(from) && Of(from) is { } other
        && other.View.openBuildings.Exists(g => g.buildings.Exists(unit => unit == to || Opens(unit, to, seen)));

    void RemoveOpenBuilding(BuildingLinkingDelivery wish)
    {
        if (wish.mainBuilding != Get<Unit>()) return;
        foreach (var group in View.openBuildings)
            foreach (var unit in wish.container.buildings)
                if (group.buildings.Remove(unit)) Of(unit)?.Mark(dim);
    }

    void HighLightBuilding(Unit unit)
    {
        if (unit != Get<Unit>()) { Mark(dim); return; }
        Later().Forget("Showing the links of a building");

        async Task Later()
        {
            // after all others have become dim
            await Wait.Frames(1, WhileAlive);
            Mark(chosen);
            foreach (var group in View.openBuildings)
                foreach (var other in group.buildings) Of(other)?.Mark(linked, group.level);
        }
    }

    async Task DeleteUnit()
    {
        // the editor destroys it in this step
        await Wait.Frames(1, WhileAlive);
        foreach (var group in View.openBuildings) group.buildings.RemoveAll(unit => !unit.Exists());
    }

    void Mark(Tint? tint, int level = 0)
    {
        if (tint == null && ring == null) return;
        ring ??= new SceneObject("link", Object).Add<RangeView>();
        words ??= ring.Object.Add<WordsView>();
        (ring.rim, ring.filled, words.size) = (.1f, .3f, .8f);
        (ring.Enabled, ring.tint, words.text) = (tint != null, tint ?? default, tint != null && level > 0 ? level.ToString() : "");
    }
}
