namespace Lanternhold;

/// <summary>Picks since each rarity was last taken, and what lay on the table of late.</summary>
[Kept(DataPlayerType.PlayerFavorAppear)]
public sealed class PlayerFavorAppearInBattle : PlayerRecord
{
    /// <summary>About two battles.</summary>
    const int remembered = 24;

    [Key("3"), Range(0, 1e6)] public Dictionary<int, int> bonusRateDict = [];

    /// <summary>Families, the last one at the end.</summary>
    [Key("4")] public List<int> lately = [];

    public void Count(Rarity picked)
    {
        foreach (var rarity in EnumService.Values<Rarity>()) bonusRateDict[(int)rarity] = rarity == picked ? 0 : bonusRateDict.GetValueOrDefault((int)rarity) + 1;
    }

    public void Remember(IEnumerable<int> families)
    {
        foreach (var family in families)
        {
            lately.Remove(family);
            lately.Add(family);
        }
        lately.RemoveRange(0, Math.Max(0, lately.Count - remembered));
    }
}

/// <summary>
/// After each won night of the campaign three favors lie on the table, and one of them stays until the battle ends.
/// What they do is in their own classes, which nobody here knows.
/// </summary>
public static class FavorService
{
    const int cards = 3;
    static readonly Rarity[] mighty = [Rarity.Divine, Rarity.Legendary, Rarity.Unique];

    static readonly List<FavorBase> allFavors = [];

    /// <summary>What lies on the table.</summary>
    public static List<FavorStatConfig> Offers { get; } = [];

    public static readonly OtherCards OtherCards = new("favor", RollFavor);

    static FavorCollection Collection => Assets.Load<FavorCollection>()!;

    /// <summary>What favors on the table are measured by. What grows with the campaign is once more as large for every five stages.</summary>
    public static FavorScale Scale => ScaleAt(ModeService.CurrentWave);

    /// <summary>The same for one that was picked after so many nights.</summary>
    internal static FavorScale ScaleAt(int nights) =>
        new(1 + WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false).Count(stage => stage <= WorldMapService.GetStageMaxReached()) / 5, nights, ModeService.ModeGamePlay.Rewards.GoldToWin);

    static FavorService()
    {
        Host.AtEnd(Remove);
        BuildingService.Sends = static building => allFavors.Sum(favor => favor.Sends(building));
        LightBill.Promised = static () => allFavors.Sum(static favor => favor.Pawned);
        BossActs.IsAsleep = static building => allFavors.Exists(favor => favor.Rests(building));
        BossActs.Orders = static () => allFavors.Sum(static favor => favor.Orders);
        BossMood.Tonight = static () => allFavors.Select(static favor => favor.Mood).LastOrDefault(static mood => mood != null) ?? BossMood.Usual;
        LightBill.Brings = static () => allFavors.Aggregate(1f, static (many, favor) => many * favor.Brings);
        RoadForecast.Wakes = static next => allFavors.Aggregate(1f, (many, favor) => many * favor.Wakes(next));
        RoadForecast.Minds = static next => allFavors.Where(favor => favor.Minds(next) > 0).MaxBy(favor => favor.Minds(next))?.GetIconPath();
        RoadGuard.Help = static (unit, spent) =>
        {
            var help = 0f;
            foreach (var favor in allFavors) help += favor.Wards(unit, spent);
            return help;
        };
    }

    /// <summary>A saved battle gets its favors back before its buildings, which some of them change.</summary>
    internal sealed class Service() : BattleService(Init, Remove, Beginning.Boons);

    public static void Init()
    {
        Remove();
        var cost = Assets.Load<FavorCostCollection>()!.dataGroups[0];
        OtherCards.Begin(cost.adsRoll, cost.gemRoll, cost.costGem);
        EventGamePlayManager.Listen(EventName.GamePlay.PickFavor, PickFavor);
        EventGamePlayManager.Listen(EventName.GamePlay.WinWave, Rest);
        foreach (var favor in ResumeCampaignService.Favors) Begin(favor);
        BattleDay.At(Beginning.Buildings, GoOn);
        BattleDay.At(Morning.Texts, ShowFavors);
    }

    public static void Remove()
    {
        foreach (var favor in allFavors) favor.Remove();
        allFavors.Clear();
        Offers.Clear();
    }

    /// <summary>The game was closed on the day of a pick, before that day's silver was saved.</summary>
    static void GoOn()
    {
        foreach (var favor in allFavors.ToArray()) favor.Give();
    }

    // ---- the table

    /// <summary>A night was won, and nothing has been picked for it.</summary>
    static bool IsDue => ModeService.HasFavors && WorldMapService.IsPassed(WorldMapService.firstStage) && ModeService.CurrentWave > 0
        && !ModeService.IsShowBattleResult && !ResumeCampaignService.Favors.Exists(favor => favor.wave == ModeService.CurrentWave);

    /// <summary>The cards come as the sun rises. Until then the hero stays where he has won, so that nobody rides into them.</summary>
    static void Rest() { if (IsDue) BattleManager.BattleCustom.HeroCanMove = false; }

    public static void ShowFavors()
    {
        foreach (var favor in allFavors) favor.Unlist();
        BattleManager.BattleCustom.HeroCanMove = true;
        if (!IsDue || UILoader.IsShowModal(ModalKey.PickFavor)) return;
        Offers.Clear();
        Offers.AddRange(ResumeCampaignService.Offers.Select(static offer => GetFavorStatConfig(offer.id, offer.rarity)).OfType<FavorStatConfig>());
        // one of them may not be in the game any more
        if (Offers.Count == 0 || Offers.Count < ResumeCampaignService.Offers.Count()) RollFavor();
        if (Offers.Count > 0) Show().Forget("The favors of the morning");

        static async Task Show()
        {
            // who comes is told before what can be done about him
            if (Boss != 0) await Wait.Until(UILoader.IsNoModalShowed, SceneLoadAsync.WhileScene);
            SoundManager.PlaySoundGamePlay("favor_offer");
            await UILoader.ForceShowModal(ModalKey.PickFavor);
            EventGamePlayManager.Emit(EventName.GamePlay.ShowFavor);
        }
    }

    /// <summary>The boss who comes tonight: on the table lies what can be done about him.</summary>
    public static int Boss => ModeService.Bosses.FirstOrDefault();

    public static void RollFavor()
    {
        Offers.Clear();
        DrawAnswers();
        DrawOffers();
        Player.Change<PlayerFavorAppearInBattle>().Remember(Offers.Select(static offer => offer.FavorId));
        ResumeCampaignService.KeepOffers(Offers.Select(Picked));
        EventGamePlayManager.Emit(EventName.GamePlay.RollFavor);
    }

    /// <summary>It is dealt, not drawn: no others can be asked for.</summary>
    public static bool HasHand => Hand.Length > 0;

    /// <summary>Each boss has one of his own, and one for the day before, so no card comes before two of them.</summary>
    static CardOfHand[][] Hand => Collection.hands.GetValueOrDefault(Boss) ?? (Dreaded.Next is { Nights: 1, Boss: var next } ? Collection.eves.GetValueOrDefault(next) : null) ?? [];

    /// <summary>In place of a way that is in vain comes another odd card.</summary>
    static void DrawAnswers()
    {
        foreach (var way in Hand)
            if (way.SelectMany(static one => (one.rarity is { } own ? [own] : mighty).SelectMany(rarity => Left(rarity, card => card.FavorId == one.id, isDealt: true))).FirstOrDefault() is { } answer) Offers.Add(answer);
    }

    static void DrawOffers()
    {
        var rates = Assets.Load<FavorRandomCollection>()!.dataGroups[0].GetFavorRandomWaveUnlockConfig(ModeService.CurrentWave + 1).favorConfigs;
        // what lay on the table of late, or will lie there before the next boss, waits until the others have, so each battle may go another way; what fills a gap in a hand is from none
        List<int> waiting = [.. Player.Get<PlayerFavorAppearInBattle>().lately, .. HasHand ? AllHands : NextHands];
        // who has seen the first map always finds one that asks for another way to build or to fight
        if (WorldMapService.MapId(ModeService.CurrentStage) > 1 && !Offers.Exists(IsOdd)) Add(DrawOdd());
        // one goes with what he has built; silver that lay there every morning would always be taken
        if (!HasHand) Add(Draw(IsOfHold, isNew: true));
        while (Offers.Count < cards && ((HasHand ? DrawOdd() : null) ?? Draw(static _ => true)) is { } any) Add(any);

        FavorStatConfig? DrawOdd() => Draw(IsOdd, isNew: true) ?? Draw(IsOdd);

        static bool IsOdd(FavorStatConfig card) => card.odd;

        static bool IsOfHold(FavorStatConfig card) => card.kind != FavorKind.Home && FavorFactory.IsOfHold(card);

        static void Add(FavorStatConfig? offer) { if (offer != null && Offers.Count < cards) Offers.Insert(Rng.Game.Range(0, Offers.Count + 1), offer); }

        // Each is for something else than those that lie there: the same once more, only stronger, would be no choice. Nor would three that only raise a figure.
        FavorStatConfig? Draw(Func<FavorStatConfig, bool> wanted, bool isNew = false)
        {
            var isPlain = Offers.Exists(FavorFactory.IsPlain);
            var pools = rates.Select(rate => (rate.baseRate, Cards: Left((Rarity)rate.rarity, card => wanted(card) && !(isNew && waiting.Contains(card.FavorId)) && !(isPlain && FavorFactory.IsPlain(card))))).Where(static pool => pool.Cards.Count > 0).ToList();
            if (U.GachaIndex([.. pools.Select(static pool => pool.baseRate)]) is not (var index, Lanternhold.Roll.Picked)) return null;
            var next = pools[index].Cards.FindAll(card => !waiting.Contains(card.FavorId));
            return next.Count > 0 ? Rng.Game.Pick(next) : pools[index].Cards.MinBy(card => waiting.LastIndexOf(card.FavorId));
        }
    }

    /// <summary>What will lie there before the boss of this battle, or of this map.</summary>
    static IEnumerable<int> NextHands => ModeService.Coming.Concat(WorldMapService.levelGamePlayCollection.Find(WorldMapService.LastOfMap(ModeService.CurrentStage))?.Enemies ?? []).Where(Collection.hands.ContainsKey).Take(1)
        .SelectMany(static boss => Collection.eves.GetValueOrDefault(boss, []).Concat(Collection.hands[boss])).SelectMany(static way => way).Select(static card => card.id);

    static IEnumerable<int> AllHands => Collection.hands.Values.Concat(Collection.eves.Values).SelectMany(static hand => hand).SelectMany(static way => way).Select(static card => card.id);

    /// <param name="isDealt">Of a hand two may be for the home, if they ask for different days.</param>
    static List<FavorStatConfig> Left(Rarity rarity, Func<FavorStatConfig, bool> wanted, bool isDealt = false) =>
        [.. Collection.dict.GetValueOrDefault((int)rarity)?.poolList.Select(id => GetFavorStatConfig(id, rarity)).OfType<FavorStatConfig>()
            .Where(card => !Offers.Exists(offer => (offer.kind & card.kind) is not 0 and var same && !(isDealt && same == FavorKind.Home && offer.ask != card.ask)) && wanted(card) && !FavorFactory.IsInVain(card)) ?? []];

    /// <summary>What a card on the table would change at once.</summary>
    public static FavorNow? Now(FavorStatConfig card) => FavorFactory.Get(card, ModeService.CurrentWave)?.Now;

    /// <summary>What guests dread of those whom a card makes better.</summary>
    static readonly (FavorKind Kind, UnitTag[] Dreaded)[] feared = [(FavorKind.Troops, [UnitTag.Barracks, UnitTag.Loft]), (FavorKind.Buildings, [UnitTag.Tower, UnitTag.Beacon, UnitTag.Castle])];

    /// <summary>Which of tonight's guests a card is good against: for the hero the strongest, else the most frequent, rather of those who dread whom it makes better, and a boss only once his riddle is solved. 0 for one that is for the home.</summary>
    public static int Against(FavorStatConfig card)
    {
        if (card.kind == FavorKind.Home) return 0;
        var dreaded = feared.Where(one => card.kind.HasFlag(one.Kind)).SelectMany(static one => one.Dreaded).ToList();
        var coming = (ModeService.GetSpawnDataByWave()?.enemies ?? []).Where(entry => !U.IsBoss(entry.enemyId) || Riddles.IsKnown(entry.enemyId, dreaded.Contains)).ToList();
        if (card.kind.HasFlag(FavorKind.Hero)) return coming.MaxBy(static entry => (U.IsBoss(entry.enemyId), BattleManager.GetStatUnit(entry.enemyId, entry.enemyLevel).health))?.enemyId ?? 0;
        return coming.GroupBy(static entry => entry.enemyId).MaxBy(kind => (UnitTags.DreadsOf(kind.Key).Any(dreaded.Contains), kind.Sum(static entry => entry.SpawnNumber)))?.Key ?? 0;
    }

    /// <summary>The newest favor of his that goes well with a card, and why; none for most.</summary>
    public static (FavorBase Own, string Why)? Partner(FavorStatConfig card) =>
        allFavors.FindLast(own => own.Shares(card) != null) is { } own ? (own, Texts.Get("favor", $"with_{own.Shares(card)}")) : null;

    /// <summary>What a card on the table says.</summary>
    public static string Words(FavorStatConfig card, string colour) => card.GetLocalize(colour, Told(card));

    /// <summary>Why a card on the table takes something.</summary>
    public static string Excuse(FavorStatConfig card) => card.Excuse(Told(card));

    static float[] Told(FavorStatConfig card) => card.Values(Scale) is var values && FavorFactory.Get(card, ModeService.CurrentWave) is { } favor ? favor.Told(values) : values;

    /// <summary>One that is at work, and all that came after it.</summary>
    internal static List<FavorBase> Since(FavorBase favor) => allFavors.IndexOf(favor) is >= 0 and var place ? allFavors[place..] : [];

    /// <summary>It would do nothing here and now, or less than it says.</summary>
    public static bool IsInVain(int id, Rarity rarity) => GetFavorStatConfig(id, rarity) is { } card && FavorFactory.IsInVain(card);

    /// <summary>Those of a kind that are at work.</summary>
    internal static IEnumerable<T> Taken<T>() where T : FavorBase => allFavors.OfType<T>();

    public static FavorStatConfig? GetFavorStatConfig(int id, Rarity rarity) => Collection.GetFavorConfig(id, rarity);

    // ---- a pick

    static void PickFavor(FavorStatConfig offer)
    {
        var favor = Picked(offer);
        favor.told = Told(offer);
        ResumeCampaignService.AddFavor(favor);
        Player.Change<PlayerFavorAppearInBattle>().Count(offer.rarityUnlock);
        PublisherService.NotifyListener(SubjectType.PickFavorCount);
        Begin(favor)?.Give();
    }

    static FavorResumeData Picked(FavorStatConfig offer) => new() { id = offer.FavorId, rarity = offer.rarityUnlock, wave = ModeService.CurrentWave };

    static FavorBase? Begin(FavorResumeData saved)
    {
        // a further pick makes some of them stronger; the others come once more
        if (allFavors.Find(favor => favor.Adds(saved)) is { } known) return known;
        if (GetFavorStatConfig(saved.id, saved.rarity) is not { } config || FavorFactory.Get(config, saved.wave) is not { } made) return null;
        allFavors.Add(made);
        made.Init(config, saved);
        return made;
    }
}
