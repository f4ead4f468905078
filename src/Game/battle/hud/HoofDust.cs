namespace Lanternhold;

/// <summary>Dust flies up behind who rides.</summary>
public sealed class HoofDust : Component
{
    const string puff = "GamePlay/Misc/dust_step";

    /// <summary>World units from one to the next. Who gets that far at once was set down elsewhere.</summary>
    const float stride = .8f;

    Vector2 last;

    public override void OnFrame()
    {
        var way = Object.Position - last;
        var far = way.Length();
        if (far < stride) return;
        last = Object.Position;
        if (far < 2 * stride && PoolService.Spawn(puff, Object.Position) is { } dust) dust.LocalScale = new(way.X < 0 ? -1 : 1, 1);
    }
}
