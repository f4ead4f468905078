namespace Lanternhold;

/// <summary>The player's hero in battle.</summary>
public class HeroDataContainer : CharacterContainer
{
    public HeroDataContainer(Unit unit) : base(unit)
    {
        BindBody();
        BindFinders();
        state.SetUnit(this);
    }

    public void ReInitStats() { }

    protected override void Die(object? source)
    {
        Observer.EmitEvent(UnitEventName.Die);
        EventGamePlayManager.Emit(EventName.GamePlay.HeroDie);
    }

    public override void ResetAll() => ReleaseParts();
}
