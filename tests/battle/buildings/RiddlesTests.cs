namespace Lanternhold.Tests;

/// <summary>What a boss dreads is the player's to find out.</summary>
public sealed class RiddlesTests
{
    const int mossback = 100002;

    /// <param name="loft">Its level since the first days.</param>
    static Battle Morning(int wave = 6, int loft = 0)
    {
        var battle = Battle.Start(102005, waves: true, player: static () => WorldMapService.SetStagePlayingAfterWinning(102004));
        battle.Build(31001, 3);
        if (loft > 0) battle.Build(32001, loft);
        Town.GoTo(wave);
        EconomyInGameService.SetCoin(30);
        // who has lost to her sees her face where he knows the answer
        Player.Change<PlayerWorldMap>().lostEndings.Add(ModeService.CurrentStage);
        battle.Run(1);
        return battle;
    }

    static bool IsSeenAt(UnitTag kind) => Scenes.FindAll<BuildSlot>().Exists(sign => sign.data?.Is(kind) == true && sign.guest.Who == mossback);

    /// <summary>Arrows trim her hedges. Whoever presses the question mark sees the loft and its price at once, and her face beside that; the other riddle stays one.</summary>
    [Fact]
    public void Whoever_asks_is_told_one_answer()
    {
        using var battle = Morning();
        UILoader.ShowModal(ModalKey.ScreenBossInfo, new BossInfoProperty(mossback, 1)).Forget();
        battle.Run(1);
        var rows = ((ScreenBossInfo)UILoader.TopModal!).abilities.Object.GetAll<BossFactView>();
        Assert.Equal([(true, false), (true, false)], rows.Select(static row => (row.ask.IsActive, row.cost.IsActive)));
        Assert.Equal(Riddles.Words(mossback, UnitTag.Loft), rows[0].name.text);
        Assert.False(IsSeenAt(UnitTag.Loft));
        rows[0].ask.Clicked!();
        Assert.Equal([(false, true), (true, false)], rows.Select(static row => (row.ask.IsActive, row.cost.IsActive)));
        Assert.Equal(Texts.Get("building", "building_name_32001"), rows[0].name.text);
        Assert.Equal((true, false), (IsSeenAt(UnitTag.Loft), IsSeenAt(UnitTag.Beacon)));
    }

    [Fact]
    public void Whoever_owns_an_answer_sees_it_beside_the_riddle()
    {
        using var battle = Morning(loft: 1);
        Assert.Equal([false, true], Dreaded.Facts(mossback).Select(static fact => fact.Answer != null));
    }

    /// <summary>Nobody is expected three mornings before her own. What stood before the riddle is no answer yet.</summary>
    [Theory, InlineData(3, 0, false), InlineData(4, 0, true), InlineData(6, 0, true), InlineData(6, 1, true)]
    public void Whoever_builds_an_answer_hears_it_once(int wave, int loft, bool isHeard)
    {
        using var battle = Morning(wave, loft);
        Assert.False(IsSeenAt(UnitTag.Loft));
        var words = Riddles.Words(mossback, UnitTag.Loft).Replace('.', '!');
        var place = BuildingService.GetBuildings(32001).MaxBy(static one => one.Level)!;
        Camera.Position = place.UnitTransform.Position;
        foreach (var isFirst in (bool[])[true, false])
        {
            place.logic.UpgradeSuccess(0);
            battle.Run(.1f);
            if (isFirst) Assert.Equal((isHeard, false), (IsSeenAt(UnitTag.Loft), IsSeenAt(UnitTag.Beacon)));
            Assert.Equal(isHeard && isFirst, Scenes.FindAll<ShortNotificationView>().Exists(view => view.notiText.text == words));
            battle.Run(5);
        }
    }

    /// <summary>A loft was there, also if it fell.</summary>
    [Fact]
    public void After_her_night_one_reads_what_nobody_has_found()
    {
        using var battle = Morning(loft: 1);
        BuildingService.GetBuildings(32001).Find(static one => one.IsBuilt)!.buildingData.isDie = true;
        battle.GoNight();
        Assert.Equal([(34009, Riddles.Words(mossback, UnitTag.Beacon))], Riddles.TellRest().Select(static one => (one.Building.UnitId, one.Riddle)));
        Assert.Empty(Riddles.TellRest());
    }
}
