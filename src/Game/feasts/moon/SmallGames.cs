namespace Lanternhold;

/// <summary>Small games that hang on hooks. Who has won one has a currency in his purse, which goes in the step that pays the prize: a game that was cut short waits.</summary>
public static class MoonGames
{
    static readonly Dictionary<MoneyType, string> dictMiniGameKey = new()
    {
        [MoneyType.MidAutumnMiniGameSlotMachine] = "screen_slot_machine_mid_autumn",
        [MoneyType.MidAutumnMiniGameBreakPot] = "screen_break_pot_mid_autumn",
        [MoneyType.MidAutumnMiniGameMysteryBox] = "screen_mini_game_mystery_box",
    };

    public static bool IsSpecialFish(Reward reward) => reward.resType == ResourceType.MoneyType && dictMiniGameKey.ContainsKey((MoneyType)reward.resId);

    /// <summary>The window of the next game that the player still has to play; nothing when there is none.</summary>
    public static string? Waiting => dictMiniGameKey.FirstOrDefault(static game => MoneyService.GetMoney(game.Key).number >= 1).Value;

    /// <summary>Called in the step that hands over the prize of a game.</summary>
    public static void End(MoneyType game) { if (MoneyService.GetMoney(game).number >= 1) MoneyService.SubOne(game, 1, "mid_autumn_go_fishing", "game"); }
}

public sealed class ScreenSlotMachineMidAutumn() : ScreenSlotMachine("Collection/events/mid_autumn/slot_machine_mid_autumn/slot_machine_mid_autumn_config", "slot_machine_mid_autumn")
{
    protected override void OnPaid() => MoonGames.End(MoneyType.MidAutumnMiniGameSlotMachine);
}

/// <summary>Three knocks, and the pot gives up.</summary>
public sealed class ScreenBreakPotMidAutumn() : ThreeKnocks("Collection/events/mid_autumn/break_pot/break_pot_mid_autumn_config", "break_pot_mid_autumn", "pot")
{
    protected override void OnPaid() => MoonGames.End(MoneyType.MidAutumnMiniGameBreakPot);
}

[Content("Collection/events/mid_autumn/mystery_box/mini_game_mystery_box_config")]
public sealed class MysteryBoxCollection { public MysteryBoxConfig[] dataGroups = []; }

public sealed class MysteryBoxConfig
{
    public int id;
    public Reward reward = new();
    public float weight;
}

/// <summary>Boxes show what may be in them, shut, and get mixed up. The player picks one, and there is no way out before: none of them is empty.</summary>
public sealed class ScreenMiniGameMysteryBox() : FeastGame("mid_autumn_mystery_box")
{
    [Field(Required = true)] public List<MysteryBox> listBoxes = [];

    bool isReady;

    static MysteryBoxConfig[] Things => Assets.Load<MysteryBoxCollection>()?.dataGroups ?? [];

    protected override void OnPrepareSet()
    {
        base.OnPrepareSet();
        var shown = Things.Select(static thing => thing.reward).ToList();
        Rng.Game.Shuffle(shown);
        for (var i = 0; i < listBoxes.Count; i++)
        {
            var box = listBoxes[i];
            if (i < shown.Count) box.SetData(shown[i]);
            box.claimButton.Clicked = () => Pick(box).Forget(Source);
        }
        Mix().Forget(Source);
    }

    async Task Mix()
    {
        foreach (var box in listBoxes) box.Open();
        await Wait.Seconds(2, Clock.Unscaled, WhileAlive);
        await Task.WhenAll(listBoxes.Select(static box => box.Close()));
        SoundManager.Play("boxes_shuffled");
        var places = listBoxes.ConvertAll(static box => (box.x, box.y));
        for (var turn = 0; turn < 4; turn++)
        {
            Rng.Game.Shuffle(places);
            for (var i = 0; i < listBoxes.Count; i++) listBoxes[i].Slide(places[i].x, places[i].y, .24f);
            await Wait.Seconds(.26, Clock.Unscaled, WhileAlive);
        }
        foreach (var box in listBoxes) box.animator.clip = "idle";
        isReady = true;
    }

    async Task Pick(MysteryBox box)
    {
        if (!isReady) return;
        isReady = false;
        var index = U.PickIndex(Things.Select(static thing => thing.weight));
        MoonGames.End(MoneyType.MidAutumnMiniGameMysteryBox);
        if (index < 0) { await Close(); return; }
        var won = RewardsService.RecievedAReward(Things[index].reward.GetCopy(), PurchaseType.Free, Source, Source, isEmitEvent: false);
        box.SetData(Things[index].reward);
        box.Open();
        await Wait.Seconds(1, Clock.Unscaled, WhileAlive);
        Show(won);
    }

    /// <summary>The way back takes the first.</summary>
    public override Task OnPressPop() => Pick(listBoxes[0]);
}

/// <summary>An odd box. The template is "Prefabs/odd_box".</summary>
public sealed class MysteryBox : Group
{
    [Field(Required = true)] public Figure animator = null!;
    [Field(Required = true)] public IconView iconView = null!;
    [Field(Required = true)] public Button claimButton = null!;

    public void SetData(Reward reward) => iconView.SetData(reward.GetResource(), removeIfNumberEqualOne: false);

    public void Open()
    {
        animator.once = true;
        animator.Play("open_box").Forget("A box opens");
        iconView.Object.SetActive(true);
        iconView.Object.Swell(.2f, .35f);
    }

    public async Task Close()
    {
        iconView.Object.SetActive(false);
        await animator.Play("close_box");
        (animator.once, animator.clip) = (false, "suffer_box");
    }

    public void Slide(float toX, float toY, float seconds)
    {
        var (fromX, fromY) = (x, y);
        Tween.Run(this, 0f, 1f, seconds, part => (x, y) = (float.Lerp(fromX, toX, part), float.Lerp(fromY, toY, part))).On(Clock.Unscaled);
    }
}
