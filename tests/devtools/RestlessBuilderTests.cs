/*
 * Lets a seeded player loose on the map editor and gathers whatever goes wrong. Play opens a map
 * and repeats Do, which picks one deed, pushes it into the interface and returns its description.
 * Warnings and errors from the log become faults, each with the last deeds before it. At the end
 * the map is saved, opened again and compared. The deeds are drawn from the seed, so a failing
 * case can be played again.
 */
namespace Lanternhold.Tests;

/// <summary>Draws, pulls, presses and types whatever there is in the map editor. Nothing that he does may leave an error, or a map that can't be saved and read again.</summary>
public sealed class RestlessBuilderTests
{
    const int memory = 8;

    static readonly Key[] keys = [Key.Escape, Key.Delete, Key.D, Key.Z, Key.H, Key.Enter, Key.Shift, Key.Control];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whoever_draws_whatever_he_likes_breaks_nothing(int seed) => Assert.Empty(Play(seed));

    static List<string> Play(int seed, int moments = 400)
    {
        using var content = new ContentCopy();
        var (mood, deeds, faults) = (new Random(seed), new List<string>(), new List<string>());
        // that a road is missing for somebody is his own doing
        void Hear(LogLevel level, string text) { if (level != LogLevel.Info && !text.Contains("there is no place")) faults.Add($"{text}\n    after: {string.Join(", ", deeds.TakeLast(memory))}"); }
        Host.Start();
        DataPlayer.InitNew();
        Scenery.Register();
        // The home scene is left empty: buttons may lead there, but only the editor is on trial.
        Scenes.Register(SceneConstant.HomeScene, static () => { });
        MapEditorService.Open("102003");
        Scenes.Load(SceneConstant.MapEditor).Forget();
        Host.Run(.1f);
        // Listening begins after the editor is open, so each fault has to do with the deeds or the
        // saving.
        Log.Written += Hear;
        try
        {
            for (var moment = 0; moment < moments; moment++)
            {
                deeds.Add(Do(mood));
                // About one time in three only a single step passes, so that the next deed meets
                // something unfinished.
                Host.Run(mood.Next(3) == 0 ? Time.Step : .1f);
                // Only the editor and its play test may stay open; from anywhere else he is
                // brought back.
                if (Scenes.Active is SceneConstant.MapEditor or SceneConstant.PlayEditor) continue;
                Scenes.Load(SceneConstant.MapEditor).Forget();
                Host.Run(.1f);
            }
            // Taken before saving, to be compared with what is read back from the file.
            var map = Json.Write(MapEditorService.mapEditor);
            MapEditorService.Save();
            MapEditorService.Open(MapEditorService.mapEditor.name);
            if (Json.Write(MapEditorService.mapEditor) != map) faults.Add("The map is read otherwise than it was saved");
        }
        finally { Log.Written -= Hear; }
        return faults;
    }

    static string Do(Random mood)
    {
        Vector2 Somewhere() => Screen.Size * new Vector2(mood.NextSingle(), mood.NextSingle() * .6f);
        // Out of 100: 35 pulls, 20 presses, 10 keys, 5 texts and 30 buttons. Without an active
        // field, the share of the texts goes to the buttons.
        var roll = mood.Next(100);
        if (roll < 35)
        {
            var (from, to) = (Somewhere(), Somewhere());
            Input.Push(new(InputKind.PointerDown, from));
            // Each part gets a step of its own, so the pull is seen on its way and not all at
            // once.
            for (var part = 1; part <= 4; part++) { Input.Push(new(InputKind.PointerMove, Vector2.Lerp(from, to, part / 4f))); Host.Run(Time.Step); }
            Input.Push(new(InputKind.PointerUp, to));
            return $"pulled from {from:0} to {to:0}";
        }
        if (roll < 55)
        {
            var at = Somewhere();
            Input.Push(new(InputKind.PointerDown, at));
            Input.Push(new(InputKind.PointerUp, at));
            return $"pressed {at:0}";
        }
        if (roll < 65)
        {
            var key = keys[mood.Next(keys.Length)];
            // A key that is held is let go, and any other is pressed. Shift or Control can thus
            // stay down through many later deeds.
            Input.Push(new(Input.IsHeld(key) ? InputKind.KeyUp : InputKind.KeyDown, Key: key));
            return $"{key}";
        }
        if (roll < 70 && Scenes.FindAll<InputField>().Where(static field => field.IsActive).ToList() is { Count: > 0 } fields)
        {
            var field = fields[mood.Next(fields.Count)];
            field.Focus();
            field.text = mood.Next(4) switch { 0 => "106006", 1 => "0", 2 => "../fen", _ => $"{mood.Next(40)}" };
            return $"typed {field.text} into {field.Object.Name}";
        }
        var buttons = Scenes.FindAll<Element>().Where(static element => element is Button or TabContainer && element.CanReact && element.Object.ActiveInHierarchy).ToList();
        if (buttons.Count == 0) return "waited";
        var pressed = buttons[mood.Next(buttons.Count)];
        if (pressed is Button button) button.Press(); else pressed.Touch.Click?.Invoke(default);
        return $"{pressed.Object.Name}";
    }
}
