namespace Lanternhold;

/// <summary>The hero as he would stand in a golden place, until he does.</summary>
public sealed class StandsHere : Component
{
    /// <summary>With all that he wears.</summary>
    internal static string Rider => string.Join('+', new[] { "effect-stand-here", ItemService.GetOwnWear() }.Where(static part => part != ""));

    public override void OnEnable() => Get<EffectView>()!.effect = Rider;

    public override void OnFrame() => Get<EffectView>()!.Clear = Object.GetAbove<BossMark>()!.IsTaken ? 0 : 1;
}
