namespace Lanternhold.Tests;

/// <summary>Who is hurt and sent out of a crowd is where he was sent, whatever he was doing.</summary>
public sealed class HeroFleesTests
{
    public enum While { Fighting, Striking, WaitingToStrike, Calling, Hunting, GettingWell, Falling }
    public enum To { Ground, Keep, Guest }

    static HeroDataContainer Hero => BattleManager.mainHero!;

    static void Tap(Vector2 place)
    {
        var at = Camera.ToWindow(place);
        Input.Push(new(InputKind.PointerDown, at));
        Host.Run(.07f);
        Input.Push(new(InputKind.PointerUp, at));
        Host.Step();
    }

    static void Press(Key key)
    {
        Input.Push(new(InputKind.KeyDown, Key: key));
        Input.Push(new(InputKind.KeyUp, Key: key));
        Host.Run(.1f);
    }

    [Theory]
    [InlineData(While.Fighting, 0, -9, To.Ground)]
    [InlineData(While.Fighting, 7, 2, To.Keep)]
    [InlineData(While.Fighting, 5, -6, To.Guest)]
    [InlineData(While.Striking, -8, 2, To.Ground)]
    [InlineData(While.WaitingToStrike, 0, 9, To.Ground)]
    [InlineData(While.Calling, -5, 7, To.Ground)]
    [InlineData(While.Hunting, 12, -2, To.Ground)]
    [InlineData(While.GettingWell, 8, 2, To.Ground)]
    [InlineData(While.GettingWell, 3, 12, To.Ground)]
    [InlineData(While.Falling, -3, -13, To.Ground)]
    public void He_stays_away(While what, float x, float y, To where)
    {
        using var battle = Battle.Start(101003);
        battle.Build(31001, 3);
        battle.GoNight();
        var start = Hero.UnitTransform.Position = PathGrid.Current!.NearestFree(new(x, y));
        battle.Run(1.5f);
        var friend = BattleManager.SpawnAlly(21001, 1, start)!;
        BattleManager.BonusStats(friend, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        friend.ResetHealth();
        for (var i = 0; i < 5; i++)
        {
            var guest = battle.Enemy(at: start + Exact.Turn(Vector2.UnitX, i * 72) * 1.3f);
            BattleManager.BonusStats(guest, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            guest.ResetHealth();
            if (what == While.GettingWell) EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Root)!.SetValue(0, 999), guest);
        }
        battle.Run(1);
        if (what is While.Striking or While.WaitingToStrike) Press(Key.Space);
        if (what == While.WaitingToStrike)
        {
            battle.Run(Hero.GetStat(RPGStatType.AttackSpeed));
            Press(Key.Space);
        }
        if (what == While.Calling) Press(Key.E);
        if (what == While.Hunting) Tap(BattleManager.enemyList[0].UnitTransform.Position + new Vector2(0, .6f));
        Hero.CurrentHealth = .3f * Hero.MaxHealth;
        var goal = where == To.Keep ? BattleManager.mainBuilding!.UnitTransform.Position : PathGrid.Current.NearestFree(start - new Vector2(MathF.CopySign(6, x), 0));
        if (where == To.Guest) battle.Enemy(at: goal);
        Tap(goal);
        battle.Run(1.2f);
        if (what == While.GettingWell) Hero.ResetHealth();
        if (what == While.Falling) Hero.HealthChange(float.MinValue);
        battle.Run(3);
        Assert.InRange(Vector2.Distance(Hero.UnitTransform.Position, goal), 0, where == To.Ground ? .6f : 2.5f);
    }
}
