namespace Lanternhold;

// What falls in the town while he is there feeds him: for each building he gets one more of his things, and his last act asks for so many more.
public sealed partial class BossActs
{
    /// <summary>How fast it flies to him from the ruin.</summary>
    const float flies = 9;

    /// <summary>So many he carries at most: fewer where each of them is the same again.</summary>
    [Field] public int carries = 2;

    readonly Listeners town;
    readonly MoveToTarget spoil = new();
    readonly MoveToPosition back = new();
    readonly List<UnitBattleInterface> spoils = [];

    /// <summary>So many he carries, until his last act asks for them.</summary>
    public int Spoils => Act < Acts || isRousing ? spoils.Count : 0;

    /// <summary>Some boss has something from this ruin, and it was said.</summary>
    public static bool HasSpoiled(UnitBattleInterface house) => BattleManager.enemyList.Exists(one => BattleManager.IsBoss(one) && one.Unit.Get<BossActs>()?.spoils.Contains(house) == true);

    /// <summary>He carries no more than half of what his last act asks for anyway, and what falls later is too late for him. Twins have their hands full with each other.</summary>
    void Plunder(UnitBattleInterface house)
    {
        if (twin != 0 || !trick.IsUp || Act == Acts || spoils.Count >= Math.Min(carries, trick.Steps / 2) || house.Is(UnitTag.Castle) || house.Is(UnitTag.Wall) || house.Is(UnitTag.Farm)) return;
        spoils.Add(house);
        BossWords.Tell(Texts.Get("battle", "spoils", Texts.Get("building", $"building_name_{house.UnitId}")), BossTrick.lost);
        if (Thing(house.UnitTransform.Position) is { } thing) spoil.Execute(thing, Object, flies, () => PoolService.Despawn(thing), () => PoolService.Despawn(thing), isRotate: false);
    }

    /// <summary>The building whose share he would give back next.</summary>
    public UnitBattleInterface? Spoil => Spoils > 0 ? spoils[^1] : null;

    /// <summary>What he got last flies home, and the building stands again.</summary>
    public void GiveBack()
    {
        if (Spoil is not { } house) return;
        spoils.Remove(house);
        if (Thing(Object.Position) is { } thing) back.Execute(thing, house.UnitTransform.Position, flies, () => PoolService.Despawn(thing), () => PoolService.Despawn(thing), isRotate: false);
        Wish?.Clear(house);
        house.Observer.Emit(UnitEventName.StandUp);
        BossWords.Tell(Texts.Get("battle", "stands_again", Texts.Get("building", $"building_name_{house.UnitId}")), BossTrick.saved);
    }

    SceneObject? Thing(Vector2 at)
    {
        if (PoolService.Spawn<PictureView>(template + "spoil", at) is not { } thing) return null;
        thing.picture = tally;
        return thing.Object;
    }
}
