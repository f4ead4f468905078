namespace Lanternhold;

/// <summary>A crack in the ground that shoots forward: what it shows and what it hits grow along its length, from where it stands.</summary>
public sealed class CrackLerp : Component
{
    [Field] public float durationConfig = 0.2f;

    /// <summary>Grows to a multiple of its own length; a new call begins anew.</summary>
    public void SetDistance(float distance)
    {
        Tween.KillAll(this);
        var height = Object.LocalScale.Y;
        Tween.Run(this, 1f, distance, durationConfig, length => Object.LocalScale = new Vector2(length, height)).With(Ease.Linear);
    }

    public override void OnDisable()
    {
        Tween.KillAll(this);
        Object.LocalScale = new Vector2(1, Object.LocalScale.Y);
    }
}
