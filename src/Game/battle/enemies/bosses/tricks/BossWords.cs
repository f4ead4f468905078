namespace Lanternhold;

/// <summary>
/// The one voice of a fight with a boss: beside the hero, where one looks then. It says first what is to be done against a blow that falls now, then what a trick asks for, what has just happened,
/// that the keep needs the hero, and what to get ready for. Who has to wait is not read any more when that is over.
/// </summary>
public sealed class BossWords : Text
{
    /// <summary>Seconds for which is read what has happened, and while more is waiting; for which it can wait itself; and how much smaller than an order it is written.</summary>
    const float stays = 1.8f, hurries = .9f, patient = 3, smaller = .72f;

    /// <summary>So small it begins: at the edge of the window there is no room for more than it is at last.</summary>
    const float small = .75f;

    /// <summary>Around the hero his health and what he stands in are left free; and so much around a mark, which is no larger than that.</summary>
    static readonly Vector2 middle = new(0, .8f), free = new(1.9f, 2.2f);
    const float around = .3f, large = 4;

    /// <summary>What is read for a while, from when it can be.</summary>
    /// <param name="Late">When nobody needs it any more.</param>
    readonly record struct Line(string Words, double Since, double Late)
    {
        public bool IsOn(float stays = stays) => Words != null && Time.Now < Since + stays;

        /// <summary>Somebody else speaks: it is read afterwards, unless it was already.</summary>
        public Line Wait() => Time.Now < Late && IsOn(hurries) ? this with { Since = Time.Now } : default;
    }

    static (string Words, double Until) blow;
    static (string Words, long Frame) asked, pressed, advised;
    static Line told, later, cried;
    static Func<bool>? isNeeded;

    readonly Sentence place;
    float full;

    static BossWords() => Host.AtEnd(static () => (blow, asked, pressed, advised, told, later, cried, isNeeded) = (default, default, default, default, default, default, default, null));

    public BossWords() => place = new(this, Floats.Order);

    /// <summary>Something is about to strike the hero: for so many seconds he reads how he gets away, unless he still reads that of something else.</summary>
    public static void Warn(string words, float seconds) { if (Time.Now >= blow.Until || blow.Words == words) blow = (words, Time.Now + seconds); }

    /// <summary>It does not strike any more.</summary>
    public static void Calm() => blow = default;

    /// <summary>It is to be done now. Who asks says so in each step.</summary>
    public static void Ask(string words) => asked = (words, Time.Frame);

    /// <summary>Below that: what it costs as long as it is not done. Who says so does it in each step.</summary>
    public static void Press(string words) => pressed = (words, Time.Frame);

    /// <summary>It will have to be done soon, or helps meanwhile. Who says so does it in each step.</summary>
    /// <param name="isForKeep">While a crowd there leads the hero nothing else is advised.</param>
    public static void Advise(string words, bool isForKeep = false) { if (Siege.Leads == isForKeep) advised = (words, Time.Frame); }

    /// <summary>What has happened, or what can be done about it; of those that wait the last one counts.</summary>
    public static void Tell(string words, Tint tint)
    {
        later = new(Tinted(words, tint), Time.Now, Time.Now + patient);
        TellNext();
    }

    static void TellNext()
    {
        if (later.Words != null && !told.IsOn(hurries) && !IsCry) (told, later) = (later with { Since = Time.Now }, default);
    }

    /// <summary>The keep, or a house, needs the hero: he reads it until he has come there.</summary>
    /// <param name="isNeeded">Whether it is still true.</param>
    public static void Cry(string words, Func<bool>? isNeeded = null) => (cried, BossWords.isNeeded) = (new(Tinted(words, BossTrick.lost), Time.Now, double.PositiveInfinity), isNeeded);

    /// <summary>While he lies knocked out he is told only that.</summary>
    static bool IsAway => BattleManager.mainHero is { respawn: not null };
    static string? Order => Time.Now < blow.Until ? blow.Words : asked.Frame >= Time.Frame - 1 ? asked.Words + Cost : null;
    static string Cost => pressed.Frame >= Time.Frame - 1 ? "\n" + Tinted(pressed.Words, BossTrick.lost) : "";
    static bool IsTold => told.IsOn(IsCrying ? hurries : stays);
    static bool IsCrying => cried.IsOn() || cried.Words != null && (Siege.Awaits || Raid.Robber != null);
    static bool IsCry => IsCrying && Order == null && !BossTrick.HoldsHero && !told.IsOn(hurries);

    static string? Said => IsAway ? null : Order ?? (IsTold ? told.Words : IsCry ? cried.Words : null);

    /// <summary>More than advice is read: other warnings wait.</summary>
    public static bool IsRead => Said != null;

    /// <summary>What is read now: whoever else has something to say shows it without words.</summary>
    public static string Now => Said ?? (!IsAway && advised.Frame >= Time.Frame - 1 ? advised.Words : null) ?? "";

    static string Tinted(string words, Tint tint) => $"<color=#{tint.R:X2}{tint.G:X2}{tint.B:X2}>{words}</color>";

    public static void Hush() => (told, later) = (default, default);

    public override void OnCreate() => full = size;

    public override void OnLateFrame()
    {
        if (!IsCrying || isNeeded?.Invoke() == false) cried = default;
        TellNext();
        var now = Now;
        if (told.Words != now) told = told.Wait();
        if (cried.IsOn() && cried.Words != now) cried = cried with { Since = Time.Now };
        if (later.Words != null && Time.Now > later.Late) later = default;
        if (now != text)
        {
            // a longer one may have had no room beside him
            place.Forget();
            if (now != "") Object.Swell(small, .3f);
            (text, size) = (now, now == Order ? full : full * smaller);
            (width, height) = (LineWidth, size * 1.2f * (1 + text.Count('\n')));
        }
        if (text == "")
        {
            opacity = 0;
            return;
        }
        place.Lay(Hero);
        opacity = place.Seen;
    }

    /// <summary>With the marks in which he stands: their rims say where he gets out.</summary>
    static Rect? Hero
    {
        get
        {
            if (BattleManager.mainHero is not { UnitTransform.Position: var hero } || !Camera.Sees(hero)) return null;
            var area = Places.OnLand(hero + middle, free);
            foreach (var mark in BossMark.Shown)
                if (!mark.IsGoal && mark.Far < large && mark.Covers(hero) && Places.OnLand(mark.Place, new(mark.Far + around)) is var ring) area = area.Join(ring);
            return area;
        }
    }
}
