namespace Lanternhold.Tests;

public sealed class BoldGuestsTests
{
    /// <summary>Guests fight soldiers far from the keep: a blow takes less and less from them while the hero stays there, and as much as ever as soon as he rides out. Who is with them, or rides anyhow, may take his time, and so may everybody in the first night.</summary>
    [Theory]
    [InlineData(103001, true)]
    [InlineData(102002, false)]
    [InlineData(1030011, false)]
    [InlineData(103001, false, -12)]
    [InlineData(103001, false, 0, true)]
    [InlineData(103001, false, 0, false, 1)]
    public void Who_lets_others_fight_alone_makes_their_guests_bold(int stage, bool areBold, int stands = 0, bool rides = false, int night = 2)
    {
        using var battle = Battle.Start(stage);
        var (hero, keep) = (BattleManager.mainHero!.UnitTransform, ModeService.CenterPoint);
        hero.Position = keep + new Vector2(2, stands);
        if (night > 1) ModeService.SetWave(night);
        battle.GoNight();
        battle.Troop(keep + new Vector2(0, -14), stats: (RPGStatType.Health, 1e9f));
        var guest = battle.Enemy(at: keep + new Vector2(0, -14.5f), level: 60).Stay();
        var (usual, isSaid) = (Wound(), false);
        Assert.True(usual > 0);
        Wait(10);
        Assert.Equal(usual, Wound(), .1f);
        Assert.False(isSaid);
        Wait(15);
        Assert.Equal((areBold, areBold), (isSaid, Wound() < usual / 4));
        hero.Position = keep + new Vector2(10, 0);
        battle.Run(1);
        Assert.Equal(usual, Wound(), .1f);

        float Wound()
        {
            var before = guest.CurrentHealth;
            BattleManager.TakeDamageRaw(10, guest);
            return before - guest.CurrentHealth;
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
