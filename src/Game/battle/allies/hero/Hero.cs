namespace Lanternhold;

/// <summary>The body of the player's hero. There is one in a battle; it joins each night anew.</summary>
public sealed class Hero : Fighter
{
    public override void OnEnable()
    {
        base.OnEnable();
        if (BattleManager.mainHero?.Unit == this) return;
        BattleManager.mainHero = new HeroDataContainer(this);
        EventGamePlayManager.Listen(EventName.GamePlay.StartNight, RegisterWithBattle, replace: true);
    }

    static void RegisterWithBattle() { if (BattleManager.mainHero is { } hero) BattleManager.AddUnitBattle(hero); }
}
