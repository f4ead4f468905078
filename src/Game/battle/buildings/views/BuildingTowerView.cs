namespace Lanternhold;

/// <summary>Each attack in its template says for which trait it is; by night that of its own trait is on, or the one for none.</summary>
public sealed class BuildingTowerView : BuildingBaseUnitView
{
    BuildingRangeDetect[] attacks = [];

    public override void OnCreate()
    {
        base.OnCreate();
        attacks = [.. Object.GetAll<BuildingRangeDetect>(inactive: true)];
    }

    protected override void Hear(Listeners battle, Listeners own)
    {
        base.Hear(battle, own);
        own.Add(UnitEventName.ShowInfoTrait, PreviewRangeTowerTrait);
        own.Add(UnitEventName.CancelPick, CancelPick);
    }

    protected override void OnAfterInit()
    {
        foreach (var attack in attacks)
        {
            attack.Enabled = false;
            attack.SetUnit(unitBattleInterface, levelView.animator);
        }
    }

    protected override void OnStartNight()
    {
        Rest();
        if (Level == 0) return;
        var attack = AttackWith(unitBattleInterface.Strait?.strait ?? EnumBase.Trait.None) ?? AttackWith(EnumBase.Trait.None)!;
        attack.Enabled = true;
        attack.SetBattle();
    }

    BuildingRangeDetect? AttackWith(EnumBase.Trait trait) => Array.Find(attacks, attack => attack.trait == trait);

    protected override void OnFinishNight() => Rest();
    protected override void OnDie() => Rest();

    /// <summary>Until the next night.</summary>
    public void Rest() { foreach (var attack in attacks) attack.Enabled = false; }

    /// <summary>The player is asked about the next level, or looks at one of its forms: shows how far it would reach.</summary>
    void PreviewRangeTowerTrait(EnumBase.Trait trait)
    {
        var range = Array.Find(unitBattleInterface.At(Level + 1).straitInfo, form => form.strait == trait) is { } next
            ? BuildingStatViewService.Of(unitBattleInterface, next, EnumBase.BuildingStatTypeInCsv.AttackRange) : unitBattleInterface.GetStat(RPGStatType.AttackRange);
        PreviewRangeManager.Instance?.SetTowerPreview(Object.Position, true, range, true);
    }

    void CancelPick() => PreviewRangeManager.Instance?.SetTowerPreview(default, false, 0, true);
}
