/*
 * Puts guests beside the hero, emits their EnemySpawn by hand and searches the WordsView texts on
 * the screen: 11001 brings no name, the first 17001 does, the second no more.
 */
namespace Lanternhold.Tests;

public sealed class FirstGiantTests
{
    [Fact]
    public void Only_the_first_giant_of_a_battle_is_called_by_his_name_and_wished_a_good_night()
    {
        using var battle = Battle.Start(land: true);
        battle.GoNight();
        var place = BattleManager.mainHero!.UnitTransform.Position + new Vector2(0, 4);
        var name = Texts.Get("unit", "unit_17001");
        // The whole text is compared, so the farewell, which is made with the name, does not count
        // as a call.
        bool IsCalled() => Scenes.FindAll<WordsView>().Exists(words => words.text == name);

        EnemyDataContainer Come(int who)
        {
            var guest = battle.Enemy(who, place);
            EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, guest);
            return guest;
        }

        Come(11001);
        battle.Run(.5f);
        Assert.False(IsCalled());
        var first = Come(17001);
        battle.Run(.5f);
        Assert.True(IsCalled());
        first.HealthChange(-first.MaxHealth);
        battle.Run(.5f);
        var farewell = Texts.Get("battle", "giant_asleep", name);
        Assert.Contains(Scenes.FindAll<WordsView>(), words => words.text == farewell);
        // The first call has to be gone by then, or the last check would find it.
        battle.Run(3);
        Come(17001);
        battle.Run(.5f);
        Assert.False(IsCalled());
    }
}
