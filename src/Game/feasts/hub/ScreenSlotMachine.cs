namespace Lanternhold;

/// <summary>
/// A slot machine that a feast gives away: one pull, one prize, and there is no way out before it. The prize is the player's with the pull;
/// the reel, which the template may give, only shows it. It is like "slot_machine".
/// </summary>
public abstract class ScreenSlotMachine(string prizes, string source) : FeastGame(source)
{
    [Field(Required = true)] public SlotReel reel = null!;
    [Field(Required = true)] public Figure machine = null!;
    [Field(Required = true)] public Button spinBtn = null!;
    /// <summary>What is heard while the reel turns, and when it stops.</summary>
    [Field(Names = typeof(Sound))] public string stops = "reel_stops";

    LuckyWheelSubConfig[] Prizes => Assets.Load<LuckyWheelCollection>(prizes)?.dataGroups is [var first, ..] ? first.luckyWheelConfigs : [];

    protected override void OnPrepareSet()
    {
        base.OnPrepareSet();
        reel.Load([.. Prizes.Select(prize => prize.GetReward())]);
        spinBtn.Clicked = () => Pull().Forget(Source);
    }

    async Task Pull()
    {
        if (!spinBtn.Object.ActiveSelf) return;
        spinBtn.Object.SetActive(false);
        var index = U.PickIndex(Prizes.Select(prize => prize.baseRate));
        var won = index < 0 ? [] : RewardsService.RecievedAReward(Prizes[index].GetReward(), PurchaseType.Currency, Source, Source, isEmitEvent: false);
        // an empty one must not wait to be played for ever
        OnPaid();
        if (index < 0) { await Close(); return; }
        machine.Play("pull").Forget(Source);
        machine.clip = "spin";
        await reel.TurnTo(index);
        machine.clip = "idle";
        SoundManager.Play(stops);
        await machine.Play("won");
        Show(won);
    }

    /// <summary>The way back pulls the lever.</summary>
    public override Task OnPressPop() => Pull();
}
