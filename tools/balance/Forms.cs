namespace Lanternhold.Tools;

/// <summary>
/// What the sheets of forms say on the last mornings of a stage, beside each tower, hall and loft.
/// <code>dotnet run --project tools/balance -c Release -- forms [stages] [mornings]</code>
/// </summary>
static class Forms
{
    public static void Run(string stages, int mornings)
    {
        foreach (var stage in Balance.Stages(stages))
        {
            Host.Start();
            try
            {
                SmallPlayer.Open(stage, null);
                BuildingService.Keep!.logic.UpgradeSuccess(0);
                for (var wave = ModeService.GetMaxWave() - mornings; wave < ModeService.GetMaxWave(); wave++)
                {
                    Town.GoTo(wave);
                    Host.Run(.5f);
                    foreach (var building in BuildingService.buildingDict.Values.Where(static one => one.Is(UnitTag.Tower) || one.Is(UnitTag.Barracks) || one.Is(UnitTag.Loft)))
                    {
                        while (building.Level < 2) building.logic.UpgradeSuccess(0);
                        var forms = BuildingService.Choices(building);
                        Console.WriteLine($"{Table.Name(stage)}, day {wave + 1}, {Texts.Get("building", $"building_name_{building.UnitId}")} at {building.UnitTransform.Position.X:0},{building.UnitTransform.Position.Y:0}: "
                            + string.Join(", ", forms.ConvertAll(form => $"{(BuildingService.IsLocked(building, form) ? "(locked) " : "")}{form.traitInfo.strait} {MadeFor.Tonight(building, form.traitInfo):0.0}"
                                + string.Concat(MadeFor.GoodAgainst(building, form.traitInfo).Select(static guest => $" + {Texts.Get("unit", $"unit_{guest}")}")))));
                    }
                }
                Bosses(stage);
            }
            finally { Host.End(); }
        }
    }

    /// <summary>For the bosses of its last night: what each form does to him, and to the others of that night, the best one for him first.</summary>
    static void Bosses(int stage)
    {
        foreach (var boss in ModeService.Coming.Where(U.IsBoss).Distinct())
            foreach (var building in BuildingService.buildingDict.Values.Where(static one => one.Is(UnitTag.Tower) || one.Is(UnitTag.Barracks) || one.Is(UnitTag.Loft)).DistinctBy(static one => one.UnitId))
                Console.WriteLine($"| {Table.Name(stage)} | {Texts.Get("unit", $"unit_{boss}")} | {Texts.Get("building", $"building_name_{building.UnitId}")} | "
                    + string.Join(", ", BuildingService.Choices(building).Select(static form => form.traitInfo).OrderByDescending(form => MadeFor.Against(building, form, boss))
                        .Select(form => $"{form.strait} {MadeFor.Against(building, form, boss):0.0} / {MadeFor.Tonight(building, form):0.0}")) + " |");
    }
}
