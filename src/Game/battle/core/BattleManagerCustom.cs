namespace Lanternhold;

/// <summary>What the rules of a battle allow the hero. Each setting tells its listeners, also when it stays the same.</summary>
public sealed class BattleManagerCustom
{
    bool _canRally = true, _canSkill = true, _canHeroMove = true;

    public Action<bool>? UpdateCanRally, UpdateCanSkill, UpdateCanHeroCanMove;

    /// <summary>The hero may call troops to follow.</summary>
    public bool CanRally
    {
        get => _canRally;
        set
        {
            _canRally = value;
            UpdateCanRally?.Invoke(value);
        }
    }

    public bool CanSkill
    {
        get => _canSkill;
        set
        {
            _canSkill = value;
            UpdateCanSkill?.Invoke(value);
        }
    }

    /// <summary>Taken away, the hero stops where it stands.</summary>
    public bool HeroCanMove
    {
        get => _canHeroMove;
        set
        {
            _canHeroMove = value;
            UpdateCanHeroCanMove?.Invoke(value);
            if (!value) HeroForceIdle();
        }
    }

    public static void HeroForceIdle() => BattleManager.mainHero?.Observer.Idle();

    /// <summary>Allows everything again. Listeners for rallying and skills are dropped, those for moving stay and hear of it.</summary>
    public void Reset()
    {
        UpdateCanSkill = UpdateCanRally = null;
        (CanRally, CanSkill, HeroCanMove) = (true, true, true);
    }
}
