namespace Lanternhold;

/// <summary>Which stars can still be won, beside the light of the keep while a boss is there. One goes out as soon as too little is left of keep or town, and the player reads which building has cost it; before that he is warned of the ruin that would.</summary>
public sealed class StarsLeft : BattleListener
{
    /// <summary>Steps from one look at the town to the next.</summary>
    const int look = 15;

    [Field(Required = true)] public List<Image> stars = [];

    /// <summary>So many there are, and of so many he was warned.</summary>
    int left, warned;
    UnitBattleInterface? ruin;

    public override void OnCreate() => Hear(EventName.GamePlay.BuildingDie, house => { if (house.IsTown()) ruin = house; });

    public override void OnEnable()
    {
        (warned, ruin) = (0, null);
        Show(ScreenVictory.StarsNow);
    }

    public override void OnFrame()
    {
        if (Time.Frame % look != 0) return;
        var now = ScreenVictory.StarsNow;
        // it waits until it can be read
        if (warned != now && !BossWords.IsRead && !BattleManager.IsDie(BattleManager.mainHero) && ScreenVictory.TownNow.Fallen > 0 && ScreenVictory.StarsAfter(1) < now)
        {
            warned = now;
            BossWords.Tell(Texts.Get("battle", "star_next"), BossTrick.lost);
        }
        if (now == left) return;
        if (now < left) BossWords.Tell(ruin == null || KeepLight.Left < ScreenVictory.StandingPart ? Texts.Get("battle", "star_out_keep") : Texts.Get("battle", "star_out_town", Texts.Get("building", $"building_name_{ruin.UnitId}")), BossTrick.lost);
        // light may come home, and the star with it
        stars[Math.Max(now, left) - 1].Object.Swell(2, .5f);
        Show(now);
    }

    void Show(int now)
    {
        left = now;
        for (var i = 0; i < stars.Count; i++) stars[i].colours = i < now ? "" : "trim=grey";
    }
}
