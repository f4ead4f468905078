namespace Lanternhold;

/// <summary>A thing that was drawn: the first of its kind that the player ever had, or turned into something else, because he had enough of it.</summary>
public sealed record Drawn(Reward reward, bool isFirst = false, Reward? turned = null);

/// <summary>What came out of a draw of that type, and how strong the hero was before.</summary>
/// <param name="price">What was paid for it. After one that the day gives away the next one of these is offered, and only who has paid with Glowstones sees a price in them.</param>
public sealed record GachaProperty(List<Drawn> drawn, GachaMode gachaMode, GachaType gachaType, long oldPower, Resource? price = null) : IModalProperty;

/// <summary>Turns what was drawn, card by card and the best one last, and offers the next draw. A press shows all at once.</summary>
public sealed class ScreenGacha : ModalGeneric<GachaProperty>
{
    const float start = .35f, gap = .07f, longest = 2, bestGap = .4f, waysGap = .3f, suspense = 1.1f;
    const int ten = 10;

    /// <summary>What an upright window has above the cards, without the room above its buttons.</summary>
    const float below = 290;

    /// <summary>In a wide window the best card stands beside the words.</summary>
    const float aside = -290;

    /// <summary>So many cards lie side by side, equally large: as large as that, where the window has room for them.</summary>
    const int side = 3;
    const float large = 1.25f, largeWide = .86f, border = 40;

    [Field(Required = true)] public Text title = null!, words = null!;
    [Field(Required = true)] public GachaCard best = null!;
    [Field(Required = true)] public Element table = null!, cards = null!, ways = null!;
    [Field(Required = true)] public Row few = null!;
    [Field(Required = true)] public Grid many = null!;
    [Field(Required = true)] public Button all = null!, again = null!, wear = null!;

    /// <summary>What came before and is still better than what he has, with a button of its own.</summary>
    [Field(Required = true)] public Element before = null!;
    [Field(Required = true)] public IconView beforeIcon = null!;
    [Field(Required = true)] public Button beforeWear = null!;
    [Field(Required = true)] public MoneyBarView keys = null!;
    [Field(Required = true)] public GachaEggEvent egg = null!;

    /// <summary>What is seen, once it is another draw than the one that opened the window.</summary>
    GachaProperty? later;
    GachaProperty Now => later ?? Property;

    /// <summary>The next free draw of the day, of whatever sort.</summary>
    (IGachaSystem System, GachaType Type)? free;

    /// <summary>What keys are left for, of whatever kind; without any, the same once more.</summary>
    (IGachaSystem System, GachaType Type, int Draws) next;

    List<Drawn> drawn = [];

    /// <summary>What came before this draw.</summary>
    readonly List<Resource> earlier = [];
    List<GachaCard> order = [];
    int draw;

    /// <summary>Since when all is seen: who presses on wanted to see the cards, and pays nothing.</summary>
    double seen;

    /// <summary>Too many to look at one by one: equal ones lie on one pile.</summary>
    bool IsMany => drawn.Count > ten;
    bool IsFew => drawn.Count <= side;

    /// <summary>What the words and the large button are about.</summary>
    public GachaCard Top => order[^1];
    int Draws => drawn.Count < ten ? 1 : drawn.Count;
    /// <summary>An egg has a moment of its own.</summary>
    bool IsGolden => Now is { gachaType: GachaType.Premium, gachaMode: not GachaMode.Pet };
    IGachaSystem System => GachaService.Of(Now.gachaMode);
    Resource Price => next.System.GetPrice(next.Type, next.Draws);
    /// <summary>No key pays for it.</summary>
    bool IsDear => Price.id == (int)MoneyType.Gem;
    bool IsRevealed => order.TrueForAll(card => card.IsTurned);

    protected override void OnPrepareSet()
    {
        all.Clicked = RevealAll;
        again.Clicked = () =>
        {
            if (FirstSight.IsPressedOn(seen)) return;
            if ((free is var (system, type) ? system.OpenGift(type) : next.System.OnGachaResource(next.Type, next.Draws, Price)) is not { } opened) return;
            later = opened;
            earlier.AddRange(drawn.Select(static one => one.reward.GetResource()));
            Show(opened.drawn);
        };
    }

    protected override void OnPropertySet() => Show(Property.drawn);

    void Show(List<Drawn> drawn)
    {
        this.drawn = drawn;
        // what can be put on is the large one, above its button; else what he has never had
        var things = drawn.ConvertAll(static one => one.reward.GetResource());
        var top = Features.GetFind(things) is { Help.Press: not "", Thing: var found } ? drawn[things.IndexOf(found)] : drawn.MaxBy(static one => (one.isFirst, one.reward.resRarity))!;
        best.Object.SetActive(!IsMany && !IsFew);
        order = [];
        var others = drawn.Where(one => one != top);
        // it lies first, above its button, and is turned last
        Lay(few, IsFew ? [top, .. others] : [], "draw_best");
        if (IsFew) order = [.. order.Skip(1), order[0]];
        foreach (var card in order) card.isBest = card == Top;
        Lay(cards, IsMany || IsFew ? [] : others);
        Lay(many, IsMany ? drawn.GroupBy(static one => (one.reward.resType, one.reward.resId)).Select(Pile).OrderBy(pile => pile.reward.resRarity) : []);
        if (IsMany) Spread(order.Count);
        if (best.Object.ActiveSelf) Lay(best, top);

        var type = Now.gachaType;
        var (table, kind) = Now.gachaMode switch { GachaMode.Card => ("card", "drawn"), GachaMode.Pet => ("gacha", drawn.Exists(static one => one.reward.resType == ResourceType.Pet) ? "drawn_pet" : "drawn_shell"), _ => ("gacha", "drawn") };
        // one that is like any other is called so
        var called = IsGolden && drawn is [{ reward.resRarity: < (int)Rarity.Epic }] ? GachaType.Normal : type;
        title.text = Gacha1Controller.Many($"{kind}_{called.ToString().ToLowerInvariant()}", drawn.Count, table);
        Tell(top.reward);
        TellBefore(top.reward);
        ShowNext();
        Reveal(++draw).Forget("Turning the cards");
    }

    /// <summary>Midnight may bring a free one.</summary>
    protected override void UpdateView() { if (drawn.Count > 0) ShowNext(); }

    void ShowNext()
    {
        var type = Now.gachaType;
        Gacha1Controller.ShowKeys(keys, System, type);
        free = Now.price == null ? GachaService.GetFree() : null;
        next = GachaService.GetPaid(System, type) ?? (System, type, Draws);
        if (free is var (other, sort))
        {
            (again.text, again.coin, again.price, again.otherCoin, again.otherPrice, again.colours) =
                (GachaService.GetName(other.type, sort), "", Texts.Get("gacha", "free"), "", "", "main=orange");
            again.Object.SetActive(true);
        }
        else
        {
            Gacha1Controller.Price(again, next.System, next.Type, next.Draws, (next.System, next.Type) == (System, type)
                ? Gacha1Controller.Many("again", next.Draws) : GachaService.GetName(next.System.type, next.Type, next.Draws));
            // whoever opens what is his finds no price where he goes on pressing
            if (IsDear && Now.price?.id != (int)MoneyType.Gem) again.Object.SetActive(false);
        }
    }

    /// <summary>In a low upright window the cards are smaller, so that nothing lies on the best one.</summary>
    public override void OnFrame()
    {
        base.OnFrame();
        words.x = Camera.Aspect > 1 && best.Object.ActiveSelf ? aside : 0;
        few.Object.LocalScale = new(Camera.Aspect > 1 ? largeWide : Math.Min(large, (Inside.Width - 2 * border) / (Math.Max(1, drawn.Count) * (best.width + few.gap) - few.gap)));
        table.Object.LocalScale = new(Camera.Aspect > 1 ? 1 : Math.Min(1, (Inside.Height - ways.height - below) / table.height));
    }

    /// <summary>What the best one does, and whether it is better than what the player has: then it can be put on here.</summary>
    void Tell(Reward top)
    {
        var found = Features.GetFind(drawn.Select(static one => one.reward.GetResource()));
        words.text = drawn is [_] ? ItemService.GetUse(top.GetResource()) : Describe(top.GetResource());
        if (Now.gachaMode == GachaMode.Item && found is { Help: { Press: not "" } help })
            words.text = $"{Texts.Get("common", help.Call)} {help.Name}. {help.Words.Split('\n').Select(U.Plain).Aggregate(static (said, next) => $"{said}{(char.IsPunctuation(said[^1]) ? "" : ".")} {next}")}";
        // a few are looked at one by one
        if (IsFew) foreach (var other in drawn) if (other.reward != top) words.text += $"\n{Describe(other.reward.GetResource())}";
        Offer(wear, found, () => TellBefore(top), grown =>
        {
            // of so many others may go together, too
            Tell(top);
            if (!wear.Object.ActiveSelf) words.text = Describe(grown);
            order.Find(card => card.Shows(found!.Value.Thing))?.Become(grown);
        });
    }

    /// <summary>What he had left of earlier draws, unless the same lies here once more.</summary>
    void TellBefore(Reward top)
    {
        var found = Features.GetFind(earlier.Where(one => !drawn.Exists(now => (now.reward.resType, now.reward.resId, now.reward.resRarity) == (one.type, one.id, one.rarity))));
        Offer(beforeWear, found, () => Tell(top), _ =>
        {
            Tell(top);
            TellBefore(top);
        });
        before.Object.SetActive(beforeWear.Object.ActiveSelf);
        if (before.Object.ActiveSelf) beforeIcon.SetData(found!.Value.Thing, isShowNumber: false);
    }

    /// <summary>A press uses what was found, if there is anything to press for.</summary>
    /// <param name="used">What else is still better may have changed.</param>
    /// <param name="grown">It has become something better instead.</param>
    void Offer(Button button, (Resource Thing, QuickHelp Help)? found, Action used, Action<Resource> grown)
    {
        button.Object.SetActive(found is { Help.Press: not "" });
        if (!button.Object.ActiveSelf) return;
        var help = found!.Value.Help;
        (button.text, button.icon, button.colours, button.interactable) = (help.Press, button == wear ? help.Picture : "", "main=green", true);
        button.Clicked = () =>
        {
            if (FirstSight.IsPressedOn(seen)) return;
            help.Take();
            if (Ui.Marked == button) Ui.BeginAt(btnBack!);
            if (help.Becomes is { } better)
            {
                grown(better);
                return;
            }
            used();
            (button.text, button.icon, button.colours, button.interactable) = ("", "check", "main=grey", false);
        };
    }

    static string Describe(Resource thing) => $"{thing.GetNameLocalize()}: {ItemService.GetUse(thing)}";

    /// <summary>Puts things face down, in the order in which they are turned.</summary>
    void Lay(Element place, IEnumerable<Drawn> things, string card = "draw_card") => place.Fill<GachaCard, Drawn>($"Prefabs/{card}", [.. things], Lay);

    void Lay(GachaCard card, Drawn thing)
    {
        card.SetData(thing, IsGolden);
        order.Add(card);
    }

    static Drawn Pile(IEnumerable<Drawn> alike)
    {
        Reward? All(IEnumerable<Reward> rewards) => RewardsService.FixDuplicateRewards(rewards).FirstOrDefault();
        return new(All(alike.Select(one => one.reward))!, alike.Any(one => one.isFirst), All(alike.Select(one => one.turned).OfType<Reward>()));
    }

    /// <summary>Lays so many cards in as many columns as let them be largest.</summary>
    void Spread(int count)
    {
        var room = many.Parent!.Inside;
        many.columns = Enumerable.Range(1, count).MaxBy(columns =>
            Math.Min(room.Width / (columns * (many.cellWidth + many.gap)), room.Height / ((count + columns - 1) / columns * (many.cellHeight + many.gap))));
    }

    async Task Reveal(int mine)
    {
        // those of the draw before may still be on their way in
        foreach (var element in (Element[])[words, ways])
        {
            Tween.KillAll(element);
            element.opacity = 0;
        }
        all.Object.SetActive(true);
        if (Now is { gachaMode: GachaMode.Pet, gachaType: GachaType.Premium })
        {
            ShowCards(false);
            await egg.PlayAnimation((Rarity)drawn.Max(one => one.reward.resRarity));
            ShowCards(true);
        }
        SoundManager.Play("card_dealt");
        await Wait.Seconds(start, Clock.Unscaled, WhileAlive);
        foreach (var card in order)
        {
            if (card == order[^1] && order.Count > 1) await Wait.Seconds(bestGap, Clock.Unscaled, WhileAlive);
            if (draw != mine || card.IsTurned) return;
            if (card.IsGolden && card == order[^1])
            {
                card.Tremble(suspense);
                SoundManager.Play("chest_shakes");
                await Wait.Seconds(suspense, Clock.Unscaled, WhileAlive);
                if (draw != mine || card.IsTurned) return;
            }
            card.Turn();
            if (card != order[^1]) SoundManager.Play("card_turned");
            else Celebrate();
            await Wait.Seconds(Math.Min(gap, longest / order.Count), Clock.Unscaled, WhileAlive);
        }
    }

    /// <summary>They lie in the egg until it opens.</summary>
    void ShowCards(bool isOpen) { foreach (var place in (Element[])[cards, many, best, few]) place.opacity = isOpen ? 1 : 0; }

    void RevealAll()
    {
        if (IsRevealed) return;
        egg.Object.SetActive(false);
        ShowCards(true);
        foreach (var card in order) card.Reveal();
        Celebrate();
    }

    /// <summary>All is seen.</summary>
    void Celebrate()
    {
        SoundManager.PlayJingle($"gacha_rarity_{drawn.Max(one => one.reward.resRarity)}").Forget();
        HapticService.PlayMedium();
        all.Object.SetActive(false);
        seen = Time.UnscaledNow;
        // a press that was meant for the cards, or for what a key had paid, spends no Glowstones
        if (free == null && IsDear) again.Rest();
        if (wear.IsActive) Ui.BeginAt(wear);
        // keys never come to Glowstones by themselves
        else if (free == null && IsDear) Ui.BeginAt(btnBack!);
        foreach (var element in (Element[])[words, ways]) element.FadeTo(1, .2f).On(Clock.Unscaled).After(waysGap);
    }

    /// <summary>The back key, too, first shows what there is.</summary>
    public override Task OnPressPop()
    {
        if (IsRevealed) return Leave();
        RevealAll();
        return Task.CompletedTask;
    }

    async Task Leave()
    {
        await base.OnPressPop();
        HeroStatViewService.NotifyPowerChange(Property.oldPower);
    }
}
