namespace Lanternhold;

/// <summary>
/// Whoever holds the hero holds him briefly: he shakes it off with a few presses, whatever they are for. Nobody else holds him meanwhile, nor for some seconds afterwards, in which his rim shines.
/// A blow from which he could not ride away is only a scratch, and none meets him while the picture shows somebody else.
/// </summary>
public sealed class HeroShake : Component
{
    const int presses = 3;

    /// <summary>Seconds of the player's for which nobody holds him again, and for which somebody is warned of a blow.</summary>
    const float free = 5, warned = 1;

    static readonly Tint spared = Tint.Parse("#C8F0FF");

    readonly Listeners own;
    int shaken;

    /// <summary>When he last pressed something, be it for a button.</summary>
    double pressed;

    public HeroShake() => own = new()
    {
        { UnitEventName.Stun, Hold }, { UnitEventName.Freeze, Hold }, { UnitEventName.RemoveStun, LetGo }, { UnitEventName.RemoveFreeze, LetGo },
        { UnitEventName.OnTakeDamage, Spare },
    };

    double FreeUntil { get => Get<Unit>()!.FreeUntil; set => Get<Unit>()!.FreeUntil = value; }

    public override void OnEnable() => own.Begin(Get<Unit>()!.Observer);

    public override void OnDisable()
    {
        own.End();
        (shaken, FreeUntil) = (0, 0);
    }

    static UnitBattleInterface? Held => BattleManager.mainHero is { } hero && EffectInGameService.IsCC(hero) ? hero : null;

    /// <summary>The picture shows somebody else.</summary>
    static bool IsUnseen => CameraFollow.Instance is { isElsewhere: true };

    void Spare(TakeDamageBaseDelivery hit)
    {
        if (IsUnseen) hit.finalDamage = 0;
        else if (SkillClock.Now < FreeUntil - free + warned) hit.finalDamage = Math.Min(hit.finalDamage, EnemyAbility.Scratch * hit.defender.MaxHealth);
    }

    void Hold() => FreeUntil = double.PositiveInfinity;

    void LetGo()
    {
        if (Held == null && FreeUntil == double.PositiveInfinity) (shaken, FreeUntil) = (0, SkillClock.Now + free);
    }

    public override void OnFrame()
    {
        if (Input.PressedAt > pressed && Time.Scale > 0 && Held is { } hero) Shake(hero);
        pressed = Input.PressedAt;
        if (Held != null) BossWords.Ask(Texts.Get("battle", "shake_off", presses - shaken));
        else if (IsUnseen) FreeUntil = SkillClock.Now + free;
        else if (SkillClock.Now < FreeUntil && BattleManager.IsNight) Get<Animator>()?.Shine(spared);
    }

    void Shake(UnitBattleInterface hero)
    {
        var figure = hero.Unit.Get<Animator>();
        figure?.Jolt(++shaken % 2 == 0 ? Vector2.UnitX : -Vector2.UnitX);
        figure?.Shine(Tint.White);
        if (shaken >= presses) EffectInGameService.Release(hero);
    }
}
