using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>Leaky Purse: less silver, wherever it comes from.</summary>
sealed class Mutator2() : DailyChallengeBase(2)
{
    protected override void OnInit() => EconomyInGameService.percentEarnSilverFromAllSource += a;
    protected override void OnRemove() => EconomyInGameService.percentEarnSilverFromAllSource -= a;
}

/// <summary>Fussy Builders: each level costs more than the one before.</summary>
sealed class Mutator3() : DailyChallengeBase(3)
{
    protected override void OnInit() =>
        LastingBonuses.Add(this, IsDearer, RPGStatType.BuildingCost, RPGStatModType.BaseAdd, building => a * (building.Level + 1));

    bool IsDearer(UnitBattleInterface unit) => IsBuilding(unit) && Tier switch
    {
        1 => unit.Is(UnitTag.Tower),
        2 => unit.Is(UnitTag.Castle),
        3 => unit.Is(UnitTag.House) || unit.Is(UnitTag.Windmill),
        _ => true,
    };
}

/// <summary>The Doctor's Bill: whoever falls at night pays in the morning.</summary>
sealed class Mutator7() : DailyChallengeBase(7)
{
    int falls;

    protected override void Hear(Listeners battle) => battle.Add(EventName.GamePlay.HeroDie, () => falls++);

    // when the rent has come in
    protected override void OnInit() => BattleDay.At(Morning.Cards, Pay);
    protected override void OnRemove() => BattleDay.Stop(Morning.Cards, Pay);

    void Pay()
    {
        if (falls > 0) EconomyInGameService.SubCoin(a * falls);
        falls = 0;
    }
}

/// <summary>Heavy Pockets: silver that is kept until dusk weakens everybody on the player's side, as long as there is something to build.</summary>
sealed class Mutator16() : DailyChallengeBase(16)
{
    readonly RPGStatModifier weight = new(RPGStatModType.BasePercent);

    internal override int NumbersAt(int tier) => 2;

    protected override void Hear(Listeners battle) => battle.Add(EventName.GamePlay.FinishDay, Weigh);
    protected override void OnInit() => LastingBonuses.Add(this, unit => !IsGloam(unit), RPGStatType.Health, weight);

    void Weigh() => weight.Value = BuildingService.buildingDict.Values.All(building => building.Level > 0) ? 0 : Math.Max(b, a * EconomyInGameService.coinInGamePlay);
}
