namespace Lanternhold;

/// <summary>Guests who come in the middle of a boss's fight, and whom nobody else can hurt: they hold his shield, a few steps aside; or they run after him in a row, and into him when something stops him.</summary>
sealed class BossGuests
{
    /// <summary>What ends when it is over, not by the clock.</summary>
    public const float ever = 90;

    /// <summary>They stand so far from him, so close together; a trick that strikes as near as that wakes none of them any more.</summary>
    const float aside = 4.4f, close = .55f, near = .8f, calm = 2.4f;

    /// <summary>So far apart they run, so fast into him; he is so thick, and has so many seconds for each.</summary>
    const float apart = 1.1f, fast = 15, thick = .9f, bump = .16f;

    readonly List<EnemyDataContainer> all = [];
    EffectBase? shield, stands;
    BossMark? there;
    Vector2 place;
    bool isPiling;

    public int Count => all.Count;

    /// <summary>Where those stand who hold his shield, and the rim before their feet.</summary>
    public Vector2? Place => all.Count > 0 ? place : null;
    public Vector2 Below => place - new Vector2(0, close + near);

    public void Shield(UnitBattleInterface whom) => EffectInGameService.AddEffect(shield ??= EffectFactory.Get(EffectID.InvincibleShield2)?.SetDuration(ever, this), whom);
    public void Unshield(UnitBattleInterface? whom) => EffectInGameService.RemoveEffect(shield, whom);

    /// <param name="isAside">They stand together, elsewhere; or behind him.</param>
    public void Call(UnitBattleInterface boss, int number, bool isAside)
    {
        var him = boss.UnitTransform.Position;
        place = isAside ? PlaceNear(him) : him;
        var behind = (him - (BattleManager.mainHero?.UnitTransform.Position ?? default)).Direction() * apart;
        var id = ModeService.GetSpawnDataByWave()?.enemies.FirstOrDefault(static entry => !U.IsBoss(entry.enemyId) && !entry.enemyId.Is(UnitTag.Fly))?.enemyId ?? 0;
        for (var i = 0; i < number && id != 0; i++)
            if (EnemyAbility.Summon(id, boss.Level, place + (isAside ? Exact.Turn(new(close, 0), i * 360f / number) : behind * (i + 1))) is { } guest)
            {
                all.Add(guest);
                Shield(guest);
                EffectInGameService.AddEffect(stands ??= EffectFactory.Get(EffectID.Channeling)?.SetDuration(ever, this), guest);
            }
    }

    /// <summary>
    /// A few steps from him, so that his shield doesn't lie over them, nor over a calm around them, on the side of the hero, but not where that one stands already.
    /// Where statues or fences leave no room there, beside the hero.
    /// </summary>
    static Vector2 PlaceNear(Vector2 him)
    {
        var hero = BattleManager.mainHero?.UnitTransform.Position ?? him;
        return PlacesTrick.FirstWhole([.. PlacesTrick.Around(him, aside, 5, radius: calm).OrderBy(place => Vector2.Distance(place, hero) is > 2.5f and var far ? far : float.MaxValue),
            .. PlacesTrick.Around(hero, aside, 5, radius: calm)], calm) ?? him;
    }

    /// <summary>Shows the hero where to wait for the trick; from then on he only has to leave.</summary>
    public void Point(bool isNow)
    {
        if (isNow == (there != null)) return;
        there?.End();
        there = isNow ? BossMark.LayGoal(place, close + near, ever, BossMark.There) : null;
        // nobody else shows him the way between two tricks
        if (isNow) BossWay.Leads = true;
    }

    public bool IsHeroThere => BossTrick.HasReached(place, close);

    /// <summary>Seconds until he is there.</summary>
    public float Ride => BossMark.Needs(place, close, close);

    public bool AreCovered(BossMark mark) => mark.Covers(place, near);

    /// <summary>One runs after the other, wherever he goes.</summary>
    public void Follow(Vector2 him)
    {
        foreach (var guest in all)
        {
            if (isPiling || BattleManager.IsDie(guest)) continue;
            var way = guest.UnitTransform.Position - him;
            if (way.Length() > apart) guest.Observer.Emit(UnitEventName.Teleport, him + way.Direction() * apart);
            him = guest.UnitTransform.Position;
        }
    }

    /// <summary>He has stopped, and they have not seen it.</summary>
    /// <param name="bumps">What happens where one of them does.</param>
    public async Task RunInto(UnitBattleInterface boss, Action<Vector2> bumps)
    {
        isPiling = true;
        foreach (var guest in all.ToArray())
        {
            while (!BattleManager.IsDie(guest) && !BattleManager.IsDie(boss) && BattleManager.IsNight && boss.UnitTransform.Position - guest.UnitTransform.Position is var way && way.Length() > thick)
            {
                guest.Observer.Emit(UnitEventName.Teleport, guest.UnitTransform.Position + way.Direction() * Math.Min(fast * Time.Delta, way.Length()));
                await Wait.Frames(1, SceneLoadAsync.WhileScene);
            }
            if (BattleManager.IsDie(guest) || BattleManager.IsDie(boss)) continue;
            bumps(guest.UnitTransform.Position);
            PutToBed(guest);
            await SkillClock.Wait(bump);
        }
        isPiling = false;
        all.Clear();
    }

    public void PutToBed() { foreach (var guest in all.ToArray()) PutToBed(guest); }

    void PutToBed(EnemyDataContainer guest)
    {
        if (BattleManager.IsDie(guest)) return;
        Free(guest);
        guest.HealthChange(float.MinValue);
    }

    void Free(EnemyDataContainer guest)
    {
        Unshield(guest);
        EffectInGameService.RemoveEffect(stands, guest);
    }

    /// <summary>Those who are still awake have had enough, and go on with what they came for.</summary>
    public void End()
    {
        foreach (var guest in all) if (!BattleManager.IsDie(guest)) Free(guest);
        all.Clear();
        Point(false);
    }
}
