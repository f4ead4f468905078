namespace Lanternhold.Bench;

/// <summary>Timers and stats: what every unit of a battle has several of.</summary>
static class CoreBench
{
    public static void Run()
    {
        Timers();
        Stats();
    }

    static void Timers()
    {
        Host.Start();
        Measure.Print("step_empty_ms", Host.Step);
        var calls = 0;
        for (var i = 0; i < 10_000; i++) ThreadService.IntervalInBattle(null, .5f + i * .0001f).Subscribe(() => calls++).Start();
        Measure.Print("step_10000_timers_ms", Host.Step);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) Host.Step();
        Measure.Print("timers_alloc_bytes_per_step", (GC.GetAllocatedBytesForCurrentThread() - before) / 100);

        var burst = new ProgressThread?[10_000];
        Measure.Print("replace_10000_timers_ms", () =>
        {
            for (var i = 0; i < burst.Length; i++) burst[i] = ThreadService.TimerInBattle(burst[i], 1).Start();
            Host.Step();
        }, 50);
        Host.End();
    }

    static void Stats()
    {
        Host.Start();
        var stats = new RPGStatCollection();
        stats.CreateStat<RPGAttribute>(RPGStatType.Attack).StatBaseValue = 100;
        var modifiers = Enumerable.Range(0, 20).Select(i => new RPGStatModifier((RPGStatModType)(i % 4), .1f)).ToArray();
        stats.AddStatModifier(RPGStatType.Attack, modifiers, update: true);
        var sum = 0f;
        Measure.Print("stat_1000_changes_ms", () => { for (var i = 0; i < 1000; i++) modifiers[i % 20].Value += .001f; });
        Measure.Print("stat_100000_reads_ms", () => { for (var i = 0; i < 100_000; i++) sum += stats.GetValue(RPGStatType.Attack); });
        GC.KeepAlive(sum);
        Host.End();
    }
}
