namespace Lanternhold;

/// <summary>Makes an effect by its id; who made it keeps it, and may put it on any number of units.</summary>
public sealed class EffectFactory : FactoryGeneric<EnumBase.EffectID, EffectBase>;

/// <summary>
/// A status effect. Set its numbers, then put it on units with <see cref="EffectInGameService.AddEffect"/>.
/// New numbers also count, from their next use, where it runs already.
/// </summary>
public abstract class EffectBase : DataWithOption<EnumBase.EffectID>, ISource
{
    public readonly EnumBase.EffectGroupID groupId;

    /// <summary>Put on a unit that has it, it is renewed there instead of ignored.</summary>
    internal bool isStack;

    protected EffectConfig config = new();
    protected object? source;
    protected string prefabKey = "";

    /// <summary>Who caused it, when that is a unit.</summary>
    public UnitBattleInterface? sourceUnit { get; private set; }

    protected EffectBase(EnumBase.EffectID id, EnumBase.EffectGroupID group)
    {
        (type, groupId) = (id, group);
        SetEffectSkinPath(null, false);
    }

    // ---- numbers

    public EffectBase SetData(RPGStatType statType, RPGStatModType statModType, float value, float duration, object? source = null, float intervalDOT = 1,
        Action<UnitBattleInterface>? afterAddEffect = null, Action<UnitBattleInterface>? afterRemoveEffect = null, string? effectSkinPath = null) =>
        Set(new()
        {
            statType = statType, statModType = statModType, value = value, duration = duration, intervalDOT = intervalDOT,
            afterAddEffect = afterAddEffect, afterRemoveEffect = afterRemoveEffect,
        }, source, effectSkinPath);

    /// <summary>For effects whose value is no stat's: the damage of a burn, what a shield holds.</summary>
    public EffectBase SetValue(float value, float duration, object? source = null, float intervalDOT = 1,
        Action<UnitBattleInterface>? afterAddEffect = null, Action<UnitBattleInterface>? afterRemoveEffect = null, string? effectSkinPath = null) =>
        SetData(RPGStatType.None, RPGStatModType.BaseAdd, value, duration, source, intervalDOT, afterAddEffect, afterRemoveEffect, effectSkinPath);

    /// <summary>For effects that pile up: each further time on a unit adds a stack and begins the time anew.</summary>
    public EffectBase SetDataStack(RPGStatType statType, RPGStatModType statModType, float value, float duration, object? source = null, int stackMax = 1,
        int currentStack = 1, float intervalExecute = 1, string? effectSkinPath = null) =>
        SetData(new() { statType = statType, statModType = statModType, value = value, duration = duration }, source, stackMax, currentStack, intervalExecute, effectSkinPath);

    /// <summary>The same with numbers that the caller keeps.</summary>
    public EffectBase SetData(EffectConfig effectConfig, object? source, int stackMax, int currentStack = 1, float intervalExecute = 1, string? effectSkinPath = null)
    {
        isStack = true;
        (effectConfig.stackMax, effectConfig.currentStack, effectConfig.intervalExecute) = (stackMax, currentStack, intervalExecute);
        return Set(effectConfig, source, effectSkinPath);
    }

    /// <summary>For effects that only last.</summary>
    public EffectBase SetDuration(float duration, object? source = null, string? effectSkinPath = null) => Set(new() { duration = duration }, source, effectSkinPath);

    EffectBase Set(EffectConfig numbers, object? from, string? skin)
    {
        (config, source) = (numbers, from);
        if (from is UnitBattleInterface unit) sourceUnit = unit;
        SetEffectSkinPath(skin, false);
        OnAfterInit();
        return this;
    }

    /// <summary>Another picture than that of its kind.</summary>
    public void SetEffectSkinPath(string? effectSkinPath, bool forceSet) =>
        prefabKey = forceSet || !string.IsNullOrEmpty(effectSkinPath) ? effectSkinPath ?? "" : $"GamePlay/Effect/effect_{type.ToString().ToLowerInvariant()}";

    public object? GetSource() => source;
    public EffectConfig GetEffectConfig() => config;

    // ---- on a unit

    internal void Execute(EffectBaseDelivery on, Action? finishDuration)
    {
        if (BattleManager.IsDie(on.unit)) return;
        on.finished = finishDuration;
        if (on.isRunning)
        {
            if (OnAgain(on)) RunTime(on);
            return;
        }
        on.isRunning = true;
        RunTime(on);
        OnExecute(on);
    }

    /// <summary>Its whole time on a unit, which may have changed since it last began there.</summary>
    void RunTime(EffectBaseDelivery on)
    {
        if (config.duration == 0) return;
        if (on.end == null) on.end = EffectTimer.Once(config.duration, () => FinishDuration(on));
        else on.end.Restart(config.duration);
    }

    void FinishDuration(EffectBaseDelivery on)
    {
        on.finished?.Invoke();
        on.unit.Observer.Emit(UnitEventName.RemoveEffect, this);
    }

    internal void Remove(UnitBattleInterface unit, EffectBaseDelivery? on)
    {
        if (on != null)
        {
            on.end?.Dispose();
            on.tick?.Dispose();
            on.heard?.End();
            on.vfx.End();
        }
        var felt = on is { isRunning: true };
        if (felt) on!.isRunning = false;
        OnRemove(unit, felt ? on : null);
    }

    /// <summary>It begins on a unit.</summary>
    protected virtual void OnExecute(EffectBaseDelivery on) { }

    /// <summary>It came again to a unit that has it. False keeps its time as it was.</summary>
    protected virtual bool OnAgain(EffectBaseDelivery on) => true;

    /// <summary>It has left a unit, which may never have felt it: then there is no <paramref name="on"/>.</summary>
    protected virtual void OnRemove(UnitBattleInterface unit, EffectBaseDelivery? on) { }

    /// <summary>It has new numbers.</summary>
    protected virtual void OnAfterInit() { }

    /// <summary>How it stands on a unit; empty when that one does not have it.</summary>
    public EffectBaseDelivery GetEffectDelivery(UnitBattleInterface unit) => unit.Unit.Effects?.Find(this) ?? new(this, unit);

    /// <summary>Its time on a unit, to begin it anew; null when it has none there.</summary>
    public EffectTimer? GetProgressThread(UnitBattleInterface unit) => unit.Unit.Effects?.Find(this)?.end;

    /// <summary>Calls <see cref="OnTrigger"/> at each such hit of the unit.</summary>
    protected void ListenTo(EffectBaseDelivery on, Event<TakeDamageBaseDelivery> name) =>
        (on.heard = new() { { name, hit => { if (on.isRunning) OnTrigger(on, hit); } } }).Begin(on.unit.Observer);

    protected virtual void OnTrigger(EffectBaseDelivery on, TakeDamageBaseDelivery hit) { }

    /// <summary>Calls <see cref="OnTick"/> at each interval, as long as the unit's body is there.</summary>
    protected void Tick(EffectBaseDelivery on, float interval) => on.tick = EffectTimer.Each(interval, () =>
    {
        if (on.unit.Unit is { IsActive: true }) OnTick(on); else on.tick!.Dispose();
    });

    protected virtual void OnTick(EffectBaseDelivery on) { }

    /// <summary>On a boss one looks for what he is about to do, and for nothing that only makes him a little slower or weaker.</summary>
    static readonly EffectID[] small = [EffectID.Slow, EffectID.Poison, EffectID.PoisonUnique, EffectID.Burning, EffectID.BurningDOT];

    /// <summary>Shows its picture on the unit for as long as it lasts there.</summary>
    protected void Show(EffectBaseDelivery on, UnitView place)
    {
        on.vfx.End();
        if (Array.IndexOf(small, type) >= 0 && BattleManager.IsBoss(on.unit)) return;
        on.vfx = new(on.unit.ShowEffect(prefabKey, place));
    }

    // ---- in the list of effects

    public string GetIconPath() => $"Graphics/IconEffects/icon_effect_{(int)type}";

    /// <summary>With who or what caused it, where that has a name.</summary>
    public string GetLocalizeName()
    {
        var name = Texts.Get("effect", $"effect_{(int)type}");
        return source is ISource from ? Texts.Get("effect", "from", name, from.GetLocalizeName()) : name;
    }

    public string GetLocalizeDes() => Texts.Get("effect", $"effect_{(int)type}_des");
    public SourceType SourceType => SourceType.Effect;
    public int Rarity => 0;
}
