namespace Lanternhold;

// What falls in the town while he is there feeds him: for each building he gets one more of his things, and his last act asks for so many more.
public sealed partial class BossActs
{
    /// <summary>How fast it flies to him from the ruin.</summary>
    const float flies = 9;

    readonly Listeners town;
    readonly MoveToTarget spoil = new();
    readonly List<UnitBattleInterface> spoils = [];

    /// <summary>So many he carries, until his last act asks for them.</summary>
    public int Spoils => Act < Acts || isRousing ? spoils.Count : 0;

    /// <summary>Some boss has something from this ruin, and it was said.</summary>
    public static bool HasSpoiled(UnitBattleInterface house) => BattleManager.enemyList.Exists(one => BattleManager.IsBoss(one) && one.Unit.Get<BossActs>()?.spoils.Contains(house) == true);

    /// <summary>He carries half as many as his last act asks for anyway, and what falls later is too late for him. Twins have their hands full with each other.</summary>
    void Plunder(UnitBattleInterface house)
    {
        if (twin != 0 || !trick.IsUp || Act == Acts || spoils.Count >= trick.Steps / 2 || house.Is(UnitTag.Castle) || house.Is(UnitTag.Wall) || house.Is(UnitTag.Farm)) return;
        spoils.Add(house);
        BossWords.Tell(Texts.Get("battle", "spoils", Texts.Get("building", $"building_name_{house.UnitId}")), BossTrick.lost);
        if (PoolService.Spawn<PictureView>(template + "spoil", house.UnitTransform.Position) is not { } thing) return;
        thing.picture = tally;
        spoil.Execute(thing.Object, Object, flies, () => PoolService.Despawn(thing), () => PoolService.Despawn(thing), isRotate: false);
    }
}
