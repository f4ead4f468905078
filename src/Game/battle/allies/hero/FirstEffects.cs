namespace Lanternhold;

/// <summary>What shields or holds the hero is called by its name the first time in a life: who knows neither takes a shield for ice.</summary>
public sealed class FirstEffects : Component
{
    const string told = "effects_told";

    /// <summary>So high above his feet it is read.</summary>
    const float head = 2.9f;

    static readonly EffectID[] all =
    [
        EffectID.Shield, EffectID.InvincibleShield, EffectID.InvincibleShield2, EffectID.BlockDamage, EffectID.Freeze, EffectID.Root, EffectID.Stun, EffectID.TimeStop,
    ];

    int known;

    public override void OnEnable() => known = Preferences.GetInt(told);

    public override void OnFrame()
    {
        if (BattleManager.mainHero is not { } hero) return;
        foreach (var id in all)
        {
            if ((known & 1 << (int)id) != 0 || !EffectInGameService.HasEffect(hero, id)) continue;
            Preferences.Set(told, known |= 1 << (int)id);
            BossTrick.Say(Texts.Get("effect", $"effect_{(int)id}"), Object.Position + new Vector2(0, head), Tint.White, isAlone: false);
        }
    }
}
