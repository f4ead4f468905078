namespace Lanternhold;

/// <summary>A week with three hats.</summary>
sealed class DrawFeast : FeastFeature
{
    public DrawFeast() : base(GameEvent.EventType.LuckyDraw, "draw", FeatureType.LuckyDraw) =>
        (Window, News) = (ModalKey.LuckyDraw, () => LuckyDrawService.Left.Count > 0 && MoneyService.IsEnoughMoney(LuckyDrawService.GetPrice()) ? 1 : 0);
}

public static partial class ModalKey { public const string LuckyDraw = "screen_lucky_draw"; }
