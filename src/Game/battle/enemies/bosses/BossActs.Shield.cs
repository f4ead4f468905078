namespace Lanternhold;

// What keeps his health for the next turn: the shield that an answer breaks, and blows wear down, what stands on it, and which part of each blow counts.
public sealed partial class BossActs
{
    /// <summary>Seconds for which he staggers longer whose health was won already when the answer came: a strong hold is ahead of him.</summary>
    const float reels = .6f;

    /// <summary>How much harder one is hit while he staggers.</summary>
    const float open = .8f;

    /// <summary>
    /// A shield is worth his health, which a hold of his map takes in half a minute; it lasts for so many seconds if nobody strikes it, and at least for so many however many do.
    /// So the usual hold needs a little less than twenty.
    /// </summary>
    const float longest = 40, shortest = 15, bit = .02f;

    /// <summary>Before his last act it is worth only such a part of that: one sees each blow crack it.</summary>
    [Field] public float thick = 1;

    /// <summary>How much of it is seen just before it breaks.</summary>
    const float thinnest = .5f;

    sealed class Limit(float part) : CrowdLimit
    {
        protected override double Now => Time.Now;
        protected override float Part(UnitBattleInterface boss) => part;
    }

    readonly Limit limit = new(1 / shortest - 1 / longest);

    /// <summary>Which part of the health of who sees no stars blows take in a second, however many strike: what the hero does is to matter more, and still one sees his bar move.</summary>
    readonly Limit free = new(.008f);

    /// <summary>The text of the battle for what the hero can do about it before the next trick: who holds it, or what he has to be ready for. Nothing in the last act, or while somebody sees stars: then he is to be struck.</summary>
    string? Advice => IsLast || IsOpen || BossTrick.IsAnyOn ? null : Guests != null ? "shield_guests" : Twin != null ? "twin_shield" : Now.IsClosed ? trick.Before : null;

    /// <summary>What to do in his last act.</summary>
    public string LastTask => Explain(trick.TwistedWords);

    void RaiseShield()
    {
        (isGuarded, guarded) = (true, Time.Now);
        wore.Clear();
        praised = null;
        if (Now.HasGuests && !CheatService.isCheatBossGuild) guests.Call(boss!, guest, holders, isAside: true);
        // nobody came
        if (IsHeld && Guests == null) holds = 0;
        if (Now.IsClosed && turn == 1) trick.Rest(rises);
        else trick.Hurry(leaves);
        if (seal == "") trick.Flee().Forget("A boss who flees");
        else cover = trick.Above(seal);
        if (IsStory) Wish?.Want();
        if (cover?.Object.GetBelow<PictureView>(inactive: true) is not { } key) return;
        key.picture = BossTrick.Drawing(boss!.UnitId);
        // who holds it for him is seen without that
        key.Object.SetActive(Guests == null);
    }

    /// <summary>On it hangs a picture of the trick whose answer opens it, until that is there itself. It nods to the hero's blows as long as they do not.</summary>
    PictureView? Key => cover?.Object.GetBelow<PictureView>();
    const float swells = 1.35f;

    /// <summary>Once a fight who has struck it for so many seconds reads what that picture is about.</summary>
    const float wonders = 4;
    bool isKeyTold;

    /// <summary>It gets weaker by itself, and those who hold it may be in bed.</summary>
    void Wear()
    {
        guests.Show(!BossTrick.IsAnyOn);
        if (Guests != null && guests.AreAsleep) holds = 0;
        else if (!IsForTown) Wear(Time.Delta / longest);
        if (cover == null) return;
        cover.Object.Position = Object.Position;
        Key?.tint = Tint.White.Fade(BossTrick.IsAnyOn ? 0 : 1);
        // one sees it go
        if (seal != dome) return;
        cover.Clear = thinnest + (1 - thinnest) * Math.Max(0, holds);
        cover.Object.GetBelow<ShieldCracks>()?.Left = holds;
    }

    /// <summary>To whoever has never answered him his last act comes only if the town alone wears down the shield before it.</summary>
    bool IsForTown => turn == turns.Length - 1 && !trick.IsEverAnswered && Twin is not { trick.IsEverAnswered: true };

    /// <summary>As long as the hero can still answer, is about to do more of what is asked for, or has only missed it, nobody takes the last bit of it from him; nor the end of the fight, for so many seconds, or while he sees what he has missed.</summary>
    void Wear(float part)
    {
        var before = holds;
        var isKept = trick.IsPlaying || trick.IsGettingOn || IsOwed || IsHis;
        if (!isKept && holds <= part && trick.HasMore)
        {
            isKept = true;
            trick.Doze();
        }
        holds = isKept ? Math.Max(holds - part, Math.Min(holds, bit)) : holds - part;
        isWorn |= before > 0 && holds <= 0;
    }

    const float patience = 25;
    bool IsHis => IsLast && (Time.Now < guarded + patience || BossTrick.IsWrong) && !BattleManager.IsDie(BattleManager.mainHero);

    /// <summary>What it keeps from him it loses itself.</summary>
    void Wear(TakeDamageBaseDelivery hit)
    {
        BattleManager.ShowDamage(hit.finalDamage, Object.Position, EnumBase.HealChangeTypes.Shield);
        limit.Soften(hit);
        var (by, part) = (hit.GetAttacker(), hit.finalDamage / boss!.MaxHealth);
        if (by != null) wore[BattleManager.HomeOf(by)] = wore.GetValueOrDefault(BattleManager.HomeOf(by)) + part;
        if (by == BattleManager.mainHero && IsLast && Twin != null) kept = Time.Now;
        if (by == BattleManager.mainHero && !trick.IsPlaying && Key is { } key)
        {
            key.Object.Swell(swells, .3f);
            if (!isKeyTold && Time.Now > guarded + wonders && Advice == null && !BossTrick.IsAnyOn)
            {
                isKeyTold = true;
                BossWords.Tell(Texts.Get("battle", "shield_key"), Tint.White);
            }
        }
        if (!IsForTown || by != BattleManager.mainHero) Wear(IsLast ? part : part / thick);
        if (by == BattleManager.mainHero) Knock();
        (hit.finalDamage, hit.isHideTextDamage) = (0, true);
    }

    /// <summary>The hero's own blow takes such a part of it, however weak he is, and the next one after so many seconds: he sees it crack, and brings its end nearer. Of the last one that is only so until half of it is gone: the rest is for answers.</summary>
    const float chip = .02f, knocks = .5f, half = .5f;
    double knocked;

    void Knock()
    {
        if (IsForTown || holds < (IsLast ? half : 2 * chip) || Time.Now < knocked + knocks) return;
        knocked = Time.Now;
        Wear(chip);
    }

    /// <summary>Whose blows have worn down this shield: the hero's, or those of a building and of its soldiers.</summary>
    readonly Dictionary<UnitBattleInterface, float> wore = [];

    /// <summary>Since when is read who has worn it down, and seconds of that before he sees stars: else they would come from nowhere.</summary>
    double? praised;
    const float isReadFirst = .4f;

    bool IsPraiseRead
    {
        get
        {
            if (isWorn && praised == null) Praise();
            return !isWorn || Time.Now > praised + isReadFirst;
        }
    }

    /// <summary>Who was not there himself sees that it was his doing: what he has built, or called.</summary>
    void Praise()
    {
        praised = Time.Now;
        trick.Rest(isReadFirst);
        BossWords.Hush();
        var most = wore.Count == 0 ? null : wore.MaxBy(static one => one.Value).Key;
        if (most?.UnitId.IsBuilding() == true) Credit(most, "worn_by", boss!);
        else if (most == null || most != BattleManager.mainHero) Credit(null, "worn", boss!);
    }

    /// <summary>He sees stars.</summary>
    void BreakShield()
    {
        if (seal == dome) trick.Above("shield_broken");
        SoundManager.PlaySoundGamePlay("boss_shield_broken");
        LowerShield();
        if (isWorn && praised == null) Praise();
        if (isWorn && !IsLast) trick.Nod();
        else trick.Stagger(isWon ? reels : 0);
        // what has waited for the answer is still to be won
        isWon &= boss!.CurrentHealth <= Floor * 1.001f;
    }

    void LowerShield()
    {
        isGuarded = false;
        guests.End(boss);
        ForgetShield();
    }

    /// <summary>Which part of a turn's health is won before its answer: all the rest is seen to go while he sees stars.</summary>
    const float before = .15f;

    /// <summary>The health that he keeps for the answer, or for the next turn.</summary>
    float Floor => Now.IsFree ? boss!.MaxHealth * (Tired + (IsLast ? trick.Holds : 0)) : Act == Acts ? boss!.MaxHealth * Now.Keeps * Lamps : float.Lerp(boss!.MaxHealth * Now.Keeps, Ceiling, holds <= 0 || Now.IsClosed && turn > 1 ? 0 : 1 - before);

    /// <summary>With so much this turn is won.</summary>
    float Won => Now.IsFree && Act < Acts ? boss!.MaxHealth * Now.Keeps : Floor;

    /// <summary>So much of it goes with all of his stars: who has less left to win has it as fast, and then he gets up.</summary>
    float Worth => Now.IsFree ? boss!.MaxHealth * Shines * trick.Stars : Math.Max(trick.Sober - Floor, (1 - before) * (Ceiling - boss!.MaxHealth * Now.Keeps));

    /// <summary>For who usually sees none each second of them is worth such a part of it.</summary>
    public const float Shines = .03f;

    /// <summary>So much is left of it at least as long as he sees stars.</summary>
    float Least => Math.Max(Floor, trick.Sober - Worth * (1 - trick.Saves));

    /// <summary>Which part of his last lamps still burns; the last blow is left to the hero.</summary>
    float Lamps => Asked is (> 0 and var all, var left) && IsLast ? Math.Max(left, .5f) / all : 1;

    /// <summary>With as much he began this turn.</summary>
    float Ceiling => boss!.MaxHealth * (turn > 1 ? turns[turn - 2].Keeps : 1);

    /// <summary>With so much who is free has had enough, also if nobody ever answers him.</summary>
    public const float Tired = .03f;

    /// <summary>What he is led to counts at once, also beyond this act, but ends no fight before its last third.</summary>
    public void Hurt(float part)
    {
        var lost = Math.Min(boss!.MaxHealth * part, boss.CurrentHealth - (Act == Acts ? Floor : boss.MaxHealth * turns[^2].Keeps));
        if (lost <= 0) return;
        BattleManager.ShowDamage(lost, Object.Position, EnumBase.HealChangeTypes.CritDamage);
        boss.HealthChange(-lost);
    }

    /// <summary>He has asked for it often enough: with that his turn is over, whoever has won.</summary>
    public void Tire() => Hurt((boss!.CurrentHealth - Won) / boss.MaxHealth);

    void KeepForLater(TakeDamageBaseDelivery hit)
    {
        var (by, hero) = (hit.GetAttacker(), BattleManager.mainHero);
        var isHis = by != null && by == hero;
        if (isBeaten)
        {
            hit.finalDamage = 0;
            return;
        }
        if (IsSkill(hit)) MeetSkill();
        if (Now.IsFree && !trick.IsDizzy) free.Soften(hit);
        Weaken(hit);
        if (isHis) hit.finalDamage *= trick.CountBlow();
        if (isGuarded)
        {
            Wear(hit);
            return;
        }
        // his health goes with his stars, or with his twin's, evenly and as fast each time, however many strike: one sees it go until he gets up
        var stars = trick.IsDizzy ? this : !IsLast && Twin is { trick.IsDizzy: true } other ? other : null;
        var least = stars != null ? stars.Least * boss!.MaxHealth / stars.boss!.MaxHealth : Floor;
        var most = Math.Max(0, boss!.CurrentHealth - least);
        if (hit.finalDamage <= most) return;
        // it still reads as the blow that it was
        if (stars != null) BattleManager.ShowDamage(hit.finalDamage, Object.Position, EnumBase.HealChangeTypes.Normal);
        (hit.finalDamage, hit.isHideTextDamage) = (most, true);
    }

    void Weigh(TakeDamageBaseDelivery hit)
    {
        if (trick.IsDizzy) hit.totalPercentDamageStatMod += open;
        // a perk would take what it says, whatever is in its way
        hit.isIgnoreAttack |= isBeaten || hit.attackType == AttackType.Perk && (isGuarded || boss!.CurrentHealth <= Floor * 1.001f);
    }

    void ForgetShield()
    {
        if (cover != null) PoolService.Despawn(cover);
        cover = null;
    }
}
