namespace Lanternhold;

/// <summary>The body of the player's hero. There is one in a battle; it joins each night anew.</summary>
public sealed class Hero : Fighter
{
    Listeners? battle;

    public override void OnEnable()
    {
        base.OnEnable();
        if (BattleManager.mainHero?.Unit == this) return;
        (BattleManager.mainHero, Rider.Who) = (new HeroDataContainer(this), Object);
        (battle ??= new() { { EventName.GamePlay.StartNight, () => { if (BattleManager.mainHero is { } hero) BattleManager.AddUnitBattle(hero); } } }).Begin(Buses.EventGamePlayManager);
    }
}
