namespace Lanternhold;

/// <summary>The land of a stage with its landmark.</summary>
public sealed class StagePicture : Element
{
    const float foot = 22, wide = 150, high = 135;

    Picture? land, mark;

    public void SetData(int stage)
    {
        land = Pictures.Get($"Graphics/IconMaps/island_world_{WorldMapService.WorldId(stage)}_map_{WorldMapService.MapId(stage)}");
        mark = StageMapData.Landmark(stage) is not "" and var look ? Pictures.Get(look) : null;
    }

    protected override void Draw(Brush brush, Vector2 size)
    {
        if (land == null) return;
        var scale = MathF.Min(size.X / land.Box.Width, size.Y / land.Box.Height);
        var place = Matrix3x2.CreateTranslation(-(land.Box.Min + land.Box.Max) / 2) * Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(size / 2) * brush.Place;
        brush.List.Add(land, place, brush.Fade(Tint.White));
        if (mark == null) return;
        var fit = MathF.Min(wide / mark.Box.Width, high / mark.Box.Height);
        brush.List.Add(mark, Matrix3x2.CreateScale(fit) * Matrix3x2.CreateTranslation(-(mark.Box.Left + mark.Box.Right) / 2 * fit, foot) * place, brush.Fade(Tint.White));
    }
}
