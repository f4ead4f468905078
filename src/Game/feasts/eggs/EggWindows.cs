namespace Lanternhold;

/// <summary>A card that was drawn on a board, and how far the player wants to go if it asks for that.</summary>
public sealed record EventCardProperty(EasterEggService Hunt, EasterEggEventCardType Card) : IModalProperty { public int Face { get; set; } }

/// <summary>Tells what a card does before it does it. When the rolls go on by themselves, so does it.</summary>
public class ScreenEasterEggEventCardInfo : ModalGeneric<EventCardProperty>
{
    [Field(Required = true)] public Text title = null!, description = null!;
    [Field(Required = true)] public Image cardIcon = null!;

    const float readTime = 1;

    protected override void OnPropertySet()
    {
        var (hunt, card) = (Property.Hunt, Property.Card);
        var key = card.ToString().ToLowerInvariant();
        title.text = Texts.Get(hunt.Name, $"{key}_title");
        description.text = Texts.Get("easter_egg", $"{key}_des", $"<color=#43A926>{hunt.GetEventCardDataConfig(card)}</color>");
        cardIcon.picture = hunt.GetPicture(card);
    }

    protected override async void OnFinishAnimation()
    {
        try
        {
            await Wait.Seconds(readTime, Clock.Unscaled, WhileAlive);
            if (Property is { Hunt.IsAuto: true }) await OnPressPop();
        }
        catch (OperationCanceledException) { }
    }
}

public sealed class ScreenEasterEggReskinEventCardInfo : ScreenEasterEggEventCardInfo;

/// <summary>The player says how far he goes. When the rolls go on by themselves, it is as far as a die can.</summary>
public class ScreenEasterEggFatedDice : ModalGeneric<EventCardProperty>
{
    [Field(Required = true)] public List<Toggle> diceButtonList = [];
    [Field(Required = true)] public Button confirmButton = null!;

    const float patience = 3, seen = .5f;

    int Chosen => diceButtonList.FindIndex(static side => side.on) + 1;

    protected override void OnPrepareSet()
    {
        foreach (var side in diceButtonList) side.Changed = on => { if (on) foreach (var other in diceButtonList) if (other != side) other.on = false; };
        confirmButton.Clicked = () => OnConfirm().Forget("How far");
    }

    protected override void OnPropertySet()
    {
        if (Property.Hunt.IsAuto) Choose().Forget("How far");
    }

    async Task Choose()
    {
        await Wait.Seconds(patience / Property.Hunt.Speed, Clock.Unscaled, WhileAlive);
        if (Chosen > 0) return;
        diceButtonList[^1].on = true;
        await Wait.Seconds(seen, Clock.Unscaled, WhileAlive);
        await OnConfirm();
    }

    async Task OnConfirm()
    {
        if (Chosen == 0) { UILoader.ShowNotification("easter_egg", "please_select_a_dice"); return; }
        if (Leaves) return;
        Property.Face = Chosen;
        await OnPressPop();
    }
}

public sealed class ScreenEasterEggReskinFatedDice : ScreenEasterEggFatedDice;

/// <summary>The wheel beside the path turns once. The way back turns it, too, and a press while it turns ends the wait.</summary>
public class ScreenWheelEasterEgg : ModalCommon
{
    [Field(Required = true)] public Wheel wheel = null!;
    [Field(Required = true)] public Button spinBtn = null!, chances = null!;
    [Field(Required = true)] public Element wheelLight = null!;
    [Field(Required = true)] public Text title = null!;

    const float prizeTime = 2;

    bool turns;

    protected virtual EasterEggService Hunt => EasterEggService.EasterEgg;

    protected override void OnPrepareSet()
    {
        wheel.Load([.. Hunt.Prizes.Select(prize => prize.GetReward())]);
        wheel.spinTime /= Hunt.Speed;
        wheelLight.Object.SetActive(false);
        spinBtn.Clicked = Spin;
        chances.Clicked = () => UILoader.ShowModal(ModalKey.Chances, new ChancesProperty(title.text, [.. Hunt.Prizes.Select(prize => (prize.GetReward(), MathF.Floor(prize.baseRate)))])).Forget("The chances of the wheel");
    }

    protected override void OnFinishAnimation()
    {
        if (Hunt.IsAuto) Spin();
    }

    void Spin()
    {
        if (turns) { wheel.Hurry(); return; }
        if (Hunt.Spin() is not var (index, won)) { base.OnPressPop().Forget("The wheel"); return; }
        turns = true;
        spinBtn.Object.SetActive(false);
        wheelLight.Object.SetActive(true);
        Show(index, won).Forget("The prize of the wheel");
    }

    async Task Show(int index, List<Reward> won)
    {
        await wheel.TurnTo(index);
        await this.ShowPrize(won, () => Hunt.IsAuto, prizeTime / Hunt.Speed);
        await base.OnPressPop();
    }

    public override Task OnPressPop()
    {
        Spin();
        return Task.CompletedTask;
    }
}

public sealed class ScreenWheelEasterEggReskin : ScreenWheelEasterEgg { protected override EasterEggService Hunt => EasterEggService.EasterEggReskin; }

/// <summary>What the template names the wheel of this window.</summary>
public sealed class EasterEggWheel : Wheel;

public sealed record FeastHelpProperty(EasterEggService Hunt) : IModalProperty;

/// <summary>The rules of the hunt, with its true chances.</summary>
public sealed class ScreenFeastHelp : ModalGeneric<FeastHelpProperty>
{
    [Field(Required = true)] public Text egg = null!, special = null!, luck = null!;

    protected override void OnPropertySet()
    {
        var hunt = Property.Hunt;
        egg.text = Say("help_egg", 100 * hunt.SpecialFaceRate);
        special.text = Say("help_special", 100 * hunt.SpecialRewardRate * (1 - hunt.SpecialFaceRate));
        luck.text = Say("help_luck", hunt.TriggerBonusNumber);

        static string Say(string key, float number) => Texts.Get("easter_egg", key, U.FormatStat(number));
    }
}
