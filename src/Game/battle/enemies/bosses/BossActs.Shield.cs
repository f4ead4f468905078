namespace Lanternhold;

// What keeps his health for the next turn: the shield that only an answer breaks, what stands on it, and which part of each blow counts.
public sealed partial class BossActs
{
    /// <summary>Seconds for which he staggers longer whose health was won already when the answer came: a strong hold is ahead of him.</summary>
    const float reels = 2;

    /// <summary>How much harder one is hit while he staggers.</summary>
    const float open = .5f;

    /// <summary>Below his feet a word or two say what breaks his shield.</summary>
    const float below = .75f;

    Use refusal;

    /// <summary>Half of what they cover.</summary>
    static readonly Vector2 words = new(1.5f, .3f);

    /// <summary>
    /// Which part of their blows soldiers, helpers and the hold land on him while the hero stands, and before the hero has struck him:
    /// less than all makes him a duel. Who has lost his hero gets all the help there is.
    /// </summary>
    [Field] public float minds = 1, ignores = 1;

    /// <summary>What breaks it is written there, and where one sees it: not over the hero.</summary>
    public bool IsSaid => hint != null && Places.IsSeen(hint.Object.Position, words) && !Now.IsClosed && Guests == null && !(IsLast && Twin != null);

    /// <summary>What breaks his shield; for who knows that, nothing.</summary>
    string Advice => trick.Murmurs is { } says ? says
        : isAnswered || BattleManager.IsDie(BattleManager.mainHero) ? ""
        : IsLast ? Twin == null && trick.IsPlaying ? LastTask : ""
        : !trick.IsTold ? ""
        : Guests != null ? trick.IsPlaying ? "" : Texts.Get("battle", "shield_guests")
        : (trick.IsPlaying, Now.IsClosed) switch { (true, false) => trick.Breaks, (false, true) => trick.Before, _ => null } is { } key ? Texts.Get("battle", key) : "";

    /// <summary>What ends his shield, in any case.</summary>
    public string Remedy => Texts.Get("battle", Guests != null ? "shield_guests" : IsLast ? trick.Twisted : Now.IsClosed ? trick.Before ?? trick.Breaks : trick.Breaks);

    /// <summary>What to do in his last act; nothing for who knows that.</summary>
    public string LastTask => trick.IsTold ? Texts.Get("battle", trick.Twisted) : "";

    void RaiseShield()
    {
        (isGuarded, guarded) = (true, Time.Now);
        if (Now.HasGuests && !CheatService.isCheatBossGuild) guests.Call(boss!, guest, holders, isAside: IsHeld);
        // nobody came
        isAnswered = IsHeld && Guests == null;
        if (IsPlain) hat = trick.Above(Refuses);
        else
        {
            trick.Hurry(leaves);
            guests.Shield(boss!);
        }
        hint = PoolService.Spawn<WordsView>(template + "hint", Object.Position);
    }

    /// <summary>Somebody strikes at what keeps him; that is read no longer than it does.</summary>
    public void Refuse() => refusal = BossTrick.Say(Texts.Get("battle", Refuses), Object.Position + Vector2.UnitY, Tint.White);

    void LowerShield()
    {
        isGuarded = false;
        refusal.End();
        if (isAnswered)
        {
            if (!IsPlain) trick.Above("shield_broken");
            SoundManager.PlaySoundGamePlay("boss_shield_broken");
            trick.Stagger(isBeaten ? sways : isWon ? reels : 0);
        }
        guests.Unshield(boss);
        if (story != BossStory.HardHat) guests.End(boss);
        ForgetShield();
    }

    /// <summary>The health that he keeps for the next turn. Nothing but an answer opens the way there: neither time nor a mistake. In the last one only an answer puts him to bed.</summary>
    float Floor => boss!.MaxHealth * Awake * Now.Keeps;

    /// <summary>With as much he began this turn.</summary>
    float Ceiling => boss!.MaxHealth * Awake * (turn > 1 ? turns[turn - 2].Keeps : 1);

    void KeepForLater(TakeDamageBaseDelivery hit)
    {
        var (by, hero) = (hit.GetAttacker(), BattleManager.mainHero);
        var (isHis, isOther) = (by != null && by == hero, by != null && by != hero && !BattleManager.IsDie(hero));
        if (isBeaten)
        {
            hit.finalDamage = isHis ? boss!.CurrentHealth : 0;
            if (isHis) pair?.falls = Math.Min(pair.falls, Time.Now + after);
            return;
        }
        if (isHis) (isFaced, hit.finalDamage) = (true, hit.finalDamage * trick.Counts);
        if (isOther) hit.finalDamage *= isFaced ? minds : ignores;
        // who has answered still has to ride there: half of what he has won is left for him, and every blow of his counts as long as there are stars
        var left = trick.IsDizzy && !isAnswered ? Math.Max(0, sober - Floor) / 2 * (isOther ? 1 : trick.Saves) : 0;
        hit.finalDamage = Math.Min(hit.finalDamage, Math.Max(0, boss!.CurrentHealth - Floor - left));
    }

    void Weigh(TakeDamageBaseDelivery hit)
    {
        if (trick.IsDizzy) hit.totalPercentDamageStatMod += open;
        if (isGuarded || (isBeaten ? hit.GetAttacker() != BattleManager.mainHero : boss!.CurrentHealth <= Floor * 1.001f)) hit.isIgnoreAttack = true;
    }

    void ForgetShield()
    {
        if (hint != null) PoolService.Despawn(hint);
        if (hat != null) PoolService.Despawn(hat);
        (hint, hat) = (null, null);
    }
}
