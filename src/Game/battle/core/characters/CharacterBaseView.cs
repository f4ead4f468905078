namespace Lanternhold;

/// <summary>What is seen of a unit beside its figure.</summary>
public abstract class ICharacterView : Component
{
    public UnitBattleInterface unit = null!;

    public void SetUnit(UnitBattleInterface unit)
    {
        this.unit = unit;
        OnInit();
    }

    public void RemoveUnit() => OnRemove();
    public abstract void OnInit();
    public abstract void OnRemove();
}

/// <summary>From where it speaks, and its health bar.</summary>
public class CharacterBaseView : ICharacterView
{
    [Field] public SceneObject? chattingPoint;
    [Field] public HealthBar? hpBar;

    Listeners? heard, battle;

    public override void OnInit()
    {
        unit.View.BindingView(UnitView.ChattingPoint, chattingPoint);
        if (hpBar != null) hpBar.above = Get<Animator>();
        (heard ??= new() { { UnitEventName.Die, OnDie }, { UnitEventName.HealthChange, HealthChange }, { UnitEventName.TakeDamageSuccess, Struck } }).Begin(unit.Observer);
        (battle ??= new() { { EventName.GamePlay.FinishNight, FinishNight } }).Begin(EventGamePlayManager);
    }

    public override void OnRemove()
    {
        heard?.End();
        battle?.End();
    }

    public override void OnDisable() { if (hpBar != null) hpBar.value = 1; }

    void HealthChange(float part)
    {
        if (hpBar == null) return;
        // a day heals, and its signs are to be read; whoever is well has it again at dusk
        hpBar.Enabled = part > 0 && (part >= 1 || !NightAndDayManager.IsPeace);
        if (part <= 0) return;
        if (part < hpBar.value) hpBar.above?.Flash();
        hpBar.value = part;
        OnHealthChange();
    }

    /// <summary>The part of somebody's health that makes a blow a heavy one.</summary>
    const float heavy = .3f;

    /// <summary>A heavy blow is seen on both. Whom the hero strikes gives way also when it is a light one; bosses do not.</summary>
    void Struck(TakeDamageBaseDelivery hit)
    {
        if (hit.GetAttacker() is not { } attacker || !attacker.Unit.Exists() || attacker.UnitId.IsBuilding()) return;
        var isHeavy = hit.isCritical || hit.finalDamage >= heavy * unit.MaxHealth;
        if (!isHeavy && (!hit.isBlow || attacker is not HeroDataContainer || U.IsBoss(unit.UnitId))) return;
        if (attacker is HeroDataContainer && !U.IsBoss(unit.UnitId)) Tumble(attacker.UnitTransform.Position);
        else Get<Animator>()?.Jolt(Object.Position - attacker.UnitTransform.Position);
        if (isHeavy) attacker.Unit.Get<Animator>()?.Jolt();
    }

    /// <summary>With what force the hero's blow sends somebody off, and all who stand so near to him: it opens a gap in a crowd.</summary>
    const float tumbles = 4, sways = 2.5f, near = 1.1f;

    void Tumble(Vector2 hero)
    {
        Get<Animator>()?.Jolt(Object.Position - hero, tumbles);
        foreach (var other in BattleManager.enemyList)
            if (other != unit && other.UnitTransform.Position is var place && Vector2.DistanceSquared(place, Object.Position) < near * near && !U.IsBoss(other.UnitId)) other.Unit.Get<Animator>()?.Jolt(place - hero, sways);
    }

    protected virtual void FinishNight() { if (hpBar != null) hpBar.Enabled = false; }

    protected virtual void OnDie() { }

    /// <summary>Something happens to its figure: it flinches, grows or shrinks with the effect.</summary>
    protected EffectView? Show(string template)
    {
        var seen = PoolService.Spawn<EffectView>(template, Object.Position);
        if (seen != null) seen.victim = Get<Animator>();
        return seen;
    }

    /// <summary>How fast it falls; what is large takes its time.</summary>
    [Field] public float falls = 1;

    /// <summary>It shrinks away just as its body goes.</summary>
    protected void Vanish(string template)
    {
        if (Show(template) is { victim: { } figure } end && figure.Length("Die") is > 0 and var time) end.Speed = end.Length / time * falls;
    }
    protected virtual void OnHealthChange() { }
}
