namespace Lanternhold.Tests;

public sealed class BoldGuestsTests
{
    /// <summary>Guests fight soldiers far from the keep: a blow takes less and less from them while the hero stays there, and as much as ever as soon as he rides out. Who is with them, has somebody else to fight or rides anyhow may take his time, and so may everybody in the first night and in one that was foretold, and whoever misses only two of them. Arrows lead there. Whom he strikes feels it as ever.</summary>
    [Theory]
    [InlineData(103001, true)]
    [InlineData(102002, false)]
    [InlineData(1030011, false)]
    [InlineData(103001, false, -12)]
    [InlineData(103001, false, 0, true)]
    [InlineData(103001, false, 0, false, 1)]
    [InlineData(103001, true, -6.9f)]
    [InlineData(103001, false, -6.9f, false, 2, 1)]
    [InlineData(103001, false, 0, false, 2, 1)]
    [InlineData(103001, false, 0, false, 2, 0, 2)]
    [InlineData(103005, false, 0, false, 4)]
    public void Who_lets_others_fight_alone_makes_their_guests_bold(int stage, bool areBold, float stands = 0, bool rides = false, int night = 2, int fights = 0, int guests = 3)
    {
        using var battle = Battle.Start(stage);
        var (hero, keep) = (BattleManager.mainHero!.UnitTransform, ModeService.CenterPoint);
        hero.Position = keep + new Vector2(2, stands);
        if (night > 1) ModeService.SetWave(night);
        battle.GoNight();
        battle.Troop(keep + new Vector2(0, -14), stats: (RPGStatType.Health, 1e9f));
        var far = Enumerable.Range(0, guests).Select(_ => Come(new(0, -14.5f))).ToList();
        for (var i = 0; i < fights; i++) Come(new Vector2(2, stands) + Exact.Turn(new(0, -1.3f), 360f * i / fights)).Stats!.GetStat(RPGStatType.Attack)!.StatBaseValue = 0;
        var (usual, isSaid) = (Wound(), false);
        Assert.True(usual > 0);
        Wait(5);
        Assert.Equal(usual, Wound(), .1f);
        Assert.False(isSaid);
        Wait(15);
        Assert.Equal((areBold, areBold, areBold), (isSaid, Wound() < usual / 4, far.Contains(WayToFight.Missed)));
        BattleManager.TakeDamage(BattleManager.mainHero, far[1]);
        Assert.Equal((usual, areBold), (Wound(1), Wound() < usual / 4));
        hero.Position = keep + new Vector2(10, 0);
        battle.Run(1);
        Assert.Equal((usual, null), (Wound(), WayToFight.Missed));

        EnemyDataContainer Come(Vector2 place) => battle.Enemy(at: keep + place, level: 60).Stay();

        float Wound(int which = 0)
        {
            var before = far[which].CurrentHealth;
            BattleManager.TakeDamageRaw(10, far[which]);
            return MathF.Round(before - far[which].CurrentHealth, 2);
        }

        void Wait(int seconds)
        {
            for (var look = 0; look < 4 * seconds; look++)
            {
                if (rides) hero.Position = keep + new Vector2(2 + look % 2, 0);
                far.ForEach(static guest => guest.ResetHealth());
                battle.Run(.25f);
                isSaid |= Scenes.Find<BossWords>()!.text.Contains(Texts.Get("battle", "nobody_comes"));
            }
        }
    }
}
