namespace Lanternhold;

/// <summary>A mosquito that hums around somebody until it hears whom to sting.</summary>
public sealed class MosquitoMove : Component
{
    /// <summary>So near it has arrived.</summary>
    const float tolerance = .3f;

    /// <summary>Units a second.</summary>
    [Field] public float speed = 6;

    SceneObject root = null!;
    float range;
    Vector2 stop;
    UnitBattleInterface? prey;
    Action<UnitBattleInterface>? onAttack;

    public void SetRoot(SceneObject root, float range, Action<UnitBattleInterface> onAttack)
    {
        (this.root, this.range, this.onAttack, prey) = (root, range, onAttack, null);
        Stray();
    }

    /// <summary>One at a time: whom it is after, it stings first.</summary>
    public void SetTarget(UnitBattleInterface target) => prey ??= target;

    public override void OnFrame()
    {
        if (onAttack == null || !root.Exists()) return;
        if (prey != null && BattleManager.IsDie(prey)) prey = null;
        var goal = prey?.UnitTransform.Position ?? stop;
        var (way, step) = (goal - Object.Position, speed * Time.Delta);
        Object.Position += way.Length() > step ? way.Direction() * step : way;
        if (MathF.Abs(way.X) > tolerance) Object.LocalScale = new(way.X < 0 ? -1 : 1, 1);
        if (way.Length() > tolerance) return;
        if (prey is { } stung)
        {
            prey = null;
            onAttack(stung);
        }
        Stray();
    }

    void Stray() => stop = root.Position + range * Rng.Game.InDisc();

    public override void OnDisable() => (prey, onAttack) = (null, null);
}
