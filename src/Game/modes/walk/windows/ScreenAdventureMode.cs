namespace Lanternhold;

/// <summary>The road of the season, from left to right: what lies behind the player, where he can go now, and what comes.</summary>
public sealed class ScreenAdventureMode : ModalCommon
{
    [Field(Required = true)] public Text seasonText = null!, ticketValueText = null!, progressView = null!, currentProgressText = null!, story = null!;
    [Field(Required = true)] public ScrollView loopList = null!;
    [Field(Required = true)] public Element rows = null!, rewardPointAnchor = null!, heroes = null!;
    [Field(Required = true)] public Bar slider = null!;

    bool isOpen;

    /// <summary>How large the road is in a wide window, and how much of one that is low is for what lies above and below it.</summary>
    const float large = .78f, others = 320;

    /// <summary>The stretch that the player sees in the middle of the road; 0 before it has its place.</summary>
    int shown;

    protected override void OnPrepareSet()
    {
        AdventureService.IsInAdventureMode = false;
        UpdateOn(EventName.Adventure.LoadNewData, EventName.AdventureMode.PassNode, EventName.Resources.UpdateResource, EventName.Feature.UnlockFeature);
        UpdateView();
        // whoever did not come through its door
        if (!AdventureService.canEnterAdventure) AdventureService.GetAdventureData().Forget("The season of the Long Walk");
    }

    protected override void UpdateView()
    {
        seasonText.text = Texts.Get("walk", $"season_{Math.Max(1, AdventureService.CurrentSeason)}");
        var (tickets, most) = ((int)MoneyService.GetMoney(MoneyType.AdventureTicket).number, AdventureService.GetMaxTicket());
        ticketValueText.text = most == int.MaxValue ? $"{tickets}" : $"{tickets}/{most}";
        heroes.Object.SetActive(FeatureService.IsUnlockFeature(FeatureType.AdventureHeroPack));

        var (here, all) = (AdventureService.GetHighestNode(), AdventureService.GetNodeCount());
        rows.Fill<AdventureRowController, AdventureProgressModel>("Prefabs/adventure_row", [.. AdventureService.GetAllNodes()], static (view, row) => view.InitData(row));
        (slider.value, currentProgressText.text) = (Math.Min(1, (float)here / all), $"{Texts.Get("walk", $"region_{AdventureService.GetCurrentRegion()}")}: {Texts.Get("walk", "road", Math.Min(here, all), all)}");
        // somebody walks ahead, and leaves something on every stretch
        story.text = Texts.Get("walk", AdventureService.IsDone ? "done" : $"story_{here}");
        rewardPointAnchor.Fill<AdventureRewardPoint, AdventureProgressModel>("Prefabs/adventure_reward_point", [.. AdventureService.GetAllNodeType(AdventureSlotTypes.Hero)],
            (view, row) => view.SetData(row, rewardPointAnchor.Box.Width * row.order / all));
        OnSecond();
    }

    protected override void OnSecond()
    {
        progressView.text = TimeUtils.ToTimeSpanString2(Math.Max(0, AdventureService.TimeLeft));
        var wasOpen = isOpen;
        isOpen = AdventureService.canEnterAdventure;
        if (wasOpen && !isOpen && !Leaves) Close();
    }

    /// <summary>The season is over. Who looks at a station can't go there any more, either.</summary>
    void Close()
    {
        UILoader.ShowNotification("common", "adventure_end");
        if (UILoader.TopModal == this) OnPressPop().Forget("The road closes"); else UILoader.RemoveAllModals();
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (Wide.IsNow)
        {
            var scale = Math.Min(large, (Ui.Size.Y - others) / loopList.height);
            (loopList.Object.LocalScale, loopList.width) = (new(scale), Ui.Size.X * (1 / scale - 1));
        }
        if (shown == AdventureService.GetHighestNode() || rows.Object.GetAll<AdventureRowController>().FirstOrDefault(static row => row.IsHere) is not { Box.Width: > 0 } here) return;
        var isFirst = shown == 0;
        shown = AdventureService.GetHighestNode();
        // he walks on before the player's eyes
        loopList.Show(here, glide: !isFirst);
        // now everything has its place
        if (isFirst) Refresh();
    }
}

/// <summary>One stretch of the road.</summary>
public sealed class AdventureRowController : Group
{
    [Field(Required = true)] public Text number = null!;
    [Field(Required = true)] public Element slots = null!;

    /// <summary>Steps between two stations, and how much of the way lies on the islets.</summary>
    const int steps = 6;
    const float shore = .22f, step = 10;
    static readonly Tint open = Tint.Parse("#FFE680"), walked = Tint.Parse("#FFB25E"), other = Tint.Parse("#50D9C8F0");

    int order;

    public bool IsHere => order == Math.Min(AdventureService.GetHighestNode(), AdventureService.GetNodeCount());

    public void InitData(AdventureProgressModel row)
    {
        order = row.order;
        number.text = $"{order}";
        slots.Fill<AdventureSlotController, AdventureSlotDetail>("Prefabs/adventure_slot", row.details, (view, slot) => view.UpdateUI(row, slot));
    }

    /// <summary>Footprints from the row before: where he has gone, where he can go now, and where others go.</summary>
    protected override void Draw(Brush brush, Vector2 size)
    {
        base.Draw(brush, size);
        if (order < 2) return;
        var (here, before) = (AdventureService.GetHighestNode(), AdventureService.GetNode(order - 1).details.Length);
        for (var to = 0; to < AdventureService.GetNode(order).details.Length; to++)
            for (var from = 0; from < before; from++)
            {
                if (!AdventureService.HasWay(order - 1, from, to)) continue;
                var isHis = order <= here && from == AdventureService.GetPassThroughNode(order - 1) && (order == here || to == AdventureService.GetPassThroughNode(order));
                var tint = !isHis ? other : order == here ? open : walked;
                var (start, end) = (Place(size, from, before) - new Vector2(size.X, 0), Place(size, to, AdventureService.GetNode(order).details.Length));
                for (var i = 0; i <= steps; i++)
                {
                    var at = Vector2.Lerp(start, end, shore + (1 - 2 * shore) * i / steps) + new Vector2(0, i % 2 * 2 - 1) * step;
                    brush.Fit(Pictures.Disc, new(at.X - step, at.Y - step / 2, 2 * step, step), tint);
                }
            }
    }

    /// <summary>The middle of a station's ground.</summary>
    static Vector2 Place(Vector2 size, int slot, int all) => new(size.X / 2, size.Y / 2 + (slot - (all - 1) / 2f) * apart + ground);
    const float apart = 264, ground = 50;
}

/// <summary>What somebody gets at the end of the road, beside its bar.</summary>
public sealed class AdventureRewardPoint : Group
{
    [Field(Required = true)] public RewardsView rewardsView = null!;
    [Field(Required = true)] public Text nodeNumber = null!;
    [Field(Required = true)] public Element highlightObject = null!;

    public void SetData(AdventureProgressModel row, float place)
    {
        (x, nodeNumber.text) = (place - width / 2, $"{row.order}");
        highlightObject.Object.SetActive(row.order == AdventureService.GetHighestNode());
        var reward = Array.FindLast(row.details, static slot => slot.slotType == AdventureSlotTypes.Hero)!;
        rewardsView.InitOrUpdateView([.. AdventureService.GetHeroReward(reward.Value(0)).Take(1).Select(first => (first, row.order < AdventureService.GetHighestNode()))]);
    }
}
