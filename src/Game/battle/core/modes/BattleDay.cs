namespace Lanternhold;

/// <summary>The beginning of a battle, whether it is new or goes on.</summary>
public enum Beginning
{
    /// <summary>Whether a saved battle goes on is known before anything else.</summary>
    Saved,

    /// <summary>What the map needs to be laid: nothing stands yet.</summary>
    Services,

    /// <summary>The map stands, and its first day has begun. Whoever needs the hero or the buildings begins here, and what only this mode has.</summary>
    Map,

    /// <summary>"AfterInitGamePlay": the player sees the field.</summary>
    Ready,

    /// <summary>The stage pays the silver that it begins with.</summary>
    Silver,

    /// <summary>What the player and the stage bring along acts for the first time: cards, perks, mutators, the environment.</summary>
    Boons,

    /// <summary>A saved battle gets back what it had.</summary>
    Resume,

    /// <summary>"SetHeroPositionDone" and "InitBuildingSuccess": everybody is in his place, each building at its level.</summary>
    Buildings,
}

/// <summary>Daybreak. "StartDay" itself clears the field; these come after it.</summary>
public enum Morning
{
    /// <summary>The places from which enemies come announce the next wave.</summary>
    Waves,

    /// <summary>What buildings, favors, perks, mutators and pets do each morning.</summary>
    Boons,

    /// <summary>Cards, the environment and hardships: they see what the boons have done.</summary>
    Cards,

    /// <summary>All silver of the morning is paid: it can be told.</summary>
    Texts,

    /// <summary>The battle is saved as the day begins.</summary>
    Save,
}

/// <summary>Nightfall. With "StartNight" itself everybody joins the battle; these come after it.</summary>
public enum Nightfall
{
    /// <summary>What favors, perks, mutators and pets do each night.</summary>
    Boons,

    /// <summary>Whoever looks at all who fight finds also those whom the boons have brought.</summary>
    Troops,
}

/// <summary>An hour of one of these lists.</summary>
public readonly record struct Hour(Type Part, int Place)
{
    public static implicit operator Hour(Beginning hour) => new(typeof(Beginning), (int)hour);
    public static implicit operator Hour(Morning hour) => new(typeof(Morning), (int)hour);
    public static implicit operator Hour(Nightfall hour) => new(typeof(Nightfall), (int)hour);

    public override string ToString() => $"{Part.Name}.{Enum.GetName(Part, Place)}";
}

/// <summary>
/// What happens before what in a battle. The hours of a list strike one after the other, a step each, and whoever has something to do says when:
/// <code>BattleDay.At(Morning.Boons, PayRent);</code>
/// Each morning anew, until the battle ends or <see cref="Stop"/> is called.
/// </summary>
public static class BattleDay
{
    readonly record struct Plan(Hour Hour, Action Act, int Number);

    static readonly List<Plan> plans = [];

    /// <summary>The latest run of each list. One that begins anew takes the place of the one before.</summary>
    static readonly Dictionary<Type, int> runs = [];
    static int numbers;
    static readonly Listeners battle = new() { { EventName.GamePlay.FinishNight, static () => IsTelling = true }, { EventName.GamePlay.StartDay, Dawn }, { EventName.GamePlay.StartNight, Dusk } };

    static BattleDay() => Host.AtEnd(End);

    /// <summary>
    /// Who joins in the middle of a morning or a nightfall begins with the next one. Within an hour, who came first is first.
    /// Who says the same twice is called once.
    /// </summary>
    public static void At(Hour hour, Action act)
    {
        if (!plans.Exists(plan => plan.Hour == hour && plan.Act == act)) plans.Add(new(hour, act, ++numbers));
    }

    public static void Stop(Hour hour, Action act) => plans.RemoveAll(plan => plan.Hour == hour && plan.Act == act);

    /// <summary>From now on days and nights have their hours.</summary>
    internal static void Begin() => battle.Begin(EventGamePlayManager);

    internal static void End()
    {
        plans.Clear();
        runs.Clear();
        IsTelling = false;
    }

    /// <summary>The day has begun, and cards may still come, or the picture turns to the hold: nothing lies there yet that could be pressed instead.</summary>
    public static bool IsTelling { get; private set; }

    static void Dawn() => Tell(numbers).Forget("The morning");

    static async Task Tell(int last)
    {
        // one card leads on to the next
        const int steps = 3;
        // after a night; who rides on turns the picture all the time
        var latest = Time.Now + (IsTelling ? 2 : 0);
        IsTelling = true;
        await Run<Morning>(last);
        var run = runs.GetValueOrDefault(typeof(Morning));
        for (var still = 0; still < steps; still = UILoader.IsNoModalShowed() && (Time.Now > latest || CameraFollow.Instance is not { IsAtRest: false }) ? still + 1 : 0) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        if (runs.GetValueOrDefault(typeof(Morning)) != run || !IsTelling) return;
        IsTelling = false;
        EventGamePlayManager.Emit(EventName.GamePlay.MorningTold);
    }

    static void Dusk() => Run<Nightfall>(numbers).Forget("The nightfall");

    /// <summary>The hours after <see cref="Beginning.Services"/>. They come once, so nobody is too late who is there when they strike.</summary>
    internal static Task RunBeginning() => Run<Beginning>(int.MaxValue, first: (int)Beginning.Map);

    static async Task Run<T>(int last, int first = 0) where T : struct, Enum
    {
        var scene = SceneLoadAsync.WhileScene;
        var run = runs[typeof(T)] = runs.GetValueOrDefault(typeof(T)) + 1;
        for (var place = first; place < EnumService.Values<T>().Count; place++)
        {
            await Wait.Frames(1, scene);
            if (runs.GetValueOrDefault(typeof(T)) != run) return;
            Strike(new(typeof(T), place), last);
        }
    }

    /// <summary>Who fails is logged; the others go on.</summary>
    internal static void Strike(Hour hour, int last = int.MaxValue)
    {
        foreach (var plan in plans.FindAll(plan => plan.Hour == hour && plan.Number <= last))
        {
            // somebody before it in this hour may have stopped it
            if (!plans.Contains(plan)) continue;
            try { plan.Act(); }
            catch (Exception cause) { Log.Error($"{hour}: {plan.Act.Method.DeclaringType!.Name}.{plan.Act.Method.Name} failed", cause); }
        }
    }
}
