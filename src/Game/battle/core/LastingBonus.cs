namespace Lanternhold;

/// <summary>One entry of <see cref="LastingBonuses"/>: one bonus that all share, or one for each unit that is as large as its value says.</summary>
sealed class LastingBonus(object source, RPGStatType stat, RPGStatModifier? shared = null, RPGStatModType kind = default, Func<UnitBattleInterface, float>? value = null)
{
    sealed class Own(LastingBonus from, float value) : RPGStatModifier(from.Kind, value, from.Source)
    {
        public LastingBonus From => from;
    }

    readonly Listeners again = [];

    /// <summary>Whom it is for: some of all, or one alone, who may be a copy of somebody.</summary>
    public Func<UnitBattleInterface, bool>? IsFor { get; init; }
    public UnitBattleInterface? Owner { get; init; }

    public object Source => source;
    RPGStatModType Kind => kind;
    List<UnitBattleInterface> Asked => Owner != null ? [Owner] : LastingBonuses.Everybody;

    public void Begin(ReadOnlySpan<EventId> events)
    {
        foreach (var name in events) again.Add(name, GiveAll);
        again.Begin(EventGamePlayManager);
        GiveAll();
    }

    public void End() => again.End();

    void GiveAll() { foreach (var unit in Asked) Give(unit); }

    /// <summary>Gives it, changes it or takes it back, as its owner wants it now. A mistake of his costs nobody but him.</summary>
    public void Give(UnitBattleInterface unit)
    {
        try
        {
            var had = Find(unit);
            if (IsFor?.Invoke(unit) == false || Owner != null && Owner != unit) BattleManager.RemoveStat(unit, stat, had);
            else if (had == null) BattleManager.BonusStats(unit, stat, shared ?? new Own(this, value!(unit)));
            else if (value != null) had.Value = value(unit);
        }
        catch (Exception cause) { Log.Error($"{source} cannot change {stat} of {unit}", cause); }
    }

    /// <summary>What it adds to a stat of a unit as things are, whether that one has it already or not; none when it is not for that one.</summary>
    public RPGStatModifier? For(UnitBattleInterface unit, RPGStatType type) =>
        BattleManager.OwnStat(unit, stat) != type || IsFor?.Invoke(unit) == false || Owner != null && Owner != unit ? null : shared ?? new Own(this, value!(unit));

    public void TakeAll() { foreach (var unit in Asked) BattleManager.RemoveStat(unit, stat, Find(unit)); }

    /// <summary>The unit itself knows what it has: stats that are made anew have lost it.</summary>
    RPGStatModifier? Find(UnitBattleInterface unit)
    {
        var held = unit.Stats?.GetStatModifiers(BattleManager.OwnStat(unit, stat)) ?? [];
        for (var i = 0; i < held.Count; i++) if (Has(held[i])) return held[i];
        return null;
    }

    /// <summary>It has given that.</summary>
    public bool Has(RPGStatModifier held) => held == shared || held is Own own && own.From == this;
}
