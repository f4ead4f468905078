namespace Lanternhold;

/// <summary>Whoever holds the hero holds him briefly: he shakes it off with a few presses, whatever they are for, and for some seconds nobody holds him again.</summary>
public sealed class HeroShake : Component
{
    const int presses = 3;
    const float free = 5;

    int shaken;
    bool wasHeld;

    /// <summary>When he last pressed something, be it for a button.</summary>
    double pressed;

    public override void OnDisable() => (shaken, wasHeld, Get<Unit>()!.FreeUntil) = (0, false, 0);

    static UnitBattleInterface? Held => BattleManager.mainHero is { } hero && EffectInGameService.IsCC(hero) ? hero : null;

    public override void OnFrame()
    {
        if (Input.PressedAt > pressed && Time.Scale > 0 && Held is { } hero) Shake(hero);
        pressed = Input.PressedAt;
        var held = Held;
        if (held != null && shaken == 0) BossWords.Ask(Texts.Get("battle", Input.IsByKeys ? "shake_keys" : "shake_off"));
        if (wasHeld && held == null)
        {
            shaken = 0;
            Get<Unit>()!.FreeUntil = Time.Now + free;
        }
        wasHeld = held != null;
    }

    void Shake(UnitBattleInterface hero)
    {
        var figure = hero.Unit.Get<Animator>();
        figure?.Jolt(++shaken % 2 == 0 ? Vector2.UnitX : -Vector2.UnitX);
        figure?.Shine(Tint.White);
        if (shaken >= presses) EffectInGameService.Release(hero);
    }
}
