namespace Lanternhold;

/// <summary>Shows another template for a moment, after a delay if wanted.</summary>
public abstract class EffectHelper : Component
{
    /// <summary>Seconds, whatever the game speed.</summary>
    [Field] public float delayBeforeShow;

    /// <summary>Seconds that it is shown; 0 until it goes by itself.</summary>
    [Field] public float duration;

    /// <summary>Turned as this object is.</summary>
    [Field] public bool isRotate;

    protected void Show(Template? prefab, Vector2 position, SceneObject? parent, Animator? victim = null)
    {
        if (prefab == null) return;
        if (delayBeforeShow > 0) ShowLater(prefab, position, parent, victim).Forget($"An effect of {this} failed");
        else ShowNow(prefab, position, parent, victim);
    }

    async Task ShowLater(Template prefab, Vector2 position, SceneObject? parent, Animator? victim)
    {
        await Wait.Seconds(delayBeforeShow, Clock.Unscaled, WhileAlive);
        ShowNow(prefab, position, parent, victim);
    }

    void ShowNow(Template prefab, Vector2 position, SceneObject? parent, Animator? victim)
    {
        if (parent is { IsAlive: false }) return;
        var shown = PoolService.Spawn(prefab, position, isRotate ? Object.Rotation : 0, parent);
        if (victim != null && shown?.Get<EffectView>() is { } seen) (seen.victim, seen.isBlow) = (victim, true);
        if (duration > 0) PoolService.Despawn(shown, duration);
    }
}

/// <summary>What is seen where a skill is cast.</summary>
public sealed class CastHelper : EffectHelper
{
    [Field(Required = true)] public Template? castPrefab;
    public void Show(Vector2 position, SceneObject? parent = null) => Show(castPrefab, position, parent);
}

/// <summary>What is seen where a skill hits.</summary>
public sealed class ImpactHelper : EffectHelper
{
    [Field(Required = true)] public Template? impactPrefab;

    /// <summary>Shown in its place on somebody who is hit, such as an arrow that sticks.</summary>
    [Field] public Template? onVictim;

    public void Show(Vector2 position, Animator? victim = null) => Show(victim != null && onVictim != null ? onVictim : impactPrefab, position, null, victim);
}
