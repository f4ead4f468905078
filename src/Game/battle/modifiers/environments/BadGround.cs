namespace Lanternhold;

/// <summary>Patches of ground in which nobody wants to stand: who is in several of them counts once, until he has left the last.</summary>
/// <param name="isMet">Who can step into them.</param>
public sealed class BadGround(Func<UnitBattleInterface, bool> isMet, Action<UnitBattleInterface>? entered = null, Action<UnitBattleInterface>? left = null)
{
    readonly List<Use> patches = [];

    /// <summary>Once for each patch in which he stands.</summary>
    readonly List<UnitBattleInterface> inside = [];

    public void Open(BattleComponent? patch, float radius, float seconds = 0)
    {
        patch.StartLogic(null, OnTriggerAction: Enter, OnEndTriggerAction: Leave, radius: radius, existTime: seconds);
        patches.Add(new(patch?.Object));
    }

    void Enter(UnitBattleInterface unit)
    {
        if (!isMet(unit)) return;
        var isNew = !inside.Contains(unit);
        inside.Add(unit);
        if (isNew) entered?.Invoke(unit);
    }

    void Leave(UnitBattleInterface unit)
    {
        if (inside.Remove(unit) && !inside.Contains(unit)) left?.Invoke(unit);
    }

    /// <summary>Whoever falls in one of them and gets up there feels it anew.</summary>
    public void Renew(UnitBattleInterface unit) { if (inside.Contains(unit)) entered?.Invoke(unit); }

    public void Hurt(float damage)
    {
        foreach (var unit in inside.Distinct().ToArray()) BattleManager.TakeDamageRaw(damage, unit);
    }

    /// <summary>Everybody inside leaves them.</summary>
    public void Clear()
    {
        foreach (var patch in patches) patch.End();
        patches.Clear();
    }
}
