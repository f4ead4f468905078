namespace Lanternhold.Tests;

public sealed class StarsLeftTests : AnyBoss
{
    /// <summary>With too little light one goes out, and it comes back with that.</summary>
    [Fact]
    public void Beside_a_boss_one_sees_which_stars_can_still_be_won()
    {
        using var battle = Night();
        var keep = BattleManager.mainBuilding!;
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, Boss(battle, 100007, new(0, 20)).Stay());
        battle.Run(1);
        var view = Scenes.Find<StarsLeft>()!;
        Assert.Equal(3, Lit());
        keep.HealthChange(-.3f * keep.MaxHealth);
        Assert.Equal(2, Lit());
        Assert.Contains(Texts.Get("battle", "star_out_keep"), Scenes.Find<BossWords>()!.text);
        keep.HealthChange(-.5f * keep.MaxHealth);
        Assert.Equal(1, Lit());
        keep.ResetHealth();
        Assert.Equal(3, Lit());

        int Lit()
        {
            battle.Run(.3f);
            return view.stars.Count(static star => star.colours == "");
        }
    }
}
