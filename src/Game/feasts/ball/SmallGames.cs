namespace Lanternhold;

/// <summary>Three alike with helpers: whoever has three cards has brought the prize.</summary>
public sealed class ScreenPetCard() : ThreeAlike("Collection/events/lucky_ball/pet_card_config", "IconPetCard/icon_cake_", "pet_card")
{
    protected override void OnPaid() => GachaLuckyBallService.EndGame();
    protected override void OnClosed() => EventManager.Emit(EventName.LuckyBall.SpecialBallMiniGamePopSuccess);
}

/// <summary>It knows one tune.</summary>
public sealed class ScreenSlotMachineEventPet() : ScreenSlotMachine("Collection/events/lucky_ball/slot_machine_event_pet_config", "slot_machine_event_pet")
{
    protected override void OnPaid() => GachaLuckyBallService.EndGame();
    protected override void OnClosed() => EventManager.Emit(EventName.LuckyBall.SpecialBallMiniGamePopSuccess);
}

/// <summary>Three knocks at an egg, and somebody is awake: he has been heard.</summary>
public sealed class ScreenBreakEggEventPet() : ThreeKnocks("Collection/events/lucky_ball/break_egg_event_pet_config", "break_egg_event_pet", "egg")
{
    protected override void OnPaid() => GachaLuckyBallService.EndGame();
    protected override void OnClosed() => EventManager.Emit(EventName.LuckyBall.SpecialBallMiniGamePopSuccess);
}
