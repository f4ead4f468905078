namespace Lanternhold;

/// <summary>The hero as he would stand in a golden place, until he does.</summary>
public sealed class StandsHere : Component
{
    const string rider = "effect-stand-here";

    public override void OnEnable() => Get<EffectView>()!.effect = string.Join('+', new[] { rider, ItemService.GetOwnWear() }.Where(static part => part != ""));

    public override void OnFrame() => Get<EffectView>()!.Clear = Object.GetAbove<BossMark>()!.IsTaken ? 0 : 1;
}
