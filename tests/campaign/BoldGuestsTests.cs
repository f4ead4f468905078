namespace Lanternhold.Tests;

public sealed class BoldGuestsTests
{
    /// <summary>Guests fight soldiers far from the keep: a blow takes less and less from them while the hero stays there, and as much as ever as soon as he rides out. Who is with them, fights the first of them, has a crowd around him or rides anyhow, may take his time, and so may everybody in the first night. Whom he strikes feels it as ever.</summary>
    [Theory]
    [InlineData(103001, true)]
    [InlineData(102002, false)]
    [InlineData(1030011, false)]
    [InlineData(103001, false, -12)]
    [InlineData(103001, false, 0, true)]
    [InlineData(103001, false, 0, false, 1)]
    [InlineData(103001, true, -6.9f)]
    [InlineData(103001, false, -6.9f, false, 2, 1)]
    [InlineData(103001, false, 0, false, 2, 4)]
    public void Who_lets_others_fight_alone_makes_their_guests_bold(int stage, bool areBold, float stands = 0, bool rides = false, int night = 2, int fights = 0)
    {
        using var battle = Battle.Start(stage);
        var (hero, keep) = (BattleManager.mainHero!.UnitTransform, ModeService.CenterPoint);
        hero.Position = keep + new Vector2(2, stands);
        if (night > 1) ModeService.SetWave(night);
        battle.GoNight();
        battle.Troop(keep + new Vector2(0, -14), stats: (RPGStatType.Health, 1e9f));
        var (guest, other) = (Come(new(0, -14.5f)), Come(new(0, -14.5f)));
        for (var i = 0; i < fights; i++) Come(new Vector2(2, stands) + Exact.Turn(new(0, -1.3f), 360f * i / fights)).Stats!.GetStat(RPGStatType.Attack)!.StatBaseValue = 0;
        var (usual, isSaid) = (Wound(), false);
        Assert.True(usual > 0);
        Wait(10);
        Assert.Equal(usual, Wound(), .1f);
        Assert.False(isSaid);
        Wait(15);
        Assert.Equal((areBold, areBold), (isSaid, Wound() < usual / 4));
        BattleManager.TakeDamage(BattleManager.mainHero, other);
        Assert.Equal((usual, areBold), (WoundOf(other), Wound() < usual / 4));
        hero.Position = keep + new Vector2(10, 0);
        battle.Run(1);
        Assert.Equal(usual, Wound(), .1f);

        EnemyDataContainer Come(Vector2 place) => battle.Enemy(at: keep + place, level: 60).Stay();

        float Wound() => WoundOf(guest);

        static float WoundOf(EnemyDataContainer guest)
        {
            var before = guest.CurrentHealth;
            BattleManager.TakeDamageRaw(10, guest);
            return MathF.Round(before - guest.CurrentHealth, 2);
        }

        void Wait(int seconds)
        {
            for (var look = 0; look < 4 * seconds; look++)
            {
                if (rides) hero.Position = keep + new Vector2(2 + look % 2, 0);
                battle.Run(.25f);
                isSaid |= Scenes.Find<BossWords>()!.text.Contains(Texts.Get("battle", "nobody_comes"));
            }
        }
    }
}
