namespace Lanternhold;

/// <summary>Houses, mills and fields show what they will pay.</summary>
public class BuildingIncomeView : BuildingBaseUnitView
{
    [Field] public IncomeView? incomeView;

    protected override void Hear(Listeners battle, Listeners own)
    {
        base.Hear(battle, own);
        own.Add(UnitEventName.UpdateIncome, UpdateIncome);
        battle.Add(EventName.GamePlay.IncomeChanged, UpdateIncome);
    }

    protected override void OnUpdateView() => UpdateIncome();
    protected override void OnDie() => incomeView?.Hide();

    /// <summary>Last night's harvest is in: fields begin anew.</summary>
    protected override void OnStartDay()
    {
        UpdateIncome();
        if (Level > 0 && levelView.animator.Length("Grow") > 0) levelView.animator.Restart("Grow");
    }

    // by night only houses say it
    protected override void OnFinishDay() => ShowByNight();
    protected override void OnStartNight() => ShowByNight();
    void ShowByNight() { if (Level == 0 || !IsHouse) incomeView?.Hide(); }
    bool IsHouse => unitBattleInterface.Is(UnitTag.House);

    void UpdateIncome()
    {
        if (Level == 0 || isNight && (!IsHouse || IsDie)) incomeView?.Hide();
        else incomeView?.SetData(unitBattleInterface);
    }
}
