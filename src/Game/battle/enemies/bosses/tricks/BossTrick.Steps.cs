namespace Lanternhold;

// One after the other: what of several he has done stays done, and nobody does the same for ever.
public abstract partial class BossTrick
{
    /// <summary>Of how many steps his last act consists; and how many of them the hero has done.</summary>
    [Field] public int tasks = 1;
    public int Steps => tasks;
    public int Step
    {
        get;
        protected set
        {
            if (value > field)
            {
                got = SkillClock.Now;
                Grasp();
            }
            field = value;
            Lead();
        }
    }

    /// <summary>So many steps of his last act stay done, also when the time for the others was over: who is slow goes on from there.</summary>
    protected int Kept { get; set; }

    /// <summary>So many of them are left.</summary>
    public virtual int Left => Steps - Step;

    /// <summary>Somebody else has done the next of them.</summary>
    public virtual void Help() => (Kept, Step, helped) = (Kept + 1, Step + 1, helped + 1);
    int helped;

    /// <summary>So many more are to be done before those, or fewer.</summary>
    public virtual void Owe(int more) => (Owed, Kept, Step, helped) = (Owed + more, Kept - more, Step - more, helped - more);
    public int Owed { get; private set; }

    /// <summary>So many things lie there for one answer, and each that the hero has come to is a step; 0 where nobody counts them.</summary>
    public int Lies { get; protected set; }

    /// <summary>When it began, or he has done the last of its steps; and seconds after which he is told again who gets no further.</summary>
    double got;
    const float stuck = 3;

    /// <summary>He has done a part of one, or needs so many seconds for the next: nobody says that he dawdles.</summary>
    protected void GetOn(float seconds) => got = Math.Max(got, SkillClock.Now + Math.Max(0, seconds - gasps));

    /// <summary>Of several steps he has done some himself.</summary>
    public bool HasBegun => Step > helped;

    /// <summary>The same, and he has had no more seconds for the next than that takes.</summary>
    public bool IsGettingOn => HasBegun && SkillClock.Now < got + further;
    const float further = 12;

    /// <summary>Seconds in which is read what came of one, before the next begins.</summary>
    protected const float between = 1;

    /// <summary>Nobody does the same more than so often in a row, but who has ordered more: where more is asked for, so many of the first ones are larger, and count for two.</summary>
    const int row = 4;
    const float larger = 1.35f;
    int Larges => Math.Max(0, Steps + Owed - row - Math.Max(0, BossActs.Orders()) - (Kept + Owed) / 2);
    protected float Large(float radius) => Larges > 0 ? larger * radius : radius;

    /// <summary>The same of things that lie there: some of them in pairs.</summary>
    protected List<Vector2> InPairs(Func<int, List<Vector2>> find) => find(Steps - Kept - Larges) is var places ? [.. places, .. places.Take(Larges).Select(static place => place + pair)] : [];
    static readonly Vector2 pair = new(.9f, 0);

    /// <summary>One step of his last act after the other: with each a lamp goes out, and stays out however long the next one takes him.</summary>
    /// <param name="most">So many at once.</param>
    protected Task<bool> StepByStep(Func<Task<bool>> one, int most = int.MaxValue) => InARow(Math.Min(most, Steps - Kept - Larges), async _ =>
    {
        // somebody else has done the last one meanwhile
        if (Kept >= Steps) return false;
        var done = Larges > 0 ? 2 : 1;
        if (await one()) return true;
        if (Goes) Kept = Step += done;
        return false;
    });

    /// <summary>However tired he is, he does not sleep before that is over.</summary>
    public virtual bool HasMore => false;

    /// <summary>Which part of his health only that wins: nobody's bar is empty while he still asks for something.</summary>
    public virtual float Holds => 0;

    /// <summary>Others have worn him out: he yawns, and waits for the last step, which is the hero's.</summary>
    public void Doze()
    {
        if (!remarks.Add("dozes")) return;
        while (Steps - Kept > 1) Help();
        PoolService.Despawn(Above("yawn"), dozes);
    }
    const float dozes = 1.6f;

    /// <summary>He has more to ask for, but it is somebody else's turn.</summary>
    protected virtual bool GoesOn => false;

    protected async Task Pause()
    {
        IsAwaited = true;
        await SkillClock.Wait(between);
        while (Goes && (IsCalled || SkillClock.Now < breathes || Acts is { IsHelped: true })) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        IsAwaited = false;
    }

    /// <summary>Who has dared more need not do the rest.</summary>
    protected bool IsEnough { get; set; }

    /// <summary>So many, one after the other, until one finds the hero. He sees that he is out of each before the next: else it would seem to follow him.</summary>
    protected async Task<bool> InARow(int number, Func<int, Task<bool>> one)
    {
        IsEnough = false;
        for (var i = 0; i < number && Goes; i++)
        {
            if (await one(i)) return true;
            Heed(isAnswer: true);
            if (i + 1 == number || IsEnough || !Goes) break;
            if (Earned is { } praise) BossWords.Tell(praise, EarnedTint);
            // whom this one has met is no merit of the next
            (attempt.Shared, attempt.IsTold) = (0, isBackfired);
            await Pause();
        }
        return false;
    }
}
