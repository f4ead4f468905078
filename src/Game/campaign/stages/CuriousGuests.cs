namespace Lanternhold;

/// <summary>
/// Where one sleeps well, word gets round: after nights in which nobody got at the keep, a few more come who are curious. They are larger than
/// their kind and carry silver (<see cref="Purses"/>), so who is strong has more to do, and more of it. A night that hurts sends them elsewhere, and a lost one all of them.
/// </summary>
static class CuriousGuests
{
    /// <summary>What a night may take from the keep without anybody speaking of it, and from where on nobody wants to come.</summary>
    const float scratch = .05f, hurt = .25f;

    /// <summary>Nights in a row that are spoken of; the first one alone is luck.</summary>
    const int most = 6;

    /// <summary>For each of them, how many come beside a crowd of one.</summary>
    const float share = .08f;

    /// <summary>Seconds from the first to the last of them.</summary>
    const float arrival = 9;

    static readonly Listeners battle = new() { { EventName.GamePlay.WinWave, Won }, { EventName.GamePlay.Lose, static () => Speak(-most) } };

    /// <summary>The wave that they have joined, as it was and as it is.</summary>
    static (SpawnDataConfig Plain, int Count, SpawnDataConfig Joined)? known;
    static bool isTold;

    static CuriousGuests() => Host.AtEnd(End);

    sealed class Service() : BattleService(Begin, End);

    static void Begin()
    {
        if (ModeService.ModeType != ModeType.Campaign) return;
        battle.Begin(EventGamePlayManager);
        BattleDay.At(Morning.Texts, Tell);
    }

    static void End()
    {
        battle.End();
        (known, isTold) = (null, false);
    }

    static void Won()
    {
        if (FirstBattle.IsEvening || BattleManager.mainBuilding is not { } keep) return;
        var lost = 1 - keep.CurrentHealth / keep.MaxHealth;
        Speak(lost < scratch ? 1 : lost < hurt ? -1 : -most);
    }

    static void Speak(int nights)
    {
        var progress = Player.Change<PlayerWorldMap>();
        progress.calmNights = Math.Clamp(progress.calmNights + nights, 0, most);
    }

    static int CountFor(SpawnDataConfig wave) => Array.Exists(wave.enemies, entry => U.IsBoss(entry.enemyId)) ? 0
        : (int)MathF.Round(wave.enemies.Sum(entry => entry.spawnNumber) * share * Math.Max(0, Player.Get<PlayerWorldMap>().calmNights - 1));

    /// <summary>The wave with those who come besides. A boss wants to be alone.</summary>
    public static SpawnDataConfig? Join(SpawnDataConfig? wave)
    {
        if (wave == null || CountFor(wave) is not (> 0 and var count)) return wave;
        if (known is { } last && last.Plain == wave && last.Count == count) return last.Joined;
        // who walks past everything would be no guest but an accident
        var curious = (Array.Find(wave.enemies, static entry => CharacterService.GetTargetPriority(entry.enemyId) is [{ targetPriorityType: TargetPriorityType.ClosestUnit }, ..]) ?? wave.enemies[0]).Copy();
        (curious.spawnNumber, curious.spawnDelay, curious.indicatorTime, curious.isElite) = (count, MathF.Min(2, arrival / count), 5, true);
        var joined = new SpawnDataConfig { waveNumber = wave.waveNumber, silverDropMax = wave.silverDropMax, enemies = [.. wave.enemies, curious] };
        known = (wave, count, joined);
        return joined;
    }

    /// <summary>Once a battle; later ones are seen among those who are announced.</summary>
    static void Tell()
    {
        if (isTold || ModeService.GetSpawnDataByWave()?.enemies.Any(static entry => entry.isElite) != true) return;
        isTold = true;
        UILoader.ShowNotification(Texts.Get("battle", "curious"));
    }
}
