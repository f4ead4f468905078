using System.IO.Compression;

namespace Lanternhold;

/// <summary>
/// Fog over the country, which clears for good wherever the hero has been. It is a square picture of which only the opacity matters; it is kept
/// on this device, beside the save.
/// </summary>
public sealed class FogOfWar : View
{
    /// <summary>Pixels on a side, and world units that these cover.</summary>
    const int textureSize = 256;
    const float size = 130;

    const float revealRadius = 8, updateInterval = .1f;
    const string playerPrefKey = "FogData";

    /// <summary>World units between two points at which the window knows how thick it is: between them it is even, so nobody sees pixels.</summary>
    const float grain = 1;

    static readonly Vector2 corner = new(-65, -56);
    static readonly Tint byDay = Tint.Parse("#4D3B3A72"), byNight = Tint.Parse("#A6120E33");

    /// <summary>Four bytes each, from the lowest row: red, green, blue, and opacity.</summary>
    readonly byte[] fogPixels = new byte[textureSize * textureSize * 4];

    /// <summary>How thick it is, at the points of the grain.</summary>
    readonly float[,] thick = new float[(int)(size / grain) + 1, (int)(size / grain) + 1];
    double lastUpdateTime;

    protected override float Reach => float.PositiveInfinity;

    public FogOfWar() => layer = Clouds;
    internal const int Clouds = Above + 50;

    public override void OnCreate()
    {
        if (!Load()) ResetFog();
        Blend(0, 0, thick.GetLength(0) - 1, thick.GetLength(1) - 1);
    }

    public override void OnPause(bool paused) { if (paused) SaveFog(); }
    public override void OnQuit() => SaveFog();
    public override void OnDestroy() => SaveFog();

    public void ResetFog()
    {
        Array.Clear(fogPixels);
        for (var i = 3; i < fogPixels.Length; i += 4) fogPixels[i] = byte.MaxValue;
    }

    bool Load()
    {
        if (!Preferences.Has(playerPrefKey)) return false;
        try
        {
            using var packed = new GZipStream(new MemoryStream(Convert.FromBase64String(Preferences.GetText(playerPrefKey))), CompressionMode.Decompress);
            if (packed.ReadAtLeast(fogPixels, fogPixels.Length, throwOnEndOfStream: false) == fogPixels.Length && packed.ReadByte() < 0) return true;
        }
        catch (Exception cause) when (cause is FormatException or InvalidDataException) { }
        Log.Warn("The fog of the country could not be read, and lies anew");
        return false;
    }

    public void SaveFog()
    {
        using var bytes = new MemoryStream();
        using (var packed = new GZipStream(bytes, CompressionLevel.Fastest)) packed.Write(fogPixels);
        Preferences.Set(playerPrefKey, Convert.ToBase64String(bytes.ToArray()));
    }

    public override void OnFrame()
    {
        if (Time.Now < lastUpdateTime + updateInterval || Rider.Position is not { } hero) return;
        lastUpdateTime = Time.Now;
        RevealAtWorldPos(hero);
    }

    /// <summary>How thick it is at a place, from 0 to 255.</summary>
    public byte OpacityAt(Vector2 place)
    {
        var at = (place - corner) * (textureSize / size);
        return fogPixels[((int)at.Y * textureSize + (int)at.X) * 4 + 3];
    }

    /// <summary>Clears a circle, as far as it lies on the picture.</summary>
    public void RevealAtWorldPos(Vector2 place)
    {
        const float Scale = textureSize / size;
        var at = (place - corner) * Scale;
        var (x, y, radius) = ((int)MathF.Round(at.X), (int)MathF.Round(at.Y), (int)MathF.Round(revealRadius * Scale));
        var changed = false;
        for (var row = Math.Max(0, y - radius); row <= Math.Min(textureSize - 1, y + radius); row++)
            for (var column = Math.Max(0, x - radius); column <= Math.Min(textureSize - 1, x + radius); column++)
            {
                ref var opacity = ref fogPixels[(row * textureSize + column) * 4 + 3];
                if (opacity == 0 || (column - x) * (column - x) + (row - y) * (row - y) >= radius * radius) continue;
                (opacity, changed) = (0, true);
            }
        if (!changed) return;
        var (from, to) = ((place - corner - new Vector2(revealRadius + 5)) / grain, (place - corner + new Vector2(revealRadius + 5)) / grain);
        Blend((int)from.X, (int)from.Y, (int)to.X, (int)to.Y);
    }

    /// <summary>The fog is as thick at a point as on average about it.</summary>
    void Blend(int left, int low, int right, int high)
    {
        const int Soft = 8, Step = Soft / 2;
        const float Scale = textureSize / size;
        for (var y = Math.Max(0, low); y <= Math.Min(thick.GetLength(1) - 1, high); y++)
            for (var x = Math.Max(0, left); x <= Math.Min(thick.GetLength(0) - 1, right); x++)
            {
                var (column, row, sum) = ((int)(x * grain * Scale), (int)(y * grain * Scale), 0);
                for (var i = -Soft; i <= Soft; i += Step)
                    for (var j = -Soft; j <= Soft; j += Step)
                        sum += fogPixels[(Math.Clamp(row + i, 0, textureSize - 1) * textureSize + Math.Clamp(column + j, 0, textureSize - 1)) * 4 + 3];
                thick[x, y] = sum / (25f * byte.MaxValue);
            }
    }

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        var colour = Tint.Mix(byDay, byNight, World.Night);
        var (from, to) = ((Camera.Min - corner) / grain, (Camera.Max - corner) / grain);
        for (var y = (int)MathF.Floor(from.Y); y < to.Y; y++)
            for (var x = (int)MathF.Floor(from.X); x < to.X; x++)
            {
                var (a, b, c, d) = (At(x, y + 1), At(x + 1, y + 1), At(x + 1, y), At(x, y));
                if (a + b + c + d <= 0) continue;
                // where it is even, one stretch is enough
                var end = x + 1;
                if (a == d && b == c && a == b) while (end < to.X && At(end + 1, y) == a && At(end + 1, y + 1) == a) end++;
                var (low, high) = (Camera.ToWindow(corner + new Vector2(x, y) * grain), Camera.ToWindow(corner + new Vector2(end, y + 1) * grain));
                list.Add(new Shading { On = Rect.Between(new(low.X, high.Y), new(high.X, low.Y)), A = colour.Fade(a), B = colour.Fade(b), C = colour.Fade(c), D = colour.Fade(d) });
                x = end - 1;
            }
    }

    float At(int x, int y) => thick[Math.Clamp(x, 0, thick.GetLength(0) - 1), Math.Clamp(y, 0, thick.GetLength(1) - 1)];
}
