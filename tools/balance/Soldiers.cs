using System.Text.Json;

namespace Lanternhold.Tools;

/// <summary>
/// What becomes of the player's soldiers: how many fell and whom they laid to sleep, how far from home and among how many they fell,
/// how long they lived, and how often one stood about while a house was beaten.
/// <code>dotnet run --project tools/balance -c Release -- soldiers [stages] [players] [seeds] [barracks: bought first] [horn: blown every five seconds]</code>
/// </summary>
sealed class Soldiers
{
    /// <summary>Enemies so near count as a crowd, and a beaten house so near as theirs; seconds until who does nothing stands about.</summary>
    const float near = 4, theirs = 8, patience = 2;

    sealed record Tale(int Sent, int Fallen, int Slept, float Home, float Crowd, float Life, float Idle, int Giants);
    sealed record Line(string text);

    readonly Dictionary<TroopsDataContainer, (double Since, double Idle)> men = [];
    readonly List<Tale> nights = [];
    readonly List<(float Home, float Crowd, float Life)> deaths = [];
    int sent, slept, giants;
    double idle;
    bool hears, blows;

    public static void Run(string stages, string players, int seeds, string opening, string horn)
    {
        Console.WriteLine("| night | soldiers a battle | fell | laid to sleep | from home | among | lived | idle beside a beaten house | fell to a giant |\n|---|---|---|---|---|---|---|---|---|");
        foreach (var lines in Balance.Each(Balance.Stages(stages), stage => Balance.Ask("soldiers one", $"{stage}", players, $"{seeds}", opening, horn)))
            foreach (var line in lines) Console.WriteLine(JsonSerializer.Deserialize<Line>(line)!.text);
    }

    /// <summary>The task of one process.</summary>
    public static void Play(int stage, string players, int seeds, string opening, string horn)
    {
        if (opening == "barracks") Builder.opening = Whom.IsBootHall;
        var battles = new List<Soldiers>();
        var played = new List<Played>();
        foreach (var player in players.Split(','))
            for (var seed = 1; seed <= seeds; seed++)
            {
                battles.Add(SmallPlayer.soldiers = new() { blows = horn != "" });
                played.Add(SmallPlayer.Play(stage, Strength.Named(player), (ulong)seed));
            }
        Console.WriteLine(JsonSerializer.Serialize(new Line($"| {Table.Name(stage)}: {Table.Won(played)} | | | | | | | | |")));
        // by how many nights they have had soldiers: the first of them is the one that counts
        for (var night = 0; night < battles.Max(b => b.nights.Count); night++)
        {
            var tales = battles.Where(b => b.nights.Count > night).Select(b => b.nights[night]).ToList();
            var fallen = Math.Max(1, tales.Sum(t => t.Fallen));
            string Mean(Func<Tale, float> what) => $"{tales.Sum(t => what(t) * t.Fallen) / fallen:0.0}";
            Console.WriteLine(JsonSerializer.Serialize(new Line($"| {Table.Name(stage)}, {night + 1}. with soldiers | {tales.Average(t => t.Sent):0.0} | {tales.Average(t => t.Fallen):0.0} | {tales.Average(t => t.Slept):0.0} "
                + $"| {Mean(t => t.Home)} | {Mean(t => t.Crowd)} | {Mean(t => t.Life)} s | {tales.Average(t => t.Idle):0.0} s | {tales.Average(t => t.Giants):0.0} |")));
        }
    }

    /// <summary>Once a step of the night.</summary>
    public void Look()
    {
        if (!hears)
        {
            hears = true;
            EventGamePlayManager.Listen(EventName.GamePlay.Struck, Struck);
            EventGamePlayManager.Listen(EventName.GamePlay.TroopBeforeDie, Fell);
        }
        if (blows && Time.Frame % 300 == 0 && Scenes.Find<LureContainer>() is { toggle: { interactable: true } toggle }) toggle.on = true;
        foreach (var man in BattleManager.allyList)
        {
            if (man.BuildingSpawnUniqueId == 0 || BattleManager.IsDie(man)) continue;
            if (!men.TryGetValue(man, out var known))
            {
                known = (Time.Now, Time.Now);
                sent++;
            }
            if (man.GetTargetToAttack() != null || man.Status == UnitEventName.UnitStatus.Move || !IsHomeBeaten(man)) known.Idle = Time.Now;
            else if (Time.Now - known.Idle > patience) idle += Time.Delta;
            men[man] = known;
        }
    }

    static bool IsHomeBeaten(UnitBattleInterface man) => BattleManager.enemyList.Exists(enemy => !BattleManager.IsDie(enemy)
        && enemy.GetTargetToAttack() is BuildingDataContainer && Vector2.Distance(enemy.UnitTransform.Position, man.UnitTransform.Position) < theirs);

    void Fell(TroopsDataContainer man)
    {
        if (!men.TryGetValue(man, out var known)) return;
        var at = man.UnitTransform.Position;
        deaths.Add((BuildingService.buildingDict.Values.Where(b => b.IsBuilt).Min(b => Vector2.Distance(b.UnitTransform.Position, at)),
            BattleManager.enemyList.Count(enemy => Vector2.Distance(enemy.UnitTransform.Position, at) < near), (float)(Time.Now - known.Since)));
    }

    void Struck(TakeDamageBaseDelivery blow)
    {
        if (blow.defender.CurrentHealth > 0 || blow.GetAttacker() is not { } killer) return;
        if (blow.defender is EnemyDataContainer && killer is TroopsDataContainer) slept++;
        if (blow.defender is TroopsDataContainer && U.IsBoss(killer.UnitId)) giants++;
    }

    /// <summary>The night is over.</summary>
    public void Count()
    {
        float Mean(Func<(float Home, float Crowd, float Life), float> what) => deaths.Count == 0 ? 0 : deaths.Average(what);
        if (sent > 0) nights.Add(new(sent, deaths.Count, slept, Mean(d => d.Home), Mean(d => d.Crowd), Mean(d => d.Life), (float)idle, giants));
        (sent, slept, giants, idle) = (0, 0, 0, 0);
        men.Clear();
        deaths.Clear();
    }
}
