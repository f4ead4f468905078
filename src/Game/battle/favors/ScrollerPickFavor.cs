namespace Lanternhold;

/// <summary>
/// The cards of the morning. The button of one takes it, and so does the digit on that, also while the cards still come. Elsewhere on a card the first press only lifts it, since it may still be for the fight;
/// Space and Enter take only what was lifted otherwise. One must be taken, so there is no way around it; other cards can be asked for. Who wants to see roads, signs and silver first presses beside them: they step aside until the next press.
/// </summary>
public sealed class ScrollerPickFavor : ModalCommon
{
    const float grow = .2f, rest = .1f, shown = .4f;

    /// <summary>Seconds in which a second click on a card is one with the first.</summary>
    const float twice = .35f;

    [Field(Required = true)] public Row cards = null!;
    /// <summary>What the player has already, also from the stranger: some go well together.</summary>
    [Field(Required = true)] public Grid own = null!;
    [Field(Required = true)] public Panel plate = null!;
    /// <summary>Whom the cards are for: a press tells more about them.</summary>
    [Field(Required = true)] public Grid guests = null!;
    [Field(Required = true)] public Panel tonight = null!;
    [Field(Required = true)] public Button other = null!, look = null!;
    /// <summary>All that is left beside the map: it says how the cards come back.</summary>
    [Field(Required = true)] public Panel back = null!;
    [Field(Required = true)] public Rays rays = null!;
    [Field(Required = true)] public Text title = null!, words = null!;
    /// <summary>What has fallen in the night is seen right below what it cost; what is to be said of the cards gives way to it.</summary>
    [Field(Required = true)] public Grid ruins = null!;
    [Field(Required = true)] public Panel line = null!;

    /// <summary>It may have been made long before.</summary>
    double opened;
    bool isPicked;
    PickFavorView? chosen;
    double chosenAt;

    /// <summary>Where the mark of the keys was last.</summary>
    Element? marked;

    protected override void OnPrepareSet()
    {
        opened = Time.UnscaledNow;
        Input.First = Hear;
        look.Clicked = () => Step(aside: true);
        veil!.Touch.Click = _ => { if (HasArrived) Step(!isAside); };
        other.Clicked = () => { if (!isPicked) FavorService.OtherCards.Ask(Deal); };
        if (FavorService.Offers.Count == 0) FavorService.RollFavor();
        ISource[] favors = [.. SourceService.GetSourceListWithType(SourceType.Favor), .. SourceService.GetSourceListWithType(SourceType.Story)];
        plate.Object.SetActive(favors.Length > 0);
        own.Fill<Image, ISource>("Prefabs/own_favor", favors, static (icon, favor) =>
        {
            icon.picture = favor.GetIconPath();
            Explain(icon, () => (favor.GetLocalizeName(), favor.GetLocalizeDes()));
        });
        var coming = new IndicatorCluster([.. EnemyIndicatorService.Waiting.SelectMany(static road => road.listElement)]).GenerateVisualElement(1, 1);
        tonight.Object.SetActive(coming.Count > 0 && ScreenEnemyWaveInfo.IsTold);
        guests.Fill<WaveIcon, IndicatorClusterVisualElement>("GamePlay/Hud/wave_icon", [.. coming.OrderByDescending(static kind => U.IsBoss(kind.enemyId)).ThenByDescending(static kind => kind.All)], static (icon, kind) => icon.Show(kind));
        tonight.Touch.Click = ScreenEnemyWaveInfo.Ask;
        TellOfTown();
        UpdateView();
    }

    /// <summary>It says so when it is pressed, or pointed at.</summary>
    internal static void Explain(Element icon, Func<(string Title, string Text)> tell)
    {
        icon.Get<Tooltip>()!.Tell = tell;
        icon.Touch.Click = _ =>
        {
            var (title, text) = tell();
            TooltipView.Show(icon, title, text, TooltipView.UntilPressed);
        };
    }

    /// <summary>Above all that he may choose stands what the night has brought, or ruins cost.</summary>
    void TellOfTown()
    {
        var taken = Mending.Taken;
        if (taken > 0)
        {
            (title.text, ((Panel)ribbon!).colours) = (Texts.Get("favor", "ruins", taken), "main=red");
            ruins.Fill<Image, string>("Prefabs/ruin", Mending.Ruins, static (icon, house) => icon.picture = house);
            // after a bad night they stand closer together
            ruins.cellWidth = Math.Min(ruins.cellWidth, ruins.width / Math.Max(1, Mending.Ruins.Length) - ruins.gap);
            line.Object.SetActive(false);
        }
        else if ((int)EconomyInGameService.CoinPerWaveGain is > 0 and var gain) title.text = Texts.Get("favor", "saved", gain);
    }

    public override void OnDestroy()
    {
        if (Input.First == Hear) Input.First = null;
        base.OnDestroy();
    }

    /// <summary>The window may change its shape meanwhile.</summary>
    public override void OnFrame()
    {
        base.OnFrame();
        if (Ui.Marked != marked)
        {
            marked = Ui.Marked;
            // arrow keys lift where they lead; by itself the mark only lies there
            if (!isPicked && Ui.IsLed && marked is PickFavorView pointed && pointed != chosen) Choose(pointed);
        }
        Fit(plate, own, upright: 9);
        Fit(tonight, guests, upright: 8);
    }

    /// <summary>The room around the things is for the words.</summary>
    static void Fit(Panel plate, Grid things, int upright)
    {
        var (count, across) = (things.Object.Children.Count, Wide.IsNow ? 2 : upright);
        things.columns = across;
        (plate.width, plate.height) = (Math.Max(Wide.IsNow ? 240 : 320, Math.Min(across, count) * 100 - things.width), (count + across - 1) / across * 100 - things.height);
    }

    protected override void UpdateView()
    {
        cards.Fill<PickFavorView, FavorStatConfig>("Prefabs/pick_favor", FavorService.Offers, (card, offer) => card.SetData(offer, () => Press(card, offer), () => Take(card, offer)));
        foreach (var (number, card) in cards.Object.GetAll<PickFavorView>().Index()) card.digit.key = Key.D1 + number;
        Choose(null);
        FavorService.OtherCards.Show(other);
        object[] bosses = [.. ModeService.Bosses.Select(static boss => Texts.Get("unit", $"unit_{boss}"))];
        if (bosses.Length > 0) words.text = Texts.Get("favor", bosses.Length > 1 ? "answers_two" : "answers", bosses);
        else if (FavorService.HasHand) words.text = Texts.Get("favor", "plans");
        if (FavorService.HasHand) other.Object.SetActive(false);
        look.Object.SetActive(!other.Object.ActiveSelf);
    }

    bool isAside;
    const float faint = .01f;

    /// <summary>Tells whether it has changed: then that is all that a press or a key has done.</summary>
    bool Step(bool aside)
    {
        if (isPicked || isAside == aside) return false;
        isAside = aside;
        foreach (var part in (Element[])[rays, ribbon!, line, ruins, cards, look, other, plate, tonight]) part.FadeTo(aside ? 0 : 1, grow).On(Clock.Unscaled);
        back.FadeTo(aside ? 1 : 0, grow).On(Clock.Unscaled);
        // it still takes each press
        veil!.FadeTo(aside ? faint : 1, grow).On(Clock.Unscaled);
        return true;
    }

    /// <summary>The old cards go back into the pack.</summary>
    void Deal()
    {
        SoundManager.PlaySoundGamePlay("favor_reroll");
        UpdateView();
        // in their full size, not in that with which they begin to grow
        Ui.Prepare(cards).Forget("The drawings of new favors");
        foreach (var card in cards.Object.Children)
        {
            card.LocalScale = new(0, 1);
            card.ScaleTo(Vector2.One, grow).With(Ease.OutBack).On(Clock.Unscaled);
        }
    }

    bool Hear(Key key, bool isHeld)
    {
        var number = key - Key.D1;
        if (number < 0 || number >= FavorService.Offers.Count || UILoader.TopModal != this || UILoader.IsWaiting) return false;
        if (isHeld || isPicked || Step(aside: false)) return true;
        var (card, offer) = (cards.Object.GetAll<PickFavorView>()[number], FavorService.Offers[number]);
        Take(card, offer);
        // nothing in a fight is done with a digit
        if (!isPicked) Decide(() => Take(card, offer));
        return true;
    }

    void Press(PickFavorView card, FavorStatConfig offer)
    {
        if (Step(aside: false)) return;
        if (card == chosen)
        {
            // who strikes on where it came has not chosen it: for him only its button takes it
            if (Time.UnscaledNow >= chosenAt + twice && !FirstSight.IsUnseen(opened)) Take(card, offer);
        }
        else if (Input.IsByKeys) Refuse(card);
        else Choose(card);
    }

    /// <summary>Whoever strikes on with Space has chosen nothing: he is shown which keys do.</summary>
    void Refuse(PickFavorView card)
    {
        marked = card;
        card.Refuse();
        foreach (var one in cards.Object.GetAll<PickFavorView>()) one.digit.Object.Swell(1.5f, .4f);
    }

    /// <summary>Before anybody can have seen it, it is only lifted.</summary>
    void Take(PickFavorView card, FavorStatConfig offer)
    {
        if (isPicked || Step(aside: false)) return;
        if (card != chosen) Choose(card);
        if (HasArrived) Pick(card, offer).Forget("The pick of a favor");
    }

    void Choose(PickFavorView? card)
    {
        (chosen, chosenAt) = (card, Time.UnscaledNow);
        Decide(null);
        if (card != null) Ui.BeginAt(card);
        var all = cards.Object.GetAll<PickFavorView>();
        foreach (var one in all)
        {
            one.IsChosen = one == card;
            one.FadeTo(card == null || one == card ? 1 : .8f, grow).On(Clock.Unscaled);
            // Enter takes what is lifted
            one.main = one == (card ?? all[0]);
        }
    }

    async Task Pick(PickFavorView card, FavorStatConfig offer)
    {
        isPicked = true;
        SoundManager.PlaySoundGamePlay("favor_pick");
        using (Ui.Block(clears: true))
        {
            card.Object.ScaleTo(1.2f, grow).On(Clock.Unscaled).Then(() => card.Object.ScaleTo(1.1f, rest).On(Clock.Unscaled));
            foreach (var left in cards.Object.GetAll<PickFavorView>())
                if (left != card) left.FadeTo(.3f, grow).On(Clock.Unscaled);
            await Wait.Seconds(shown, Clock.Unscaled, WhileAlive);
            UILoader.PopModal(Object.Name).Forget("The end of a pick");
        }
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, offer);
    }

    /// <summary>Nobody goes on without one, but anybody may pause.</summary>
    public override Task OnPressPop() => isPicked || Step(aside: false) ? Task.CompletedTask : BackKeyManager.Pause();
}

/// <summary>A favor as a card in the colours of its rarity. The template is "Prefabs/pick_favor".</summary>
public sealed class PickFavorView : Button
{
    const float lifted = 26;

    [Field(Required = true)] public Image drawing = null!, crest = null!;
    [Field(Required = true)] public Element halo = null!, take = null!;
    [Field(Required = true)] public KeyMark digit = null!;
    /// <summary>What it asks of the player, or else how rare it is.</summary>
    [Field(Required = true)] public Panel tag = null!;
    /// <summary>The player has one of them already: both act.</summary>
    [Field(Required = true)] public Element adds = null!;
    /// <summary>One that the player has already, with which it goes well.</summary>
    [Field(Required = true)] public Image partner = null!;
    /// <summary>Whom it is good against.</summary>
    [Field(Required = true)] public Portrait foe = null!;
    [Field(Required = true)] public Text rarity = null!, title = null!, words = null!;

    /// <summary>What it does about thieves, beside the face of tonight's.</summary>
    [Field(Required = true)] public Element ward = null!;
    [Field(Required = true)] public Portrait thief = null!;
    [Field(Required = true)] public Text warded = null!;

    /// <summary>What it changes at once.</summary>
    [Field(Required = true)] public Element now = null!;
    [Field(Required = true)] public Image sign = null!, arrow = null!;
    [Field(Required = true)] public Text before = null!, after = null!;

    /// <summary>What it takes: of whom, how much, and why.</summary>
    [Field(Required = true)] public Element but = null!, loss = null!;
    [Field(Required = true)] public Image whose = null!;
    [Field(Required = true)] public Text takes = null!, excuse = null!;

    /// <summary>It stands out, and the next press anywhere on it takes it.</summary>
    public override bool IsChosen
    {
        get;
        set
        {
            if (value && !field) SoundManager.PlaySoundGamePlay("favor_reroll");
            field = IsRinged = value;
            halo.Object.SetActive(value);
            Object.MoveLocalTo(new(0, value ? -lifted : 0), .15f).With(Ease.OutBack).On(Clock.Unscaled);
        }
    }

    public override void OnFrame()
    {
        base.OnFrame();
        // who reads nothing sees where to press next
        if (IsChosen) take.Object.LocalScale = new(1 + .035f * MathF.Sin((float)(Time.UnscaledNow * 7 % MathF.Tau)));
    }

    public void SetData(FavorStatConfig offer, Action press, Action pick)
    {
        var rank = (int)offer.rarityUnlock;
        colours = tag.colours = IconView.FrameColours(rank);
        IconView.Crown(crest, rank);
        (drawing.picture, title.text) = (offer.IconPath, offer.Name);
        (tag.width, tag.height, rarity.text) = offer.ask == "" ? (200, 50, Texts.Get("rarity", $"rarity_{rank}")) : (330, 68, Texts.Get("favor", $"ask_{offer.ask}"));
        words.text = FavorService.Words(offer, "#2A5F1E");
        var guest = FavorService.Against(offer);
        foe.Object.SetActive(guest != 0);
        foe.rig = $"unit-{guest}";
        ScrollerPickFavor.Explain(foe, () => (Texts.Get("battle", "right_form", Texts.Get("unit", $"unit_{guest}")), ""));
        partner.Object.SetActive(false);
        if (FavorService.Partner(offer) is var (own, why))
        {
            partner.Object.SetActive(true);
            partner.picture = own.GetIconPath();
            ScrollerPickFavor.Explain(partner, () => (own.GetLocalizeName(), why));
        }
        var thieves = offer.ward?.Thief ?? 0;
        ward.Object.SetActive(thieves != 0);
        (thief.rig, warded.text) = ($"unit-{thieves}", offer.ward?.Words("#2A5F1E") ?? "");
        // what each would spare of the light is not said: one would take the best number, and not the card that fits his town
        var change = FavorService.Now(offer);
        now.Object.SetActive(change != null);
        but.Object.SetActive(offer.but != null);
        (whose.picture, takes.text) = offer.but?.Told ?? ("", "");
        loss.Object.SetActive(takes.text != "");
        // for two lines of words alone
        but.height = takes.text != "" ? 138 : 84;
        excuse.text = FavorService.Excuse(offer);
        words.stretch = new(14, 10, 14, 12 + new[] { ward, now, but }.Where(static line => line.Object.ActiveSelf).Sum(static line => line.height + 8));
        if (change is { } figures)
        {
            (sign.picture, sign.colours, before.text, after.text) = (figures.Picture, figures.Colours, figures.Before, figures.After);
            before.Object.SetActive(figures.Before != "");
            arrow.Object.SetActive(figures.Before != "");
        }
        adds.Object.SetActive(ResumeCampaignService.Favors.Exists(favor => favor.id == offer.FavorId));
        Clicked = press;
        take.Touch.Click = _ => pick();
    }
}
