namespace Lanternhold;

/// <summary>
/// The last night decides the stars of a victory. On its day one sees what each of them wants, and by night which are still held, unless a boss is there: then they lie on the bar of the keep.
/// Before he comes one sees what others will cost until then: <see cref="StarForecast"/>.
/// One goes out over what has cost it, the lantern or a ruin, and comes back with the light. One is warned as soon as one more ruin would cost it, and of the house that holds it as soon as somebody tears that down.
/// </summary>
public sealed class StarsLeft : BattleListener
{
    /// <summary>Steps from one look at the town to the next.</summary>
    const int look = 15;

    /// <summary>A house of which no more is left is being torn down, for so many seconds after a blow.</summary>
    const float torn = .8f, recent = 2;

    /// <summary>What each one wants; and those that are held.</summary>
    [Field(Required = true)] public Element wants = null!, held = null!;
    [Field(Required = true)] public List<Image> stars = [];

    /// <summary>In place of both where somebody comes for the keep or the houses before a boss.</summary>
    [Field(Required = true)] public Element risk = null!;
    [Field(Required = true)] public StarForecast forecast = null!;

    /// <summary>How high that is by day, and by night, when it says less.</summary>
    const float wordy = 118, brief = 96;

    /// <summary>Where the houses are that it counts; and its row of them, which says who comes for those.</summary>
    [Field(Required = true)] public HousesInDanger endangered = null!;
    [Field(Required = true)] public Element townRow = null!;
    bool isForecast;

    /// <summary>What has its place on all other days.</summary>
    [Field(Required = true)] public List<Element> usual = [];
    [Field(Required = true)] public Element boss = null!;

    /// <summary>So many there are, for so many he was warned, and of so many a boss has the last one.</summary>
    int left = 3, warned, lent;
    UnitBattleInterface? ruin;

    /// <summary>Whom somebody tears down, since when, and of whom he was told.</summary>
    BuildingDataContainer? shaken, told;
    double hurt;
    StarOnHouse? over;

    public override void OnCreate()
    {
        foreach (var panel in (Element[])[wants, risk])
        {
            panel.Object.Get<Tooltip>()!.Tell = Needs;
            panel.Touch.Click = _ => TooltipView.Show(panel, Needs().Title, Needs().Text, TooltipView.UntilPressed);
        }
        townRow.Touch.Click = _ =>
        {
            var (title, text) = (BattleManager.IsNight ? null : endangered.Words) ?? Needs();
            TooltipView.Show(townRow, title, text, TooltipView.UntilPressed);
        };
        // by night a press there means the ground below
        foreach (var part in (Element[])[wants, risk, townRow]) part.Touch.Wants = static _ => !BattleManager.IsNight;
        // it hangs lower than all else there: lists and marks leave it free from the first day on
        if (ModeService.Coming.Any(U.IsBoss)) HudRoom.Add(risk);
        // from then on the bar of the keep tells, and how much a star wants that he has
        Hear(EventName.GamePlay.BossSpawn, _ => (isForecast, lent) = (false, 0));
        Hear(EventName.GamePlay.BuildingDie, house => { if (house.IsTown()) Fall(house); });
        Hear(EventName.GamePlay.BuildingHurt, blow => { if (blow.defender is BuildingDataContainer house && house.CurrentHealth < torn * house.MaxHealth && VictoryStars.Counts(house)) (shaken, hurt) = (house, Time.Now); });
        Hear(EventName.GamePlay.StartNight, () => (left, warned, lent, ruin, shaken, told) = (VictoryStars.Now, 0, 0, null, null, null));
    }

    /// <summary>Each ruin is felt where the stars lie.</summary>
    void Fall(UnitBattleInterface house)
    {
        ruin = house;
        if (!VictoryStars.AreAtStake) return;
        foreach (var part in Scenes.FindAll<StarsOnBar>().Append<Element>(risk).Append(held)) part.Object.Swell(1.2f, .4f);
    }

    public override void OnFrame()
    {
        if (Time.Frame % look != 0) return;
        var (isLast, isNight) = (VictoryStars.AreAtStake && !ModeService.IsShowBattleResult, BattleManager.IsNight);
        if (!isNight)
        {
            endangered.Point(townRow);
            var isForetold = !ModeService.IsShowBattleResult && Foresee(isLast);
            isForecast = isLast && isForetold;
            if (!isForetold) endangered.Show(null);
        }
        else if (isForecast) forecast.ShowNow();
        risk.Object.SetActive(isLast && isForecast && !boss.Object.ActiveSelf);
        (risk.y, risk.height) = isNight ? (held.y, brief) : (wants.y, wordy);
        wants.Object.SetActive(isLast && !isForecast && !isNight);
        held.Object.SetActive(isLast && !isForecast && isNight && !boss.Object.ActiveSelf);
        foreach (var part in usual) part.Object.SetActive(isNight || !wants.Object.ActiveSelf && !risk.Object.ActiveSelf);
        if (!isLast) return;
        if (isNight) Watch(VictoryStars.Now);
        else foreach (var star in wants.Object.GetAll<StarNeeds>()) star.Show(VictoryStars.WantedLight(star.star), VictoryStars.Wanted(star.star), VictoryStars.TownNow.All);
    }

    (string Title, string Text) Needs() => (Texts.Get("common", "stars"),
        $"{VictoryStars.WordsNow}{(isForecast ? $" {Texts.Get("common", "stars_back")}" : "")}");

    /// <summary>Says whether anybody comes of whom there is something to tell.</summary>
    bool Foresee(bool isLast)
    {
        if (!BattleManager.IsForetold || RoadForecast.Now is not { crowds.Count: > 0 } now) return false;
        if (isLast) forecast.Show(now, RoadForecast.Next);
        endangered.Show(now);
        return true;
    }

    /// <summary>What a star still wants of a boss, as long as that is read.</summary>
    (int Lacking, string Words) wanted;
    static string WinBack(int lacking) => Texts.Get("battle", "win_back", U.FormatPercent(lacking / 100.0));

    /// <summary>Some comes home while one reads it.</summary>
    void Recount(int now)
    {
        if (wanted.Lacking == 0) return;
        var lacking = now < left ? VictoryStars.Lacking : 0;
        if (lacking == wanted.Lacking) return;
        var then = lacking > 0 ? WinBack(lacking) : "";
        Scenes.Find<LightLoss>()?.Correct(wanted.Words, then);
        wanted = (lacking, then);
    }

    void Watch(int now)
    {
        Recount(now);
        // what a boss only holds can still be fetched
        if (now < left && BattleManager.enemyList.Exists(static one => one.Unit.Get<BossTrick>() is { HoldsLight: true })) return;
        for (var i = 0; i < stars.Count; i++) stars[i].colours = i < now ? "" : "trim=grey";
        if (now < left && VictoryStars.InReach >= left)
        {
            Lend();
            return;
        }
        if (now == left && lent == left) Tell(isLost: false);
        lent = 0;
        if (now == left && VictoryStars.HangOnHouse) Warn(now);
        if (now == left) return;
        stars[Math.Max(now, left) - 1].Object.Swell(2, .5f);
        Tell(isLost: now < left);
        left = now;
    }

    /// <summary>Once for each, and again as the boss comes: who answers him wins it back.</summary>
    void Lend()
    {
        var isBoss = BattleManager.IsBossThere;
        if (lent == left || isBoss && !boss.Object.ActiveSelf) return;
        lent = left;
        var words = isBoss ? WinBack(VictoryStars.Lacking) : Texts.Get("battle", "star_drunk");
        wanted = isBoss ? (VictoryStars.Lacking, words) : default;
        // below his bar one reads it while he is shown: once is enough
        if (!isBoss) BossWords.Tell(words, BossTrick.lost);
        ShowBelow(words, LightLoss.drunk);
    }

    void Warn(int now)
    {
        var house = shaken;
        if (IsTornDown() && over is not { Object.ActiveSelf: true }) (over = PoolService.Spawn<StarOnHouse>("GamePlay/Misc/star_on_house"))?.Show(house!, IsTornDown);
        if (house != null && house != told && IsTornDown())
        {
            told = house;
            var words = Texts.Get("battle", "star_house", NameOf(house));
            // the banner says it already
            if (Raid.Star == null || boss.Object.ActiveSelf) BossWords.Cry(words, IsTornDown);
            ShowBelow(words);
        }
        else if (warned != now && ruin != null)
        {
            warned = now;
            var words = Texts.Get("battle", "star_next");
            BossWords.Tell(words, BossTrick.lost);
            ShowBelow(words);
        }

        bool IsTornDown() => house is { IsStanding: true } && Time.Now < hurt + recent;
    }

    static string NameOf(UnitBattleInterface house) => Texts.Get("building", $"building_name_{house.UnitId}");

    /// <summary>Beside a boss, whose orders come first, one reads it below the bar of the keep.</summary>
    void ShowBelow(string words, string? colours = null) { if (boss.Object.ActiveSelf) Scenes.Find<LightLoss>()?.Tell(words, colours); }

    void Tell(bool isLost)
    {
        var fallen = isLost && KeepLight.Left >= VictoryStars.StandingPart ? ruin : null;
        SoundManager.PlaySoundGamePlay(isLost ? "star_lost" : "star_gained");
        if ((fallen ?? BattleManager.mainBuilding) is { } place) PoolService.Spawn<FavorSign>(isLost ? "GamePlay/Misc/star_lost" : "GamePlay/Favor/sign", place.UnitTransform.Position)?.Show("star");
        if (!isLost) return;
        var words = fallen != null ? Texts.Get("battle", "star_out_town", NameOf(fallen), LastNight.Felled([fallen]))
            : LastNight.Hits is > 0 and var by ? Texts.Get("battle", "star_out_by", Texts.Get("unit", $"unit_{by}")) : Texts.Get("battle", "star_out_keep");
        BossWords.Tell(words, BossTrick.lost);
        ShowBelow(words);
    }
}
