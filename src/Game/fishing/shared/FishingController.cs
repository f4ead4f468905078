namespace Lanternhold;

/// <summary>
/// Somebody fishes: he casts, something bites, and he brings it in or not. One thumb or one key does all of it, and anywhere will do: the eyes are on the fish.
/// </summary>
public abstract class FishingController : Group
{
    [Field(Required = true)] public HoldCatchFishingController holdCatchFishController = null!;
    [Field(Required = true)] public VisualFishingController visuals = null!;
    [Field(Required = true)] public Button btnStartFishing = null!;

    bool hasLetGo, mayCast;

    /// <summary>Something is on the hook, or soon will be.</summary>
    public bool IsFishing { get; protected set; }

    public override void OnCreate()
    {
        base.OnCreate();
        Touch.Wants = _ => IsFishing || CastsAnywhere;
        Touch.Down = _ =>
        {
            // the finger that has brought one in does not throw again by being lifted
            mayCast = !IsFishing;
            if (!Aims()) holdCatchFishController.Hold(true);
        };
        Touch.Up = _ => holdCatchFishController.Hold(false);
        Touch.Click = _ => { if (mayCast && !IsFishing) btnStartFishing.Press(); };
        Input.Happened += OnKey;
    }

    public override void OnDestroy()
    {
        Input.Happened -= OnKey;
        base.OnDestroy();
    }

    /// <summary>A press on the water throws, too: where a cast costs nothing.</summary>
    protected virtual bool CastsAnywhere => false;

    /// <summary>A press that is not meant for the fish: says whether it was used up.</summary>
    protected virtual bool Aims() => false;

    public override void OnFrame()
    {
        base.OnFrame();
        if (IsFishing && holdCatchFishController.IsActive) visuals.Follow(holdCatchFishController.Part);
    }

    /// <summary>The space bar does what is to be done next, however short it is pressed.</summary>
    void OnKey(InputEvent e)
    {
        if (e is { Kind: InputKind.KeyDown, Key: Key.Space } && IsActive && UILoader.TopModal == Object.GetAbove<Window>() && !UILoader.IsInTransition && !Aims() && !IsFishing) btnStartFishing.Press();
    }

    /// <summary>From the throw until the fish is on the jetty or away; says which. It is the player's, by <paramref name="land"/>, before it is seen.</summary>
    protected async Task<bool> Bring(Hooked fish, FishingRules rules, Action land)
    {
        hasLetGo = false;
        await visuals.Cast(fish.Id);
        holdCatchFishController.Object.SetActive(true);
        var isCaught = !hasLetGo && await holdCatchFishController.Reel(fish, rules);
        holdCatchFishController.Object.SetActive(false);
        if (isCaught) land();
        await (isCaught ? visuals.Land(fish.Rarity) : visuals.Lose());
        return isCaught;
    }

    /// <summary>Whatever is on the hook gets away.</summary>
    public void LetGo()
    {
        hasLetGo = true;
        holdCatchFishController.LetGo();
    }
}
