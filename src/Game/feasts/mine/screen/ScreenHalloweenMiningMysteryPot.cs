namespace Lanternhold;

/// <summary>An odd pot that can be cracked again and again, each time for more pickaxes.</summary>
public sealed class ScreenHalloweenMiningMysteryPot : ModalCommon
{
    [Field(Required = true)] public Figure pot = null!;
    [Field(Required = true)] public Element rates = null!;
    [Field(Required = true)] public Button buttonOpenPot = null!;

    bool isCracking;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource);
        var chances = HalloweenMysteryPotService.GetChances();
        rates.Fill<ChanceView, (Reward Reward, float Chance)>("Prefabs/chance_view", chances, (view, thing) => view.SetData(thing.Reward, thing.Chance));
        buttonOpenPot.Clicked = () => Crack().Forget("The odd pot");
        UpdateView();
    }

    protected override void UpdateView() => buttonOpenPot.ShowPrice(HalloweenMysteryPotService.ResourceOpenMysteryPot(), "main=orange");

    async Task Crack()
    {
        if (isCracking || HalloweenMysteryPotService.Open() is not { } rewards) return;
        isCracking = true;
        await pot.Play("myster_pot_break", mark => { if (mark == "Open") RewardsService.ShowToast(rewards, this); });
        isCracking = false;
    }
}
