namespace Lanternhold;

/// <summary>Something to know about a boss.</summary>
/// <param name="Price">In silver, of all that can be built against him now; 0 for nothing.</param>
/// <param name="Answer">Tells what it is about, for who asks: until then it is a riddle.</param>
public sealed record BossFact(string Picture, string Name, string Words, int Price = 0, Action? Answer = null)
{
    public static BossFact Of(BossAbilityShowData ability)
    {
        var key = $"unit_{ability.bossId}_ability_{ability.abilityId}";
        return new($"Graphics/IconAbility/icon_{key}", Texts.Get("unit", key + "_title"), Texts.Get("unit", key + "_des"));
    }
}
