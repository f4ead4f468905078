namespace Lanternhold;

/// <summary>Something to know about a boss.</summary>
/// <param name="Price">In silver, of what can be built against him now; 0 for nothing.</param>
public sealed record BossFact(string Picture, string Name, string Words, int Price = 0)
{
    public static BossFact Of(BossAbilityShowData ability)
    {
        var key = $"unit_{ability.bossId}_ability_{ability.abilityId}";
        return new($"Graphics/IconAbility/icon_{key}", Texts.Get("unit", key + "_title"), Texts.Get("unit", key + "_des"));
    }
}
