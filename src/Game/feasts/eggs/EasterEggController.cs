namespace Lanternhold;

/// <summary>
/// The board of a hunt. A roll is paid, walked and rewarded before the die is seen; then the piece hops there, and what waits at the end opens.
/// A press anywhere ends the wait. By itself the next roll follows as soon as the player has nothing else before him.
/// </summary>
public class EasterEggController : ModalCommon
{
    [Field(Required = true)] public List<ItemEasterEggView> allNodes = [];
    [Field(Required = true)] public List<Figure> dices = [];
    [Field(Required = true)] public Figure chess = null!, egg = null!, previewHero = null!;
    [Field(Required = true)] public Element arrow = null!, blockPanel = null!, x2DiceTag = null!;
    /// <summary>The cards that still hold, and for how many more rolls.</summary>
    [Field(Required = true)] public Element cards = null!;
    [Field(Required = true)] public Button rollButton = null!, speedUp = null!, slowDown = null!, btnInfo = null!;
    [Field(Required = true)] public Toggle toggleAutoRoll = null!;
    [Field(Required = true)] public Text speedText = null!;
    /// <summary>Seconds in which the piece crouches, and in which it hops. The last hop takes twice as long.</summary>
    [Field] public float prepareToJump = .1f, jump = .16f;
    /// <summary>How far above the middle of a stone the piece stands, and the arrow points.</summary>
    [Field] public float offsetY = 10, offsetYArrow = 96;

    /// <summary>What one walks on, and its colours where only a find lies.</summary>
    [Field(Names = typeof(Picture))] public string stone = "step-stone";
    [Field] public string plain = "main=sand";

    const float rollTime = 1, hatchTime = 2.4f, roundTime = .5f, toastTime = 2;

    /// <summary>Where the piece is: between two stones while it hops.</summary>
    float place;
    int? target;
    bool isBusy, hurries;

    protected virtual EasterEggService Hunt => EasterEggService.EasterEgg;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource, EventName.Shop.PackPurchased);
        // whoever closes a prize himself is here, and may want to roll himself
        Hear(EventName.Ui.ToastRewardPopSuccess, _ => toggleAutoRoll.on = false);
        rollButton.Clicked = Press;
        blockPanel.Touch.Click = _ => hurries = true;
        (speedUp.Clicked, slowDown.Clicked) = (() => ChangeSpeed(1), () => ChangeSpeed(-1));
        toggleAutoRoll.Changed = OnToggleAutoRoll;
        btnInfo.Clicked = () => UILoader.ShowModal("screen_easter_egg_help", new FeastHelpProperty(Hunt)).Forget("The rules of the hunt");
        previewHero.rig = ItemService.GetHero();
        place = Hunt.GetCurrentNode();
        if (Hunt.IsRunning) Hunt.CheckIn();
        UpdateView();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        Hunt.IsAuto = false;
        EventManager.Emit(EventName.Resources.UpdateResource);
    }

    protected override void UpdateView()
    {
        // while the piece is on its way, the stones must not tell what it has found
        if (!isBusy) ShowStones();
        ShowCards();
        speedText.text = $"×{Hunt.Speed}";
        rollButton.coin = Hunt.Price.ResourceKey;
        rollButton.colours = Hunt.IsOwed || Hunt.IsRunning && MoneyService.IsEnoughMoney(Hunt.Price) ? "main=orange" : "main=grey";
    }

    void ShowStones()
    {
        for (var i = 0; i < allNodes.Count; i++) allNodes[i].SetData(Hunt, i, isOpen: i == target || !Hunt.IsClear(i), stone, plain);
    }

    void ShowCards()
    {
        x2DiceTag.Object.SetActive(Hunt.GetUses(EasterEggEventCardType.Rich) > 0);
        cards.Fill<SmallReward, EasterEggEventCardType>("Prefabs/egg_card", [.. EnumService.Values<EasterEggEventCardType>().Where(card => Hunt.GetUses(card) > 0)],
            (view, card) => (view.drawing.picture, view.number.text) = (Hunt.GetPicture(card), $"{Hunt.GetUses(card)}"));
    }

    // ---- by itself, and how fast

    void ChangeSpeed(int by)
    {
        Hunt.Speed = Math.Clamp(Hunt.Speed + by, 1, Hunt.GetMaxSpeed());
        UpdateView();
    }

    void OnToggleAutoRoll(bool isAutoRoll)
    {
        Hunt.IsAuto = isAutoRoll && Hunt.HaveAutoRoll();
        if (Hunt.IsAuto == isAutoRoll) return;
        toggleAutoRoll.on = false;
        UILoader.ShowModal($"{Hunt.Window}_dice_pack", Hunt).Forget("Who rolls by himself");
    }

    // ---- a turn

    void Press()
    {
        if (isBusy) hurries = true;
        else if (Hunt.IsOwed || !FeastShow.IsOver(Hunt.Feast)) Go().Forget("The hunt");
    }

    /// <summary>One turn, and as many more as follow from it.</summary>
    async Task Go()
    {
        isBusy = true;
        blockPanel.Object.SetActive(true);
        try
        {
            // something may still wait from the last time
            var roll = Hunt.IsOwed ? await Meet() : Hunt.Roll();
            while (roll != null)
            {
                await Show(roll);
                roll = await Meet();
                if (roll != null || !Hunt.IsAuto) continue;
                // he may look at something else meanwhile, or be on his way home
                await Wait.Until(this.IsInFront, WhileAlive);
                if (Hunt.IsAuto) roll = Hunt.Roll();
            }
        }
        finally
        {
            isBusy = false;
            if (this.Exists())
            {
                blockPanel.Object.SetActive(false);
                toggleAutoRoll.on = false;
                UpdateView();
            }
        }
    }

    Task Pause(float seconds) => Wait.Until(() => hurries, seconds / Hunt.Speed, WhileAlive);

    async Task Show(EggRoll roll)
    {
        hurries = false;
        // what it costs is gone, what it brings is still to be found
        ShowCards();
        for (var i = 0; i < dices.Count; i++)
        {
            dices[i].Object.SetActive(false);
            if (i >= roll.Faces.Length) continue;
            (dices[i].clip, dices[i].speed) = ($"dice_{roll.Faces[i]}", Hunt.Speed);
            dices[i].Object.SetActive(true);
        }
        if (roll.Faces.Length > 0)
        {
            SoundManager.Play("egg_die");
            await Pause(rollTime);
        }
        if (roll.Egg.Count > 0)
        {
            SoundManager.Play("egg_hatches");
            egg.speed = Hunt.Speed;
            egg.Play("broken").Forget("The egg");
            await Pause(hatchTime);
            EventManager.Emit(EventName.Resources.UpdateResource);
            await this.ShowPrize(roll.Egg, () => Hunt.IsAuto, toastTime / Hunt.Speed);
        }
        if (roll.Walk is not { } walk) return;
        await Walk(walk);
        if (CheckCanShowToast(walk)) await this.ShowPrize(walk.Rewards, () => Hunt.IsAuto, toastTime / Hunt.Speed);
        else Fly(walk.Rewards, Hunt.GetCurrentNode());
        ShowStones();
    }

    /// <summary>A great find has a window of its own; coins fly to the purse.</summary>
    static bool CheckCanShowToast(EggWalk walk) => walk.Stone.nodeType == EasterEggNodeType.SpecialReward || walk.Rewards.Exists(static reward => reward.resType != ResourceType.MoneyType);

    void Fly(IEnumerable<Reward> rewards, int from)
    {
        foreach (var reward in rewards)
            EventManager.Emit(EventName.Resources.CoinFly, new FlyCoinData(reward.GetResource(), allNodes[from].OnWindow.Centre, PosType.UI, (int)Math.Min(reward.resNumber, 5)));
        SoundManager.Play("egg_found");
        EventManager.Emit(EventName.Resources.UpdateResource);
    }

    async Task Walk(EggWalk walk)
    {
        var start = (int)place;
        var goal = (start + walk.Steps) % allNodes.Count;
        target = goal;
        allNodes[goal].SetHighlight(true);
        arrow.Object.SetActive(true);
        for (var step = 1; step <= walk.Steps; step++)
        {
            var (from, longer) = ((start + step - 1) % allNodes.Count, step == walk.Steps ? 2 : 1);
            await Move("chess_prepare_jump", prepareToJump * longer);
            var hop = Tween.Run(Object, (float)from, from + 1, jump * longer / Hunt.Speed, at => place = at).On(Clock.Unscaled);
            await Move("chess_jump", jump * longer);
            hop.Kill();
            var next = (from + 1) % allNodes.Count;
            place = next;
            SoundManager.Play("egg_hop");
            allNodes[next].OnWalkThrough();
            if (walk.Passed.TryGetValue(next, out var passed)) { Fly(passed, next); allNodes[next].OnClear(); }
            if (next == 0)
            {
                ShowStones();
                SoundManager.Play("egg_round");
                Fly(walk.Round, 0);
                await Pause(roundTime);
            }
        }
        allNodes[goal].SetHighlight(false);
        arrow.Object.SetActive(false);
        target = null;

        async Task Move(string clip, float seconds)
        {
            chess.speed = Hunt.Speed / seconds;
            chess.Play(clip).Forget("A hop");
            await Pause(seconds);
        }
    }

    /// <summary>What waits on the stone where the piece stands. It may lead on, for nothing.</summary>
    async Task<EggRoll?> Meet()
    {
        if (!Hunt.IsOwed) return null;
        if (Hunt.Card == EasterEggEventCardType.None)
        {
            await this.Visit(Hunt.GetNode(Hunt.GetCurrentNode()).nodeType == EasterEggNodeType.LuckyWheel ? Hunt.WheelWindow : Hunt.CardsWindow, Hunt);
            // who left it unplayed finds it again before the next roll
            if (Hunt.IsOwed) toggleAutoRoll.on = false;
            return null;
        }
        SoundManager.Play("egg_event");
        var choice = new EventCardProperty(Hunt, Hunt.Card);
        await this.Visit(Hunt.Window + (Hunt.Card == EasterEggEventCardType.FatedDice ? "_fated_dice" : "_event_card_info"), choice);
        var roll = Hunt.PlayCard(choice.Face);
        if (choice.Card == EasterEggEventCardType.GoldenRoad) Fly([new(Hunt.Price)], Hunt.GetCurrentNode());
        if (Hunt.IsOwed && roll == null) toggleAutoRoll.on = false;
        // one that leads on has already found what lies there
        if (roll == null) ShowStones();
        return roll;
    }

    public override void OnFrame()
    {
        base.OnFrame();
        var (from, part) = ((int)place, place - (int)place);
        var at = Vector2.Lerp(Middle(from), Middle((from + 1) % allNodes.Count), part);
        Stand(chess, at + new Vector2(0, offsetY));
        if (target is { } goal) Stand(arrow, Middle(goal) - new Vector2(0, offsetYArrow - 8 * MathF.Sin((float)Time.UnscaledNow * 6)));

        Vector2 Middle(int stone) => allNodes[stone].Box.Centre;
        // its feet, wherever the layout has put it
        static void Stand(Element thing, Vector2 at) => thing.Object.LocalPosition = at - new Vector2(thing.Box.Centre.X, thing.Box.Bottom);
    }
}

public sealed class EasterEggReskinController : EasterEggController { protected override EasterEggService Hunt => EasterEggService.EasterEggReskin; }
