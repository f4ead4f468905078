namespace Lanternhold;

/// <summary>The round chest and the small ones beside it.</summary>
public sealed class ScreenLuckySpinEventPet : ModalCommon { [Field(Required = true)] public LuckySpinEventPetRewardsView rewardsView = null!; }

/// <summary>The chest that is turned. Its last field is purple.</summary>
public sealed class EventPetLuckySpinEventPet : Wheel;

public sealed class LuckySpinEventPetRewardsView : Group
{
    const string source = "lucky_spin_event_pet";

    [Field(Required = true)] public EventPetLuckySpinEventPet wheel = null!;
    [Field(Required = true)] public Element wheelLight = null!, luckySpinChestRewardViewList = null!;
    [Field(Required = true)] public Text textEnoughSpin = null!, textCountLimit = null!, textCurrentRequireValue = null!;
    [Field(Required = true)] public Bar imageRequiredFill = null!;
    [Field(Required = true)] public Button spinBtn = null!, spin10Btn = null!, chances = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        new Listeners { { EventName.Resources.UpdateResource, UpdateView } }.Begin(EventManager, WhileAlive);
        spinBtn.Clicked = () => Spin(1);
        spin10Btn.Clicked = () => Spin(LuckySpinEventPetService.Many);
        chances.Clicked = static () => UILoader.ShowModal(ModalKey.Chances, new ChancesProperty(Texts.Get("lucky_ball", "chances"), [.. LuckySpinEventPetService.Prizes.Select(static prize => (prize.rewards[0], prize.baseRate))])).Forget(source);
        UpdateView();
    }

    void UpdateView()
    {
        if (!wheel.Turns) wheel.Load([.. LuckySpinEventPetService.Prizes.Select(static prize => prize.rewards[0])]);
        wheelLight.Object.SetActive(wheel.Turns);
        textEnoughSpin.text = Texts.Get("lucky_ball", "premium_wheel_guarantee", LuckySpinEventPetService.TurnsToSpecial);
        textCountLimit.text = LuckySpinEventPetService.SpecialsLeft is > 0 and var left ? Texts.Get("lucky_ball", "premium_wheel_left", left) : "";
        foreach (var (button, count) in new[] { (spinBtn, 1), (spin10Btn, LuckySpinEventPetService.Many) })
            button.colours = !MoneyService.IsEnoughMoney(LuckySpinEventPetService.GetPrice(count)) ? "main=grey" : count == 1 ? "main=blue" : "main=orange";
        ShowChests();
    }

    void ShowChests()
    {
        var (chests, turns) = (LuckySpinEventPetService.Chests, LuckySpinEventPetService.Turns);
        textCurrentRequireValue.text = $"{turns}";
        var opened = chests.Count(chest => chest.rewardRequired <= turns);
        var before = opened == 0 ? 0 : chests[opened - 1].rewardRequired;
        // each chest is as far from the next one, however many turns lie between
        imageRequiredFill.value = (opened + (opened == chests.Length ? 0 : (float)(turns - before) / (chests[opened].rewardRequired - before))) / Math.Max(1, chests.Length);
        luckySpinChestRewardViewList.Fill<LuckySpinChestRewardViewItem, LuckySpinChestRewardConfig>("Prefabs/spin_chest", chests, static (view, chest) => view.SetData(chest));
    }

    void Spin(int count)
    {
        if (wheel.Turns) { wheel.Hurry(); return; }
        if (FeastShow.IsOver(GameEvent.EventType.LuckyBall)) return;
        var chips = (int)MoneyService.GetMoney(MoneyType.LuckySpinGachaChip).number;
        if (chips < count) { UILoader.ShowNotification("lucky_ball", "lucky_spin_not_enough_chip", count - chips); return; }
        if (LuckySpinEventPetService.Spin(count) is var (index, won)) Show(index, won).Forget("The prize of the wheel");
    }

    async Task Show(int index, IReadOnlyList<Reward> won)
    {
        wheelLight.Object.SetActive(true);
        await wheel.TurnTo(index);
        RewardsService.ShowToast(won, this);
    }
}

/// <summary>A small chest: closed, ready, empty. The template is "Prefabs/spin_chest".</summary>
public sealed class LuckySpinChestRewardViewItem : Button
{
    [Field(Required = true)] public Element ableToClaimContainer = null!, claimedContainer = null!, rewards = null!;
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text textRequire = null!;

    public void SetData(LuckySpinChestRewardConfig chest)
    {
        var (isClaimed, isOpen) = (LuckySpinEventPetService.IsClaimed(chest), LuckySpinEventPetService.CanClaim(chest));
        ableToClaimContainer.Object.SetActive(isOpen);
        claimedContainer.Object.SetActive(isClaimed);
        drawing.opacity = isClaimed ? .6f : 1;
        textRequire.text = $"{chest.rewardRequired}";
        // what is in it can be seen, but only the chest is pressed
        for (var i = 0; i < rewards.Object.Children.Count; i++)
        {
            var thing = rewards.Object.Children[i].Get<Image>()!;
            thing.Object.SetActive(i < chest.rewards.Length);
            if (i < chest.rewards.Length) thing.picture = chest.rewards[i].GetResource().ResourceKey;
        }
        Clicked = () =>
        {
            if (isOpen) LuckySpinEventPetService.ClaimAll();
            else UILoader.ShowNotification(isClaimed ? Texts.Get("common", "claimed") : Texts.Get("lucky_ball", "after_spins", chest.rewardRequired));
        };
    }
}
