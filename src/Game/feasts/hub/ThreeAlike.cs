namespace Lanternhold;

/// <summary>
/// Twelve cards face down, and three kinds of prizes: the first kind of which three cards are open is the player's. Which one that is was drawn before
/// the first card, and so is what each next card shows, whichever he turns. The prize is his with the last card.
/// </summary>
/// <param name="prizes">The rows of the three kinds.</param>
/// <param name="icons">Where their drawings are, by the number of the kind.</param>
public abstract class ThreeAlike(string prizes, string icons, string source) : FeastGame(source)
{
    /// <summary>So many cards of a kind win.</summary>
    const int alike = 3;

    [Field(Required = true)] public List<RabbitRewardView> listRewardView = [];
    [Field(Required = true)] public Element rabbitCardScroller = null!;
    /// <summary>The feast's drawing, on all cards that lie face down.</summary>
    [Field(Required = true, Names = typeof(Picture))] public string back = "";

    readonly Queue<int> next = new();
    RabbitCardSubConfig[] kinds = [];
    int winner;

    bool IsWon => next.Count == 0;

    List<RabbitCardView> Closed => [.. rabbitCardScroller.Object.GetAll<RabbitCardView>().Where(static card => !card.IsOpen)];

    protected override void OnPrepareSet()
    {
        base.OnPrepareSet();
        kinds = Assets.Load<RabbitCardCollection>(prizes)?.dataGroups is [var first, ..] ? first.rabbitCardConfigs : [];
        winner = U.GetIndexInRate([.. kinds.Select(static kind => kind.rewardRate)]);
        foreach (var kind in GetSteps(winner, kinds.Length, Rng.Game)) next.Enqueue(kind);
        for (var i = 0; i < listRewardView.Count; i++) listRewardView[i].SetData(kinds[i], $"{icons}{i}");
        foreach (var card in rabbitCardScroller.Object.GetAll<RabbitCardView>()) (card.sign.picture, card.btnOpen.Clicked) = (back, () => Open(card));
    }

    /// <summary>The kinds that are turned up, one after the other: the last one is the third of the winner, and no other comes to three.</summary>
    public static List<int> GetSteps(int winner, int kinds, Rng chance)
    {
        var steps = new List<int>();
        for (var kind = 0; kind < kinds; kind++) steps.AddRange(Enumerable.Repeat(kind, kind == winner ? alike - 1 : chance.Range(0, alike)));
        // three of a kind and nothing else would be no game
        if (steps.Count == alike - 1 && kinds > 1) steps.Add((winner + chance.Range(1, kinds)) % kinds);
        chance.Shuffle(steps);
        steps.Add(winner);
        return steps;
    }

    /// <summary>Turns any card that is still face down, for somebody who lets the game play.</summary>
    public void OpenAny() { if (!IsWon && Closed is { Count: > 0 } closed) Open(Rng.Game.Pick(closed)); }

    void Open(RabbitCardView card)
    {
        if (IsWon || card.IsOpen) return;
        var kind = next.Dequeue();
        card.Open(kind, $"{icons}{kind}");
        listRewardView[kind].Light();
        if (IsWon) Win().Forget(Source);
    }

    async Task Win()
    {
        var won = new List<Reward>();
        foreach (var reward in kinds[winner].rewards) won.AddRange(RewardsService.RecievedAReward(reward.GetCopy(), PurchaseType.Currency, Source, Source, isEmitEvent: false));
        OnPaid();
        await Wait.Seconds(.4f, Clock.Unscaled, WhileAlive);
        SoundManager.Play("three_alike");
        foreach (var card in rabbitCardScroller.Object.GetAll<RabbitCardView>()) card.Shine(card.Kind == winner);
        listRewardView[winner].Win();
        await Wait.Seconds(1, Clock.Unscaled, WhileAlive);
        Show(won);
    }

    /// <summary>Whoever leaves before the end goes without; he is asked first.</summary>
    public override Task OnPressPop() => IsWon ? Task.CompletedTask : UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty(Texts.Get("feast", "leave_game_title"), Texts.Get("feast", "leave_game"), () =>
    {
        if (IsWon) return;
        next.Clear();
        OnPaid();
        Close().Forget(Source);
    }));
}

/// <summary>A card. The template is "Prefabs/three_alike_card".</summary>
public sealed class RabbitCardView : Group
{
    const float half = .14f;

    [Field(Required = true)] public Element goRewardView = null!, goFrontView = null!, goBackView = null!;
    [Field(Required = true)] public Image imageFrontView = null!, sign = null!;
    [Field(Required = true)] public Button btnOpen = null!;

    /// <summary>-1 while it lies face down.</summary>
    public int Kind { get; private set; } = -1;
    public bool IsOpen => Kind >= 0;

    internal void Open(int kind, string picture)
    {
        (Kind, imageFrontView.picture) = (kind, $"Graphics/{picture}");
        Turn(goBackView, 1, 0).Then(() =>
        {
            goBackView.Object.SetActive(false);
            goFrontView.Object.SetActive(true);
            Turn(goFrontView, 0, 1);
        });
    }

    static Tween Turn(Element side, float from, float to)
    {
        side.Object.LocalScale = new(from, 1);
        return side.Object.ScaleTo(new System.Numerics.Vector2(to, 1), half).On(Clock.Unscaled);
    }

    internal void Shine(bool isWinner)
    {
        goRewardView.Object.SetActive(isWinner);
        opacity = isWinner || !IsOpen ? 1 : .5f;
    }
}

/// <summary>What three cards of a kind bring, how likely that is, and how many are open. The template is "Prefabs/three_alike_prize".</summary>
public sealed class RabbitRewardView : Group
{
    [Field(Required = true)] public Element goNormal = null!, goWin = null!, slots = null!;
    [Field(Required = true)] public RewardsView rewardsView = null!;
    [Field(Required = true)] public Text chance = null!;

    int lit;

    internal void SetData(RabbitCardSubConfig kind, string picture)
    {
        foreach (var slot in slots.Object.Children) slot.Get<Image>()!.picture = $"Graphics/{picture}";
        chance.text = U.FormatPercent(kind.rewardRate, "0.#");
        rewardsView.InitOrUpdateView(kind.rewards);
    }

    internal void Light()
    {
        if (lit >= slots.Object.Children.Count) return;
        slots.Object.Children[lit++].Get<Image>()!.faded = false;
    }

    internal void Win()
    {
        goNormal.Object.SetActive(false);
        goWin.Object.SetActive(true);
    }
}

[Content("Collection/events/*card_config")]
public sealed class RabbitCardCollection { public RabbitCardConfig[] dataGroups = []; }

public sealed class RabbitCardConfig
{
    public int group;
    public RabbitCardSubConfig[] rabbitCardConfigs = [];
}

/// <summary>A kind of card: what it brings, and how often.</summary>
public sealed class RabbitCardSubConfig
{
    public int id;
    public Reward[] rewards = [];
    public float rewardRate;
}
