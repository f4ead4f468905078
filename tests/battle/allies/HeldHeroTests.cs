namespace Lanternhold.Tests;

/// <summary>Who has lost the reins by a guest's doing gets time to use them again.</summary>
public sealed class HeldHeroTests : AnyHero
{
    const float first = 1;

    static void Hold(EffectID how = EffectID.Stun, float seconds = first) => EffectInGameService.AddEffect(EffectFactory.Get(how)!.SetDuration(seconds), Hero);

    /// <summary>A second hold neither lasts longer than the first nor follows it at once, however fast the game runs.</summary>
    [Theory]
    [InlineData(EffectID.Stun, .5f, false)]
    [InlineData(EffectID.Freeze, .5f, false)]
    [InlineData(EffectID.Stun, first + .1f, false)]
    [InlineData(EffectID.Freeze, first + 4, false)]
    [InlineData(EffectID.Freeze, first + 6, true)]
    [InlineData(EffectID.Stun, first + 6, false, 2)]
    public void He_is_not_held_twice_in_a_row(EffectID second, float later, bool isHeld, float speed = 1)
    {
        using var battle = Night();
        Time.Scale = speed;
        Hold();
        Assert.True(EffectInGameService.IsCC(Hero));
        battle.Run(later / speed);
        Hold(second, 3);
        battle.Run(Math.Max(.1f, first + .1f - later) / speed);
        Assert.Equal(isHeld, EffectInGameService.IsCC(Hero));
    }

    /// <summary>He was on his way already, or is sent there meanwhile.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Who_is_held_reads_how_often_to_press_and_then_rides_where_he_was_sent(bool isOnHisWay)
    {
        using var battle = Night();
        var (from, place) = (Hero.UnitTransform.Position, Hero.UnitTransform.Position + new Vector2(5, 0));
        if (isOnHisWay) Joystick.RideTo(place);
        Hold(seconds: 2);
        battle.Run(.5f);
        if (!isOnHisWay) Joystick.RideTo(place);
        battle.Run(.1f);
        Assert.Equal((Texts.Get("battle", "shake_off", 3), from), (Scenes.Find<BossWords>()!.text, Hero.UnitTransform.Position));
        battle.Run(4);
        Assert.InRange(Vector2.Distance(place, Hero.UnitTransform.Position), 0, 1);
    }

    /// <summary>A blow that others can leave is no more than a scratch for who could not.</summary>
    [Theory]
    [InlineData(first / 2, true)]
    [InlineData(first + .5f, true)]
    [InlineData(first + 1.5f, false)]
    public void A_heavy_blow_spares_who_could_not_leave_it(float later, bool isSpared)
    {
        using var battle = Night();
        Hold();
        battle.Run(later);
        var had = Hero.CurrentHealth;
        BattleManager.TakeDamageRaw(Hero.MaxHealth / 2, Hero, attackUnitBattleInterface: battle.Enemy(at: new(0, 20)).Stay());
        Assert.InRange((had - Hero.CurrentHealth) / Hero.MaxHealth, isSpared ? .01f : .4f, isSpared ? EnemyAbility.Scratch + .001f : .5f);
    }
}
