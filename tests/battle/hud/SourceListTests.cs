using System.Text.RegularExpressions;

namespace Lanternhold.Tests;

public class SourceListTests
{
    [Fact]
    public void What_works_in_a_battle_has_one_line_for_each_name()
    {
        using var battle = Battle.Start(101002, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Run(1);
        foreach (var (id, rarity) in (ReadOnlySpan<(int, Rarity)>)[(206, Rarity.Rare), (206, Rarity.Epic), (206, Rarity.Epic), (116, Rarity.Epic), (116, Rarity.Epic)])
            EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(id, rarity)!);
        battle.Run(1);
        var at = Scenes.FindAll<ButtonShowInfoAllSource>().Single().btn.OnWindow.Centre;
        foreach (var kind in (InputKind[])[InputKind.PointerMove, InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, at));
        battle.Run(1);
        var lines = Assert.IsType<ScreenAllSourceOwn>(UILoader.TopModal).Object.GetAll<AllSourceOwnView>();
        Assert.Distinct(lines.Select(static line => line.title.text));
        string Words(string name) => Regex.Replace(Assert.Single(lines, line => line.title.text == name).words.text, "<.*?>", "");
        Assert.StartsWith("2 × ", Words("Silver Now"));
        // each has the figure of its card, in one sentence
        Assert.Matches(@"^The hero hits \d+ \+ \d+ \+ \d+% harder\.$", Words("Hero's Fist"));
    }
}
