namespace Lanternhold.Tests;

public class EffectTests
{
    static readonly RPGStatType none = RPGStatType.None;

    [Fact]
    public void Poison_grows_with_each_dose_and_lasts_from_the_last_one()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var victim = battle.Place();
        var poison = EffectFactory.Get(EffectID.Poison)!.SetDataStack(none, RPGStatModType.BaseAdd, value: 10, duration: 3, stackMax: 3);

        EffectInGameService.AddEffect(poison, victim);
        battle.Run(.5f);
        EffectInGameService.AddEffect(poison, victim);
        Assert.Equal([20, 20], Losses(battle, victim, 2));
        EffectInGameService.AddEffect(poison, victim);
        EffectInGameService.AddEffect(poison, victim);
        Assert.Equal([30, 30], Losses(battle, victim, 2));

        Assert.True(EffectInGameService.HasEffect(victim, EffectID.Poison));
        battle.Run(1.1f);
        Assert.False(EffectInGameService.HasEffect(victim, EffectID.Poison));
        Assert.Equal([0, 0], Losses(battle, victim, 2));
    }

    /// <summary>What the unit loses in each of the next seconds.</summary>
    static float[] Losses(Battle battle, UnitBattleInterface unit, int seconds)
    {
        var losses = new float[seconds];
        for (var i = 0; i < seconds; i++)
        {
            var before = unit.CurrentHealth;
            battle.Run(1);
            losses[i] = before - unit.CurrentHealth;
        }
        return losses;
    }

    [Fact]
    public void Of_two_stuns_the_longer_one_holds()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var victim = battle.Place();
        var ends = 0;
        victim.Observer.Listen(UnitEventName.RemoveStun, () => ends++);
        Stun(2);
        Stun(5);

        battle.Run(1.9f);
        Assert.Equal((0, true), (ends, EffectInGameService.IsCC(victim)));
        battle.Run(.2f);
        Assert.Equal((1, true), (ends, EffectInGameService.IsCC(victim)));
        battle.Run(3);
        Assert.Equal((2, false), (ends, EffectInGameService.IsCC(victim)));

        void Stun(float seconds) => EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Stun)!.SetDuration(seconds), victim);
    }

    [Theory]
    [InlineData(EffectID.Stun, false)]
    [InlineData(EffectID.Freeze, false)]
    [InlineData(EffectID.Root, false)]
    [InlineData(EffectID.TimeStop, false)]
    [InlineData(EffectID.Channeling, false)]
    [InlineData(EffectID.Fear, true)]
    public void Some_effects_hold_an_enemy_where_it_is(EffectID id, bool walks)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var enemy = battle.Enemy(at: new(3, 12));
        battle.Run(.5f);
        EffectInGameService.AddEffect(EffectFactory.Get(id)!.SetDuration(1), enemy);
        Assert.Equal(walks, Walked(.9f) > .5f);
        Assert.True(Walked(1) > .5f);

        // who is afraid may run to and fro
        float Walked(float seconds)
        {
            var (way, before) = (0f, enemy.UnitTransform.Position);
            for (var passed = 0f; passed < seconds; passed += .1f)
            {
                battle.Run(.1f);
                way += Vector2.Distance(before, enemy.UnitTransform.Position);
                before = enemy.UnitTransform.Position;
            }
            return way;
        }
    }

    [Theory]
    [InlineData(EffectID.TimeStop, EffectID.Freeze)]
    [InlineData(EffectID.TimeStop, EffectID.Root)]
    [InlineData(EffectID.Freeze, EffectID.TimeStop)]
    [InlineData(EffectID.Freeze, EffectID.Freeze)]
    public void What_holds_a_unit_lets_go_with_the_last_of_them(EffectID longer, EffectID shorter)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var enemy = battle.Enemy(at: new(3, 12));
        battle.Run(.5f);
        EffectInGameService.AddEffect(EffectFactory.Get(longer)!.SetDuration(2), enemy);
        EffectInGameService.AddEffect(EffectFactory.Get(shorter)!.SetDuration(1), enemy);
        var (place, figure) = (enemy.UnitTransform.Position, enemy.UnitTransform.GetBelow<Animator>()!);
        battle.Run(1.9f);
        Assert.Equal((place, true), (enemy.UnitTransform.Position, figure.Paused));
        battle.Run(1);
        Assert.False(figure.Paused);
        Assert.True(Vector2.Distance(place, enemy.UnitTransform.Position) > .5f);
    }

    [Theory]
    [InlineData(1, 4, 4.5f)]
    [InlineData(4, 1, 1.5f)]
    public void A_dose_lasts_as_long_as_it_says_whatever_the_one_before_said(float first, float second, float end)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var victim = battle.Place();
        var poison = EffectFactory.Get(EffectID.Poison)!;
        foreach (var seconds in (float[])[first, second])
        {
            EffectInGameService.AddEffect(poison.SetDataStack(none, RPGStatModType.BaseAdd, value: 1, duration: seconds), victim);
            battle.Run(.5f);
        }
        battle.Run(end - 1.1f);
        Assert.True(EffectInGameService.HasEffect(victim, EffectID.Poison));
        battle.Run(.2f);
        Assert.False(EffectInGameService.HasEffect(victim, EffectID.Poison));
    }

    [Fact]
    public void Every_effect_ends_with_the_night_and_leaves_nothing_behind()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var victim = battle.Place(stats: (RPGStatType.MoveSpeed, 2));
        var source = battle.Place();
        var listeners = victim.Observer.ListenerCount;
        foreach (var id in Enum.GetValues<EffectID>())
            for (var twice = 0; twice < 2; twice++)
                EffectInGameService.AddEffect(EffectFactory.Get(id)?.SetData(RPGStatType.MoveSpeed, RPGStatModType.BasePercent, -.5f, duration: twice * 60, source), victim);
        Assert.Equal(20 * 2, EffectInGameService.GetAllEffect(victim).Count);

        EventGamePlayManager.Emit(EventName.GamePlay.FinishNight);
        Assert.Empty(EffectInGameService.GetAllEffect(victim));
        Assert.False(EffectInGameService.IsCC(victim));
        Assert.Equal(2, victim.GetStat(RPGStatType.MoveSpeed));
        Assert.True(victim.Observer.ListenerCount < listeners + 1);
        battle.Run(2);
        Assert.Equal(victim.MaxHealth, victim.CurrentHealth);
    }

    [Fact]
    public void A_shield_takes_hits_until_it_breaks_and_the_rest_goes_through()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var victim = battle.Place();
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Shield)!.SetData(none, RPGStatModType.BaseAdd, value: 100, duration: 0), victim);

        float[] lost = [.. new[] { 30f, 50, 40, 10 }.Select(Hit)];
        Assert.Equal([0, 0, 20, 10], lost);

        float Hit(float damage)
        {
            var before = victim.CurrentHealth;
            BattleManager.TakeDamageRaw(damage, victim);
            return before - victim.CurrentHealth;
        }
    }

    [Fact]
    public void Blocks_are_counted_and_the_last_one_still_holds()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var victim = battle.Place();
        var used = 0;
        var block = EffectFactory.Get(EffectID.BlockDamage)!.SetData(none, RPGStatModType.BaseAdd, value: 2, duration: 0, afterRemoveEffect: _ => used++);
        EffectInGameService.AddEffect(block, victim);

        for (var hit = 1; hit <= 3; hit++)
        {
            BattleManager.TakeDamageRaw(10, victim);
            Assert.Equal(hit < 3 ? 1000 : 990, victim.CurrentHealth);
        }
        Assert.Equal(1, used);
    }
}
