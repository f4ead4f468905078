namespace Lanternhold;

// How the hero has done so far: who is found again and again gets more time, and is led; who is never found gets less.
public abstract partial class BossTrick
{
    /// <summary>How much sooner he strikes for each answer in a row: who is never found has less and less time, until he is.</summary>
    [Field] public float temper;

    /// <summary>So many answers in a row make him hurry more and more.</summary>
    const int hurries = 3;

    /// <summary>Then more is at stake: so much more light a mistake costs for each of them, and so much more the next answer brings home.</summary>
    [Field] public float stakes;
    float Stake => 1 + stakes * Math.Clamp(-times, 0, hurries);

    /// <summary>Whoever has answered all of the last one and will have to hurry is told so before there is anything else to read.</summary>
    void Taunt() { if (IsUp && misses == 0 && !attempt.HasMissed && temper > 0 && Acts is { IsLast: false } && -times is > 0 and <= hurries) Remark($"hurries_{Master}", Tint.White); }

    /// <summary>How much longer he warns for each time in a row that the hero was found, the most that counts, and the longest warning that grows.</summary>
    const float patience = .5f, patient = 3, ample = 11;

    /// <summary>How often in a row it has found the hero; below 0, how often he has answered.</summary>
    int times;

    /// <summary>Whoever is found again and again is warned longer, until he gets away: he may only be slow. The boss rests the less.</summary>
    protected float Warned(float seconds) => Mood.Time * Math.Min(Math.Max(seconds, ample), seconds * Slower);

    float Slower => times < 0 ? 1 - temper * Math.Min(hurries, -times) : 1 + patience * Math.Min(patient, times);

    /// <summary>So often a fight who was never found is surprised, and so wide that is: at first with one ring, then with one more where he has fled to; and seconds in which he sees that he is out of it.</summary>
    const int shocks = 2;
    const float sudden = 1.8f, sighs = .5f;
    int surprises;

    /// <summary>In the second half of the fight nobody who has answered so many in a row is safe before the boss has asked for anything. Where that is learned, far away, and when a house is in danger, he is, and for so many seconds where he has just been sent.</summary>
    bool IsKeen => Acts is { Act: > 1 } && !IsSchool && times <= -hurries && surprises < shocks && IsNear && !IsForHouse && SkillClock.Now > right + spared;
    const float spared = 3;
    bool isSurprise;

    /// <summary>Only who sets out at once gets away. Tells whether it has found him: then the boss has his patience again. It strikes nobody else, and is no part of his trick.</summary>
    async Task<bool> Surprise()
    {
        (surprises, isSurprise) = (surprises + 1, true);
        Ask(Texts.Get("battle", "shield_hop"));
        var isFound = false;
        for (var i = 0; i < surprises && Goes && !isFound; i++)
        {
            var seconds = BossMark.Hardly(HeroPlace, sudden);
            Prepare(seconds);
            if (BossMark.Lay(HeroPlace, sudden, seconds, to: HeroPlace) is not { } ring || !await Fills(ring)) break;
            isFound = IsIn(ring);
            if (isFound)
            {
                HitTroops(ring);
                Find();
            }
            else right = SkillClock.Now;
            ring.End();
        }
        if (!isFound) Heed(isAnswer: true);
        isSurprise = false;
        Ask(Remedy);
        if (!isFound) await SkillClock.Wait(sighs);
        return isFound;
    }

    /// <summary>The hero has got away from the last one.</summary>
    public bool IsAnswered => times < 0;

    /// <summary>The hero has got away from one of this fight.</summary>
    public bool IsEverAnswered { get; private set; }

    /// <summary>How often in a row he has not answered it, also unhurt; after so many he is told again.</summary>
    int misses;
    const int forgets = 2;

    /// <summary>Nobody has answered so many in a row: who has come for the keep waits for nobody any more, and goes for it past all others, for so many seconds before he asks again.</summary>
    public bool IsIgnored => misses >= ignores && boss?.Unit.Parts.detectTarget is BossDetectTarget;
    const int ignores = 3;
    const float goesOn = 12;

    /// <summary>The same at last for who is still beside him: nobody strikes his shield for nothing.</summary>
    const float comesBack = 3;

    /// <summary>The last act that he has answered; 0 before the first time. Whoever has put that boss to bed before knows them all.</summary>
    int known;

    /// <summary>The player has never answered what this act asks for.</summary>
    protected bool IsNew => known < Act;

    void Remember(bool isAnswer)
    {
        Heed(isAnswer);
        if (isAnswer)
        {
            (IsEverAnswered, known) = (true, Math.Max(known, attempt.Act));
            if (!IsPupil) Reward();
        }
        misses = isAnswer ? 0 : misses + 1;
    }

    void Reward()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.TrickAnswered, Master);
        if (Price == null && Acts is not { IsBeaten: true }) WinBack((1 + misses) / Stake);
    }

    // ---- who is led

    /// <summary>Who is new to what an act asks for is led there by arrows, unless he has the choice, and so is whoever has missed two in a row, or gets no further.</summary>
    public bool IsLed => IsNew && Kept == helped && !HasChoice || misses >= forgets || IsStuck;

    /// <summary>There are two good answers, and both are seen.</summary>
    protected virtual bool HasChoice => false;
    protected static bool AreTwoOpen => BossMark.Shown.Count(static mark => mark.IsGoal) > 1;

    bool IsStuck => (IsPlaying || Step > 0) && SkillClock.Now > got + stuck;

    /// <summary>He sees the place in gold. Who knows the trick finds it himself in the second act, as long as he reads what to do.</summary>
    bool IsShown => IsLed || Act == 1 || Acts is { IsLast: true } or { Twin: not null };

    void Lead() => (BossWay.Leads, BossMark.Hints) = (IsLed || riddle.Clue > Clue.None && !HasChoice, IsShown || riddle.Clue > Clue.None);
}
