namespace Lanternhold;

/// <summary>One level in the life of a building: how much it holds out and what it does best there.</summary>
/// <param name="Step">Below 0 for a level that it has left behind, 0 for the one in question, above 0 for one that lies ahead.</param>
/// <param name="Picture">Of what it does best; empty for one that only stands in the way.</param>
public readonly record struct BuildingLevel(int Level, int Step, float Health, string Picture, float Figure)
{
    const int shown = 3;
    const string attack = "stat-attack";

    /// <summary>What it does best is to hit: so hard in a second.</summary>
    public bool IsStrength => Picture == attack;

    /// <summary>The first levels of a building that would go on in a form.</summary>
    public static List<BuildingLevel> Of(BuildingDataContainer building, StraitInfo next)
    {
        var levels = new List<BuildingLevel>();
        for (var level = 1; level <= shown; level++)
        {
            var step = level.CompareTo(building.Level + 1);
            var pick = step < 0 ? building.buildingData.GetStraitWithLevel(level) : next.indexStrait;
            var forms = building.At(level).straitInfo;
            if ((step == 0 ? next : Array.Find(forms, f => f.indexStrait == pick) ?? forms.FirstOrDefault()) is not { } form) continue;
            var (picture, figure) = Best(building, form, level);
            // a mill's harvest grows with what stands around it: what it really had counts
            if (step < 0 && building.Reached.TryGetValue(level, out var had)) levels.Add(new(level, step, had.Health, picture, BuildingStatViewService.Harvest(building, had.Income, level)));
            else levels.Add(new(level, step, BuildingStatViewService.Of(building, form, BuildingStatTypeInCsv.Hp), picture, figure));
        }
        return levels;
    }

    /// <summary>Whoever it sends is seen: others may be fewer, and better.</summary>
    static (string Picture, float Figure) Best(BuildingDataContainer building, StraitInfo form, int level) =>
        building.Is(UnitTag.Tower) || building.Is(UnitTag.Castle) ? (attack, BuildingStatViewService.AttackPerSecond(building, form))
        : building.Is(UnitTag.Barracks) || building.Is(UnitTag.Loft) ? ($"Graphics/IconTroop/unit_{form.spawnId}", building.SquadOf(form, level))
        : building.Is(UnitTag.Income) ? ("silver", BuildingStatViewService.Harvest(building, BuildingStatViewService.Of(building, form, BuildingStatTypeInCsv.Income), level))
        : ("", 0);
}
