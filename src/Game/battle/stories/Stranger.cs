namespace Lanternhold;

/// <summary>Somebody with a suitcase. Whoever stops beside him is asked.</summary>
public sealed class Stranger : HeroStop
{
    /// <summary>So far from the sides of the screen, and from what stands at its top and foot, is the sign that tells of him.</summary>
    const float side = 1.1f, top = 2.6f, foot = 3.7f, above = 2;

    /// <summary>Seconds for which he still waves.</summary>
    const float going = 1.2f;

    [Field(Required = true)] public Animator animator = null!;

    /// <summary>Above his head, or at the edge of the screen when he is out of sight.</summary>
    [Field(Required = true)] public SceneObject sign = null!;

    public override void OnStart() => Greet().Forget("The stranger's greeting");

    async Task Greet()
    {
        await Wait.Until(static () => UILoader.IsNoModalShowed() && !BattleDay.IsTelling, WhileActive);
        await Wait.Seconds(.8f, Clock.Unscaled, WhileActive);
        // what the morning has to tell is read first
        await Wait.Until(static () => UILoader.IsNoModalShowed() && !Places.Has(Floats.Notice), WhileActive);
        SoundManager.PlaySoundGamePlay("stranger_comes");
        UILoader.ShowNotification("story", "stranger_comes");
        animator.Restart("Cheer");
    }

    protected override bool IsMeant(Vector2 press) => base.IsMeant(press) || IsNear(press, sign.Position);

    protected override void OnStop()
    {
        if (StoryService.CurrentStoryPrepare != null) UILoader.ShowModal(ModalKey.PickStory).Forget("The stranger's offer");
    }

    public override void OnLateFrame()
    {
        var place = Object.Position + new Vector2(0, above + .08f * MathF.Sin((float)Time.UnscaledNow * 4));
        sign.Position = Vector2.Clamp(place, Camera.Min + new Vector2(side, foot), Camera.Max - new Vector2(side, top));
    }

    /// <summary>He has dealt, or night is falling.</summary>
    public void Leave(bool isDone)
    {
        SoundManager.PlaySoundGamePlay(isDone ? "stranger_deals" : "stranger_goes");
        if (!isDone) UILoader.ShowNotification("story", "stranger_goes");
        Enabled = false;
        sign.SetActive(false);
        Go().Forget("The stranger's way");
    }

    async Task Go()
    {
        await Wait.Seconds(going, Clock.Unscaled, WhileAlive);
        PoolService.Spawn("GamePlay/Effect/effect_spawn", Object.Position);
        Object.Destroy();
    }
}
