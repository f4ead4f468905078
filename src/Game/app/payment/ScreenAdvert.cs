namespace Lanternhold;

/// <summary>Which film is shown, and what it ends in.</summary>
public sealed record AdvertProperty(int film, Action watched, Action? left = null) : IModalProperty;

/// <summary>A film of a few seconds. After it, every way out leads to the reward.</summary>
public sealed class ScreenAdvert : ModalGeneric<AdvertProperty>
{
    const float length = 3;

    [Field(Required = true)] public Text film = null!, joke = null!;
    [Field(Required = true)] public Image picture = null!;
    [Field(Required = true)] public Bar progress = null!;
    [Field(Required = true)] public Button reward = null!;

    double end = double.MaxValue;

    /// <summary>Also for who has just seen the last of his films.</summary>
    bool IsOver => Time.UnscaledNow >= end || AdsService.HasNoAds;

    protected override void OnPrepareSet()
    {
        reward.Clicked = () => OnPressPop().Forget("The end of a film");
        reward.Object.SetActive(false);
    }

    protected override void OnPropertySet()
    {
        (film.text, joke.text) = (Texts.Get("advert", $"film_{Property.film}"), Texts.Get("advert", $"film_{Property.film}_des"));
        picture.picture = $"Graphics/IconFilm/film_{Property.film}";
    }

    protected override void OnFinishAnimation() => end = Time.UnscaledNow + length;

    public override void OnFrame()
    {
        base.OnFrame();
        if (end == double.MaxValue) return;
        var left = IsOver ? 0 : (float)(end - Time.UnscaledNow);
        progress.value = 1 - left / length;
        // what is filmed by hand is never quite still
        picture.Object.LocalRotation = left > 0 ? .05f * MathF.Sin(left * 9) : 0;
        if (!IsOver || reward.Object.ActiveSelf) return;
        progress.Object.SetActive(false);
        reward.Object.SetActive(true);
    }

    public override async Task OnPressPop()
    {
        if (Leaves) return;
        var isOver = IsOver;
        await UILoader.PopModal(Object.Name);
        if (isOver) Property.watched();
        else Property.left?.Invoke();
    }
}
