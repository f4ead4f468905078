namespace Lanternhold;

/// <summary>What an upgrade has brought: rises from the hero and fades, one above the other when there are more. The template is "Prefabs/rising_gain".</summary>
public sealed class RisingGain : Group
{
    const float rise = 170, rising = 1.3f, swelling = .35f;

    [Field(Required = true)] public Image kind = null!;
    [Field(Required = true)] public Text number = null!;

    public static void Show(Element over, ItemResource item, float more)
    {
        var gain = Assets.Load<Template>("Prefabs/rising_gain")!.Create<RisingGain>(over.Object);
        (gain.kind.picture, gain.kind.colours) = ItemService.GetStatIcon(item.id);
        gain.number.text = $"+{U.FormatStrength(more)}";
        gain.Object.Swell(1.4f, swelling).On(Clock.Unscaled);
        gain.Object.MoveLocalTo(new(0, -rise), rising).With(Ease.OutQuad).On(Clock.Unscaled);
        // it is to be read before it goes
        Tween.Run(gain, 2f, 0, rising, left => gain.opacity = Math.Min(1, left)).On(Clock.Unscaled).Then(gain.Object.Destroy);
    }
}
