namespace Lanternhold;

/// <summary>Something to know about a boss.</summary>
public sealed record BossFact(string Picture, string Name, string Words)
{
    public static BossFact Of(BossAbilityShowData ability)
    {
        var key = $"unit_{ability.bossId}_ability_{ability.abilityId}";
        return new($"Graphics/IconAbility/icon_{key}", Texts.Get("unit", key + "_title"), Texts.Get("unit", key + "_des"));
    }
}
