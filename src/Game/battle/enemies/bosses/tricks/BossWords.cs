namespace Lanternhold;

/// <summary>
/// The one voice of a fight: beside the hero, where one looks then. What is to be done now is read at once, and takes the place of all else. Whatever else is said stays long enough to be read:
/// first who needs the hero, then what has happened, in its turn, and what to get ready for. Who has waited too long is not read any more. What goes on helping him is read in a pause.
/// Words teach: who has read the same order twice in a fight sees its picture alone, until he misses.
/// </summary>
public sealed class BossWords : Text
{
    /// <summary>Seconds of the player's for which something is read, and can wait for that; and how much smaller than an order it is written.</summary>
    const float stays = 1.8f, patient = 2, smaller = .72f;

    /// <summary>So small it begins: at the edge of the window there is no room for more than it is at last.</summary>
    const float small = .75f;

    /// <summary>Around the hero his health and what he stands in are left free; and so much around a mark, which is no larger than that.</summary>
    static readonly Vector2 middle = new(0, .8f), free = new(1.9f, 2.2f);
    const float around = .3f, large = 4;
    static readonly Vector2 way = new(1);

    static (string Words, double Until, Func<bool>? IsNeeded) blow;
    static (string Words, long Frame) asked, advised;
    static long pressed = -2;
    static (string Words, Func<bool>? IsNeeded) cried;
    static readonly Queue<(string Words, double Late, bool IsLoud)> told = [];

    /// <summary>One at a time, which waits for so many seconds of the player's until it was read to its end.</summary>
    static (string Words, double Late) thanks;
    const float leisure = 15;

    /// <summary>Until then what is read makes room for orders only.</summary>
    static double until;

    /// <summary>So often the same order is read in a fight, and after so many seconds it is another one.</summary>
    const int lessons = 2;
    const float another = .5f;
    static readonly Dictionary<string, (int Times, double Last)> taught = [];

    /// <summary>What would be wider than that part of the picture is read in two lines: its ends would lie far from him.</summary>
    const float widest = .25f;

    /// <summary>He will soon be so much nearer to where he is wanted.</summary>
    const float soon = 3;

    readonly Aside place;
    float full;
    Tint usual;

    static BossWords() => Host.AtEnd(Forget);

    static void Forget()
    {
        (blow, asked, pressed, advised, cried, thanks, Now) = (default, default, -2, default, default, default, "");
        Begin();
        Hush();
    }

    public BossWords() => place = new(this, Floats.Order);

    /// <summary>Something is about to strike the hero: for so many seconds he reads how he gets away, unless he still reads that of something else.</summary>
    /// <param name="isNeeded">Whether he still has to.</param>
    public static void Warn(string words, float seconds, Func<bool>? isNeeded = null) { if (!IsWarned || blow.Words == words) blow = (words, SkillClock.Now + seconds, isNeeded); }

    static bool IsWarned => SkillClock.Now < blow.Until && blow.IsNeeded?.Invoke() != false;

    /// <summary>It does not strike any more.</summary>
    public static void Calm() => blow = default;

    /// <summary>It is to be done now. Who asks says so in each step.</summary>
    public static void Ask(string words) => asked = (words, Time.Frame);

    /// <summary>The same, only as long as it is new to him.</summary>
    /// <param name="isAgain">He has just missed it, or gets no further.</param>
    /// <param name="isKnown">Else its picture is enough.</param>
    public static void Teach(string words, bool isAgain = false, bool isKnown = false)
    {
        var read = Learn(words, isAgain);
        Ask(isKnown && !isAgain ? "" : read);
        IsKnown = isKnown || taught[words].Times > 1;
    }

    /// <summary>What is to be done is seen, with all arrows, and read only by who does not find it out himself. Who says so does it in each step.</summary>
    public static void Wait()
    {
        Ask("");
        IsKnown = false;
    }

    /// <summary>He has read it before, and done it.</summary>
    public static bool IsKnown { get; private set; }

    /// <summary>What is to be done is seen, and not read any more.</summary>
    public static bool IsSeen => IsSaid(asked) && asked.Words == "";

    /// <summary>Another boss has come, or another battle: whatever he asks for is new.</summary>
    public static void Begin()
    {
        taught.Clear();
        IsKnown = false;
    }

    static string Learn(string words, bool isAgain = false)
    {
        var (times, last) = isAgain ? default : taught.GetValueOrDefault(words);
        if (SkillClock.Now > last + another) times++;
        taught[words] = (times, SkillClock.Now);
        return times > lessons ? "" : words;
    }

    /// <summary>As long as that is not done it costs light: it flickers. Who says so does it in each step.</summary>
    public static void Press() => pressed = Time.Frame;
    const float flickers = 9;

    /// <summary>It will have to be done soon, or helps meanwhile. Who says so does it in each step.</summary>
    /// <param name="isForKeep">While a crowd there leads the hero nothing else is advised.</param>
    public static void Advise(string words, bool isForKeep = false) { if (Siege.Leads == isForKeep) advised = (isForKeep ? words : Learn(words), Time.Frame); }

    /// <summary>What has happened.</summary>
    /// <param name="isLoud">It is read as soon as something that was lost would be.</param>
    public static void Tell(string words, Tint tint, bool isLoud = false)
    {
        var line = Tinted(words, tint);
        if (!told.Any(other => other.Words == line)) told.Enqueue((line, SkillClock.Now + patient, isLoud || tint == BossTrick.lost));
    }

    /// <summary>Something helps him all night long: as large as an order, and never beside one. Of what comes before that was read one only sees it.</summary>
    public static void Thank(string words) { if (SkillClock.Now > thanks.Late) thanks = (Tinted(words, BossTrick.saved), SkillClock.Now + leisure); }

    /// <summary>Nobody asks him for anything.</summary>
    static bool IsPause => BossMark.Shown.Count == 0 && !BossTrick.IsAnyPlaying && !Siege.Leads;

    /// <summary>The keep, or a house, needs the hero: he reads it until he has come there.</summary>
    /// <param name="isNeeded">Whether it is still true.</param>
    public static void Cry(string words, Func<bool>? isNeeded = null) => cried = (Tinted(words, BossTrick.lost), isNeeded);

    /// <summary>What has happened matters no more.</summary>
    public static void Hush()
    {
        told.Clear();
        (thanks, until) = (default, 0);
    }

    /// <summary>What is read now: whoever else has something to say shows it without words.</summary>
    public static string Now { get; private set; } = "";

    /// <summary>More than advice is read, or about to be: other warnings wait.</summary>
    public static bool IsRead => told.Count > 0 || IsSeen || Now != "" && Now != advised.Words;

    /// <summary>As long as he has to get out of something he reads that, or sees its picture alone.</summary>
    static string? Order => IsWarned ? blow.Words : IsSaid(asked) ? asked.Words : IsStruck ? "" : null;
    static bool IsStruck => BossMark.Shown.Count > 0 && BossMark.IsUnder(BossTrick.HeroPlace);

    /// <summary>Where the picture says what to do there is room for what was lost or found out, and for what is half read.</summary>
    static bool HasRoom => IsSeen && !IsWarned && !IsStruck && (SkillClock.Now < until || told.TryPeek(out var first) && first.IsLoud);

    static bool IsSaid((string Words, long Frame) line) => line.Words != null && line.Frame >= Time.Frame - 1;

    static string Tinted(string words, Tint tint) => $"<color=#{tint.R:X2}{tint.G:X2}{tint.B:X2}>{words}</color>";

    static string Next()
    {
        while (told.TryPeek(out var first) && SkillClock.Now > first.Late) told.Dequeue();
        if (cried.IsNeeded?.Invoke() == false)
        {
            if (Now == cried.Words) until = 0;
            cried = default;
        }
        // the picture shows who has come, and not him to whom all of that was said
        if (OneVoice.IsHushed)
        {
            (blow, until) = (default, 0);
            told.Clear();
            return "";
        }
        // while he lies knocked out he is told only that
        if ((BattleManager.mainHero is { respawn: not null } ? "" : HasRoom ? null : Order) is { } atOnce)
        {
            until = 0;
            return atOnce;
        }
        if (SkillClock.Now < until) return Now;
        if (Now == thanks.Words) thanks = default;
        // it was read, and nobody waits for him there
        if (Now == cried.Words && !Siege.Awaits && Raid.Robber == null) cried = default;
        if (cried.Words is { } cry && !BossTrick.HoldsHero)
        {
            if (Now != cry) until = SkillClock.Now + stays;
            return cry;
        }
        if (told.TryDequeue(out var line))
        {
            until = SkillClock.Now + stays;
            return line.Words;
        }
        if (thanks.Words == null || SkillClock.Now > thanks.Late || !IsPause) return IsSaid(advised) ? advised.Words : "";
        until = SkillClock.Now + stays;
        return thanks.Words;
    }

    public override void OnCreate()
    {
        (full, usual) = (size, colour);
        Begin();
    }

    public override void OnLateFrame()
    {
        Now = Next();
        if (Now != text)
        {
            // a longer one may have had no room beside him
            place.Forget();
            if (Now != "") Object.Swell(small, .3f);
            (text, size) = (Now, Now == Order || Now == thanks.Words ? full : full * smaller);
            (width, height) = (LineWidth, size * line * (1 + text.Count('\n')));
            if (width > Ui.Size.X * widest && Lines == 1 && text.Contains(' ')) Break();
        }
        if (text == "")
        {
            opacity = 0;
            return;
        }
        colour = Now == Order && pressed >= Time.Frame - 1 ? Tint.Mix(usual, BossTrick.lost, .5f + .5f * MathF.Sin(flickers * (float)Time.UnscaledNow)) : usual;
        if (Hero(isNew: place.Seen == 0) is { } hero) place.Lay(hero, Ahead); else place.Lay();
        opacity = place.Seen;
    }

    /// <summary>In two lines, which are as alike as they can be.</summary>
    void Break()
    {
        height += size * line;
        for (width /= 2; Lines > 2 || ShownSize < size; width += size / 4) { }
    }
    const float line = 1.2f;

    /// <summary>So far he will have gone in a moment, in interface units.</summary>
    static Vector2 Ahead => BossMark.Nearest(static mark => mark.IsGoal && !mark.IsTaken) is not { } wanted ? default
        : (wanted.Place - BossTrick.HeroPlace).UpTo(soon) * new Vector2(1, -1) * Camera.PixelsPerUnit / Screen.Scale;

    /// <summary>How far around the hero all is left free, and how quickly that changes: a ring that comes up pushes the words aside, and they do not leap.</summary>
    Rect clear;
    const float yields = 5;

    /// <summary>With the marks in which he stands: their rims say where he gets out, and so does the gold beside them.</summary>
    /// <param name="isNew">Nobody has read them there yet.</param>
    Rect? Hero(bool isNew)
    {
        if (BattleManager.mainHero is not { UnitTransform.Position: var hero } || !Camera.Sees(hero)) return null;
        var area = Places.OnLand(hero + middle, free);
        var at = area.Centre;
        foreach (var mark in BossMark.Shown)
        {
            if (!mark.IsGoal && mark.Far < large && mark.Covers(hero)) area = area.Join(Places.OnLand(mark.Place, new(mark.Far + around)));
            if (mark.Exit is { } exit) area = area.Join(Places.OnLand(exit, way));
        }
        var part = isNew ? 1 : Math.Min(1, Time.UnscaledDelta * yields);
        clear = Rect.Between(Vector2.Lerp(clear.Min, area.Min - at, part), Vector2.Lerp(clear.Max, area.Max - at, part));
        return Rect.Between(at + clear.Min, at + clear.Max);
    }
}
