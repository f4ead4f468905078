using System.Diagnostics;

namespace Lanternhold.Bench;

/// <summary>A night with a crowd about the castle: what a step costs beside the bare work in it, and what it leaves to the collector.</summary>
static class BattleBench
{
    const int Troops = 100, Towers = 50, Shots = 200;

    public static void Night(int enemies, int favors = 0, params int[] outfit)
    {
        Host.Start();
        Scenes.Register("Field", () =>
        {
            var scene = new SceneObject("Field", active: false);
            var field = scene.Add<FieldScene>();
            (field.enemies, field.favors, field.outfit) = (enemies, favors, outfit);
            scene.SetActive(true);
        });
        Scenes.Load("Field").Forget();
        Host.Run(10);
        Measure.Remark($"{BattleManager.enemyList.Count} enemies, {BattleManager.allyList.Count} allies, {BuildingService.buildingDict.Count} buildings");
        var bare = new BareLoop(enemies, Troops, Towers, Shots);
        for (var i = 0; i < 600; i++) bare.Run();
        var name = favors > 0 ? $"{enemies}_with_{favors}_favors" : outfit.Length > 0 ? $"{enemies}_with_{outfit.Length}_items" : $"{enemies}";
        var times = Measure.Compare(60, ($"battle of {enemies}", Host.Step), ($"bare loop of {enemies}", bare.Run));
        Measure.Print($"step_{name}_ratio", times[0] / times[1]);
        Measure.Print($"step_{name}_ms", times[0]);
        if (name == "300") Steady();
        Host.End();
    }

    static void Steady()
    {
        const int steps = 600;
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < steps; i++) Host.Step();
        Measure.Print("alloc_bytes_per_step", (GC.GetAllocatedBytesForCurrentThread() - before) / steps);
        var list = new DrawList();
        for (var i = 0; i < 200; i++) Screen.Draw(list);
        Measure.Print("drawlist_ms", Measure.Compare(60, ("draw list", () => Screen.Draw(list)))[0]);
        Measure.Print("overdraw", Overdraw(list));
        Measure.Remark($"{list.Quads.Count} quads");
    }

    /// <summary>The last phase of the largest boss, with thirty soldiers before it: the worst of its skills counts.</summary>
    public static void Boss()
    {
        Host.Start();
        Scenery.Register();
        Scenery.Only = 5;
        Scenes.Load("GreatBed").Forget();
        Host.Run(8);
        Measure.Warm(300, Host.Step);
        var (list, overdraw, quads) = (new DrawList(), 0d, 0);
        var (times, allocated) = (new List<double>(), new List<long>());
        const int steps = 300;
        for (var part = 0; part < 15; part++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < steps; i++)
            {
                var start = Stopwatch.GetTimestamp();
                Host.Step();
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            // what a skill makes when it is first cast serves the later ones, too
            allocated.Add((GC.GetAllocatedBytesForCurrentThread() - before) / steps);
        }
        times.Sort();
        allocated.Sort();
        Measure.Print("boss_alloc_bytes_per_step", allocated[allocated.Count / 2]);
        Measure.Print("boss_step_ms", times[times.Count / 2]);
        for (var i = 0; i < 120; i++)
        {
            Host.Run(.25f);
            Screen.Draw(list);
            (overdraw, quads) = (Math.Max(overdraw, Overdraw(list)), Math.Max(quads, list.Quads.Count));
        }
        if (!BossFight.IsOn) throw new InvalidOperationException("The fight of the benchmark ended before it was measured");
        Measure.Print("boss_overdraw", overdraw);
        Measure.Remark($"{quads} quads");
        Host.End();
    }

    /// <summary>How many times a pixel of the window is painted, on average: what a weak graphics card has to do.</summary>
    static double Overdraw(DrawList list)
    {
        const float Broad = 90;
        var (window, painted) = (new Rect(0, 0, Screen.Size.X, Screen.Size.Y), 0d);
        var open = window;
        foreach (var (kind, index) in list.Items)
            if (kind == DrawList.Kind.Clip) open = list.Clips[index]?.Cut(window) ?? window;
            else if (kind == DrawList.Kind.Shading) painted += Area(list.Shadings[index].On.Cut(open));
            else if (kind == DrawList.Kind.Halos) painted += Lit(list.Halos, open);
            else if (kind == DrawList.Kind.Quad && list.Quads[index] is { Tint.A: > 0 } quad)
            {
                var (one, other) = (quad.C - quad.A, quad.D - quad.B);
                var around = Rect.Between(Vector2.Min(Vector2.Min(quad.A, quad.B), Vector2.Min(quad.C, quad.D)), Vector2.Max(Vector2.Max(quad.A, quad.B), Vector2.Max(quad.C, quad.D)));
                // of a turned one as much as of the upright one around it; the corners of a large round one are left out
                if (Area(around) > 0) painted += Math.Abs(one.X * other.Y - one.Y * other.X) / 2 * Area(around.Cut(open)) / Area(around) * (quad.Picture.Round && (quad.B - quad.A).Length() > Broad ? .83 : 1);
            }
        return painted / Area(window);

        // the window shows them in squares: however many reach into one, it is painted once
        static double Lit(List<Halo> halos, Rect open)
        {
            const int Square = 32;
            var lit = 0d;
            for (var y = open.Top; y < open.Bottom; y += Square)
                for (var x = open.Left; x < open.Right; x += Square)
                {
                    var on = new Rect(x, y, Square, Square).Cut(open);
                    if (halos.Exists(halo => Vector2.Distance(halo.On.Centre, Vector2.Clamp(halo.On.Centre, on.Min, on.Max)) < halo.On.Width / 2)) lit += Area(on);
                }
            return lit;
        }

        static double Area(Rect on) => Math.Max(0, on.Width) * Math.Max(0, on.Height);
    }

    /// <summary>The first three nights of a stage, as somebody plays them who goes on at once.</summary>
    public static void ThreeWaves()
    {
        const int stage = 101002;
        var speedups = new List<double>();
        for (var round = 0; round < 5; round++)
        {
            Host.Start();
            var begin = Stopwatch.GetTimestamp();
            Town.Open(new CampaignInterface(stage));
            Host.Run(1);
            Town.Grow(2);
            for (var night = 0; night < 3; night++) Night();
            speedups.Add(Time.Now / Stopwatch.GetElapsedTime(begin).TotalSeconds);
            if (round == 0) Measure.Remark($"three waves take {Time.Now:0} s to play");
            Host.End();
        }
        speedups.Sort();
        Measure.Print("battle_speedup", speedups[speedups.Count / 2]);

        static void Night()
        {
            var castle = BattleManager.mainBuilding!;
            EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
            for (var limit = Time.Now + 300; !BattleManager.IsNight && Time.Now < limit;) Host.Step();
            for (var limit = Time.Now + 300; BattleManager.IsNight && Time.Now < limit;)
            {
                Host.Step();
                castle.ResetHealth();
            }
            if (BattleManager.IsNight) throw new InvalidOperationException("A night of the benchmark did not end");
            Host.Run(1);
        }
    }
}
