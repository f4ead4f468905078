namespace Lanternhold;

/// <summary>The switch that makes the hero run.</summary>
public sealed class PlayerRunningController : Component
{
    [Field(Required = true)] public Toggle _toggleButtonRunning = null!;

    public override void OnCreate() => _toggleButtonRunning.Changed += ChangeRunning;

    void ChangeRunning(bool isOn)
    {
        BattleManager.HeroActiveFastRun = isOn;
        LastingBonuses.Remove(this);
        if (isOn) LastingBonuses.Add(this, unit => unit is HeroDataContainer, RPGStatType.MoveSpeed, new(RPGStatModType.BaseAdd, 10));
    }
}
