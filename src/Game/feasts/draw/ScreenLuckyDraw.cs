namespace Lanternhold;

/// <summary>Lucky Draw: a hat, what is in it, and the best of all hats.</summary>
public sealed class ScreenLuckyDraw : ModalCommon
{
    [Field(Required = true)] public LuckyDrawController board = null!;
    [Field(Required = true)] public Element listItemSEvent = null!;
    [Field(Required = true)] public Button btnInfo = null!;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource);
        btnInfo.Clicked = () => UILoader.ShowModal(ModalKey.Chances, new ChancesProperty(Texts.Get("feast", "in_the_hat"), [.. LuckyDrawService.Left.Select(thing => (thing.GetReward(), thing.rate))])).Forget();
        UpdateView();
    }

    protected override void UpdateView()
    {
        if (!board.Walks) board.UpdateView();
        listItemSEvent.Fill<IconView, LuckyDrawRewardModel>("Prefabs/hat_best", LuckyDrawService.Best, (view, thing) => view.SetData(thing.GetReward().GetResource()));
    }
}

/// <summary>The hat. A light jumps over what is still in it, and rests on what was drawn.</summary>
public sealed class LuckyDrawController : RollBoard
{
    /// <summary>The place of the best, and those of all others.</summary>
    [Field(Required = true)] public Element slotMain = null!, slots = null!;
    [Field(Required = true)] public Text textPhase = null!;
    [Field(Required = true)] public Button buttonNextPhase = null!, buttonDraw = null!;
    /// <summary>What is heard when the last thing has left a hat.</summary>
    [Field(Names = typeof(Sound))] public string empty = "";

    List<Element> Places => [slotMain, .. slots.Object.Children.Select(place => place.Get<Element>()!)];

    public override void OnCreate()
    {
        base.OnCreate();
        buttonDraw.Clicked = Draw;
        buttonNextPhase.Clicked = GoOn;
    }

    public void UpdateView()
    {
        textPhase.text = Texts.Get("localize", $"draw_phase_title{LuckyDrawService.Hat}");
        foreach (var (place, thing) in Places.Zip(LuckyDrawService.Things))
            place.Fill<IconView, LuckyDrawRewardModel>("Prefabs/icon_view", [thing], (view, thing) =>
            {
                view.SetData(thing.GetReward().GetResource());
                view.colours = IconView.FrameColours(thing.rarity);
                view.anchor = Anchor.Centre;
                view.Object.LocalScale = new(place.Inside.Width / view.Inside.Width);
                view.SetClaimLabel(LuckyDrawService.IsClaimed(thing));
                view.opacity = LuckyDrawService.IsClaimed(thing) ? .4f : 1;
            });
        buttonDraw.ShowPrice(LuckyDrawService.GetPrice(), LuckyDrawService.Left.Count > 0 ? "main=orange" : "main=grey");
        buttonNextPhase.colours = LuckyDrawService.CanGoOn ? "main=blue" : "main=grey";
    }

    void Draw()
    {
        if (Walks) { Hurry(); return; }
        var (things, places, hat) = (LuckyDrawService.Things, Places, LuckyDrawService.Hat);
        if (LuckyDrawService.Left.Count == 0) UILoader.ShowNotification("shop", "nothing_to_claim");
        else if (LuckyDrawService.Draw() is { } drawn) Show(drawn).Forget("The hat");

        async Task Show(LuckyDrawWin won)
        {
            await Walk(won.Among.ConvertAll(thing => places[things.IndexOf(thing)]), places[things.IndexOf(won.Thing)]);
            if (LuckyDrawService.Hat != hat) SoundManager.Play(empty);
            RewardsService.ShowToast(won.Rewards, this);
        }
    }

    void GoOn()
    {
        if (Walks) Hurry();
        else if (LuckyDrawService.IsMaxPhase) UILoader.ShowNotification("common", "cannot_next_phase");
        else if (!LuckyDrawService.CanGoOn) UILoader.ShowNotification("common", "toast_next_phase");
        else UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty(Texts.Get("common", "next_phase_title"), Texts.Get("common", "next_phase_desc"), () =>
        {
            LuckyDrawService.NextPhase();
            UpdateView();
        })).Forget();
    }
}
