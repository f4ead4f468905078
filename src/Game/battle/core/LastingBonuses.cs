namespace Lanternhold;

/// <summary>
/// All bonuses that outlast a moment: of cards, research, traits, favors, perks. Whoever gives one says whom it is for, once; README.md shows how.
/// A unit asks for them when its stats are made, however often that is, so nobody else has to know when.
/// </summary>
public static partial class LastingBonuses
{
    static readonly List<LastingBonus> all = [];
    static readonly Listeners battle = new()
    {
        { EventName.GamePlay.FinishDay, () => Turn(night: true) }, { EventName.GamePlay.StartNight, Renew },
        { EventName.GamePlay.FinishNight, () => Turn(night: false) }, { EventName.GamePlay.StartDay, Renew },
    };

    /// <summary>From dusk to dawn. Stronger only then: <c>unit => LastingBonuses.IsNight &amp;&amp; unit is HeroDataContainer</c>.</summary>
    public static bool IsNight { get; private set; }

    static LastingBonuses() => Host.AtEnd(End);

    [After(typeof(BattleManager.Service))]
    internal sealed class Service() : BattleService(Begin, End);

    public static void Begin()
    {
        End();
        battle.Begin(EventGamePlayManager);
        fight.Begin(EventGamePlayManager);
    }

    public static void End()
    {
        battle.End();
        fight.End();
        foreach (var one in all) one.End();
        all.Clear();
        effects.Clear();
        IsNight = false;
    }

    /// <summary>Gives a bonus until its source is removed or the battle ends. A new <see cref="RPGStatModifier.Value"/> counts at once, for all who have it.</summary>
    /// <param name="source">The card, favor or perk; lists of bonuses name it.</param>
    /// <param name="isFor">Asked of every unit that comes, of buildings that grow, and of all at dusk, nightfall, dawn and morning.</param>
    /// <param name="again">Events after which it is asked as well.</param>
    public static void Add(object source, Func<UnitBattleInterface, bool> isFor, RPGStatType stat, RPGStatModifier bonus, params ReadOnlySpan<EventId> again)
    {
        bonus.Source = source;
        Add(new(source, stat, bonus) { IsFor = isFor }, again);
    }

    /// <summary>Gives each unit as much as its own value says, which is asked whenever <paramref name="isFor"/> is.</summary>
    public static void Add(object source, Func<UnitBattleInterface, bool> isFor, RPGStatType stat, RPGStatModType kind, Func<UnitBattleInterface, float> value,
        params ReadOnlySpan<EventId> again) => Add(new(source, stat, null, kind, value) { IsFor = isFor }, again);

    /// <summary>The same for one unit alone: who wears the item of a perk.</summary>
    public static void Add(object source, UnitBattleInterface owner, RPGStatType stat, RPGStatModifier bonus)
    {
        bonus.Source = source;
        Add(new(source, stat, bonus) { Owner = owner }, []);
    }

    /// <inheritdoc cref="Add(object, UnitBattleInterface, RPGStatType, RPGStatModifier)"/>
    public static void Add(object source, UnitBattleInterface owner, RPGStatType stat, RPGStatModType kind, Func<UnitBattleInterface, float> value,
        params ReadOnlySpan<EventId> again) => Add(new(source, stat, null, kind, value) { Owner = owner }, again);

    static void Add(LastingBonus one, ReadOnlySpan<EventId> again)
    {
        all.Add(one);
        one.Begin(again);
    }

    /// <summary>Takes back all that a source gives.</summary>
    public static void Remove(object source)
    {
        RemoveEffects(source);
        var gone = all.FindAll(one => one.Source == source);
        all.RemoveAll(gone.Contains);
        foreach (var one in gone)
        {
            one.End();
            one.TakeAll();
        }
    }

    /// <summary>For those who have just made a unit's stats, or changed what it is.</summary>
    internal static void GiveTo(UnitBattleInterface unit) { for (var i = 0; i < all.Count; i++) all[i].Give(unit); }

    /// <summary>What a stat of a unit will be by night, with all that it has and will get, if it begins with that value.</summary>
    /// <param name="more">Something that it might get besides.</param>
    /// <param name="counts">Asked of each source; without it all count.</param>
    public static float AtNight(UnitBattleInterface unit, RPGStatType type, float value, RPGStatModifier? more = null, Func<object?, bool>? counts = null)
    {
        var (isNight, stat) = (IsNight, new RPGStatModifiable { StatType = type, StatBaseValue = value });
        IsNight = true;
        try
        {
            // what it holds now may be for the day alone, or larger by night
            foreach (var held in unit.Stats?.GetStatModifiers(type) ?? []) if (counts?.Invoke(held.Source) != false && !all.Exists(one => one.Has(held))) stat.AddModifier(held);
            foreach (var one in all) if (counts?.Invoke(one.Source) != false && one.For(unit, type) is { } bonus) stat.AddModifier(bonus);
            if (more != null) stat.AddModifier(more);
            stat.UpdateModifiers();
            return stat.StatValue;
        }
        finally
        {
            stat.ClearModifiers();
            IsNight = isNight;
        }
    }

    static void Turn(bool night)
    {
        IsNight = night;
        Renew();
    }

    static void Renew() { foreach (var unit in Everybody) GiveTo(unit); }

    /// <summary>Who can have bonuses now. Copies of troops do not count as the army, and get none.</summary>
    internal static List<UnitBattleInterface> Everybody =>
    [
        .. BattleManager.buildings, .. BattleManager.allyList, .. BattleManager.scareRowList, .. BattleManager.enemyList,
        .. BattleManager.mainHero is { } hero ? [hero] : (UnitBattleInterface[])[],
    ];
}
