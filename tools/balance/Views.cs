using System.Text.Json;

namespace Lanternhold.Tools;

/// <summary>
/// What a wide window shows of a night: whether the fight lies well inside of what is free of buttons, whether the hero is large enough, and whether the picture rests while he stands.
/// <code>dotnet run --project tools/balance -c Release -- views [stages] [player] [seed] [window]</code>
/// </summary>
sealed class Views
{
    /// <summary>Who is so near fights with him; so much of the free part on each side is its edge; and so many pixels a second are no rest.</summary>
    const float near = 6, rim = .1f, unrest = 12;

    /// <summary>The least share of the window's height that he has.</summary>
    const float least = .1f;

    /// <summary>Seconds after which a hero who has stopped stands.</summary>
    const float stops = 1;

    const int often = 15;

    sealed record Line(string text);

    readonly List<Rect> controls = [];
    int moments, hidden, alone, small, stands, slides;
    float smallest = 1;
    float way;
    (Vector2 Hero, Vector2 Land) before;
    double rode;

    public static void Run(string stages, string player, int seed, string window)
    {
        foreach (var lines in Balance.Each(Balance.Stages(stages), stage => Balance.Ask("views one", $"{stage}", player, $"{seed}", window)))
            foreach (var line in lines) Console.WriteLine(JsonSerializer.Deserialize<Line>(line)!.text);
    }

    /// <summary>The task of one process.</summary>
    public static void Play(int stage, string player, int seed, string window)
    {
        var size = window.Split('x');
        var seen = SmallPlayer.views = new();
        SmallPlayer.Play(stage, Strength.Named(player), (ulong)seed, before: () => Screen.Resize(new(int.Parse(size[0]), int.Parse(size[1]))));
        Console.WriteLine(JsonSerializer.Serialize(new Line($"{Table.Name(stage)}: of {seen.moments} moments a fighter at the edge or hidden in {Share(seen.hidden, seen.moments)}, the hero in {Share(seen.alone, seen.moments)}, and he is small in {Share(seen.small, seen.moments)}, {100 * seen.smallest:0.0} % of the height at the least; "
            + $"the picture slides in {Share(seen.slides, seen.stands)} of those in which he stands, {seen.way / Math.Max(1, seen.stands) * 60 / often:0.0} pixels a second")));

        static string Share(int part, int all) => $"{100f * part / Math.Max(1, all):0} %";
    }

    /// <summary>Once a step of the night.</summary>
    public void Look()
    {
        if (Time.Frame % often != 0 || BattleManager.mainHero is not { isDie: false } rider || Scenes.Find<HudRoom>() is not { } room) return;
        var hero = rider.UnitTransform.Position;
        moments++;
        room.Collect(controls);
        var (isAlone, isHidden) = (IsHidden(hero), false);
        foreach (var enemy in BattleManager.enemyList) isHidden |= enemy.UnitTransform.Position is var place && Vector2.Distance(place, hero) < near && IsHidden(place);
        if (isAlone) alone++;
        var tall = rider.Unit.Get<Animator>()!.Top * Camera.PixelsPerUnit / Screen.Size.Y;
        if (tall < least) small++;
        smallest = Math.Min(smallest, tall);
        if (isAlone || isHidden) hidden++;
        var land = Camera.ToWindow(CameraFollow.Instance!.shakeOffset);
        if (Joystick.IsRiding || Vector2.Distance(hero, before.Hero) > .1f) rode = Time.Now;
        else if (Time.Now > rode + stops)
        {
            var slid = Vector2.Distance(land, before.Land);
            stands++;
            way += slid;
            if (slid * 60 / often > unrest) slides++;
        }
        before = (hero, land);

        bool IsHidden(Vector2 feet)
        {
            var at = Camera.ToWindow(feet + new Vector2(0, .9f));
            var free = new Rect(0, 0, Screen.Size.X - room.Buttons, Screen.Size.Y);
            var inner = Rect.Between(free.Min + free.Size * rim, free.Max - free.Size * rim);
            return !inner.Contains(at) || controls.Exists(control => control.Contains(at));
        }
    }
}
