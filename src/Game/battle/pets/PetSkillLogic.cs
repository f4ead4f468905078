namespace Lanternhold;

/// <summary>
/// What a pet does at the moment of its blow, or of its skill. A member takes the values of its row by their names, and says only what happens:
/// <code>[PetSkill(60020)] sealed class Thunder(float attackPercent, float radius) : PetSkillLogic { protected override void OnExecute(UnitBattleInterface? target) => ...; }</code>
/// </summary>
public abstract class PetSkillLogic
{
    const float shotSpeed = 10;

    readonly BezierAttack shots = new();
    string look = "", voice = "";
    float cooldown;
    bool lastsAllNight;

    /// <summary>Game time at which it can be used again.</summary>
    internal double ReadyAt { get; private set; }

    internal string Clip { get; private set; } = "";

    /// <summary>As quick as the pet strikes; else as it was drawn.</summary>
    internal bool IsQuick { get; private set; }

    protected PetDataContainer Pet { get; private set; } = null!;

    internal void Init(PetDataContainer pet, PetSkillLogicConfig config)
    {
        var isSkill = config.skillId.EndsWith("Skill", StringComparison.Ordinal);
        Pet = pet;
        (look, voice) = (LookOf(pet.UnitId, config.skillId), $"pet_{pet.UnitId}_{(isSkill ? "active" : "attack")}");
        (Clip, IsQuick, cooldown) = (isSkill ? "Skill" : "Attack", config.Has("is_scale_anim_speed"), config.Get("cool_down", 1));
        lastsAllNight = config.Has("is_trigger_when_start");
    }

    /// <summary>The template of what is seen of it. Each pet has looks of its own, also for what it has from another.</summary>
    internal static string LookOf(int petId, string skillId) => $"GamePlay/VFX/VFX_pet/pet_{petId}/{skillId}";

    // ---- its course

    internal void Dusk()
    {
        ReadyAt = lastsAllNight ? double.PositiveInfinity : 0;
        if (lastsAllNight) Execute(null);
    }

    internal void Execute(UnitBattleInterface? target)
    {
        HapticService.PlayLight();
        SoundManager.PlaySoundGamePlay(voice);
        OnExecute(target);
    }

    internal void Rest() => ReadyAt = Time.Now + cooldown;

    /// <param name="target">Whom the pet stands against; he may have fallen just now.</param>
    protected abstract void OnExecute(UnitBattleInterface? target);

    // ---- what members are made of

    /// <summary>What the pet strikes with: its part of the hero's attack. Nothing while he lies on the ground.</summary>
    protected float Attack => BattleManager.IsDie(BattleManager.mainHero) ? 0 : BattleManager.mainHero.GetStat(RPGStatType.Attack) * Pet.GetStat(RPGStatType.Attack);

    protected void Hurt(UnitBattleInterface? whom, float damage, AttackType type = AttackType.Other)
    {
        if (damage > 0) BattleManager.TakeDamageByPet(Pet, damage, whom, 0, DamageType.MeleeDamage, attackType: type);
    }

    /// <summary>Its look on somebody, who flinches.</summary>
    protected void Show(UnitBattleInterface whom)
    {
        if (PoolService.Spawn<EffectView>(look, whom.UnitTransform.Position) is { } seen && whom.Unit.Exists()) seen.victim = whom.Unit.Get<Animator>();
    }

    /// <summary>A mark on somebody for some seconds.</summary>
    protected void Mark(UnitBattleInterface whom, string more, float seconds) => PoolService.Despawn(whom.ShowEffect(look + more, UnitView.EffectLeg), seconds);

    /// <summary>Sends its look to somebody; where it lands, it hits. Some do so also where their target has fallen meanwhile.</summary>
    protected void Shoot(UnitBattleInterface? target, Action<Vector2> hit, float speed = shotSpeed, bool bursts = false)
    {
        if (target != null && Launch(Pet.Ability.Hand.Position) is { } shot) FighterShot.Send(shots, Pet, target, shot, speed, hit, null, bursts);
    }

    /// <summary>Its look alone, to be sent in another way.</summary>
    protected AutoDisable? Launch(Vector2 place, SceneObject? on = null) => PoolService.Spawn<AutoDisable>(look, place, parent: on);

    /// <summary>Something several times, so many seconds apart.</summary>
    protected void Each(int times, float apart, Action<int> act)
    {
        Go().Forget($"{GetType().Name} of {Pet}");

        async Task Go()
        {
            for (var i = 0; i < times; i++)
            {
                if (i > 0) await Wait.Seconds(apart, cancel: Pet.Unit.WhileActive);
                act(i);
            }
        }
    }

    /// <summary>An area with its look. Whom it can meet says the template.</summary>
    protected BattleComponent? Spread(Vector2 place, BattleDelivery how, string more = "", SceneObject? on = null)
    {
        var area = PoolService.Spawn<BattleComponent>(look + more, place, parent: on);
        how.unit = Pet.Unit;
        area?.SetData(how);
        return area;
    }

    /// <summary>An area that goes with the pet for some seconds. It tells of each one once, and how many of them are left.</summary>
    protected void Surround(float radius, float seconds, Action<UnitBattleInterface, float> enter, Action? end = null)
    {
        var (until, known) = (Time.Now + seconds, new HashSet<UnitBattleInterface>());
        Spread(Pet.UnitTransform.Position, new()
        {
            radius = radius, existTime = seconds, OnDisableLogic = end,
            OnTriggerAction = one => { if (known.Add(one)) enter(one, MathF.Max(Time.Step, (float)(until - Time.Now))); },
        }, on: Pet.UnitTransform);
    }

    /// <summary>A bonus, or what takes something away, for some seconds.</summary>
    protected void Give(UnitBattleInterface one, RPGStatType stat, RPGStatModType kind, float value, float seconds) =>
        BattleManager.BonusStats(one, stat, new(kind, value, this), seconds);

    protected EffectBase Effect(EffectID id, float seconds) => EffectFactory.Get(id)!.SetDuration(seconds, this);
    protected EffectBase Slow(float part, float seconds) => EffectFactory.Get(EffectID.Slow)!.SetData(RPGStatType.Slow, RPGStatModType.BasePercent, part, seconds, this);

    /// <summary>It hurts again and again, by that much.</summary>
    protected EffectBase Poison(float damage, float seconds, float interval = 1) =>
        EffectFactory.Get(EffectID.Poison)!.SetDataStack(RPGStatType.None, RPGStatModType.BaseAdd, damage, seconds, Pet, intervalExecute: interval);

    /// <summary>The Gloam, but none of their bosses.</summary>
    protected static bool IsGloam(UnitBattleInterface one) => one.Unit.unitType == UnitType.Enemy;
    protected static bool IsFriend(UnitBattleInterface one) => one.Unit.unitType is UnitType.Hero or UnitType.Ally;
}
