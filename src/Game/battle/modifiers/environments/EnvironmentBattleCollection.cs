namespace Lanternhold;

/// <summary>The weather of a land by night; also the number in all its names.</summary>
public enum EnvironmentBattleType { Storm = 1, Meteor = 2, PoisonSwamp = 3, FrozenWind = 4 }

[Content(Path)]
public sealed class EnvironmentBattleCollection
{
    const string Path = "Collection/gameplay/environment/environment_config";

    public EnvironmentBattleConfig[] dataGroups = [];

    public EnvironmentBattleConfig? GetEnvironmentConfig(int id) => Array.Find(dataGroups, row => row.id == id);

    public static EnvironmentBattleCollection? Current => Assets.Load<EnvironmentBattleCollection>(Path);

    /// <summary>A row has exactly the numbers that its weather asks for.</summary>
    [Checks]
    static IEnumerable<string> Check(EnvironmentBattleCollection all, string path)
    {
        foreach (var row in all.dataGroups)
        {
            if (EnvironmentBattleFactory.Get((EnvironmentBattleType)row.id) is not { } weather) { yield return Mistake("nothing happens in it"); continue; }
            var (asked, said) = (weather.Numbers.Select(number => number.Name).ToArray(), row.statConfigs.Select(stat => stat.environmentNameStat).ToArray());
            foreach (var name in asked.Except(said)) yield return Mistake($"it has no \"{name}\"");
            foreach (var name in said.Except(asked)) yield return Mistake($"nobody asks for \"{name}\"");

            string Mistake(string reason) => $"assets/{path}.json: environment {row.id}: {reason}";
        }
    }
}

public sealed class EnvironmentBattleConfig
{
    public int id;
    public EnvironmentBattleStatConfig[] statConfigs = [];
}

/// <summary>One number of a weather.</summary>
public sealed class EnvironmentBattleStatConfig
{
    /// <summary>The field of the weather's class that it fills.</summary>
    public string environmentNameStat = "";
    public string environmentStatType = "";
    public float environmentStatValue;

    /// <summary>1: times the maps that the player has passed.</summary>
    public int scaleStat;
}
