namespace Lanternhold;

/// <summary>What has fallen where the player did not look, and who did it, he reads as soon as it lies there, unless a boss has something from it: that matters more.</summary>
public sealed class FallenHouse : BattleListener
{
    public override void OnCreate() => Hear(EventName.GamePlay.LastHit, static last =>
    {
        if (last is { Defender: BuildingDataContainer house, Attacker: { } by } && house.IsHouse() && !BossActs.HasSpoiled(house) && !FrontMarkers.IsSeen(house.UnitTransform.Position))
            Tell(Texts.Get("battle", "house_lost", Texts.Get("unit", $"unit_{LastNight.KindOf(by)}"), Texts.Get("building", $"building_name_{house.UnitId}"), LastNight.From(LastNight.RoadOf(by))));
    });

    /// <summary>Beside the hero; while a boss has orders for him below the bar of the keep.</summary>
    public static void Tell(string words)
    {
        if (BossTrick.HoldsHero && Scenes.Find<LightLoss>() is { Object.ActiveInHierarchy: true } line) line.Tell(words);
        else BossWords.Tell(words, BossTrick.lost);
    }
}
