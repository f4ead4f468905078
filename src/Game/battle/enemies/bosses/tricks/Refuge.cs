namespace Lanternhold;

/// <summary>
/// Where a boss sends the hero, or where he is worth more beside one who sees stars, he always gets: guests make room there and on his way, and see stars themselves, and none of them hurts him until he has come.
/// From then on nobody does. Who rides out of what a boss is about to strike gets through them as well.
/// </summary>
sealed class Refuge
{
    /// <summary>So far from its middle a place is free, or so far outside of a larger one; and so far from his way.</summary>
    const float room = 3, around = .8f;

    /// <summary>How fast guests are pushed out of there, and seconds for which they see stars: whoever comes back sees them again.</summary>
    const float shoves = 9, dazes = .5f;

    /// <summary>Those at the rim are pushed no farther: they still belong to it.</summary>
    const float rim = .1f;

    readonly Listeners hero;
    EffectBase? stars;
    UnitBattleInterface? boss;

    /// <summary>Where the hero was a step ago, and whether he has left it.</summary>
    Vector2 before;
    bool isRiding;

    public Refuge() => hero = new() { { UnitEventName.PreTakeDamage, hit => hit.isIgnoreAttack |= Next is { } place && Spares(place, hit.GetAttacker()) || hit.GetAttacker() != boss && BossMark.Shown.Exists(static mark => mark is { IsAwaiting: true, IsTurning: true }) } };

    /// <summary>Which of those on the ground are for the hero himself, and not for what he leads there.</summary>
    static bool IsFor(BossMark mark) => !mark.IsCrowded && (mark.Safe > 0 || mark is { IsGoal: true, IsHint: false, IsHidden: false });

    static float Inside(BossMark mark) => mark.Safe > 0 ? mark.Safe : mark.Radius + BossMark.Beside;

    /// <summary>Guests so near to its middle make room.</summary>
    public static float Clear(BossMark mark) => Math.Max(room, Inside(mark) + around);

    static BossMark? Next => BossMark.Nearest(IsFor);

    /// <summary>He has come to one.</summary>
    public static bool HasHero => Next is { } place && BossTrick.HasReached(place.Place, Inside(place));

    /// <summary>In a storm nobody but the boss can reach him; elsewhere he has to be on his way.</summary>
    bool Spares(BossMark place, UnitBattleInterface? by) => BossTrick.HasReached(place.Place, Inside(place)) || by != boss && (place.Safe > 0 || isRiding);

    public void Begin(UnitBattleInterface by)
    {
        boss = by;
        if (BattleManager.mainHero is { } rider) hero.Begin(rider.Observer);
    }

    public void End() => hero.End();

    /// <param name="watch">They lie in bed there, and stay.</param>
    public void MakeRoom(Onlookers watch)
    {
        var (from, stride) = (BossTrick.HeroPlace, BossTrick.HeroPlace - before);
        (isRiding, before) = (stride != default, from);
        if (Next is not { } next)
        {
            if (isRiding && BossMark.IsUnder(from))
                foreach (var guest in BattleManager.enemyList)
                    if (!Stays(guest, watch) && guest.UnitTransform.Position.AwayFrom(from, from + stride.Direction() * room) < around) PushAside(guest, from, stride.Direction());
            return;
        }
        var places = BossMark.Shown.FindAll(IsFor);
        // away from all of them: nobody is pushed from one into the other
        var middle = places.Aggregate(Vector2.Zero, static (sum, mark) => sum + mark.Place) / places.Count;
        var way = (next.Place - from).Direction();
        foreach (var guest in BattleManager.enemyList)
        {
            if (Stays(guest, watch)) continue;
            var place = guest.UnitTransform.Position;
            var inside = float.MinValue;
            foreach (var mark in places) inside = Math.Max(inside, Clear(mark) - Vector2.Distance(mark.Place, place));
            if (inside <= 0 && place.AwayFrom(from, next.Place) >= around) continue;
            if (!EffectInGameService.HasEffect(guest, EffectID.Stun)) EffectInGameService.AddEffect((stars ??= EffectFactory.Get(EffectID.Stun))?.SetDuration(dazes, this), guest);
            if (inside is > 0 and < rim) continue;
            if (inside > 0) Push(guest, (place - middle).Direction() * shoves * Time.Delta); else PushAside(guest, from, way);
        }
    }

    bool Stays(EnemyDataContainer guest, Onlookers watch) => guest == boss || guest.IsWanted || watch.Has(guest) || BattleManager.IsBoss(guest) || BattleManager.IsDie(guest);

    static void PushAside(EnemyDataContainer guest, Vector2 from, Vector2 way)
    {
        var aside = new Vector2(-way.Y, way.X);
        Push(guest, (Vector2.Dot(guest.UnitTransform.Position - from, aside) < 0 ? -aside : aside) * shoves * Time.Delta);
    }

    /// <summary>So far, unless something stands there.</summary>
    public static void Push(UnitBattleInterface one, Vector2 way)
    {
        var place = one.UnitTransform.Position;
        if (PathGrid.Current?.IsClear(place, place + way) != false) one.Observer.Emit(UnitEventName.Teleport, place + way);
    }
}
