namespace Lanternhold;

/// <summary>What shields or holds the hero is called by its name the first time in a life: who knows neither takes a shield for ice. Who leads him while he is stunned reads it each time.</summary>
public sealed class FirstEffects : Component
{
    const string told = "effects_told";

    /// <summary>So high above his feet it is read.</summary>
    const float head = 2.9f;

    static readonly EffectID[] all =
    [
        EffectID.Shield, EffectID.InvincibleShield, EffectID.InvincibleShield2, EffectID.BlockDamage, EffectID.Slow, EffectID.Freeze, EffectID.Root, EffectID.Stun, EffectID.TimeStop,
    ];

    int known, orders;
    bool isLed;

    public override void OnEnable() => known = Preferences.GetInt(told);

    public override void OnFrame()
    {
        if (BattleManager.mainHero is not { } hero) return;
        var isSent = Joystick.Orders != orders || Joystick.IsLed && !isLed;
        (orders, isLed) = (Joystick.Orders, Joystick.IsLed);
        foreach (var id in all)
        {
            if (!EffectInGameService.HasEffect(hero, id) || (known & 1 << (int)id) != 0 && !(isSent && id is EffectID.Stun or EffectID.Freeze)) continue;
            Preferences.Set(told, known |= 1 << (int)id);
            Say(Texts.Get("effect", $"effect_{(int)id}"));
        }
    }

    /// <summary>Beside the hero.</summary>
    public static void Say(string words) { if (Rider.Position is { } hero) BossTrick.Say(words, hero + new Vector2(0, head), Tint.White, isAlone: false); }
}
