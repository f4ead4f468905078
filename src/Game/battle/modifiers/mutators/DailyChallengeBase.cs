namespace Lanternhold;

public sealed class DailyChallengeFactory : FactoryNormal<DailyChallengeBase>;

/// <summary>A bad idea at work, for one battle and at one tier. Members say what it does; what they give with <see cref="LastingBonuses"/> goes with them.</summary>
public abstract class DailyChallengeBase : DataWithOption, ISource
{
    readonly Listeners battle = [];
    DailyChallengeStatConfig row = new();

    protected DailyChallengeBase(int id) => this.id = id;

    protected int Tier => (int)row.rarityUnlock;
    protected float a => row.a;
    protected float b => row.b;
    protected float c => row.c;

    /// <summary>How many numbers it reads; the check of all content compares that with its rows.</summary>
    internal virtual int NumbersAt(int tier) => 1;

    public void Init(DailyChallengeStatConfig row)
    {
        this.row = row;
        SourceService.AddSource(this);
        BattleDay.At(Nightfall.Boons, OnStartNight);
        Hear(battle);
        battle.Begin(EventGamePlayManager);
        OnInit();
    }

    public void Remove()
    {
        SourceService.RemoveSource(this);
        BattleDay.Stop(Nightfall.Boons, OnStartNight);
        battle.End();
        LastingBonuses.Remove(this);
        OnRemove();
    }

    protected virtual void Hear(Listeners battle) { }
    protected virtual void OnInit() { }
    protected virtual void OnStartNight() { }
    protected virtual void OnRemove() { }

    // ---- what members are made of

    /// <summary>What is seen of it, on a unit or on the ground.</summary>
    protected Use Show(Vector2 place, SceneObject? on = null) => new(PoolService.Spawn($"GamePlay/DailyChallengeMutator/mutator_{id}", place, parent: on));

    // ---- in the list of what is at work

    public SourceType SourceType => SourceType.DailyChallengeMutator;
    public int Rarity => Tier;
    public string GetIconPath() => DailyChallengeMutatorService.GetIconMutator(id);
    public string GetLocalizeName() => DailyChallengeMutatorService.GetLocalizeName(id);
    public string GetLocalizeDes() => row.GetLocalize(id);
}
