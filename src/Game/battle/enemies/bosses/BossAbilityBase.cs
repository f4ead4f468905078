namespace Lanternhold;

/// <summary>The skills of bosses, by the numbers that their records name.</summary>
public enum BossAbilityType
{
    Erupt = 10001, Detonate = 10002, MeteorDemon = 10003, NatureRegenerate = 10004, HealingAura = 10005, WildCreature = 10006, FrozenFlame = 10007,
    IceWyvern = 10008, FrozenAura = 10009, SmasherSquadron = 10010, LightningCloud = 10011, ThunderStrike = 10012, PoisonBreath = 10013, IronTail = 10014,
    Predator = 10015, VenomSwamp = 10016, PoisonMist = 10017, SwampBlossom = 10018, AbyssGate = 10019, PoisonBreath2 = 10020, IronTail2 = 10021, Predator2 = 10022,
}

/// <summary>Passive ones are never cast: they are at work for as long as the boss has them.</summary>
public enum BossAbilitySkillType { Active = 0, Passive = 1 }

public sealed class BossAbilityFactory : FactoryGeneric<BossAbilityType, BossAbilityBase>;

/// <summary>
/// One skill of a boss, for one phase of its fight. Its numbers stand in "boss_ability_config", its looks in
/// <c>GamePlay/VFX/VFX_ability/ability_10001/ability_10001</c> and templates of that name with an ending.
/// What it has sent out before it is removed goes on.
/// </summary>
public abstract class BossAbilityBase : DataWithOption<BossAbilityType>, ISource
{
    /// <summary>Buildings, troops, pets and the hero, nearest first.</summary>
    static readonly Sight opponents = new(35456, 30);
    static readonly List<UnitBattleInterface> seen = [];

    public readonly BossAbilitySkillType skillType;

    protected BossAbilitySubConfig config = new();
    protected UnitBattleInterface unit = null!;
    protected string prefabKey = "";
    EffectBase? channeling;
    ProgressThread? thread;

    protected BossAbilityBase(BossAbilityType type, BossAbilitySkillType skillType = BossAbilitySkillType.Active) => (this.type, this.skillType) = (type, skillType);

    // ---- its life

    public void SetData(UnitBattleInterface unit, BossAbilitySubConfig bossAbilityConfig, float channelingTime)
    {
        (this.unit, config) = (unit, bossAbilityConfig);
        channeling = (channeling ?? EffectFactory.Get(EffectID.Channeling))?.SetDuration(channelingTime, this);
        thread?.Dispose();
        prefabKey = $"GamePlay/VFX/VFX_ability/ability_{(int)type}/ability_{(int)type}";
        OnInit();
    }

    /// <summary>Casts it: the boss stands still for a moment, and cannot cast it again for a while.</summary>
    public virtual void Active()
    {
        Channel();
        unit.Observer.Emit(UnitEventName.Skill);
        Cool();
        OnActive();
    }

    protected void Channel() => EffectInGameService.AddEffect(channeling, unit);
    protected void Cool() => thread = ThreadService.Timer(thread, config.cooldown, "boss skill").Subscribe(CooldownComplete).AddTo(unit.Unit).Start();

    public void CooldownComplete() => unit.Observer.Emit(UnitEventName.CooldownComplete, this);

    public void Remove()
    {
        thread?.Dispose();
        OnRemove();
    }

    /// <summary>The boss has it from now on.</summary>
    protected virtual void OnInit() { }
    protected virtual void OnActive() { }
    protected virtual void OnRemove() { }

    // ---- what skills are made of

    /// <summary>The boss's attack at this moment; damage is a part of it.</summary>
    protected float lastAttack => unit.GetStat(RPGStatType.Attack);
    protected Vector2 Place => unit.UnitTransform.Position;
    protected static Vector2 HeroPlace => BattleManager.mainHero?.UnitTransform.Position ?? ModeService.CenterPoint;

    /// <summary>Nothing new comes after the night.</summary>
    protected static bool Goes => BattleManager.IsNight && !ModeService.IsShowBattleResult;

    /// <summary>From farther away nobody would see who has taken light from the keep.</summary>
    const float far = 9;

    protected void Hit(UnitBattleInterface whom, float part)
    {
        if (whom == BattleManager.mainBuilding && Vector2.Distance(Place, whom.UnitTransform.Position) > far) return;
        if (whom == BattleManager.mainHero) StruckGround.Found(unit);
        BattleManager.TakeDamageRaw(part * lastAttack, whom, attackUnitBattleInterface: unit);
    }

    /// <summary>It is worth casting now. What would meet nobody waits until somebody is there.</summary>
    public virtual bool MeetsSomebody => true;

    /// <summary>A trick sends the hero somewhere now: a second danger on that ground could not be told from it. Behind a shield the next one is never far. What has begun already stops. Who sees stars is no danger, either.</summary>
    protected bool IsTrickPlaying => BossTrick.OwnsGround;

    protected UnitBattleInterface? Nearest(float radius)
    {
        opponents.Look(Place, radius, [], seen);
        return seen.Find(static one => !BattleManager.IsDie(one));
    }

    /// <summary>Shows one of its things, which tells whom it meets. None during his trick, or when the template is missing: he fights on without.</summary>
    protected BattleComponent? Lay(string ending, Vector2 at, Action<UnitBattleInterface>? met = null, float scale = 0, float seconds = 0, float turn = 0,
        SceneObject? parent = null, Action<UnitBattleInterface>? left = null, Action? gone = null)
    {
        if (IsTrickPlaying || PoolService.Spawn<BattleComponent>(prefabKey + ending, at, turn, parent) is not { } thing) return null;
        if (seconds > 0) thing.SetDirtyTimer(seconds);
        thing.StartLogic(unit.Unit, OnTriggerAction: met, OnEndTriggerAction: left, radius: scale, OnDisableLogic: gone);
        return thing;
    }

    /// <summary>Does something several times, so many seconds of real time apart; a boss that falls meanwhile does not stop it, daybreak does.</summary>
    protected void Series(float count, double seconds, Action act)
    {
        Run().Forget($"{type} of {unit}");

        async Task Run()
        {
            for (var i = 0; i < count && Goes; i++)
            {
                act();
                await SkillClock.Wait(seconds);
            }
        }
    }

    /// <summary>The same, so many steps apart.</summary>
    protected void Series(float count, int frames, Action act, Action? then = null)
    {
        Run().Forget($"{type} of {unit}");

        async Task Run()
        {
            for (var i = 0; i < count && Goes; i++)
            {
                act();
                await Wait.Frames(frames, SceneLoadAsync.WhileScene);
            }
            if (Goes) then?.Invoke();
        }
    }

    // ---- as the source of its effects

    public string GetIconPath() => type.ToString();
    public string GetLocalizeName() => type.ToString();
    public string GetLocalizeDes() => type.ToString();
    public SourceType SourceType => SourceType.AbilityBoss;
    public int Rarity => 0;
}
