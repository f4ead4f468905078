namespace Lanternhold;

/// <summary>A speech bubble over whoever speaks. What is too long for one line takes two.</summary>
public sealed class ChattingDialog : Component
{
    const int longest = 22;

    /// <summary>Its letters are never lower than this, in interface units, however much of the land is seen.</summary>
    const float readable = 20;

    [Field(Required = true)] public PictureView bubble = null!;
    [Field(Required = true)] public WordsView content = null!, content2 = null!;

    /// <summary>The night has a ribbon at the upper edge, which no words may cover.</summary>
    public static bool IsBelowRibbon { get; set; }

    public void ShowDialog(string line, int layer, float timer)
    {
        (bubble.layer, content.layer, content2.layer) = (layer, layer + 1, layer + 1);
        var cut = line.Length <= longest ? line.Length : Middle(line);
        (content.text, content2.text) = (line[..cut], line[cut..].TrimStart());
        var isOne = content2.text == "";
        content.Object.LocalPosition = new(0, isOne ? .5f : .68f);
        var width = Math.Max(Fonts.Measure(content.font, content.size, content.text), Fonts.Measure(content2.font, content2.size, content2.text));
        bubble.size = new(width + .7f, isOne ? .8f : 1.2f);
        if (timer > 0) PoolService.Despawn(Object, timer);
    }

    /// <summary>Interface units at the upper edge that belong to the night's ribbon and the boss's bar below it; in a wide window both hang in the corners.</summary>
    static float Ribbon => Wide.IsNow ? 24 : 290;

    public override void OnLateFrame()
    {
        var grown = Math.Max(1, readable * Screen.Scale / (content.size * Camera.PixelsPerUnit));
        // the speaker may turn, his words do not
        Object.LocalScale = new(Object.Parent?.Scale.X < 0 ? -grown : grown, grown);
        if (IsBelowRibbon && Object.Parent is { } speaker) Lower(speaker, grown);
        // nobody chats where something is asked of the player
        if (Places.IsTaken(Camera.ToWindow(bubble.Object.Position, bubble.size * grown / 2))) Object.LocalScale = default;
    }

    void Lower(SceneObject speaker, float grown)
    {
        var highest = Camera.ToWorld(new(0, Ribbon * Screen.Scale)).Y - 2 * grown * content.Object.LocalPosition.Y;
        Object.Position = new(speaker.Position.X, MathF.Min(speaker.Position.Y, highest));
    }

    /// <summary>The blank nearest to the middle.</summary>
    static int Middle(string line)
    {
        var (before, after) = (line.LastIndexOf(' ', line.Length / 2), line.IndexOf(' ', line.Length / 2));
        if (before < 0 && after < 0) return line.Length;
        return after < 0 || (before >= 0 && line.Length / 2 - before <= after - line.Length / 2) ? before : after;
    }
}
