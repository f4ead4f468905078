namespace Lanternhold;

/// <summary>
/// What has fallen where the player did not look, and who did it, he reads as soon as it lies there, unless a boss has something from it: that matters more.
/// Where soldiers stood beside it who were posted there, he reads why they have not held it, also if he has seen it.
/// </summary>
public sealed class FallenHouse : BattleListener
{
    public override void OnCreate() => Hear(EventName.GamePlay.LastHit, static last =>
    {
        if (last is not { Defender: BuildingDataContainer house, Attacker: { } by } || !house.IsHouse() || BossActs.HasSpoiled(house)) return;
        var (guest, isSeen) = (LastNight.KindOf(by), FrontMarkers.IsSeen(house.UnitTransform.Position));
        if (Scenes.Find<RoadGuard>()?.Excuse(house, guest) is { } excuse) Tell(excuse);
        else if (!isSeen) Tell(Texts.Get("battle", "house_lost", Texts.Get("unit", $"unit_{guest}"), Texts.Get("building", $"building_name_{house.UnitId}"), LastNight.From(LastNight.RoadOf(by))));
    });

    /// <summary>Beside the hero; while a boss has orders for him below the bar of the keep.</summary>
    public static void Tell(string words)
    {
        if (BossTrick.HoldsHero && Scenes.Find<LightLoss>() is { Object.ActiveInHierarchy: true } line) line.Tell(words);
        else BossWords.Tell(words, BossTrick.lost);
    }
}
