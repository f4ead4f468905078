namespace Lanternhold;

// The gesture comes first: he sees what a boss does and what lies there, and finds out himself what is wanted. Help comes in steps, and only to who needs it.
public abstract partial class BossTrick
{
    /// <summary>How much of it somebody has: the bare thing, then gold that shines and arrows, then words.</summary>
    enum Clue { None, Gold, Words }

    /// <summary>Seconds without coming nearer after which gold shines and arrows lead there, and after which one reads what to do.</summary>
    const float lights = 1.7f;
    protected const float finds = 3.5f;

    /// <summary>In his last act each second counts, and with the first boss of all one learns what these things are: help comes so much sooner. Who has found the same out before is trusted for so much longer.</summary>
    const float presses = 2, trusts = 2;

    /// <summary>What is to be found out now, since when, since when he has come no nearer, and how much he was helped.</summary>
    (string? Words, double Began, double Stands, Func<bool> IsComing, Clue Clue) riddle;

    /// <summary>What he has found out in this fight, and not missed since.</summary>
    readonly HashSet<string> found = [];

    /// <summary>Nobody has helped him yet: gold only glimmers, and no arrow leads to what he sees. Whose riddle it is says so in each step.</summary>
    public static bool IsFinding => unhelped >= Time.Frame - 1;
    static long unhelped = -2;

    /// <summary>What he has done in this fight, and not missed since. He is trusted with it in the last act, and by a boss whom he has put to bed before: nothing golden is seen then but the thing itself, until he has come no nearer for so many seconds. Of twins nobody knows whom they mean.</summary>
    readonly HashSet<string> learned = [];
    const float hesitates = 2;
    bool Trusts(string? words) => words != null && learned.Contains(words) && misses == 0 && !HasChoice && Acts is { Twin: null } acts && (acts.IsLast || PlayerBosses.IsKnown(Master));

    /// <summary>He still is.</summary>
    bool IsTrusted => IsPlaying && riddle.Clue == Clue.None && !IsNews && !IsAlwaysRead && Trusts(riddle.Words);
    public static bool IsAnyTrusted => trusted >= Time.Frame - 1;
    static long trusted = -2;

    void Trust() { if (IsTrusted) trusted = unhelped = Time.Frame; }

    /// <summary>He has done it already, and will be asked for it in these words.</summary>
    protected void Grasp(string text) => learned.Add(Texts.Get("battle", text));

    /// <summary>That was it, and the next one is a riddle of its own.</summary>
    void Grasp()
    {
        if (riddle.Words is { } words) learned.Add(words);
        if (Acts is { IsLast: true }) riddle = default;
    }

    /// <summary>Nothing for what is no riddle: a danger is read at once, and so is what he has just missed, or can't see.</summary>
    Clue? Helps(string words)
    {
        var isLearned = Trusts(words);
        // what strikes beside him makes nobody forget the rest
        if (misses > 0 || IsAlwaysRead || IsNews || wanted.By == this || !(isLearned && !BossMark.IsTight(HeroPlace)) && BossMark.Shown.Exists(static mark => mark is { IsGoal: false, IsTurning: false }) || !BossMark.Shown.Exists(static mark => mark.IsGoal && Camera.Sees(mark.Place))) return null;
        if (riddle.Words != words) riddle = (words, SkillClock.Now, SkillClock.Now, OnHisWay(0, BossMark.Shown.FindAll(static mark => mark.IsGoal)), Clue.None);
        if (riddle.IsComing()) riddle.Stands = SkillClock.Now;
        var waited = (SkillClock.Now - riddle.Stands) * (IsSchool || Acts is { IsLast: true } ? presses : 1) / (found.Contains(words) ? trusts : 1);
        var clue = isLearned ? SkillClock.Now - riddle.Stands > hesitates ? Clue.Words : Clue.None
            : waited > finds ? Clue.Words : waited > lights ? Clue.Gold : Clue.None;
        if (clue > riddle.Clue)
        {
            if (riddle.Clue == Clue.None && !isLearned) BossMark.LightUp();
            riddle.Clue = clue;
        }
        if (riddle.Clue == Clue.None) unhelped = Time.Frame;
        return riddle.Clue;
    }

    /// <summary>He stands there and tries to remember: that costs nothing before help is there.</summary>
    bool IsWondering => IsTrusted && Bound == null;

    /// <summary>So many seconds more what is asked for now waits for him.</summary>
    protected float Wonders => Trusts(asks) ? hesitates : 0;

    /// <summary>Who has not had time to read it yet does not dawdle.</summary>
    bool IsPuzzled => IsWondering || SkillClock.Now < riddle.Began + finds / presses + gasps;

    /// <summary>The same for what lies there after so many seconds, whoever asks for it.</summary>
    public static bool IsRiddle(double waited)
    {
        if (waited < lights / presses) unhelped = Time.Frame;
        return waited < finds / presses;
    }

    /// <summary>Seconds for which stars last longer then; where there are none light comes home that would be gone for good.</summary>
    const float wit = .5f, gift = .01f;

    /// <summary>The boss is surprised the first time; what is said after that.</summary>
    static readonly string[] cheers = ["found_out", "found_out_alone"];

    /// <summary>He has come to where he was wanted. If nobody had to help him that is told, and worth something, the first time.</summary>
    protected void FindOut()
    {
        var (words, began, _, _, clue) = riddle;
        if (words != null) learned.Add(words);
        // who was helped with the first of several was helped with all
        if (words == null || clue != Clue.None) return;
        riddle = default;
        if (Led <= began || IsPupil) return;
        if (!found.Add(words)) return;
        attempt.IsFoundOut = true;
        if (seesStars && !attempt.IsLast) Lengthen(wit);
        else if (WeakSide.Gone() >= gift) FetchLight(gift);
        SoundManager.PlaySoundGamePlay("boss_found_out");
        BossWords.Tell(Texts.Get("battle", found.Count == 1 ? $"found_out_{Master}" : cheers[found.Count % cheers.Length]), advice, isLoud: true);
    }
}
