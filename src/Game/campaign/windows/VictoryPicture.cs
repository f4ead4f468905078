namespace Lanternhold;

/// <summary>The picture behind a victory: in the campaign the country of the map, and those who came there, now asleep. A beaten boss lies in their middle.</summary>
public sealed class VictoryPicture : Group
{
    /// <summary>The country, and once more beside it for wide windows.</summary>
    [Field(Required = true)] public Figure land = null!, beside = null!;
    [Field(Required = true)] public Figure sleepers = null!;

    /// <summary>What lies below the country of each map.</summary>
    static readonly Tint[] grounds = [.. ((string[])["#80B544", "#4D8950", "#D4A969", "#C7D9F0", "#6F3642", "#806FB1"]).Select(Tint.Parse)];

    public override void OnCreate()
    {
        base.OnCreate();
        var stage = ModeService.CurrentStage;
        var map = WorldMapService.MapId(stage);
        if (ModeService.ModeType != ModeType.Campaign || !Rigs.Exists($"sleepers-{map}")) return;
        sleepers.rig = $"sleepers-{map}";
        if (ModeService.GetCurrentWorldMapConfig() is WorldMapConfig { Enemies: var guests } && guests.Any(U.IsBoss) && Rigs.Exists($"{sleepers.rig}-boss")) sleepers.rig += "-boss";
        // every other morning the sun comes up over the keep's own hill
        if (U.GetStageId(WorldMapService.StageDifficultyOriginId(stage)) % 2 == 0 || map > grounds.Length) return;
        land.rig = beside.rig = $"view-{map}";
        beside.Object.SetActive(true);
        if (Object.Parent?.Get<Veil>() is { } behind) behind.colour = grounds[map - 1];
    }
}
