namespace Lanternhold;

/// <summary>Who has which part of the keep's light that is gone, in the order in which they began. Whatever comes back was knocked loose from a boss, if he has any.</summary>
public sealed class LightBill
{
    readonly List<LightPart> parts = [];

    /// <summary>Less is no difference.</summary>
    const float crumb = .001f;

    /// <summary>What guests and bosses have: bars ask for it in each picture.</summary>
    float Taken
    {
        get
        {
            var all = 0f;
            foreach (var part in parts) all += part.Light;
            return all;
        }
    }

    /// <summary>What is gone and nobody has taken: a fallen hero gets up by it.</summary>
    float Lent => 1 - KeepLight.Left - Taken;

    /// <summary>What guests hand over to a boss of all that they have taken, and how much that was.</summary>
    public const float Handed = .25f;
    float robbed;

    /// <summary>What a boss takes himself is mostly gone for good, else no mistake would matter.</summary>
    const float swallowed = .7f;
    float drunk;

    /// <summary>No more of what guests have taken comes home in a night: whoever has let them all pass is not saved by a few good answers at last.</summary>
    public const float Most = .03f;

    /// <summary>So many times as much does, because of what the player has chosen.</summary>
    public static Func<float> Brings { get; set; } = static () => 1;

    /// <summary>What bosses have of it, also from their guests: that can come home. It does so in whole hundredths, as it is read: no star is missed by part of one.</summary>
    public float OfBosses => MathF.Ceiling(100 * Math.Max(0, Loose - crumb)) / 100;
    float Loose => fetched + settled + Math.Min(Taken - Math.Max(0, 1 - Handed * Brings()) * robbed - swallowed * drunk - eaten, Most * Brings() + drunk + pawned - eaten - WonBack);

    /// <summary>What a boss was given before he came. All of that can come home but what he has eaten of it.</summary>
    float pawned, eaten;

    /// <summary>The same by day, as long as he does not have it yet.</summary>
    public static Func<float> Promised { get; set; } = static () => 0;

    /// <summary>All other light that guests and bosses have taken: only who chooses it instead of a boss's health brings some of it home, and so much at most.</summary>
    public float Gone => Math.Clamp(Taken - OfBosses, 0, Math.Max(0, choice - fetched));
    const float choice = .15f;
    float fetched;

    /// <summary>What was offered is paid in full as long as so much is gone, whatever else has come home meanwhile, or a little more than there was.</summary>
    public void Fetch(float light)
    {
        light = Math.Min(light, Taken - OfBosses);
        settled += Math.Max(0, -Loose);
        fetched += light;
    }
    float settled;

    /// <summary>All of it, what was lent to the hero at last.</summary>
    public List<LightPart> Parts => [.. All.Where(static part => part.Light > crumb)];

    List<LightPart> All
    {
        get
        {
            var lent = new LightPart("");
            lent.Add(0, Lent);
            return [.. parts, lent];
        }
    }

    /// <summary>Who has cost most, and how much of what is missing. What came back makes nobody's harm smaller than another's: a boss has it first only because it is knocked loose from him.</summary>
    public (LightPart By, float Light) Worst
    {
        get
        {
            var all = All;
            var worst = all.MaxBy(static part => part.Taken)!;
            return (worst, worst.Taken > crumb ? (1 - KeepLight.Left) * worst.Taken / all.Sum(static part => part.Taken) : 0);
        }
    }

    /// <summary>He has it from now on, and has not drunk it.</summary>
    public void Pawn(int boss, float light)
    {
        Of($"{boss}").Add(boss, light);
        pawned += light;
    }

    /// <summary>No more than he still has of it.</summary>
    /// <returns>How much that was.</returns>
    public float Eat(float light)
    {
        var bite = Math.Clamp(pawned - eaten - WonBack, 0, light);
        eaten += bite;
        return bite;
    }

    /// <summary>He gives back whatever has not come home, eaten or not.</summary>
    /// <returns>How much that is.</returns>
    public float Redeem()
    {
        var back = Math.Max(0, pawned - WonBack);
        if (back > 0) foreach (var part in parts) if (U.IsBoss(part.Face)) part.Light = Math.Max(0, part.Light - back);
        (pawned, eaten) = (0, 0);
        return back;
    }

    LightPart Of(string from)
    {
        var part = parts.Find(one => one.From == from);
        if (part == null) parts.Add(part = new(from));
        return part;
    }

    /// <param name="road">By which guests have come; a boss is meant wherever he is.</param>
    /// <param name="light">No more counts than has really gone.</param>
    public void Take(int by, string road, float light)
    {
        light = Math.Min(light, Lent);
        if (light <= 0) return;
        Of(U.IsBoss(by) ? $"{by}" : road).Add(by, light);
        if (U.IsBoss(by)) drunk += light; else robbed += light;
    }

    /// <summary>So much has come back in all.</summary>
    public float WonBack { get; private set; }

    /// <summary>Some may have come back.</summary>
    public void Mend()
    {
        if (Lent >= 0) return;
        WonBack += Math.Min(-Lent, Taken);
        foreach (var part in parts.OrderByDescending(static part => U.IsBoss(part.Face)))
        {
            if (-Lent is not (> 0 and var back)) return;
            part.Light = Math.Max(0, part.Light - back);
        }
    }
}

/// <summary>What the guests of one road have taken, or a boss.</summary>
public sealed class LightPart(string from)
{
    readonly Dictionary<int, float> kinds = [];

    public string From => from;
    public float Light { get; set; }

    /// <summary>The same with all that has come back.</summary>
    public float Taken => kinds.Values.Sum();

    /// <summary>Who of them has taken most; 0 for the hero.</summary>
    public int Face => kinds.MaxBy(static kind => kind.Value).Key;

    public void Add(int by, float light)
    {
        kinds[by] = kinds.GetValueOrDefault(by) + light;
        Light += light;
    }
}
