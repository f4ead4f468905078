namespace Lanternhold;

/// <summary>
/// A skill that goes where the player drags it. A press sends it where it meets most of those whom its wielder strikes first, or the way he rides;
/// so do copies of him, who never aim.
/// </summary>
public abstract class AimedWeaponActive : ActiveWeaponBase
{
    readonly IndicatorActive indicator = new();
    Vector2 drag, riding = Vector2.UnitX;

    /// <summary>A boss is worth so many guests.</summary>
    const int crowd = 4;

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
            var way = (Among - unit.UnitTransform.Position).Direction();
            return way == Vector2.Zero ? riding : way;
        }
    }

    /// <summary>So far from its wielder that way.</summary>
    protected StruckPlace Ahead(float length, float near) => new(unit.UnitTransform.Position, unit.UnitTransform.Position + Way * length, near);

    /// <summary>In the middle of those whom he means; of places that are alike, at the one whom he fights already, or the nearest.</summary>
    protected Vector2 Among
    {
        get
        {
            if (Aim is { } aim) return aim;
            var (own, prey, meant) = (unit.UnitTransform.Position, unit.GetTargetToAttack()?.UnitTransform.Position, Meant);
            if (meant.Count == 0) return prey ?? own;
            return meant.Select(static one => one.UnitTransform.Position).OrderBy(place => place == prey ? -1 : Vector2.DistanceSquared(place, own)).Append(own).MaxBy(place => Worth(place, meant));
        }
    }

    /// <summary>How many of them it would strike, aimed there.</summary>
    int Worth(Vector2 place, List<EnemyDataContainer> meant)
    {
        tried = place;
        var struck = Struck;
        tried = null;
        return meant.Sum(one => !struck.Has(one.UnitTransform.Position, StruckPlace.Girth(one)) ? 0 : BattleManager.IsBoss(one) ? crowd : 1);
    }
}
