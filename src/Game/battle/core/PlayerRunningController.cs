namespace Lanternhold;

/// <summary>The switch that makes the hero run. Stats that are built anew, at the end of a day or night, forget it until it is pressed again.</summary>
public sealed class PlayerRunningController : Component
{
    [Field(Required = true)] public Toggle _toggleButtonRunning = null!;

    readonly RPGStatModifier modifier = new(RPGStatModType.BaseAdd, 10);

    public override void OnCreate() => _toggleButtonRunning.Changed += ChangeRunning;

    void ChangeRunning(bool isOn)
    {
        BattleManager.HeroActiveFastRun = isOn;
        if (isOn) BattleManager.BonusStats(BattleManager.mainHero, RPGStatType.MoveSpeed, modifier);
        else BattleManager.RemoveStat(BattleManager.mainHero, RPGStatType.MoveSpeed, modifier);
    }
}
