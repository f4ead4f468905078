namespace Lanternhold;

/// <summary>Guests who come in the middle of a boss's fight: each holds his shield by a thread, a few steps aside, until he has been struck a few times; or they run after him in a row, and into him when something stops him.</summary>
sealed class BossGuests
{
    /// <summary>What ends when it is over, not by the clock.</summary>
    public const float ever = 90;

    /// <summary>They stand so far from him, around a place of their own.</summary>
    const float aside = 5.4f, around = 1.5f, room = 2.4f;

    /// <summary>Who holds a shield is so much larger: all eyes are on him.</summary>
    const float larger = .6f;

    /// <summary>Which part of his health each blow costs one of them, however hard it is, and seconds until the next one counts: many hands are faster, strong ones are not.</summary>
    const float nudge = .2f, rests = .6f;

    /// <summary>So far apart they run, so fast into him; he is so thick, and has so many seconds for each.</summary>
    const float apart = 1.1f, fast = 15, thick = .9f, bump = .16f;

    readonly List<EnemyDataContainer> all = [];
    readonly List<EffectView> arrows = [];
    EffectBase? stands;
    Vector2 place;
    bool isPiling;

    /// <summary>Somebody has put all of them to bed.</summary>
    public bool AreAsleep => all.Count > 0 && all.TrueForAll(BattleManager.IsDie);

    /// <summary>Where those stand who hold his shield.</summary>
    public Vector2? Place => all.Count > 0 ? place : null;

    public bool Has(UnitBattleInterface one) => all.Exists(guest => guest == one);

    /// <param name="isAside">They stand together, elsewhere, and he waits for them; or they run behind him.</param>
    public void Call(UnitBattleInterface boss, int id, int number, bool isAside)
    {
        var him = boss.UnitTransform.Position;
        place = isAside ? PlaceNear(him) : him;
        var behind = isAside ? default : Behind(him, apart * number) * apart;
        stands ??= EffectFactory.Get(EffectID.Channeling)?.SetDuration(ever, this);
        for (var i = 0; i < number; i++)
            if (EnemyAbility.Summon(id, boss.Level, place + (isAside ? Exact.Turn(new(around, 0), 45 + i * 360f / number) : behind * (i + 1))) is { } guest)
            {
                all.Add(guest);
                Doze(guest, boss);
                if (isAside) Point(guest, boss);
                EffectInGameService.AddEffect(stands, guest);
                if (isAside) BattleManager.BonusStats(guest, RPGStatType.ScaleUnit, new(RPGStatModType.BaseAdd, larger, this));
            }
        if (isAside && all.Count > 0) EffectInGameService.AddEffect(stands, boss);
    }

    /// <summary>Away from the hero, or as nearly so as there is open ground for all of them.</summary>
    static Vector2 Behind(Vector2 him, float far)
    {
        var away = (him - (BattleManager.mainHero?.UnitTransform.Position ?? default)).Direction();
        return Enumerable.Range(0, 12).Select(turn => Exact.Turn(away, turn * 30)).OrderByDescending(way => Vector2.Dot(way, away)).Where(way => PlacesTrick.IsOpen(him, him + way * far)).FirstOrDefault(away);
    }

    /// <summary>
    /// A few steps from him, so that his shield doesn't lie over them, on the side of the hero, but not where that one stands already. Where statues or fences leave no room there, beside the hero.
    /// </summary>
    static Vector2 PlaceNear(Vector2 him)
    {
        var hero = BattleManager.mainHero?.UnitTransform.Position ?? him;
        return PlacesTrick.FirstWhole([.. PlacesTrick.Around(him, aside, 5, radius: room).OrderBy(place => Vector2.Distance(place, hero) is > 2.5f and var far ? far : float.MaxValue),
            .. PlacesTrick.Around(hero, aside, 5, radius: room)], room) ?? him;
    }

    void Doze(EnemyDataContainer guest, UnitBattleInterface boss)
    {
        var next = 0d;
        new Listeners
        {
            {
                UnitEventName.OnTakeDamage, hit =>
                {
                    // on whom she sits, or whom he stamps, is in bed
                    if (all.Contains(guest) && hit.GetAttacker() != boss) (next, hit.finalDamage) = Time.Now < next ? (next, 0) : (Time.Now + rests, guest.MaxHealth * nudge);
                }
            },
        }.Begin(guest.Observer);
    }

    /// <summary>He is to be struck: the hero aims at him, an arrow hangs over him, and his thread shows what he holds.</summary>
    void Point(EnemyDataContainer guest, UnitBattleInterface boss)
    {
        guest.IsWanted = true;
        if (PoolService.Spawn<EffectView>("GamePlay/VFX/VFX_ability/boss_holder", guest.UnitTransform.Position) is not { } arrow) return;
        arrow.victim = guest.Unit.Get<Animator>();
        arrow.Get<BossThread>()?.Tie(boss, guest);
        arrows.Add(arrow);
        new Listeners { { UnitEventName.Die, () => Forget(arrow) } }.Begin(guest.Observer);
    }

    /// <summary>Their arrows go while something else is asked for.</summary>
    public void Show(bool areWanted) { foreach (var arrow in arrows) arrow.Clear = areWanted ? 1 : 0; }

    void Forget(EffectView arrow) { if (arrows.Remove(arrow)) PoolService.Despawn(arrow); }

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

    /// <summary>Seconds after which one whom a rock holds up falls over that.</summary>
    const float trips = .8f;

    /// <summary>He has stopped, and they have not seen it.</summary>
    /// <param name="bumps">What happens where one of them does.</param>
    public async Task RunInto(UnitBattleInterface boss, Action<Vector2> bumps)
    {
        isPiling = true;
        foreach (var guest in all.ToArray())
        {
            var late = SkillClock.Now + trips;
            while (SkillClock.Now < late && !BattleManager.IsDie(guest) && !BattleManager.IsDie(boss) && BattleManager.IsNight && boss.UnitTransform.Position - guest.UnitTransform.Position is var way && way.Length() > thick)
            {
                guest.Observer.Emit(UnitEventName.Teleport, guest.UnitTransform.Position + way.UpTo(fast * Time.Delta));
                await Wait.Frames(1, SceneLoadAsync.WhileScene);
            }
            if (BattleManager.IsDie(guest) || BattleManager.IsDie(boss)) continue;
            bumps(guest.UnitTransform.Position);
            guest.HealthChange(float.MinValue);
            await SkillClock.Wait(bump);
        }
        isPiling = false;
        all.Clear();
    }

    /// <summary>Those who are still awake have had enough, and go on with what they came for, as he does.</summary>
    public void End(UnitBattleInterface? boss)
    {
        foreach (var guest in all)
        {
            guest.IsWanted = false;
            if (!BattleManager.IsDie(guest)) EffectInGameService.RemoveEffect(stands, guest);
        }
        if (stands != null && !BattleManager.IsDie(boss)) EffectInGameService.RemoveEffect(stands, boss);
        foreach (var arrow in arrows.ToArray()) Forget(arrow);
        all.Clear();
    }
}
