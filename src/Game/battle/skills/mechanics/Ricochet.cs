namespace Lanternhold;

/// <summary>A skill that goes from one unit to the next, never twice to the same.</summary>
public abstract class ChainMechanic : MechanicBase
{
    static readonly List<Collider> touched = [];

    /// <summary>Targets after which it ends, and how far away the next one may be.</summary>
    [Field] public float bulletCount = 1, bulletRadius = 5;

    protected readonly List<SceneObject> markedList = [];
    protected int count;
    protected RicochetProperty property = new();

    internal override void ModifyProperty(RicochetProperty property) => (this.property, bulletCount) = (property, property.bulletCount);

    /// <summary>The nearest one that it was not at yet.</summary>
    protected SceneObject? Next()
    {
        Physics.OverlapCircle(Object.Position, bulletRadius, (int)Physics.ContactsOf((int)battleComponent.hits), touched);
        foreach (var collider in touched) if (!markedList.Contains(collider.Object)) return collider.Object;
        return null;
    }

    protected void Hit(SceneObject target)
    {
        battleComponent.ShowImpact(Object.Position);
        if (target.GetAbove<Unit>() is { } unit) property.success?.Invoke(unit.uniqueId);
    }

    protected void TellEnd() => battleComponent.defaultConfig.unit?.Observer.Emit(UnitEventName.LastRicochet, Object.Position);

    public void MarkedClear()
    {
        markedList.Clear();
        count = 0;
    }
}

/// <summary>A bullet that bounces from unit to unit. The one on which it begins is hit at once.</summary>
public sealed class RicochetMechanic : ChainMechanic
{
    [Field] public float moveSpeed = 10;

    /// <summary>Goes to whom its owner attacks, instead of whoever is near.</summary>
    [Field] public bool useRangePlayer;

    readonly MoveToTarget mover = new();

    void EndChain()
    {
        TellEnd();
        Object.SetActive(false);
    }

    public override void OnDisable() => MarkedClear();

    protected override void OnExecute()
    {
        count++;
        SceneObject? next = null;
        if (useRangePlayer)
        {
            if (battleComponent.defaultConfig.unit is { } body && BattleManager.GetUnitBattle(body.uniqueId) is { } owner)
            {
                if (owner.GetTargetToAttack() == null)
                {
                    property.stopRicochetAndDoSomthing?.Invoke();
                    return;
                }
                foreach (var target in owner.GetDetectTargetToAttackList(2))
                    if (!markedList.Contains(target.UnitTransform)) next = target.UnitTransform;
                if (markedList.Count > 1) markedList.Clear();
            }
        }
        else
        {
            next = Next();
            if (next != null && markedList.Count == 0)
            {
                markedList.Add(next);
                Hit(next);
                next = Next();
            }
        }
        if (next == null) { EndChain(); return; }
        markedList.Add(next);
        mover.Execute(Object, next, moveSpeed, () => Arrive(next), Fail);
    }

    void Arrive(SceneObject target)
    {
        Hit(target);
        if (!IsActive) return;
        if (bulletCount <= count) EndChain(); else OnExecute();
    }

    void Fail()
    {
        property.fail?.Invoke();
        Object.SetActive(false);
    }
}

/// <summary>Lightning that strikes another unit with each start of the skill object, and hits the last of them.</summary>
public sealed class RicochetLightingMechanic : ChainMechanic
{
    const float Flash = .15f;

    [Field(Required = true)] public BeamView? bolt;

    protected override void OnExecute()
    {
        count++;
        var next = Next();
        bolt!.Enabled = next != null;
        if (next != null)
        {
            markedList.Add(next);
            bolt.End = next.Position;
            if (count < bulletCount) return;
            Hit(next);
        }
        TellEnd();
        MarkedClear();
        // the last bolt is seen too
        PoolService.Despawn(Object, next == null ? 0 : Flash);
    }
}
