namespace Lanternhold;

/// <summary>What all buildings of one kind with their soldiers, or one card, have done in this night.</summary>
/// <param name="Held">Guests whom its walls and soldiers have stopped.</param>
/// <param name="HasHelped">It has helped against a boss.</param>
/// <param name="Did">What it has done in his last act.</param>
/// <param name="IsOfToday">One of them was built that day.</param>
/// <param name="IsAnswer">It would have helped: what it did are the words of a riddle, or so many whom it would have stopped.</param>
/// <param name="Light">How much of the keep's light that has saved.</param>
/// <param name="Price">So much silver it would have cost.</param>
/// <param name="IsForStar">A star hung on it.</param>
public sealed record Deed(string Picture, string Name, float InBed, int Held = 0, bool HasHelped = false, string? Did = null, bool IsOfToday = false, bool IsAnswer = false, float Light = 0, int Price = 0, bool IsForStar = false)
{
    public float Most => Math.Max(InBed, Held);

    /// <summary>What mattered most, or what it did most.</summary>
    public string Words => Did ?? (Most < 1 ? Texts.Get("common", HasHelped ? "best_helped" : "best_quiet") : InBed >= Held ? Texts.Get("common", "best_in_bed", (int)MathF.Round(InBed)) : Texts.Get("common", "best_held", Held));
}

/// <summary>
/// What the player's choices were worth in this night. What was built that day, or posted, says so over itself as soon as it has done something; in the morning one reads how much that came to,
/// and by which road the keep has lost most, or after a bad night what would have helped; and the window after the last night shows the best of all.
/// </summary>
public sealed class GoodChoice : BattleListener
{
    /// <summary>So many are worth a word, and where it is read.</summary>
    const int least = 3;
    const float above = 2.6f;

    /// <summary>So many are read in the morning.</summary>
    const int lines = 2;

    /// <summary>How many each building and each card has put to bed, whom each has held back, and what buildings have done against a boss, if that has words.</summary>
    readonly Dictionary<object, float> inBed = [];
    readonly Dictionary<BuildingDataContainer, HashSet<UnitBattleInterface>> held = [];
    readonly Dictionary<object, string?> helpers = [];

    /// <summary>Blows in which a card had a part, and how many of those whom it has put to bed had come for the light before a boss.</summary>
    readonly Dictionary<ISource, (int Blows, float Thirsty)> works = [];

    /// <summary>All blows of this night.</summary>
    int struck;

    /// <summary>Whose soldiers have fought where the player had sent them: the same is told of them.</summary>
    readonly HashSet<BuildingDataContainer> posted = [];

    /// <summary>What has said tonight that it was worth its silver.</summary>
    readonly HashSet<object> proud = [];
    (string Words, string Picture) news = ("", "");

    /// <summary>What the newest card has told last, when it may tell the next, and how many seconds lie between.</summary>
    int counted;
    double next;
    const float pause = 3;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.StartDay, () => { inBed.Clear(); held.Clear(); helpers.Clear(); works.Clear(); proud.Clear(); posted.Clear(); (counted, struck) = (0, 0); });
        Hear(EventName.GamePlay.Wounded, hit => { if (hit.Defender is EnemyDataContainer) struck++; });
        Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, Solve);
        Hear(EventName.GamePlay.LastHit, Count);
        Hear(EventName.GamePlay.Struck, Hold);
        Hear(EventName.GamePlay.Struck, Strike);
        Hear(EventName.GamePlay.BossHelped, help => { helpers[help.Building] = help.Did ?? helpers.GetValueOrDefault(help.Building); Add(help.Building, 0); });
        Hear(EventName.GamePlay.CardHelped, help =>
        {
            Add(help.Card, help.Many);
            if (help.At is EnemyDataContainer guest) Work(help.Card, help.Many, guest);
            Show(help.Card, help.At.UnitTransform.Position);
        });
        Hear(EventName.GamePlay.FieldClear, Reckon);
        Hear(EventName.GamePlay.MorningTold, Tell);
    }

    void Add(object by, float many) => inBed[by] = inBed.GetValueOrDefault(by) + many;

    void Work(ISource card, float many, EnemyDataContainer guest)
    {
        var (blows, thirsty) = works.GetValueOrDefault(card);
        works[card] = (blows + 1, thirsty + (BattleManager.IsKept && RoadGuard.IsThief(guest.UnitId) && !RoadGuard.IsForHouses(guest.UnitId) ? many : 0));
    }

    /// <summary>The newest card tells again and again how many it has put to bed so far, over the last of them, or beside the hero and a boss; while he asks for something, or sees stars, it waits.</summary>
    void Show(ISource card, Vector2 where)
    {
        if (BossTrick.IsAnyOn || (int)inBed[card] <= counted || Time.Now < next || SourceService.GetSourceListWithType(SourceType.Favor) is not [.., var newest] || card != newest || !Camera.Sees(where)) return;
        (counted, next) = ((int)inBed[card], Time.Now + pause);
        PoolService.Spawn<FavorSign>("GamePlay/Favor/count", BattleManager.IsBossThere ? Aside(where) : where)?.Show(card.GetIconPath(), $"{counted}");
    }

    /// <summary>So much room on each side the hero and a boss have for themselves, from where a count begins to where it is read; and to so many places it goes for that.</summary>
    const float room = 2.5f;
    const int sides = 8;
    static readonly Vector2 rises = new(0, 3.2f);

    static Vector2 Aside(Vector2 where)
    {
        return Enumerable.Range(1, sides).Select(side => where + new Vector2(room * (side % 2 == 0 ? side / 2 : -side / 2), 0)).FirstOrDefault(static place => Camera.Sees(place) && !IsDuel(place), where);

        static bool IsDuel(Vector2 place) => BossTrick.HeroPlace.AwayFrom(place, place + rises) < room || BattleManager.bossList.Exists(boss => boss.UnitTransform.Position.AwayFrom(place, place + rises) < room);
    }

    /// <summary>Of the card that was taken for this night, however little it did; else of the newest that did anything.</summary>
    public Deed? Card => Cards.FirstOrDefault();

    /// <summary>That one, and all others that did anything, the newest first.</summary>
    public IEnumerable<Deed> Cards => SourceService.GetSourceListWithType(SourceType.Favor).Reverse()
        .Where((card, place) => inBed.TryGetValue(card, out var many) && (many >= 1 || place == 0) || Did(card) != null)
        .Select(card => new Deed(card.GetIconPath(), card.GetLocalizeName(), inBed.GetValueOrDefault(card), Did: Did(card), Light: Saved(card)));

    static float Paid(ISource card) => (card as Boon)?.SilverBrought ?? 0;

    /// <summary>Stars hang on a house that stands because of a card, so that is read first. Where it has put few to bed, its silver tells what it was worth, or its part in all blows or in the light, whichever is larger.</summary>
    string? Did(ISource card)
    {
        if ((card as Boon)?.Did is { } did) return did;
        if (card is Boon { Spared.Houses: > 0 and var houses } && houses <= BuildingService.buildingDict.Values.Count(static house => house is { IsBuilt: true, buildingData.isDie: false } && house.IsTown())) return Texts.Get("common", "best_houses", houses);
        if (inBed.GetValueOrDefault(card) >= least) return null;
        if (Paid(card) is >= 1 and var silver) return Texts.Get("common", "best_paid", MathF.Round(silver));
        var (light, part) = (Saved(card), works.GetValueOrDefault(card).Blows is >= least and var blows ? Math.Min(1, (float)blows / struck) : 0);
        return Math.Max(light, part) < .005f ? null : light > part ? Texts.Get("common", "best_ridden_did") : Texts.Get("common", "best_blows", U.FormatPercent(part));
    }

    /// <summary>What they would have drunk whom it has put to bed on their way, or what the day has shown less of because of it: of both the larger one, since some are in both.</summary>
    float Saved(ISource card) => Math.Max((card as Boon)?.Spared.Light ?? 0, card is Boon { Did: not null } ? 0 : RoadGuard.Drunk((int)MathF.Round(works.GetValueOrDefault(card).Thirsty)));

    /// <summary>That card, and the best buildings: those that have helped against the boss, then what was built that day, then those that did most.</summary>
    /// <param name="told">Of these something was told already.</param>
    public IEnumerable<Deed> Best(int most, IReadOnlyList<BuildingDataContainer>? told = null)
    {
        var card = Card;
        var best = Deeds(one => told?.Contains(one) != true).Where(static deed => deed.Most >= least || deed.HasHelped)
            .OrderByDescending(static deed => (deed.Did != null, deed.HasHelped, deed.IsOfToday, deed.Most)).Take(card == null ? most : most - 1);
        return (card == null ? best : best.Append(card)).OrderByDescending(static deed => deed.Most);
    }

    IEnumerable<Deed> Deeds(Func<BuildingDataContainer, bool> which) =>
        inBed.Keys.OfType<BuildingDataContainer>().Union(held.Keys).Where(which).GroupBy(static one => one.UnitId)
            .Select(same => new Deed($"{BuildingService.GetIconBuildingPath()}{same.Key}_{same.First().Level - 1}", Texts.Get("building", $"building_name_{same.Key}"), same.Sum(one => inBed.GetValueOrDefault(one)),
                same.Sum(one => held.GetValueOrDefault(one)?.Count ?? 0), same.Any(helpers.ContainsKey), same.Select(one => helpers.GetValueOrDefault(one)).FirstOrDefault(static did => did != null), same.Any(NewToday.Has)));

    /// <summary>Whoever has found what a boss dreads hears it at once.</summary>
    static void Solve(BuildingDataContainer built)
    {
        if (Riddles.Solve(built) is not var (boss, words)) return;
        UILoader.ShowNotificationWithIcon(words, $"Graphics/IconEnemy/unit_{boss}");
        SoundManager.PlaySoundGamePlay("building_repaired");
        BattleManager.mainHero?.Cheer();
    }

    void Count(Hit last)
    {
        if (last.Defender is not EnemyDataContainer guest || last.Attacker is not { } by || BattleManager.HomeOf(by) is not BuildingDataContainer home) return;
        Add(home, 1);
        // also of a house that has said something else
        if (home.Strait is { strait: var form } && home.IsMadeFor(guest.UnitId) && IsUnsung(home, form)) Boast(home, Texts.Get("battle", "right_form", Texts.Get("unit", $"unit_{guest.UnitId}")), form);
        else if (!IsUnsung(home)) return;
        else if (guest.Is(UnitTag.BaseDestroyer)) Boast(home, Texts.Get("battle", "caught", Texts.Get("unit", $"unit_{guest.UnitId}")));
        // once a night is charming
        else if (proud.Count == 0) Boast(home, Texts.Get("battle", "first_in_bed"));
    }

    /// <summary>A boss feels the form that he minds: that is read once, when he asks for nothing.</summary>
    void Strike(TakeDamageBaseDelivery hit)
    {
        if (!BattleManager.IsBoss(hit.defender) || proud.Contains(hit.defender) || BossWords.IsRead || BossTrick.IsAnyPlaying || hit.GetAttacker() is not { } by || BattleManager.HomeOf(by) is not BuildingDataContainer home
            || !home.IsMadeFor(hit.defender.UnitId) || !Camera.Sees(hit.defender.UnitTransform.Position)) return;
        proud.Add(hit.defender);
        BossActs.Credit(home, "weakened_by", hit.defender, U.FormatPercent(Dread.Weight - 1), name: Texts.Get("trait", $"trait_name_{(int)home.Strait!.strait}"));
    }

    /// <summary>Whoever strikes a wall or a soldier gets no farther meanwhile.</summary>
    void Hold(TakeDamageBaseDelivery hit)
    {
        if (hit.defender is not { BuildingSpawnUniqueId: not 0 } stands || hit.GetAttacker() is not EnemyDataContainer guest
            || BuildingService.GetBuilding((stands as BuildingWallRenderInBattle)?.Main.BuildingSpawnUniqueId ?? stands.BuildingSpawnUniqueId) is not { } home) return;
        if (!held.TryGetValue(home, out var all)) held[home] = all = [];
        if (!all.Add(guest)) return;
        StatisticInGameService.Hold(home.UnitId);
        if (HeroLure.PostOf(stands) != null) posted.Add(home);
        var isPosted = posted.Contains(home);
        if (all.Count >= least && (isPosted ? !proud.Contains(home) && Camera.Sees(stands.UnitTransform.Position) : IsUnsung(home))) Boast(home, Texts.Get("battle", "holds", all.Count), at: isPosted ? stands : home);
    }

    /// <summary>It was built that day, is seen, and has said nothing yet, or none of its form.</summary>
    bool IsUnsung(BuildingDataContainer building, object? form = null) => NewToday.Has(building) && !proud.Contains(form ?? building) && Camera.Sees(building.UnitTransform.Position);

    /// <summary>While somebody else says something it waits for the next time.</summary>
    void Boast(BuildingDataContainer building, string words, object? form = null, UnitBattleInterface? at = null)
    {
        if (BossWords.IsRead || DmgTextController.IsAnySaid) return;
        if (HeapStrike.Praise(words, (at ?? building).UnitTransform.Position + new Vector2(0, above), "small_words")) proud.Add(form ?? building);
    }

    void Reckon()
    {
        if (LastNight.Lesson() is var (guest, words))
        {
            news = (words, $"Graphics/IconEnemy/unit_{guest}");
            return;
        }
        var gap = LastNight.Gap();
        List<Deed> best = [.. Deeds(one => NewToday.Has(one) || posted.Contains(one)).Where(static deed => deed.Most >= 1).OrderByDescending(static deed => deed.Most).Take(gap == "" ? lines : lines - 1)];
        news = (string.Join('\n', best.Select(static deed => Texts.Get("battle", "built_did", deed.Name, deed.Words)).Append(gap).Where(static line => line != "")), best.FirstOrDefault()?.Picture ?? "");
    }

    void Tell()
    {
        if (news.Words != "") UILoader.ShowNotificationWithIcon(news.Words, news.Picture);
        news = ("", "");
    }
}
