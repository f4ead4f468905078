namespace Lanternhold.Tests;

public class SourceListTests
{
    [Fact]
    public void What_works_in_a_battle_has_one_line_for_each_name()
    {
        using var battle = Battle.Start(101002, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Run(1);
        foreach (var rarity in (Rarity[])[Rarity.Rare, Rarity.Epic, Rarity.Epic]) EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(116, rarity)!);
        battle.Run(1);
        var at = Scenes.FindAll<ButtonShowInfoAllSource>().Single().btn.OnWindow.Centre;
        foreach (var kind in (InputKind[])[InputKind.PointerMove, InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, at));
        battle.Run(1);
        var lines = Assert.IsType<ScreenAllSourceOwn>(UILoader.TopModal).Object.GetAll<AllSourceOwnView>();
        Assert.Distinct(lines.Select(static line => line.title.text));
        var silver = Assert.Single(lines, static line => line.title.text == "Silver Now").words.text;
        Assert.Equal((2, true), (silver.Split('\n').Length, silver.Split('\n')[1].StartsWith("2 × ", StringComparison.Ordinal)));
    }
}
