namespace Lanternhold;

/// <summary>One fish after the other, as fast as he can.</summary>
public sealed class MiniGameFishingController : FishingController
{
    /// <summary>What is seen between two fish, and while one is on the hook.</summary>
    [Field(Required = true)] public Element startFishing = null!;

    /// <summary>He has cast; and something has come out of the water.</summary>
    public Action? Cast { get; set; }
    public Action? Landed { get; set; }

    public override void OnCreate()
    {
        base.OnCreate();
        btnStartFishing.Clicked = () => StartFishing().Forget("A cast");
    }

    public async Task StartFishing()
    {
        if (IsFishing || MiniGameFishingService.GetRandomFish() is not { } fish) return;
        IsFishing = true;
        startFishing.Object.SetActive(false);
        Cast?.Invoke();
        holdCatchFishController.speedCatchFish = MiniGameFishingService.Common.speedCatchFish;
        try
        {
            if (!await Bring(MiniGameFishingService.GetHooked(fish), MiniGameFishingService.Common, () => Land(fish))) UILoader.ShowNotification(MidAutumnLocalizeService.Get("fishing_fail"));
        }
        finally
        {
            IsFishing = false;
            if (this.Exists())
            {
                visuals.Rest();
                startFishing.Object.SetActive(true);
            }
        }
    }

    void Land(InfoFishMiniGameSuccess fish)
    {
        MiniGameFishingService.AddInfoFishSuccess(fish);
        Landed?.Invoke();
        var name = ColorUtils.GetStringWithColor(GetColour(fish.fishRarity), MidAutumnLocalizeService.GetLocalizeNameFish(fish.idFish));
        UILoader.ShowNotificationWithIcon(string.Format(Texts.Get("mini_game_fishing", "des_fish_success"), name, $"{fish.point:0.#}"), MidAutumnLocalizeService.GetSpriteFishIcon(fish.idFish));
    }

    static string GetColour(FishRarity rarity) => rarity switch
    {
        FishRarity.Common or FishRarity.Uncommon => "#A0D140",
        FishRarity.Rare => "#4FD9F3",
        FishRarity.Epic => "#B77DFF",
        FishRarity.Legendary => "#FFB423",
        _ => "#FF4D65",
    };
}

/// <summary>The same reel as by the lakes. Whoever holds the thing in his hand feels how the fish pulls.</summary>
public sealed class HoldCatchMiniGameFishingController : HoldCatchFishingController
{
    protected override void OnAway(bool isNew)
    {
        HapticService.PlayFishMoveHaptic();
        base.OnAway(isNew);
    }
}
