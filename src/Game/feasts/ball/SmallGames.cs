namespace Lanternhold;

/// <summary>Three alike with helpers: whoever has three cards has brought the prize.</summary>
public sealed class ScreenPetCard() : ThreeAlike("Collection/events/lucky_ball/pet_card_config", "IconPetCard/icon_cake_", "pet_card")
{
    protected override void OnPaid() => GachaLuckyBallService.EndGame();
    protected override void OnClosed() => EventManager.Emit(EventName.LuckyBall.SpecialBallMiniGamePopSuccess);
}

/// <summary>It knows one tune.</summary>
public sealed class ScreenSlotMachineEventPet() : ScreenSlotMachine("Collection/events/lucky_ball/slot_machine_event_pet_config", "slot_machine_event_pet", EventName.LuckyBall.SpecialBallMiniGamePopSuccess)
{
    protected override void OnPaid() => GachaLuckyBallService.EndGame();
}

/// <summary>Three knocks at an egg, and somebody is awake. There is no way out before: he has been heard.</summary>
public sealed class ScreenBreakEggEventPet : ModalCommon
{
    const string prizes = "Collection/events/lucky_ball/break_egg_event_pet_config", source = "break_egg_event_pet";
    const int enough = 3;

    [Field(Required = true)] public Figure beatEggAnimator = null!;
    [Field(Required = true)] public Button beatEggBtn = null!;
    [Field(Required = true)] public Text hint = null!;

    int knocks;

    protected override void OnPrepareSet()
    {
        beatEggBtn.Clicked = Knock;
        Hear(EventName.Ui.ToastRewardPopSuccess, shown => { if (shown == this) Close().Forget(source); });
    }

    void Knock()
    {
        if (++knocks < enough)
        {
            SoundManager.Play("egg_knocked");
            beatEggAnimator.Play($"anim_beat_egg_{knocks}").Forget(source);
        }
        else if (knocks == enough) Break().Forget(source);
    }

    async Task Break()
    {
        hint.Object.SetActive(false);
        var all = Assets.Load<LuckyWheelCollection>(prizes)?.dataGroups is [var first, ..] ? first.luckyWheelConfigs : [];
        var index = U.PickIndex(all.Select(static prize => prize.baseRate));
        var won = index < 0 ? [] : RewardsService.RecievedAReward(all[index].GetReward(), PurchaseType.Currency, source, source, isEmitEvent: false);
        GachaLuckyBallService.EndGame();
        SoundManager.Play("egg_opened");
        beatEggAnimator.once = true;
        await beatEggAnimator.Play("anim_break_egg");
        EventManager.Emit(EventName.Resources.UpdateResource);
        if (won.Count > 0) RewardsService.ShowToast(won, this);
        else await Close();
    }

    async Task Close()
    {
        await base.OnPressPop();
        EventManager.Emit(EventName.LuckyBall.SpecialBallMiniGamePopSuccess);
    }

    /// <summary>The way back knocks, too.</summary>
    public override Task OnPressPop()
    {
        Knock();
        return Task.CompletedTask;
    }
}
