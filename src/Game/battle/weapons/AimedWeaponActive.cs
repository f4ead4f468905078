namespace Lanternhold;

/// <summary>
/// A skill that goes where the player drags it. A press sends it at the boss whom its wielder fights, or else where it strikes the most, or the way he rides;
/// so do copies of him, who never aim.
/// </summary>
public abstract class AimedWeaponActive : ActiveWeaponBase
{
    readonly IndicatorActive indicator = new();
    Vector2 drag, riding = Vector2.UnitX;

    /// <summary>Fewer than these do not draw it away from a boss.</summary>
    const int crowd = 3;

    /// <summary>Where it is thought of at the moment.</summary>
    Vector2? tried;

    /// <summary>What is shown while the player drags, and how large; nothing for a skill that stays with its wielder.</summary>
    protected abstract (IndicatorActiveType Shape, float Size)? Mark { get; }

    protected override void Hear(Listeners own)
    {
        if (Mark is not { } mark) return;
        own.Add(UnitEventName.ActiveSkillHoldDrag, place => drag = place);
        own.Add(UnitEventName.Joystick, way => { if (way != Vector2.Zero) riding = way.Direction(); });
        indicator.SetData(unit, mark.Shape, mark.Size);
    }

    protected override void OnRemove() => indicator.RemoveEvent();

    /// <summary>Where the player wants it, if he says so.</summary>
    protected Vector2? Aim => tried ?? (drag == Vector2.Zero || drag == GameConstant.NULL_VECTOR ? null : drag);

    /// <summary>Which way it goes from its wielder.</summary>
    protected Vector2 Way
    {
        get
        {
            var way = ((Aim ?? Meant) - unit.UnitTransform.Position)?.Direction() ?? riding;
            return way == Vector2.Zero ? riding : way;
        }
    }

    /// <summary>So far from its wielder that way.</summary>
    protected StruckPlace Ahead(float length, float near) => new(unit.UnitTransform.Position, unit.UnitTransform.Position + Way * length, near);

    /// <summary>In the middle of those whom he means; nobody is there, around him.</summary>
    protected Vector2 Among => Aim ?? Meant ?? unit.UnitTransform.Position;

    /// <summary>Where an area goes: around its wielder, but to whom he means when nobody would be in it.</summary>
    protected Vector2 Middle(float radius)
    {
        var own = unit.UnitTransform.Position;
        return Aim ?? (Meant is { } place && Vector2.Distance(place, own) > radius ? place : own);
    }

    /// <summary>Of two that are alike, the one whom he fights already, or who is nearer.</summary>
    Vector2? Meant
    {
        get
        {
            var (own, prey) = (unit.UnitTransform.Position, unit.GetTargetToAttack());
            return (prey != null && BattleManager.IsBoss(prey) ? prey : BattleManager.enemyList.Where(one => Reaches(one))
                .OrderBy(one => one == prey ? 0 : Vector2.DistanceSquared(one.UnitTransform.Position, own))
                .MaxBy(one => CountAt(one.UnitTransform.Position) + (BattleManager.IsBoss(one) ? crowd : 0)) ?? prey)?.UnitTransform.Position;
        }
    }

    /// <summary>How many it would strike, aimed there.</summary>
    int CountAt(Vector2 place)
    {
        tried = place;
        var many = Struck.Count;
        tried = null;
        return many;
    }
}
