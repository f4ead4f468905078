namespace Lanternhold;

/// <summary>
/// Plays from the first window on, by nothing but clicks, as somebody who reads little: takes what shines, builds the first thing he can pay, and waits beside the lantern.
/// <c>LANTERNHOLD_HOME=/tmp/new ./play --newcomer yes --shot /tmp/new/hour.png --frames 180@10</c> shows what he sees.
/// </summary>
public static class Newcomer
{
    const float reaction = .8f;

    /// <summary>Presses of the same thing after which he looks for another way.</summary>
    const int patience = 3;

    /// <summary>A click there closes what has no button.</summary>
    static readonly Vector2 besideWindows = new(5, 5);

    static readonly Dictionary<string, int> pressed = [];
    static object? place;
    static int defeats;

    [Switch("--newcomer", "yes", "somebody new plays by himself, with clicks")]
    static void Begin(Launch.Beginning run, string yes) => run.Ready += static () => Play().Forget("The newcomer");

    public static async Task Play()
    {
        while (true)
        {
            await Wait.Seconds(reaction, Clock.Unscaled);
            if (UILoader.IsInTransition) continue;
            // another scene or day: everything is new
            var now = (Scenes.Active, ModeService.CurrentWave, BattleManager.IsNight);
            if (!now.Equals(place)) pressed.Clear();
            place = now;
            if (Next() is { } at) await Click(at);
        }
    }

    static async Task Click(Vector2 at)
    {
        Input.Push(new(InputKind.PointerMove, at));
        Input.Push(new(InputKind.PointerDown, at));
        await Wait.Frames(3);
        Input.Push(new(InputKind.PointerUp, at));
    }

    /// <summary>Where he clicks now, if anywhere.</summary>
    static Vector2? Next()
    {
        // after every other defeat he wants to be stronger first
        if (UILoader.TopModal is ScreenLose lose && defeats++ % 2 == 1 && lose.Object.GetAll<StrongerRow>().FirstOrDefault() is { } way) return Centre(way.go);
        if (UILoader.TopModal is { } window) return Button(window.Object.GetAll<Button>());
        if (!SceneConstant.IsInAnyBattle) return Door() ?? Button(Scenes.FindAll<Button>().Where(static button => button is not FeatureDoor));
        if (Scenes.Find<HoldContainer>() is not { } controls) return null;
        if (BattleManager.IsNight) return BattleManager.enemyList.Count(static e => Vector2.Distance(e.UnitTransform.Position, BattleManager.mainHero!.UnitTransform.Position) < 2.6f) > 2 ? Centre(Scenes.Find<SkillButton>()!.btnSkill) : null;
        return Sign() ?? (controls.goNight.Object.ActiveInHierarchy ? Centre(controls.goNight) : null);
    }

    static Vector2 Centre(Element element) => element.OnWindow.Centre;

    static bool IsNew(string what)
    {
        what = $"{UILoader.TopModal?.Object.Name} {what}";
        return (pressed[what] = pressed.GetValueOrDefault(what) + 1) <= patience;
    }

    /// <summary>The button that invites most; the cross when that leads nowhere.</summary>
    static Vector2? Button(IEnumerable<Button> all)
    {
        var open = all.Where(static button => button.CanReact && button.Object.ActiveInHierarchy).ToList();
        var inviting = open.OrderByDescending(static button => button.main)
            .ThenByDescending(static button => button.colours.Contains("green") || button.colours.Contains("orange")).Where(static button => button.Object.Name != "btnBack");
        foreach (var button in inviting) if (!button.colours.Contains("grey") && IsNew(button.Object.Name)) return Centre(button);
        return open.Find(static button => button.Object.Name is "btnBack" or "homeBtn") is { } back ? Ui.At(Centre(back))?.Object.GetAbove<Button>() == back ? Centre(back) : besideWindows
            : UILoader.TopModal == null ? null : inviting.FirstOrDefault() is { } only ? Centre(only) : besideWindows;
    }

    /// <summary>A door at home with a red badge.</summary>
    static Vector2? Door() => Scenes.FindAll<FeatureDoor>().Find(static door => door.badge is { Object.ActiveInHierarchy: true } && IsNew(door.screenKey)) is { } door ? Centre(door) : null;

    /// <summary>The first sign in sight that turns green; after a defeat he begins with another.</summary>
    static Vector2? Sign() => Scenes.FindAll<BuildSlot>().Where(static sign => sign.price.plate.colours.Contains("green") && Camera.ToViewport(sign.Object.Position) is { X: > .05f and < .95f, Y: > .12f and < .9f })
        .OrderBy(static sign => defeats % 2 * sign.Object.Position.X)
        .FirstOrDefault(static sign => IsNew($"{sign.data}")) is { } sign ? Camera.ToWindow(sign.Object.Position + new Vector2(0, sign.middle)) : null;
}
