namespace Lanternhold;

/// <summary>
/// The second time a boss's own people run aside to watch his trick. They stand in gold, with a face and their number: whatever of it the hero leads there finds all of them.
/// Who only gets away has answered it as well.
/// </summary>
sealed class Onlookers
{
    /// <summary>So wide is their place, so far from the hero, or the boss, it lies, and from so far around they come.</summary>
    public const float Wide = 2, Away = 5.5f;
    const float around = 8;
    const int sides = 12;

    /// <summary>So many they are at least and at most: if too few are there, others come along.</summary>
    const int few = 5, many = 12;
    const int newcomer = 11001;

    /// <summary>Nobody has to come along for it.</summary>
    public static bool AreThere(Vector2 from) => BossTrick.Guests.Count(guest => Vector2.Distance(guest.UnitTransform.Position, from) < around) >= few;

    /// <summary>How fast they run, and seconds for which they forget what they came for, again and again.</summary>
    const float fast = 11, gapes = .5f;

    /// <summary>Nobody stands on another: each has his place in a spiral, in degrees from one to the next, and so much of the gold is full of them.</summary>
    const float turn = 137.5f, full = .8f;

    static readonly Tint gold = Tint.Parse("#FFE04A");

    readonly List<EnemyDataContainer> all = [];
    EffectBase? gape;
    Vector2 middle;

    /// <summary>Where they stand.</summary>
    public BossMark? Place { get; private set; }

    /// <param name="isCalm">The hero himself may go there: then they are in bed, and he is safe.</param>
    /// <param name="suits">Of all places around him they take one that does, and where he does not stand already; where there is none they don't come.</param>
    /// <param name="far">They stand so far from there.</param>
    public void Gather(UnitBattleInterface boss, bool isCalm, Func<Vector2, bool>? suits, Vector2 from, float far)
    {
        if (PlacesTrick.Around(from, far, sides, apart: .3f, radius: Wide).Where(place => !BossTrick.HasComeTo(place, Wide) && suits?.Invoke(place) != false).Cast<Vector2?>().FirstOrDefault() is not { } place) return;
        middle = place;
        Place = BossMark.LayGoal(place, Wide, BossGuests.ever, "GamePlay/VFX/VFX_ability/boss_onlookers", safe: isCalm ? Wide : 0);
        all.AddRange(BossTrick.Guests.Where(guest => Vector2.Distance(guest.UnitTransform.Position, from) < around
                // whom a gate keeps out it keeps out
                && FenceLine.Before(guest.UnitTransform.Position, place) == null)
            .OrderBy(guest => Vector2.Distance(guest.UnitTransform.Position, place)).Take(many));
        while (all.Count < few && EnemyAbility.Summon(newcomer, boss.Level, place) is { } guest) all.Add(guest);
        foreach (var guest in all) LeaveToBoss(guest, boss);
        Place?.Object.GetBelow<PictureView>()?.Picture = Portrait.Of($"unit-{all.CountBy(static guest => guest.UnitId).MaxBy(static kind => kind.Value).Key}", "main=red");
    }

    /// <summary>Towers, soldiers and perks do nothing to him as long as he watches, and even the hero does not put him to bed: so many as were promised are met.</summary>
    void LeaveToBoss(EnemyDataContainer guest, UnitBattleInterface boss) => new Listeners
    {
        { UnitEventName.PreTakeDamage, hit => hit.isIgnoreAttack |= all.Contains(guest) && hit.GetAttacker() is { } by && by != boss && (by != BattleManager.mainHero || hit.attackType == AttackType.Perk) },
        { UnitEventName.OnTakeDamage, hit => { if (Place != null && all.Contains(guest) && hit.GetAttacker() != boss) hit.finalDamage = Math.Min(hit.finalDamage, guest.CurrentHealth / 2); } },
    }.Begin(guest.Observer);

    /// <summary>They come running, and stay. When all of them sleep nobody watches any more; but where the hero himself was sent it stays calm, and what was promised there holds.</summary>
    /// <param name="worth">What is read of so many.</param>
    public void Watch(Func<int, string> worth)
    {
        for (var i = 0; i < all.Count; i++)
        {
            if (BattleManager.IsDie(all[i])) continue;
            var spot = middle + Exact.Turn(new(full * Wide * MathF.Sqrt((i + .5f) / all.Count), 0), i * turn);
            var from = all[i].UnitTransform.Position;
            all[i].Observer.Emit(UnitEventName.Teleport, from + (spot - from).UpTo(fast * Time.Delta));
            if (Place != null) all[i].Unit.Get<Animator>()?.Shine(gold);
            if (!EffectInGameService.HasEffect(all[i], EffectID.Channeling)) EffectInGameService.AddEffect((gape ??= EffectFactory.Get(EffectID.Channeling))?.SetDuration(gapes, this), all[i]);
        }
        var awake = all.Count(static guest => !BattleManager.IsDie(guest));
        if (awake == 0 && Place is { Safe: 0, IsPromised: false }) PutOut();
        Place?.Object.GetBelow<WordsView>()?.text = awake > 0 || Place.Safe > 0 || Place.IsPromised ? worth(awake) : "";
    }

    public bool Has(EnemyDataContainer guest) => all.Contains(guest);

    /// <summary>Where all of them are found, since something touches them.</summary>
    public BossMark? Below(BossMark mark) => Place is { Safe: 0 } heap && mark.Covers(heap.Place, heap.Radius) ? heap : null;

    /// <summary>Nothing finds them any more, and they only watch.</summary>
    public void PutOut()
    {
        Place?.End();
        Place = null;
    }

    public void End()
    {
        PutOut();
        all.Clear();
    }
}
