namespace Lanternhold;

/// <summary>Three alike cards beside the path. When the rolls go on by themselves, so do the cards.</summary>
public class ScreenRabitCard : ThreeAlike
{
    const float firstCard = 1, nextCard = 1, prizeTime = 2;

    readonly EasterEggService hunt;

    public ScreenRabitCard() : this(EasterEggService.EasterEgg, "IconRabbitCard") { }
    protected ScreenRabitCard(EasterEggService hunt, string icons) : base(hunt.Cards, $"{icons}/rabbit_card_info_", hunt.Name) => this.hunt = hunt;

    protected override void OnPaid() => hunt.FinishGame();

    protected override void OnFinishAnimation()
    {
        if (hunt.IsAuto) Play().Forget("Cards that turn by themselves");
    }

    async Task Play()
    {
        await Wait.Seconds(firstCard / hunt.Speed, Clock.Unscaled, WhileAlive);
        while (hunt.IsOwed)
        {
            await Wait.Seconds(nextCard / hunt.Speed, Clock.Unscaled, WhileAlive);
            if (hunt.IsAuto && this.IsInFront()) OpenAny();
        }
        await Wait.Until(static () => UILoader.IsCurrentModal(ModalKey.Toast), WhileAlive);
        await Wait.Seconds(prizeTime / hunt.Speed, Clock.Unscaled, WhileAlive);
        if (!hunt.IsAuto || !UILoader.IsCurrentModal(ModalKey.Toast)) return;
        await UILoader.PopModal(ModalKey.Toast);
        await Close();
    }
}

public sealed class ScreenRabbitReskinCard() : ScreenRabitCard(EasterEggService.EasterEggReskin, "IconRabbitReskinCard");
