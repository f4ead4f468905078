namespace Lanternhold;

/// <summary>A walk over the board. All that it brings was the player's before the first hop.</summary>
/// <param name="Rewards">Of the stone at its end.</param>
/// <param name="Passed">What was taken from stones on the way, by their places.</param>
/// <param name="Round">What the round brought that ended on the way.</param>
public sealed record EggWalk(int Steps, EasterEggData Stone, List<Reward> Rewards, Dictionary<int, List<Reward>> Passed, List<Reward> Round);

/// <summary>What the dice showed, what hatched if one of them was the egg, and the walk that followed.</summary>
public sealed record EggRoll(int[] Faces, List<Reward> Egg, EggWalk? Walk);

/// <summary>
/// The rules of the board: a piece goes round a ring of stones by dice. There are two hunts, one in spring and one when everybody has a sweet tooth;
/// they differ in their content and their money alone.
/// </summary>
/// <param name="second">What the names of the second hunt have more.</param>
public sealed class EasterEggService(string second, GameEvent.EventType feast, Func<PlayerEggHunt> read, Func<PlayerEggHunt> change, MoneyType die, MoneyType byItself, MoneyType quick, SubjectType rolled, SubjectType seen)
{
    public static readonly EasterEggService
        EasterEgg = new("", GameEvent.EventType.EasterEgg, Player.Get<PlayerEasterEgg>, Player.Change<PlayerEasterEgg>,
            MoneyType.EasterEggDice, MoneyType.EasterEggAutoDice, MoneyType.EasterEggX3Speed, SubjectType.RollEasterEgg, SubjectType.CheckInEasterEgg),
        EasterEggReskin = new("_reskin", GameEvent.EventType.EasterEggReskin, Player.Get<PlayerEasterEggReskin>, Player.Change<PlayerEasterEggReskin>,
            MoneyType.EasterEggReskinDice, MoneyType.EasterEggReskinAutoDice, MoneyType.EasterEggReskinX3Speed, SubjectType.RollEasterEggReskin, SubjectType.CheckInEasterEggReskin);

    public const int Stones = 24;

    /// <summary>The side of a die on which the egg is.</summary>
    public const int EggFace = 7;

    const int sides = 6, markedPay = 5;

    static EasterEggService() => Host.AtEnd(() => { foreach (var hunt in (EasterEggService[])[EasterEgg, EasterEggReskin]) hunt.IsAuto = false; });

    /// <summary>"easter_egg" or "easter_egg_reskin": its texts, files and windows are called so.</summary>
    public string Name { get; } = "easter_egg" + second;
    public string Cards => $"Collection/events/{Name}/rabbit{second}_card_config";
    public string CardsWindow => $"screen_mini_game_rabbit_card{second}";
    public string WheelWindow => $"screen_lucky_wheel_{Name}";
    public string Window => $"screen_{Name}";
    public GameEvent.EventType Feast => feast;
    public SubjectType[] Deeds => [rolled, seen];

    /// <summary>Rolls follow each other as long as nothing wants an answer.</summary>
    public bool IsAuto { get; set; }

    /// <summary>How fast all of it goes, as he last chose.</summary>
    public int Speed { get => Math.Min(read().speed, GetMaxSpeed()); set => change().speed = value; }

    public EasterEggData[] Nodes => Assets.Load<EasterEggCollection>($"Collection/events/{Name}/{Name}_node_config")!.dataGroups;
    EasterEggCommonData Common => Assets.Load<EasterEggCommonConfig>($"Collection/events/{Name}/{Name}_common_config")!.dataGroups;

    public bool IsRunning => EventService.IsRunning(feast);

    /// <summary>What a roll costs.</summary>
    public Resource Price => new(die, 1);

    public bool HaveAutoRoll() => MoneyService.GetMoney(byItself).number > 0;
    public int GetMaxSpeed() => MoneyService.GetMoney(quick).number > 0 ? 3 : 2;

    /// <summary>The player has come to the garden today.</summary>
    public void CheckIn()
    {
        // the first round is another one for everybody, too
        if (read().randomSeed == 0) change().randomSeed = GetNewSeed();
        PublisherService.NotifyListener(seen);
    }

    // ---- the board

    public int GetCurrentNode() => read().currentNode;

    (int Seed, Dictionary<int, int> Dealt) round = (-1, []);

    /// <summary>What lies on a stone in this round: the finds are dealt anew each time.</summary>
    public EasterEggData GetNode(int place)
    {
        if (round.Seed != read().randomSeed) round = (read().randomSeed, Deal(read().randomSeed));
        return Nodes[round.Dealt.GetValueOrDefault(place, place)];
    }

    static int GetNewSeed() => Rng.Game.Range(1, 999_999_999);

    Dictionary<int, int> Deal(int seed)
    {
        // a source of its own: what the dice show must not follow from what lies where
        var places = Nodes.Where(node => node.nodeType == EasterEggNodeType.Reward).Select(node => node.nodeId).ToList();
        var finds = places.ToList();
        new Rng((ulong)seed).Shuffle(finds);
        return places.Zip(finds).ToDictionary();
    }

    /// <summary>What a stone shows, and pays to who comes there next.</summary>
    public Reward GetReward(EasterEggData node) => node.nodeType != EasterEggNodeType.SpecialReward ? node.rewards[0].Grown()
        : node.rewards[Math.Min(read().nodeCount.ElementAtOrDefault(node.nodeId), node.rewards.Length - 1)].reward.GetCopy();

    /// <summary>It was taken in this round.</summary>
    public bool IsClear(int place) => GetNode(place).nodeType is EasterEggNodeType.Reward or EasterEggNodeType.EventCard && read().tempNode.Contains(place);

    /// <summary>It pays five times as much as long as the card holds.</summary>
    public bool IsMarked(int place) => GetUses(EasterEggEventCardType.EvenOrOdd) > 0 && place % 2 == 0 && GetNode(place).nodeType == EasterEggNodeType.Reward;

    // ---- dice

    /// <summary>How likely a die shows the egg, and how likely the golden egg draws it there from near by.</summary>
    public float SpecialFaceRate => Common.specialFaceRate;
    public float SpecialRewardRate => int.TryParse(EventService.GetEvent(feast)?.CustomValue, out var written) && written != 0 ? Math.Clamp(written, 0, 1) : Common.specialRewardRate;
    public int TriggerBonusNumber => Common.triggerBonusRateNumber;

    /// <summary>What a die shows from where the piece stands: 1 to 6, or the egg.</summary>
    public int GetRandomDice()
    {
        if (Rng.Game.Chance(SpecialFaceRate)) return EggFace;
        var faces = Enumerable.Range(1, sides).ToList();
        var ahead = faces.ConvertAll(face => Nodes[(GetCurrentNode() + face) % Nodes.Length]);
        var golden = ahead.FindIndex(node => node.nodeType == EasterEggNodeType.SpecialReward) + 1;
        if (golden > 0)
        {
            if (Rng.Game.Chance(SpecialRewardRate)) return golden;
            faces.Remove(golden);
        }
        if (read().unluckyTime >= TriggerBonusNumber)
            for (var face = 1; face <= sides; face++) faces.AddRange(Enumerable.Repeat(face, ahead[face - 1].bonusRate));
        return Rng.Game.Pick(faces);
    }

    /// <summary>Pays, rolls, walks and takes what is there. Nothing when the player can't pay, who is told then, or the feast is over.</summary>
    public EggRoll? Roll()
    {
        if (!IsRunning || IsOwed || !MoneyService.Pay(Price, Name, "roll")) return null;
        var dice = new int[UseUp(EasterEggEventCardType.Rich) ? 2 : 1];
        for (var i = 0; i < dice.Length; i++) dice[i] = GetRandomDice();
        var egg = dice.Contains(EggFace) ? Grant(Assets.Load<EasterEggEggRewardConfig>($"Collection/shop/{Name}_egg_reward_config")!.dataGroups.Select(reward => reward.GetCopy()), "special_egg") : [];
        if (dice is [EggFace]) return new(dice, egg, null);
        PublisherService.NotifyListener(rolled);
        return new(dice, egg, TakeStep(dice.Where(face => face != EggFace).Sum()));
    }

    EggWalk TakeStep(int steps)
    {
        var (hunt, golden) = (change(), GetUses(EasterEggEventCardType.GoldenRoad) > 0);
        var (found, finished) = (new Dictionary<int, Reward>(), new List<Reward>());
        for (var step = 1; step <= steps; step++)
        {
            var place = (hunt.currentNode + step) % Nodes.Length;
            if (place == 0)
            {
                hunt.tempNode.Clear();
                hunt.randomSeed = GetNewSeed();
                finished = Grant(Nodes[0].rewards.Select(reward => reward.reward.GetCopy()), "done_round");
            }
            if (golden && GetNode(place) is { nodeType: EasterEggNodeType.Reward } passed) found[place] = GetReward(passed);
        }
        if (found.Count > 0) UseUp(EasterEggEventCardType.GoldenRoad);

        var end = (hunt.currentNode + steps) % Nodes.Length;
        var stone = GetNode(end);
        if (stone.nodeType is EasterEggNodeType.Reward or EasterEggNodeType.SpecialReward) found[end] = GetReward(stone);
        if (IsMarked(end)) foreach (var reward in found.Values) reward.resNumber *= markedPay;
        UseUp(EasterEggEventCardType.EvenOrOdd);

        hunt.currentNode = end;
        hunt.totalDice++;
        hunt.tempNode.Add(end);
        while (hunt.nodeCount.Count <= end) hunt.nodeCount.Add(0);
        hunt.nodeCount[end]++;
        hunt.unluckyTime = stone.weight < Common.triggerWeight ? hunt.unluckyTime + 1 : 0;
        hunt.isOwed = stone.nodeType is EasterEggNodeType.LuckyWheel or EasterEggNodeType.RabbitCard;
        if (stone.nodeType == EasterEggNodeType.EventCard) DrawCard();

        var granted = found.ToDictionary(find => find.Key, find => Grant([find.Value], $"node_{find.Key}"));
        granted.Remove(end, out var last);
        return new(steps, stone, last ?? [], granted, finished);
    }

    /// <summary>The purse must not tell before the piece has arrived.</summary>
    List<Reward> Grant(IEnumerable<Reward> rewards, string sourceId) =>
        [.. rewards.SelectMany(reward => RewardsService.RecievedAReward(reward, PurchaseType.Free, Name, sourceId, isEmitEvent: false))];

    // ---- cards

    /// <summary>The stone on which the piece stands has something that the player has not seen yet. It comes before the next roll.</summary>
    public bool IsOwed => read().isOwed || Card != EasterEggEventCardType.None;

    /// <summary>The card that was drawn.</summary>
    public EasterEggEventCardType Card => read().card;

    /// <summary>For how many more rolls a card holds.</summary>
    public int GetUses(EasterEggEventCardType card) => (int)read().eventCardDatas.GetValueOrDefault(card);

    public string GetPicture(EasterEggEventCardType card) => $"Graphics/Icon{feast}EventCard/easteregg_card_info_{card.ToString().ToLowerInvariant()}";

    /// <summary>For how many rolls it holds each time that it is drawn.</summary>
    public int GetEventCardDataConfig(EasterEggEventCardType card) => Assets.Load<EasterEggEventCardConfig>($"Collection/shop/{Name}_event_card_config")!.dataGroups.FirstOrDefault(row => row.cardType == card)?.data ?? 0;

    /// <summary>Changes what is to come at once, so that it also does for somebody who does not look at it.</summary>
    void DrawCard()
    {
        var (hunt, card) = (change(), Rng.Game.Pick(EnumService.Values<EasterEggEventCardType>().Where(card => card != EasterEggEventCardType.None).ToList()));
        hunt.card = card;
        if (GetEventCardDataConfig(card) is > 0 and var uses) hunt.eventCardDatas[card] = GetUses(card) + uses;
    }

    bool UseUp(EasterEggEventCardType card)
    {
        if (GetUses(card) <= 0) return false;
        change().eventCardDatas[card]--;
        return true;
    }

    /// <summary>The player has seen his card. What it gives is his, and one that leads somewhere does so, for nothing: to the start, or as far as he says.</summary>
    public EggRoll? PlayCard(int face = 0)
    {
        var card = Card;
        if (card == EasterEggEventCardType.FatedDice && face is < 1 or > sides) return null;
        change().card = EasterEggEventCardType.None;
        if (card == EasterEggEventCardType.GoldenRoad) Grant([new(die, 1)], "golden_road");
        return card switch
        {
            EasterEggEventCardType.ToTheStart => new([], [], TakeStep(Nodes.Length - GetCurrentNode())),
            EasterEggEventCardType.FatedDice => new([face], [], TakeStep(face)),
            _ => null,
        };
    }

    // ---- the wheel

    public LuckyWheelSubConfig[] Prizes => Assets.Load<LuckyWheelCollection>($"Collection/lucky_wheel_easter_egg/lucky_wheel_{Name}_config")!.dataGroups[0].luckyWheelConfigs;

    /// <summary>Turns the wheel, once: the place of the prize and what the player got. Nothing when it was turned already.</summary>
    public (int Index, List<Reward> Rewards)? Spin()
    {
        if (!read().isOwed || U.PickIndex(Prizes.Select(prize => prize.baseRate)) is not (>= 0 and var index)) return null;
        FinishGame();
        return (index, Grant([Prizes[index].GetReward()], "wheel"));
    }

    /// <summary>The wheel or the game of this stone was played.</summary>
    public void FinishGame() => change().isOwed = false;
}
