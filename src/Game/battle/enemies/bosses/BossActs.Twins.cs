namespace Lanternhold;

// Of twins each one's clock is for the other. In their last act it has to ring for him, and until both have got theirs their shields keep every blow. So it is always read whom to strike.
public sealed partial class BossActs
{
    /// <summary>Seconds for which a blow that a shield has kept is worth a word, and for which that is read.</summary>
    const float recent = .7f, explains = 2;

    /// <summary>When his shield last kept a blow of the hero's, and since when that is read: once is enough.</summary>
    double kept, explained;

    /// <summary>He asks for the second thing of this act: also when the first was answered, and its health is still to be won. So nobody does the same again and again.</summary>
    public bool IsFurther => IsAgain != (IsOpen || Twin is { IsOpen: true });

    /// <summary>Before their last act he lets the one begin whose shield is held, and else the one with whom the hero is: so there is a way to ride.</summary>
    public bool IsBehind => !IsLast && Twin is { } other && (IsHeld != other.IsHeld && !other.trick.Queue.IsFar ? other.IsHeld : other.trick.Queue.From <= trick.Queue.From && Vector2.Distance(BossTrick.HeroPlace, other.Object.Position) < Vector2.Distance(BossTrick.HeroPlace, Object.Position));

    /// <summary>His ring has met the other, who sees stars: neither has a shield any more, whoever holds it.</summary>
    void LetGo(BossActs other)
    {
        (holds, other.holds) = (0, 0);
        if (!isGuarded) return;
        LowerShield();
        isWon = false;
    }

    /// <summary>His ring comes next. Who has more of them left begins, since the last ones come together.</summary>
    public bool IsNext => IsLast && !HasDone && Twin is { } other && (!other.IsLast || other.HasDone || Rank.CompareTo(other.Rank) < 0);
    (bool, int, double, bool) Rank => (trick.Queue.IsFar, trick.Step - trick.Steps, trick.Queue.From, IsSecond);

    /// <summary>He sees stars, and something is to be won from him.</summary>
    bool IsWeak => trick.IsDizzy && !HasDone;

    bool IsExplained => Time.Now < (explained > 0 ? explained + explains : kept + recent);

    /// <summary>What was read of their shields, seconds for which nobody begins anything until it is, and how long it takes.</summary>
    readonly HashSet<string> read = [];
    const float awaits = 5, beat = .2f, reads = 1.1f;

    /// <summary>Nobody knows why his blows do nothing: who sees the first shield of twins reads in peace whose it is, and what breaks it.</summary>
    void Advise(string advice)
    {
        var words = Texts.Get("battle", advice, Name);
        BossWords.Advise(words);
        if (Twin is not { } other || read.Contains(advice) || other.read.Contains(advice)) return;
        var isRead = BossWords.Now == words;
        if (isRead || Time.Now > guarded + awaits) read.Add(advice);
        foreach (var one in new[] { trick, other.trick }) one.Rest(isRead ? reads : beat);
    }

    string Name => Texts.Get("unit", $"unit_{boss!.UnitId}");

    void Guide()
    {
        if (Twin == null || BossTrick.IsAnyPlaying) return;
        if (IsWeak) BossWords.Advise(Explain(Texts.Get("battle", "twin_dizzy", Name)));
        else if (IsNext && Twin is { IsWeak: false } && Explain() is not "" and var why) BossWords.Advise(why);
    }

    /// <summary>What to do, and why, for who has just struck the wrong one. Who stands in a ring reads only that he has to leave.</summary>
    string Explain(string task = "")
    {
        if ((IsExplained ? this : Twin is { IsExplained: true } other ? other : null) is not { } guarded || BossMark.IsUnder(BossTrick.HeroPlace)) return task;
        var words = $"{Texts.Get("battle", "twin_guarded", guarded.Name)}\n{task}".TrimEnd();
        if (BossWords.Now == words && guarded.explained == 0) guarded.explained = Time.Now;
        return words;
    }
}
