namespace Lanternhold;

/// <summary>Something shut, and three knocks at it: the prize is the player's with the last one. There is no way out before; the way back knocks, too.</summary>
/// <param name="thing">What it is, as the clips of its figure call it: "anim_beat_egg_1", "anim_break_egg".</param>
public abstract class ThreeKnocks(string prizes, string source, string thing) : FeastGame(source)
{
    const int enough = 3;

    [Field(Required = true)] public Figure animator = null!;
    [Field(Required = true)] public Button knock = null!;
    [Field(Required = true)] public Text hint = null!;
    [Field(Required = true, Names = typeof(Sound))] public string knocked = "", opened = "";

    int knocks;

    protected override void OnPrepareSet()
    {
        base.OnPrepareSet();
        knock.Clicked = Knock;
    }

    void Knock()
    {
        if (++knocks < enough)
        {
            SoundManager.Play(knocked);
            animator.Play($"anim_beat_{thing}_{knocks}").Forget(Source);
        }
        else if (knocks == enough) Break().Forget(Source);
    }

    async Task Break()
    {
        hint.Object.SetActive(false);
        var all = Assets.Load<LuckyWheelCollection>(prizes)?.dataGroups is [var first, ..] ? first.luckyWheelConfigs : [];
        var index = U.PickIndex(all.Select(static prize => prize.baseRate));
        var won = index < 0 ? [] : RewardsService.RecievedAReward(all[index].GetReward(), PurchaseType.Currency, Source, Source, isEmitEvent: false);
        OnPaid();
        SoundManager.Play(opened);
        animator.once = true;
        await animator.Play($"anim_break_{thing}");
        if (won.Count > 0) Show(won);
        else await Close();
    }

    public override Task OnPressPop()
    {
        Knock();
        return Task.CompletedTask;
    }
}
