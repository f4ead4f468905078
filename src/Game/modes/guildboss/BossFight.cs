namespace Lanternhold;

/// <summary>How a fight ended, for whoever stands behind it.</summary>
/// <param name="Damage">All that the boss has taken, as it was seen.</param>
/// <param name="HasLasted">The hero stood to the end of the time.</param>
/// <param name="Description">Why he fell and what would have helped, in the player's words; empty when he did not.</param>
public sealed record BossFightResult(GuildBossDifficulty Difficulty, long Damage, bool HasLasted, string Description);

/// <summary>
/// What stands behind a fight: its price, its gifts, and what becomes of its damage. As it is here nothing does: the fight is free and ends in the usual windows.
/// Whoever sends the player into one for a reason derives from it.
/// </summary>
public class BossFightTerms
{
    /// <summary>Shown on the button that calls the night; <see cref="Pay"/> takes it.</summary>
    public virtual Resource? Price => null;

    /// <summary>Asked at each call of the night. False, and the day goes on; who refuses says why.</summary>
    public virtual Task<bool> Pay() => Task.FromResult(true);

    /// <summary>What the hero gets for the night. The same objects each time, so that they count once.</summary>
    public virtual IReadOnlyDictionary<RPGStatType, RPGStatModifier>? HeroBonus => null;

    /// <summary>Comes once a fight in which the night was called, however that ends, but not when the game is killed. Shows the result.</summary>
    public virtual Task End(BossFightResult result) => UILoader.ForceShowModal(result.HasLasted ? ModalKey.Victory : ModalKey.Lose);
}

/// <summary>The fight that is on, and how it stands. <see cref="Enter"/> begins one.</summary>
public static class BossFight
{
    static BossGuildAbilityBase? blamed;

    public static GuildBossDifficulty Difficulty { get; private set; }

    /// <summary>From 1; 0 before the boss is there.</summary>
    public static int Phase { get; internal set; }

    /// <summary>Seconds.</summary>
    public static float TimeLeft { get; set; }

    /// <summary>All that the boss has taken. Small hits count beside large sums.</summary>
    public static double Damage { get; private set; }

    /// <summary>From nightfall to its one end.</summary>
    public static bool IsOn { get; internal set; }

    static BossFight() => Host.AtEnd(() => Reset(GuildBossDifficulty.Easy));

    /// <summary>Goes there, from wherever the player is.</summary>
    public static Task Enter(BossGuildModeInterface fight)
    {
        ModeService.SetModeGamePlay(fight);
        UILoader.RemoveAllModals();
        return SceneLoadAsync.LoadAndShowLoading(fight.Scene);
    }

    /// <summary>The same against the boss of the circle.</summary>
    public static Task Enter(GuildBossDifficulty difficulty, BossFightTerms terms) => Enter(new BossGuildModeInterface(difficulty, terms));

    internal static void Reset(GuildBossDifficulty difficulty)
    {
        (Difficulty, Phase, Damage, IsOn, blamed) = (difficulty, 0, 0, false, null);
        TimeLeft = 0;
    }

    /// <summary>The boss, or one of its heads, was hit so hard.</summary>
    internal static void Count(float damage) { if (IsOn) Damage += damage; }

    /// <summary>Whoever falls wants to know why.</summary>
    internal static void Blame(BossGuildAbilityBase skill, UnitBattleInterface whom) { if (whom is HeroDataContainer) blamed = skill; }

    /// <summary>Why the hero fell, and what helps; empty while he stands.</summary>
    internal static string Reason => BattleManager.mainHero is { isDie: true } && blamed != null ? $"{blamed.GetLocalizeName()}: {blamed.GetLocalizeDes()}" : "";

    internal static BossFightResult Result(bool hasLasted) => new(Difficulty, (long)Damage, hasLasted, hasLasted ? "" : Reason);
}
