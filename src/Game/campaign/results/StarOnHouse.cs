namespace Lanternhold;

/// <summary>Over the house that holds a star as long as somebody tears it down, and at the edge of the picture towards it from elsewhere.</summary>
public sealed class StarOnHouse : Component
{
    /// <summary>World units above its feet; how fast and how much it throbs.</summary>
    const float above = 2.6f, throbs = 9, swells = .15f;

    Vector2 place;
    Func<bool>? isNeeded;

    public void Show(UnitBattleInterface house, Func<bool> isNeeded)
    {
        (place, this.isNeeded) = (house.UnitTransform.Position + new Vector2(0, above), isNeeded);
        OnLateFrame();
    }

    public override void OnLateFrame()
    {
        if (isNeeded?.Invoke() != true)
        {
            PoolService.Despawn(this);
            return;
        }
        Object.Position = Camera.Sees(place) ? place : BossFace.AtEdge(place);
        Object.LocalScale = new(1 + swells * MathF.Sin(throbs * (float)Time.UnscaledNow));
    }
}
