namespace Lanternhold;

/// <summary>One star of a row that the player rates with. A press emits "PickStar" with its place, from 1; who shows the row lights the stars.</summary>
public sealed class StarRating : Button
{
    const float showDuration = .3f, hideDuration = .2f, startScale = .2f;

    [Field(Required = true)] public Element starEnable = null!, starDisable = null!;

    Tween currentAnimation;

    public override void OnCreate()
    {
        base.OnCreate();
        Clicked += () => EventManager.Emit(EventName.PickStar, Object.SiblingIndex + 1);
    }

    /// <summary>Lit or unlit at once.</summary>
    public void SetActive(bool isActive)
    {
        currentAnimation.Kill();
        starEnable.Object.LocalScale = Vector2.One;
        starEnable.Object.SetActive(isActive);
        starDisable.Object.SetActive(!isActive);
    }

    public void ShowWithAnimation()
    {
        SetActive(true);
        starEnable.Object.LocalScale = new(startScale);
        currentAnimation = starEnable.Object.ScaleTo(1, showDuration).With(Ease.OutBack).On(Clock.Unscaled);
    }

    public void HideWithAnimation()
    {
        currentAnimation.Kill();
        starDisable.Object.SetActive(true);
        currentAnimation = starEnable.Object.ScaleTo(0, hideDuration).On(Clock.Unscaled).Then(() => SetActive(false));
    }
}
