namespace Lanternhold;

/// <summary>One fish after the other, as fast as he can.</summary>
public sealed class MiniGameFishingController : FishingController
{
    /// <summary>Seconds for which it is said what was landed; and for which a fish waits for him, after the first one.</summary>
    const float seen = 1.8f, glance = .3f;

    /// <summary>What is seen between two fish, and who was landed last.</summary>
    [Field(Required = true)] public Element startFishing = null!, caught = null!;
    [Field(Required = true)] public Image caughtIcon = null!;
    [Field(Required = true)] public Text caughtWords = null!;

    double caughtUntil;

    /// <summary>He has cast; and something has come out of the water.</summary>
    public Action? Cast { get; set; }
    public Action? Landed { get; set; }

    protected override bool CastsAnywhere => true;

    public override void OnCreate()
    {
        base.OnCreate();
        btnStartFishing.Clicked = () => StartFishing().Forget("A cast");
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (caught.IsActive && (Time.Now > caughtUntil || holdCatchFishController.IsActive)) caught.Object.SetActive(false);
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
            var isCaught = await Bring(MiniGameFishingService.GetHooked(fish), MiniGameFishingService.Common, () => Land(fish));
            // he knows how it goes
            holdCatchFishController.patience = glance;
            if (!isCaught && this.Exists()) Say(MidAutumnLocalizeService.Get("fishing_fail"), fish, isGone: true);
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
        Say(Texts.Get("mini_game_fishing", "des_fish_success", name, $"{fish.point:0.#}"), fish, isGone: false);
    }

    /// <summary>Below the water, where nothing else is looked at.</summary>
    void Say(string words, InfoFishMiniGameSuccess fish, bool isGone)
    {
        (caughtWords.text, caughtIcon.picture, caughtIcon.faded, caughtUntil) = (words, MidAutumnLocalizeService.GetSpriteFishIcon(fish.idFish), isGone, Time.Now + seen);
        caught.Object.SetActive(true);
        caught.Object.Swell(1.1f, .3f);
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
