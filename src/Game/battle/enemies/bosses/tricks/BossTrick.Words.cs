namespace Lanternhold;

// What is said about it: what to do, what came of it, and what he says himself.
public abstract partial class BossTrick
{
    internal static readonly Tint lost = Tint.Parse("#FF6E5E"), saved = Tint.Parse("#9BE34F"), advice = Tint.Parse("#FFE04A");

    /// <summary>So high above a boss's feet his words stand.</summary>
    internal const float head = 3.2f;

    /// <summary>What he asks for now.</summary>
    string? asks;

    /// <summary>The player reads what to do, as soon as he sees where.</summary>
    public bool IsAsking => asks != null && (wanted.By == this || BossMark.Shown.Count > 0 && !IsDone) && !IsAwaited && Speaks;

    /// <summary>What he does says it as well: then nobody reads it.</summary>
    protected virtual bool Speaks => true;

    /// <summary>It is read each time, also by who knows it.</summary>
    protected virtual bool IsAlwaysRead => false;

    /// <summary>Something has just happened that is no answer of his: that is no riddle, and read at once.</summary>
    protected virtual bool IsNews => false;

    /// <summary>Who misses it, or gets no further, reads it anew.</summary>
    protected virtual bool Repeats => true;

    /// <summary>The text of the battle that says what breaks his shield.</summary>
    public virtual string Breaks => "shield_dodge";

    /// <summary>The same for what the hero can do about it before it begins: where something has to appear first, the words come with that.</summary>
    public virtual string? Before => null;

    /// <summary>The text of the battle for who has answered it, if there was anything to answer.</summary>
    protected virtual string? Praise => "dodged";

    /// <summary>The text of the battle for what has happened to whom it has found.</summary>
    protected virtual string Costs => "hit";

    /// <summary>Red, unless most of it has gone well.</summary>
    protected virtual Tint CostsTint => lost;

    string Why(bool hasStayed) => Texts.Get("battle", hasStayed ? "stays" : isSurprise ? "too_late" : Costs, Texts.Get("unit", $"unit_{boss!.UnitId}"));

    /// <summary>The text of the battle for who has made him strike himself.</summary>
    protected virtual string Backfired => "backfired";

    /// <summary>The same for who has led it to so many of the boss's people.</summary>
    protected virtual string Shared => "shared";

    /// <summary>What the hero has left undone when the time for it was over, and nobody was hurt.</summary>
    protected virtual string? Missed => null;

    /// <summary>The text of the battle that says what is different in his last act.</summary>
    public virtual string Twisted => Breaks;

    /// <summary>The same as it is read.</summary>
    public virtual string TwistedWords => Texts.Get("battle", Twisted);

    /// <summary>The texts of the battle that say what saves a building that he wants, what has saved it, and why it fell.</summary>
    public virtual string SavesHouse => "";
    public virtual string HasSavedHouse => "";
    public virtual string HasLostHouse => "wish_lost";

    /// <summary>What to do now; and if he wants a building, that it saves that.</summary>
    protected void AskToSave(string text)
    {
        Ask(Get<BossWish>() is { IsOn: true } wish ? Texts.Get("battle", SavesHouse, wish.Prey) : Texts.Get("battle", text));
        saves = text;
    }
    string? saves;

    /// <summary>He wants another one.</summary>
    public void AskAgain() { if (saves is { } text) AskToSave(text); }

    /// <summary>What to do against it, in two or three words, and as a picture.</summary>
    public static string Answer(int boss) => Texts.Get("unit", $"unit_{boss}_trick_des");
    public static string Drawing(int boss) => $"Graphics/IconAbility/icon_unit_{boss}_trick";

    /// <summary>What answers him in this act.</summary>
    string Remedy => Acts is { IsLast: true } ? TwistedWords : Answer(Master);

    /// <summary>What it has cost the hold though the hero got away: that is no answer well done.</summary>
    protected virtual string? Price => null;
    protected virtual Tint PriceTint => lost;
    Tint EarnedTint => Price != null ? PriceTint : saved;

    /// <summary>What the hero has achieved: rather whom else it has met than that he got away.</summary>
    string? Told => Price ?? (isBackfired && !attempt.IsTold ? Texts.Get("battle", Backfired, Texts.Get("unit", $"unit_{attempt.Struck!.boss!.UnitId}")) : attempt.Shared > 0 ? Texts.Get("battle", Shared, attempt.Shared) : Praise is { } praise ? Texts.Get("battle", praise) : null);

    /// <summary>Whom only luck has kept out of it is not praised, whoever it has met instead.</summary>
    string? Earned => Price != null || IsHisDoing ? Told : null;
    bool IsHisDoing => attempt is { IsInDanger: true, HasLain: false } && (Led > attempt.Threatens + reacts || HasStayed);

    /// <summary>Nobody has done something about what he has seen for less than so many seconds.</summary>
    const float reacts = .2f;

    /// <summary>That was asked of him.</summary>
    protected virtual bool HasStayed => false;

    /// <summary>He reads it all the same, or stars would come from nowhere.</summary>
    string? Luck => seesStars && Acts is { IsLast: false } ? Texts.Get("battle", "missed_you") : null;

    /// <summary>What is read when it is over.</summary>
    string? Outcome(bool hasFound, bool isUnhurt)
    {
        // what became of a building says as much
        if (Get<BossWish>() is { IsOn: true }) return null;
        if (hasFound) return isUnhurt && attempt.IsInDanger ? Missed : null;
        return isUnhurt || isBackfired ? Earned ?? (WasInReach ? Luck : null) : null;
    }

    /// <summary>What he has been told to do since he last did something.</summary>
    readonly HashSet<string> orders = [];

    /// <summary>A danger is read at once; but who has once got away at the first try sees its picture alone, as long as he neither misses it nor stands there.</summary>
    void Order(string words)
    {
        orders.Add(words);
        switch (Helps(words))
        {
            case Clue.Words: BossWords.Ask(words); break;
            case Clue.None or Clue.Gold: BossWords.Wait(); break;
            default:
                var isKnown = PlayerBosses.HasHeeded(words) && !IsSchool;
                BossWords.Teach(words, isAgain: words == which || IsAlwaysRead || Repeats && (misses > 0 || IsStuck && (!isKnown || Bound == null)) || !isKnown && wanted.By == this, isKnown);
                break;
        }
    }

    void Heed(bool isAnswer)
    {
        if (!IsPupil && (!isAnswer || misses == 0 && IsHisDoing && Price == null)) PlayerBosses.Heed(orders, isAnswer);
        if (!isAnswer)
        {
            found.ExceptWith(orders);
            learned.ExceptWith(orders);
        }
        orders.Clear();
        riddle = default;
    }

    readonly HashSet<string> remarks = [];

    /// <summary>What he says himself, or what is always so with him, is read once a fight.</summary>
    void Remark(string text, Tint tint) { if (remarks.Add(text)) BossWords.Tell(Texts.Get("battle", text), tint); }

    /// <summary>He goes for the keep, whose light that costs; and what stops him is read, once a fight.</summary>
    void GoOn()
    {
        Rest(Acts is { IsLast: true } && HasHero ? comesBack : goesOn);
        if (remarks.Add("ignored")) BossWords.Tell(Texts.Get("battle", "ignored", Remedy), lost);
    }

    /// <summary>Something else is to be done first; nothing for what is always said.</summary>
    protected void Ask(string? words)
    {
        saves = null;
        if (asks != null) asks = words ?? Answer(Master);
    }

    static Use said;

    /// <summary>One answer to what the player has done: the last one counts, so it takes the place of the one before. Beside a boss words are read in one place, and these only if nobody else speaks; figures stay where they belong.</summary>
    internal static void Say(string words, Vector2 at, Tint tint, bool isAlone = true)
    {
        if (words.Any(char.IsLetter) && BattleManager.bossList.Exists(static one => !BattleManager.IsDie(one)))
        {
            if (!BossWords.IsRead) BossWords.Tell(words, tint);
            return;
        }
        if (isAlone) said.End();
        if (PoolService.Spawn<DmgTextController>(template + "toll", at) is not { } answer) return;
        answer.InitData(words, tint);
        if (isAlone) said = new(answer.Object);
    }

    /// <summary>On a place that he or his blow is about: who that is, and how much of something goes.</summary>
    protected Picture? OwnFace => Portrait.Of($"unit-{boss!.UnitId}", "main=red");
    protected static string Less(float part) => $"−{U.FormatPercent(part)}";
    protected static int Percent(float part) => (int)MathF.Round(part * 100);
}
