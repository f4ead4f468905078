namespace Lanternhold;

/// <summary>A bonus that is larger the more often something has happened, up to a cap. After a pause it is gone.</summary>
public sealed class GrowingBonus(RPGStatModifier bonus, float step, float cap, float pause)
{
    ProgressThread? lapse;

    public int Count { get; private set; }
    public bool IsFull => Count * step >= cap;

    public void Grow()
    {
        if (!IsFull) Count++;
        bonus.Value = MathF.Min(Count * step, cap);
        Keep();
    }

    /// <summary>The pause that ends it begins anew.</summary>
    public void Keep()
    {
        if (pause > 0 && Count > 0) lapse = ThreadService.TimerInBattle(lapse, pause, "a bonus that grows").Subscribe(Reset).Start();
    }

    public void Reset()
    {
        lapse?.Dispose();
        Count = 0;
        bonus.Value = 0;
    }
}
