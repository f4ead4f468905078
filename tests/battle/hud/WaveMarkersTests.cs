namespace Lanternhold.Tests;

public class WaveMarkersTests
{
    [Theory, InlineData(1280, 800), InlineData(1080, 1920)]
    public void Even_a_large_crowd_on_the_list_leaves_the_hero_in_sight(int width, int height)
    {
        using var battle = Battle.Start(103003);
        var usual = Screen.Size;
        try
        {
            Screen.Resize(new(width, height));
            battle.Build(31001, 2);
            // as somebody stands who has just raised the castle
            BattleManager.mainHero!.UnitTransform.Position = BattleManager.mainBuilding!.UnitTransform.Position - new Vector2(0, 1.6f);
            battle.Run(3);
            foreach (var gate in Scenes.Find<SpawnPointManager>()!.spawnPoints)
                EventGamePlayManager.Emit(EventName.GamePlay.IndicatorShow, new IndicatorDelivery
                {
                    id = gate.id, enemyDatas = [.. new[] { 11001, 11002, 11003, 11004, 11005 }.Select(static id => new EnemyData { enemyId = id, spawnNumber = 9 })],
                });
            battle.Run(3);
            var marks = Scenes.FindAll<WaveMarker>();
            Assert.NotEmpty(marks);
            // over him they would be see-through
            Assert.All(marks, static mark => Assert.Equal(1, mark.opacity));
            // by day they tell more when they are pressed, by night the ground below them is meant
            Assert.Contains(marks, static mark => Ui.At(mark.OnWindow.Centre) == mark);
            EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
            battle.Run(.2f);
            Assert.All(Scenes.FindAll<WaveMarker>(), static mark => Assert.Null(Ui.At(mark.OnWindow.Centre)));
            battle.Run(2);
            Assert.All(Scenes.FindAll<WaveMarker>(), static mark => Assert.Null(Ui.At(mark.OnWindow.Centre)));
        }
        finally { Screen.Resize(usual); }
    }
}
