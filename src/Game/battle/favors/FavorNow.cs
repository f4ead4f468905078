using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>What a card that counts something comes to with what the player has now: a drawing, and one figure or two. What only makes somebody stronger says so in its words, and here at most how many get it: blows of the hero and of towers are no measure for each other.</summary>
public readonly record struct FavorNow(string Picture, string Before, string After, string Colours = "")
{
    static readonly Dictionary<Func<UnitBattleInterface, bool>, string> pictures = new()
    {
        [IsTower] = "wick-tower", [IsTroop] = "people", [IsFootman] = "Graphics/IconTroop/unit_21001", [IsArcher] = "Graphics/IconTroop/unit_22001",
    };

    /// <summary>So many of his get it, or will come.</summary>
    internal static FavorNow? Many(string picture, int count) => count > 0 ? new(picture, "", $"+{count}") : null;

    /// <summary>So many of tonight's guests are meant.</summary>
    internal static FavorNow? Guests(string picture, Func<EnemyData, bool> meant) => Times(picture, (ModeService.GetSpawnDataByWave()?.enemies ?? []).Where(meant).Sum(static entry => entry.SpawnNumber));

    /// <summary>All of them but their boss.</summary>
    internal static FavorNow? Crowd => Guests("people", static entry => !U.IsBoss(entry.enemyId));

    /// <summary>So many of his towers or troops get it.</summary>
    internal static FavorNow? Of(Func<UnitBattleInterface, bool> whose) => pictures.TryGetValue(whose, out var picture) ? Times(picture, FavorBase.There(whose).Count()) : null;

    /// <summary>So many levels the silver in the hand buys today, up to those that count.</summary>
    internal static FavorNow? Levels(int most) => Times("hammer", Math.Min(most, BuildingService.LevelsToBuy()));

    internal static FavorNow? Times(string picture, int count) => count > 0 ? new(picture, "", $"×{count}") : null;

    /// <summary>All that it counts together makes somebody stronger by that part.</summary>
    internal static FavorNow? Stronger(RPGStatType stat, float part) =>
        part <= 0 ? null : stat == RPGStatType.Health ? new("heal", "", $"+{U.FormatPercent(part)}", "main=red") : new("stat-attack", "", $"+{U.FormatPercent(part)}");

    /// <summary>Silver in the hand.</summary>
    internal static FavorNow Purse(float more) => Silver("silver", EconomyInGameService.coinInGamePlay, more);

    /// <summary>Silver of the next morning.</summary>
    internal static FavorNow? Morning(float more) => more > 0 ? Silver("dusk", EconomyInGameService.NextMorning(), more) : null;

    /// <summary>In whole ones, as the purse and the button of the night show it.</summary>
    static FavorNow Silver(string picture, float before, float more) => new(picture, U.FormatAmount(MathF.Floor(before)), U.FormatAmount(MathF.Floor(before + EconomyInGameService.ShowCoinAdd(more))));
}
