namespace Lanternhold;

/// <summary>Covers the change from one scene to the next.</summary>
public sealed class ScreenLoading : Group
{
    const float usualTime = 2.2f;

    [Field(Required = true)] public Bar slider = null!;
    [Field(Required = true)] public Text text = null!, tip = null!;
    /// <summary>The land of the map that the player is on.</summary>
    [Field(Required = true)] public Figure place = null!;
    /// <summary>Rides along with the bar.</summary>
    [Field(Required = true)] public Figure rider = null!;

    public ScreenLoading() => (stretch, blocks) = (0, true);

    /// <summary>Makes one that lives as long as the game, and hands it to whoever changes scenes.</summary>
    public static void Register()
    {
        var layer = new SceneObject("loading");
        layer.Add<Canvas>().order = 90;
        Scenes.Keep(layer);
        if (Assets.Load<Template>("Screen/loading")?.Create(layer, active: false).Get<ScreenLoading>() is { } loading)
            SceneLoadAsync.LoadingScreen = new(loading.Show, loading.Hide);
        SceneLoadAsync.ShortCover = new(static _ => Curtain.Close(), static _ => Curtain.Open());
    }

    void Show(bool isFade)
    {
        slider.value = 0;
        place.rig = $"view-{WorldMapService.MapId(WorldMapService.stagePlaying)}";
        rider.rig = ItemService.GetHero();
        // while the curtain closes
        if (Rigs.Get(place.rig) is { } land) Screen.Prepare([.. land.Drawings], Screen.Scale).Forget();
        tip.text = Tips.Next();
        Change(true, isFade);
    }

    void Hide(bool isFade)
    {
        slider.value = 1;
        Change(false, isFade);
    }

    void Change(bool shown, bool isFade)
    {
        if (isFade) Curtain.Change(() => Object.SetActive(shown));
        else Object.SetActive(shown);
    }

    public override void OnFrame()
    {
        // it never quite arrives before the scene does
        slider.value += (1 - slider.value) * Time.UnscaledDelta / usualTime * 2;
        rider.Object.LocalPosition = new((slider.value - .5f) * (slider.width - 100), 0);
        text.text = ScreenSplash.StatusOf(slider.value);
    }
}
