namespace Lanternhold;

/// <summary>Whoever holds the hero holds him briefly: he shakes it off with a few presses, whatever they are for, and for some seconds nobody holds him again.</summary>
public sealed class HeroShake : Component
{
    const int presses = 3;
    const float free = 5;

    int shaken;
    bool wasHeld;

    public override void OnEnable() => Input.Happened += Press;
    public override void OnDisable()
    {
        Input.Happened -= Press;
        (shaken, wasHeld, Get<Unit>()!.FreeUntil) = (0, false, 0);
    }

    static UnitBattleInterface? Held => BattleManager.mainHero is { } hero && EffectInGameService.IsCC(hero) ? hero : null;

    public override void OnFrame()
    {
        var held = Held;
        if (held != null && shaken == 0) BossWords.Ask(Texts.Get("battle", "shake_off"));
        if (wasHeld && held == null)
        {
            shaken = 0;
            Get<Unit>()!.FreeUntil = Time.Now + free;
        }
        wasHeld = held != null;
    }

    void Press(InputEvent e)
    {
        if (e is not { Kind: InputKind.PointerDown or InputKind.RightDown or InputKind.KeyDown, Repeats: false } || Time.Scale == 0 || Held is not { } hero) return;
        var figure = hero.Unit.Get<Animator>();
        figure?.Jolt(++shaken % 2 == 0 ? Vector2.UnitX : -Vector2.UnitX);
        figure?.Shine(Tint.White);
        if (shaken >= presses) EffectInGameService.Release(hero);
    }
}
