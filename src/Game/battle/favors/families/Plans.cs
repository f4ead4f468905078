using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

// What costs something today, and pays tomorrow, or pays at once, and costs something when the boss comes.

[Favor(247, Legendary), Needs(Need.Mornings)]
sealed class EarlyToBed(float harder) : FavorBase
{
    protected override bool Takes => IsTonight;
    protected override void OnInit() => LastingBonuses.Add(this, Whom.IsHero, RPGStatType.Attack, RPGStatModType.TotalPercent, _ => IsTonight ? 0 : harder);
}

/// <summary>For one day. Fences cost next to nothing anyway.</summary>
[Favor(251, Legendary), Needs(Need.Mornings | Need.Wishes)]
sealed class SaleTomorrow(int less) : FavorBase
{
    static bool IsMeant(UnitBattleInterface unit) => Whom.IsBuilding(unit) && !unit.Is(UnitTag.SmallWall);

    /// <summary>Whatever waits until then is cheaper.</summary>
    public override int LikedSilver => IsTonight ? Math.Max(0, (int)EconomyInGameService.coinInGamePlay) : 0;
    public override float SilverAtDawn => Nights == 1 ? kept : 0;
    float kept;

    protected override void OnStartNight() => kept = EconomyInGameService.coinInGamePlay;

    protected override void OnInit()
    {
        LastingBonuses.Add(this, IsMeant, RPGStatType.BuildingCost, RPGStatModType.BaseAdd, unit => Nights == 1 ? -Off(unit.UnitId, unit.Level) : 0);
        // what he keeps in his purse is as good as paid
        Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, built => { if (Nights == 1 && IsMeant(built)) OnPay(Off(built.UnitId, built.Level - 1)); });
    }

    /// <summary>Nothing is given away.</summary>
    float Off(int building, int level) =>
        Math.Clamp(BuildingService.GetBaseStatWithType(BuildingService.CurrentSet, building, level, 0, BuildingStatTypeInCsv.BuildingCost) - 1, 0, less);
}

/// <summary>What is in the purse at dusk.</summary>
[Favor(257, Legendary), Needs(Need.Mornings | Need.Wishes)]
sealed class PiggyBank(int most) : FavorBase
{
    float kept;
    float Counted => LastingBonuses.IsNight ? kept : MathF.Floor(Math.Clamp(EconomyInGameService.coinInGamePlay, 0, most));

    public override int LikedSilver => IsTonight ? most : 0;
    public override string Kept => Texts.Get("battle", "kept_doubled", Counted);
    public override FavorNow? Now => FavorNow.Morning(Counted);
    public override float NextMorning => IsTonight ? Counted : 0;

    protected override void OnInit() => Hear(EventName.GamePlay.FinishDay, () => kept = Math.Clamp(MathF.Floor(EconomyInGameService.coinInGamePlay), 0, most));
    protected override void OnFinishNight() { if (Nights == 1) Pay(kept, Keep); }
}

/// <summary>
/// The boss has a part of the keep's light before he comes. Whoever answers him wins it back like all that he has, but he eats of it for each mistake.
/// Nobody loses the night by it: when only the last of the light is left, he gives back what he had.
/// </summary>
[Favor(255, Legendary), Needs(Need.Boss)]
sealed class PawnedLight(int silver, float light, int bites) : FavorBase
{
    protected override bool IsForTonight => true;
    public override FavorNow? Now => FavorNow.Purse(silver);
    protected override IEnumerable<UnitBattleInterface> Workers => [Keep];
    internal override float Pawned => IsTonight && !LastingBonuses.IsNight ? light : 0;
    protected override void OnPick() => Pay(silver, Hero);

    protected override void OnInit()
    {
        Hear(EventName.GamePlay.TrickFound, _ => { if (IsTonight && LastNight.Bill.Eat(light / bites) is > 0 and var bite) Say("pawn_eaten", bite, BossTrick.lost); });
        Hear(EventName.GamePlay.BuildingHurt, hit => { if (IsTonight && hit.defender == BattleManager.mainBuilding && LastTenth.Left != null) GiveBack(); });
    }

    protected override void OnStartNight()
    {
        if (!IsTonight || BattleManager.mainBuilding is not { } keep) return;
        keep.HealthChange(-light * keep.MaxHealth);
        LastNight.Bill.Pawn(FavorService.Boss, light);
        Say("pawn_taken", light, BossTrick.lost);
    }

    void GiveBack()
    {
        if (BattleManager.IsDie(Keep) || LastNight.Bill.Redeem() is not (> 0 and var back)) return;
        Keep.HealthChange(back * Keep.MaxHealth, isShowVfx: true);
        Say("pawn_back", back, BossTrick.saved);
    }

    static void Say(string what, float part, Tint colour) => BossWords.Tell(Texts.Get("battle", what, U.FormatPercent(part)), colour);
}

/// <summary>Who is up for the thieves sleeps when the boss comes, and nothing that he dreads of towers counts in his fight.</summary>
[Favor(256, Legendary), Needs(Need.Towers | Need.Boss)]
sealed class EarlyShift : FavorBase
{
    readonly List<SceneObject> naps = [];

    protected override bool IsForTonight => true;
    public override FavorNow? Now => FavorNow.Of(Whom.IsTower);
    protected override IEnumerable<UnitBattleInterface> Workers => Standing(Whom.IsTower);
    internal override bool Rests(UnitBattleInterface building) => IsTonight && Whom.IsTower(building);

    protected override void OnInit()
    {
        Hear(EventName.GamePlay.BossSpawn, _ => Sleep(Standing(Whom.IsTower)));
        Hear(EventName.GamePlay.BuildingRevive, risen => { if (BattleManager.IsBossThere && Rests(risen)) Sleep([(BuildingDataContainer)risen]); });
    }

    void Sleep(List<BuildingDataContainer> towers)
    {
        if (!IsTonight) return;
        foreach (var tower in towers)
        {
            tower.Unit.Object.Get<BuildingTowerView>()?.Rest();
            if (PoolService.Spawn("GamePlay/VFX/VFX_ability/boss_yawn", tower.View.Place(UnitView.HpBarPoint).Position) is { } nap) naps.Add(nap);
        }
    }

    protected override void OnFinishNight() => OnRemove();
    protected override void OnRemove()
    {
        foreach (var nap in naps) if (nap.Exists()) PoolService.Despawn(nap);
        naps.Clear();
    }
}
