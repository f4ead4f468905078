namespace Lanternhold;

/// <summary>Something to know about a boss.</summary>
/// <param name="Price">In silver, of what can be built against him; 0 for nothing.</param>
/// <param name="Sign">Before the price: the keep, if that has to grow first. Without one, a tick where nothing more can be had.</param>
/// <param name="Answer">Tells what it is about, for who asks: until then it is a riddle.</param>
public sealed record BossFact(string Picture, string Name, string Words, int Price = 0, string Sign = "", Action? Answer = null)
{
    public static BossFact Of(BossAbilityShowData ability)
    {
        var key = $"unit_{ability.bossId}_ability_{ability.abilityId}";
        return new($"Graphics/IconAbility/icon_{key}", Texts.Get("unit", key + "_title"), Texts.Get("unit", key + "_des"));
    }
}
