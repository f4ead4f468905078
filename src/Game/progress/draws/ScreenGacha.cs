namespace Lanternhold;

/// <summary>What came out of a draw of that type.</summary>
public sealed record GachaProperty(List<Reward> rewards, GachaMode gachaMode, GachaType gachaType);

/// <summary>Turns what was drawn, card by card and the best one last, and offers the next draw. A press shows all at once.</summary>
public sealed class ScreenGacha : ModalGeneric<GachaProperty>
{
    const float start = .35f, gap = .07f, bestGap = .4f, waysGap = .3f;

    [Field(Required = true)] public Text title = null!, words = null!, guaranteed = null!, chances = null!;
    [Field(Required = true)] public GachaCard best = null!, alone = null!;
    [Field(Required = true)] public Element cards = null!, ways = null!;
    [Field(Required = true)] public Button all = null!, again = null!;
    [Field(Required = true)] public MoneyBarView keys = null!;

    List<Reward> rewards = [];
    List<GachaCard> order = [];
    int draw;

    IGachaSystem System => GachaService.Of(Property.gachaMode);
    GachaCountType Count => rewards.Count > 1 ? GachaCountType.Gacha10 : GachaCountType.Gacha1;
    bool IsRevealed => order.TrueForAll(card => card.IsTurned);

    protected override void OnPrepareSet()
    {
        all.Clicked = RevealAll;
        again.Clicked = () => { if (System.OnGacha(Property.gachaType, Count) is { } next) Show(next); };
    }

    protected override void OnPropertySet() => Show(Property.rewards);

    void Show(List<Reward> drawn)
    {
        rewards = drawn;
        var top = rewards.MaxBy(reward => reward.resRarity)!;
        var last = rewards.Count > 1 ? best : alone;
        best.Object.SetActive(last == best);
        alone.Object.SetActive(last == alone);
        last.SetData(top, IsNew(top));
        order = [];
        cards.Fill<GachaCard, Reward>("Prefabs/draw_card", [.. rewards.Where(reward => reward != top)], (card, reward) =>
        {
            card.SetData(reward, IsNew(reward));
            order.Add(card);
        });
        order.Add(last);

        var kind = $"{Property.gachaType.ToString().ToLowerInvariant()}_{(int)Count}";
        title.text = Texts.Get(Property.gachaMode == GachaMode.Card ? "card" : "gacha", $"drawn_{kind}");
        words.text = Texts.Get("gacha", $"words_{top.resRarity}");
        var key = System.GetKey(Property.gachaType);
        keys.Object.SetActive(key != MoneyType.Gem);
        keys.SetData(MoneyService.GetMoney(key));
        Gacha1Controller.Price(again, System, Property.gachaType, Count, Texts.Get("gacha", $"again_{(int)Count}"), "main=orange");
        var certain = System.GuaranteedCount(Property.gachaType);
        guaranteed.text = certain > 0 ? string.Format(Texts.Get("gacha", "gacha_guaranteed"), certain) : "";
        chances.text = string.Format(Texts.Get("gacha", "chances"), string.Join(", ", System.GetInfoList(Property.gachaType).Select(line => $"{RateInfoView.Name(line.rarity)} {RateInfoView.Percent(line)}")));
        Reveal(++draw).Forget("Turning the cards");
    }

    /// <summary>The first of its kind that the player ever had.</summary>
    bool IsNew(Reward reward) => rewards.Find(other => other.resId == reward.resId) == reward && System.CountOwned(reward.resId) == rewards.Count(other => other.resId == reward.resId);

    async Task Reveal(int mine)
    {
        (words.opacity, ways.opacity) = (0, 0);
        all.Object.SetActive(true);
        await Wait.Seconds(start, Clock.Unscaled, WhileAlive);
        foreach (var card in order)
        {
            if (card == order[^1] && order.Count > 1) await Wait.Seconds(bestGap, Clock.Unscaled, WhileAlive);
            if (draw != mine || card.IsTurned) return;
            card.Turn();
            if (card != order[^1]) SoundManager.Play(SoundUI.sfx_ui_select);
            else Celebrate();
            await Wait.Seconds(gap, Clock.Unscaled, WhileAlive);
        }
    }

    void RevealAll()
    {
        if (IsRevealed) return;
        foreach (var card in order) card.Reveal();
        Celebrate();
    }

    /// <summary>All is seen.</summary>
    void Celebrate()
    {
        SoundManager.PlayJingle($"gacha_rarity_{rewards.Max(reward => reward.resRarity)}").Forget();
        HapticService.PlayMedium();
        all.Object.SetActive(false);
        foreach (var element in (Element[])[words, ways]) Tween.To(element, static e => e.opacity, static (e, value) => e.opacity = value, 1f, .2f).On(Clock.Unscaled).After(waysGap);
    }

    /// <summary>The back key, too, first shows what there is.</summary>
    public override Task OnPressPop()
    {
        if (IsRevealed) return base.OnPressPop();
        RevealAll();
        return Task.CompletedTask;
    }
}
