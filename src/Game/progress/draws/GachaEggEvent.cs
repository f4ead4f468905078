namespace Lanternhold;

/// <summary>An egg that opens before it is seen who was in it. It shines in the colour of the rarest, and somebody rare takes longer to get out.</summary>
public sealed class GachaEggEvent : Element
{
    const float size = 4.4f, light = 620, brighter = 2.2f;

    readonly ClipPlayer player = new();
    Tint colour;
    float shine;

    /// <summary>Ends when the egg is open. Switched off meanwhile, it ends the flow that waits for it.</summary>
    public async Task PlayAnimation(Rarity rarity)
    {
        Object.SetActive(true);
        player.Rig = Rigs.Get("egg-hatch");
        (colour, shine) = (Tint.Parse(rarity switch { Rarity.Common => "#FFFFFF", Rarity.Rare => "#58B0FF", Rarity.Epic => "#C070FF", Rarity.Divine => "#7FF6FF", _ => "#FFB52E" }), 0);
        for (var shakes = 1 + (int)rarity / 2; shakes > 0; shakes--) await Play("shake");
        await Play("open");
        Object.SetActive(false);
    }

    Task Play(string clip)
    {
        player.Restart(clip);
        SoundManager.Play(clip == "open" ? "egg_cracks" : "egg_wobbles");
        HapticService.PlayLight();
        return Wait.Seconds(player.Clip?.Length ?? 0, Clock.Unscaled, WhileActive);
    }

    public override void OnFrame()
    {
        player.Advance(Time.UnscaledDelta);
        shine = Math.Min(1, shine + Time.UnscaledDelta * (player.State == "open" ? brighter : .4f));
    }

    protected override void Draw(Brush brush, Vector2 size)
    {
        if (player.Rig is not { } rig) return;
        var radius = light * (.4f + .6f * shine);
        brush.Part(Pictures.Light, new(size.X / 2 - radius, size.Y / 2 - radius, 2 * radius, 2 * radius), Vector2.Zero, Vector2.One, colour.Fade(shine), 1);
        rig.Draw(brush.List, new Matrix3x2(GachaEggEvent.size, 0, 0, GachaEggEvent.size, size.X / 2, size.Y / 2 + 48 * GachaEggEvent.size) * brush.Place, new Pose(player.Clip, player.Time), brush.Fade(Tint.White));
    }
}
