namespace Lanternhold;

/// <summary>
/// The last night decides the stars of a victory. On its day one sees what each of them wants, and by night which are still held, unless a boss is there: then they lie on the bar of the keep.
/// One goes out over what has cost it, the lantern or a ruin, and comes back with the light. One is warned of the ruin that would cost it as soon as that house is about to fall.
/// </summary>
public sealed class StarsLeft : BattleListener
{
    /// <summary>Steps from one look at the town to the next.</summary>
    const int look = 15;

    /// <summary>A house of which so little is left falls soon, for so many seconds after a blow.</summary>
    const float little = .4f, recent = 2;

    /// <summary>What each one wants; and those that are held.</summary>
    [Field(Required = true)] public Element wants = null!, held = null!;
    [Field(Required = true)] public List<Image> stars = [];

    /// <summary>What has its place on all other days.</summary>
    [Field(Required = true)] public List<Element> usual = [];
    [Field(Required = true)] public Element boss = null!;

    /// <summary>So many there are, and of so many he was warned.</summary>
    int left = 3, warned;
    UnitBattleInterface? ruin;
    double shaken;

    public override void OnCreate()
    {
        wants.Touch.Click = _ => TooltipView.Show(wants, Texts.Get("common", "stars"), Texts.Get("common", "stars_need", U.FormatPercent(VictoryStars.Wanted(2)), U.FormatPercent(VictoryStars.Wanted(3))), TooltipView.UntilPressed);
        Hear(EventName.GamePlay.BuildingDie, house => { if (house.IsTown()) ruin = house; });
        Hear(EventName.GamePlay.BuildingHurt, blow => { if (blow.defender is BuildingDataContainer house && house.CurrentHealth < little * house.MaxHealth && VictoryStars.Counts(house)) shaken = Time.Now; });
        Hear(EventName.GamePlay.StartNight, () => (left, warned, ruin, shaken) = (VictoryStars.Now, 0, null, double.NegativeInfinity));
    }

    public override void OnFrame()
    {
        if (Time.Frame % look != 0) return;
        var (isLast, isNight) = (VictoryStars.AreAtStake && !ModeService.IsShowBattleResult, BattleManager.IsNight);
        wants.Object.SetActive(isLast && !isNight);
        held.Object.SetActive(isLast && isNight && !boss.Object.ActiveSelf);
        foreach (var part in usual) part.Object.SetActive(!wants.Object.ActiveSelf);
        if (!isLast) return;
        if (isNight) Watch(VictoryStars.Now);
        else foreach (var star in wants.Object.GetAll<StarNeeds>()) star.Show(VictoryStars.Wanted(star.star), VictoryStars.TownNow.All);
    }

    void Watch(int now)
    {
        // it waits until it can be read
        if (warned != now && Time.Now < shaken + recent && VictoryStars.After(1) < now && !BossWords.IsRead && !BattleManager.IsDie(BattleManager.mainHero))
        {
            warned = now;
            BossWords.Tell(Texts.Get("battle", "star_next"), BossTrick.lost);
        }
        for (var i = 0; i < stars.Count; i++) stars[i].colours = i < now ? "" : "trim=grey";
        if (now == left) return;
        stars[Math.Max(now, left) - 1].Object.Swell(2, .5f);
        Tell(isLost: now < left);
        left = now;
    }

    void Tell(bool isLost)
    {
        var fallen = isLost && KeepLight.Left >= VictoryStars.StandingPart ? ruin : null;
        SoundManager.PlaySoundGamePlay(isLost ? "star_lost" : "star_gained");
        if ((fallen ?? BattleManager.mainBuilding) is { } place) PoolService.Spawn<FavorSign>(isLost ? "GamePlay/Misc/star_lost" : "GamePlay/Favor/sign", place.UnitTransform.Position)?.Show("star");
        if (!isLost) return;
        var words = fallen == null ? Texts.Get("battle", "star_out_keep") : Texts.Get("battle", "star_out_town", Texts.Get("building", $"building_name_{fallen.UnitId}"));
        BossWords.Tell(words, BossTrick.lost);
        if (boss.Object.ActiveSelf) Scenes.Find<LightLoss>()?.TellStar(words);
    }
}
