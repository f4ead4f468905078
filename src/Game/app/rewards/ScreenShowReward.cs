namespace Lanternhold;

/// <summary>Shows rewards that the player got. Its closing tells whoever waits for it.</summary>
public sealed class ScreenShowReward : RewardsWindow<ToastRewardProperties>
{
    /// <summary>The best of it, when that makes the player stronger at once.</summary>
    [Field(Required = true)] public GoodFind find = null!;

    /// <summary>Set going what stands still, if the one who shows the window knows of something.</summary>
    [Field(Required = true)] public Button idle = null!, idle2 = null!;

    /// <summary>What the price of such a press buys, and afterwards that it has begun.</summary>
    [Field(Required = true)] public Text plan = null!;

    protected override void OnPropertySet()
    {
        SoundManager.Play(SoundUI.sfx_ui_claim);
        // it waits for as long as he reads, and yet needs no press of its own
        if (SmallGifts.IsSmall(Property)) btnBack!.Clicked += () => { if (Input.Pointer is { } finger) PressBehind(finger, mayCost: false).Forget("A button behind a small gift"); };
        if (Property.source is QuickHelp[] works)
        {
            // by itself it stands in the middle
            if (works is [_] && !Wide.IsNow) idle.x = 0;
            foreach (var (button, work) in new[] { idle, idle2 }.Zip(works)) Offer(button, work);
        }
        if (why != null) why.text = string.Join(Wide.IsNow ? " " : "\n",
            new[] { Property.why, RewardsService.Introduce(Property.rewards) ?? "" }.Where(static words => words != "")
            .Select(static words => char.IsLetterOrDigit(words[^1]) ? $"{words}." : words));
        // who takes a morning's heap looks at the days to come, too
        if (why is { text: "" } && Property.source is QuickHelp[]) why.text = Features.GetAhead();
        // lasting benefits are told by what they change, unless nothing else is there to be seen
        var things = Array.FindAll(Property.rewards, static reward => !MoneyService.DailyResourceList.Contains((MoneyType)reward.resId) && !MoneyService.BenefitResourceList.Contains((MoneyType)reward.resId));
        var shown = (things.Length > 0 ? things : Property.rewards).Select(static reward => (Thing: reward.GetResource(), reward.resRarity)).ToList();
        var bought = Property.source is IShowsItsGoods && shown is [var only] ? Features.GetWanted(only.Thing) : null;
        if ((Features.GetFind(shown.Select(static one => one.Thing)) ?? bought ?? GetBest(shown)) is var (best, help))
        {
            shown.RemoveAll(one => one.Thing == best);
            find.SetData(best, help);
            // another way to fight he chooses himself
            find.take.main = help.Gain >= 1;
            find.take.Clicked += GoOn;
            find.Touch.Click = _ => btnBack!.Click();
            if (help.Press != "") Stay();
        }
        Show(shown, find.Object.ActiveSelf ? find : null);
    }

    /// <summary>Of a heap that makes nobody stronger at once, the dearest thing that is no money.</summary>
    static (Resource, QuickHelp)? GetBest(List<(Resource Thing, int Rarity)> things) => things.Count <= told ? null
        : things.Where(static one => one.Thing.type != ResourceType.MoneyType).OrderByDescending(static one => one.Rarity).Select(static one => one.Thing).FirstOrDefault() is { } best
            ? (best, new("", best.GetNameLocalize(), ItemService.GetUse(best), "", static () => { })) : null;

    void Offer(Button idle, QuickHelp work)
    {
        Stay();
        // a price needs the room of the picture
        (idle.text, idle.icon) = (work.Press, work.Price == null ? work.Picture : "");
        idle.ShowPrice(work.Price);
        if (work.Words != "") plan.text = work.Words;
        idle.Clicked = () =>
        {
            // the find beside it may have cost the same money
            if (work.Price != null && !MoneyService.IsEnoughMoney(work.Price, showPopup: true)) return;
            work.Take();
            if (work.Name != "") plan.text = Texts.Get("common", "under_way", work.Name);
            idle.Object.SetActive(false);
            GoOn();
        };
        idle.Object.SetActive(true);
    }

    /// <summary>Keys go on to the next press that does something, and from the last one to the thanks. What has a price rests, since nobody has read it yet.</summary>
    void GoOn()
    {
        if (!Input.IsByKeys) return;
        var next = Array.Find([find.take, idle, idle2], static one => one.IsActive) ?? thanks!;
        next.Rest();
        Ui.BeginAt(next);
    }

    public override async Task OnPressPop()
    {
        if (Leaves) return;
        // from where each lay it flies to the counter that the player sees then, or to his bag
        var things = rewardAnchor.Object.GetAll<IconView>().Select(static icon => (Thing: icon.Resource!, From: icon.OnWindow.Centre))
            .Concat(rewardAnchor.Object.GetAll<BundleView>().SelectMany(static bundle => bundle.Things.Select(thing => (Thing: thing, From: bundle.OnWindow.Centre))))
            .Select(static one => new FlyCoinData(one.Thing, one.From, PosType.UI, (int)Math.Min(one.Thing.number, 5))).ToList();
        await base.OnPressPop();
        foreach (var coins in things) EventManager.Emit(EventName.Resources.CoinFly, coins);
        EventManager.Emit(EventName.Ui.ToastRewardPopSuccess, Property.source);
    }
}
