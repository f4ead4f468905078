namespace Lanternhold;

/// <summary>The body of everything that fights. What it can do is asked through its <see cref="UnitBattleInterface"/>.</summary>
public class Unit : Component
{
    UnitObserver? observer;
    UnitBindingView? view;
    UnitParts? parts;

    /// <summary>Number of an enemy within its wave, in the order of spawning; 0 for others.</summary>
    public int gId;

    /// <summary>Battle number of the building that sent this unit; 0 when none did.</summary>
    public int uniqueBuildingSpawnId;

    /// <summary>Number in the battle's registry; a new one each night.</summary>
    public int uniqueId;

    /// <summary>What it is: type x 10000 + faction x 1000 + number.</summary>
    [Field] public int unitId;
    [Field] public EnumBase.UnitType unitType;

    /// <summary>What it is for the rules; <see cref="UnitTags"/> tells it of each id.</summary>
    [Field] public UnitTag[] kinds = [];

    /// <summary>Copy of its health for those who hold only the body.</summary>
    public float CurrentHp;

    /// <summary>Its status effects; <see cref="EffectInGameService"/> has them.</summary>
    internal EffectManager? Effects;

    /// <summary>One bit for each <see cref="EnumBase.EffectID"/> among them; here, since everybody is asked for it in each step.</summary>
    internal int HeldEffects;

    /// <summary>Until then nothing stuns or freezes it, by the clock of skills.</summary>
    public double FreeUntil { get; set; }

    public UnitObserver Observer => observer ??= new UnitObserver();
    public UnitBindingView View => view ??= new UnitBindingView(Object);
    public UnitParts Parts => parts ??= new UnitParts(Object);

    public override void OnCreate() => OnAwake();

    /// <summary>Once, when the body is made.</summary>
    public virtual void OnAwake() { }
    public virtual void LoadData() => Observer.Emit(UnitEventName.LoadData);
    public virtual void ResetData() => Observer.Emit(UnitEventName.ResetData);
    public void Destroy() => Object.Destroy();
}

/// <summary>Announces an enemy before it is made; listeners may turn it into a mini boss.</summary>
public sealed class UnitSpawnData
{
    public int gId;
    public bool isMiniBoss;
}
