namespace Lanternhold;

/// <summary>A tower has one kind of attack for each trait; by night that of its own trait is on.</summary>
public sealed class BuildingTowerView : BuildingBaseUnitView
{
    [Field(Required = true)] public BuildingTowerBasicAttack basicAtk = null!;
    [Field(Required = true)] public BuildingTowerFortress fortressAtk = null!;
    [Field(Required = true)] public BuildingTowerBalista balista = null!;
    [Field(Required = true)] public BuildingTowerHotOil hotOil = null!;
    [Field(Required = true)] public BuildingTowerChurch church = null!;

    BuildingRangeDetect[] All => [basicAtk, fortressAtk, balista, hotOil, church];

    BuildingRangeDetect AttackOf(EnumBase.Trait trait) => trait switch
    {
        EnumBase.Trait.Fortress => fortressAtk,
        EnumBase.Trait.Ballista => balista,
        EnumBase.Trait.HotOil => hotOil,
        EnumBase.Trait.Church => church,
        _ => basicAtk,
    };

    protected override void Hear(Listeners battle, Listeners own)
    {
        base.Hear(battle, own);
        own.Add(UnitEventName.ShowInfoTrait, PreviewRangeTowerTrait);
        own.Add(UnitEventName.CancelPick, CancelPick);
    }

    protected override void OnAfterInit()
    {
        foreach (var attack in All)
        {
            attack.Enabled = false;
            attack.SetUnit(unitBattleInterface, levelView.animator);
        }
    }

    protected override void OnStartNight()
    {
        Rest();
        if (Level == 0) return;
        var attack = AttackOf(unitBattleInterface.Strait?.strait ?? EnumBase.Trait.None);
        attack.Enabled = true;
        attack.SetBattle();
    }

    protected override void OnFinishNight() => Rest();
    protected override void OnDie() => Rest();

    void Rest() { foreach (var attack in All) attack.Enabled = false; }

    /// <summary>The player looks at a trait of the next level in the picker: shows how far it would reach.</summary>
    void PreviewRangeTowerTrait(EnumBase.Trait trait)
    {
        var next = BuildingService.GetBuildingStatConfig(BuildingSetService.CurrentSet(), unitBattleInterface.UnitId, Level + 1).straitInfo;
        var range = Array.Find(next, form => form.strait == trait)?.GetStat(EnumBase.BuildingStatTypeInCsv.AttackRange) ?? unitBattleInterface.GetStat(RPGStatType.AttackRange);
        PreviewRangeManager.Instance?.SetTowerPreview(Object.Position, true, range, true);
    }

    void CancelPick() => PreviewRangeManager.Instance?.SetTowerPreview(default, false, 0, true);
}
