namespace Lanternhold;

/// <summary>A scene for those who look at how things are drawn: letters, drawings and rigs at their sizes, and a lamp that a press lights.</summary>
public static class Showcase
{
    const string Name = "Showcase";

    static readonly string[] icons = ["gold", "gem", "lamp", "helmet", "cards", "shop", "gear", "chest", "clover"];
    static readonly string[] rigs = ["unit-21001", "unit-41001+weapon-1001", "unit-11001", "boss-warlord", "guide-oda"];
    static bool isLit;

    static Showcase()
    {
        Screen.AddLayer(0, Draw);
        Host.AtEnd(() => isLit = false);
    }

    [Scene(Name)] static void Open() => Input.Happened += Press;

    static Rect Lamp => new(Screen.Size.X / 2 - 100 * Screen.Scale, 1500 * Screen.Scale, 200 * Screen.Scale, 200 * Screen.Scale);

    static void Press(InputEvent happening)
    {
        if (Scenes.Active != Name) return;
        if (happening.Kind == InputKind.PointerDown && Lamp.Contains(happening.Position)) isLit = !isLit;
        if (happening is { Kind: InputKind.KeyDown, Key: Key.Escape }) Host.AskQuit();
    }

    static void Draw(DrawList list)
    {
        if (Scenes.Active != Name) return;
        var unit = Matrix3x2.CreateScale(Screen.Scale);
        list.Add(Quad.Area(new(0, 0, Screen.Size.X, Screen.Size.Y), Tint.Parse(isLit ? "#F0C878" : "#7FB85A")));
        var y = 150f;
        foreach (var size in (ReadOnlySpan<float>)[110, 64, 52, 42, 36, 28])
        {
            Write(list, unit, FontFace.Title, "Lanternhold 1,250", size, new(60, y), Tint.White);
            Write(list, unit, FontFace.Body, "The night comes soon.", size * .8f, new(size * 8 + 120, y), Tint.Parse("#5A3A3A"));
            y += size * 1.4f;
        }
        for (var i = 0; i < icons.Length; i++)
            if (Pictures.Get(icons[i]) is { } icon) list.Add(icon, Matrix3x2.CreateTranslation(100 + i * 110, y + 60) * unit, Tint.White);
        for (var i = 0; i < rigs.Length; i++)
            if (Rigs.Get(rigs[i]) is { } rig)
                rig.Draw(list, Matrix3x2.CreateTranslation(130 + i * 200, 1100) * unit, new Pose { Clip = rig.Clip("idle"), Time = (float)(Time.Now % 1), Level = 1 }, Tint.White);
        if (Pictures.Get("lamp") is { } lamp) list.Add(Quad.Of(lamp, Lamp, isLit ? Tint.White : Tint.Parse("#808090")));
        if (isLit) list.Add(Quad.Of(Pictures.Light, Lamp.Grow(300 * Screen.Scale), Tint.Parse("#FFD83D")) with { Glow = 1 });
    }

    static void Write(DrawList list, Matrix3x2 unit, FontFace font, string text, float size, Vector2 at, Tint tint) =>
        list.Add(new TextRun { Text = text, Font = font, Size = size, At = at, Transform = unit, Tint = tint, Outline = font == FontFace.Title ? .2f : 0 });
}
