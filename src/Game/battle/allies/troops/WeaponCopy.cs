namespace Lanternhold;

/// <summary>A weapon that nobody holds. It strikes again and again, by day and by night, at whoever is near.</summary>
public sealed class WeaponCopy : Troop
{
    /// <summary>Seconds between two blows.</summary>
    const float Pause = 0.5f;

    [Field(Required = true)] public WeaponCopyAnimator weaponCopyAnimator = null!;

    float time;

    /// <summary>None until <see cref="SetWeapon"/> has done its work, and for an id that is no weapon.</summary>
    public WeaponBase? weapon { get; private set; }

    /// <summary>Gives it a weapon, once: it keeps the first one.</summary>
    public void SetWeapon(int weaponId, Rarity rarity) => Take(weaponId, rarity).Forget($"A copy of weapon {weaponId}");

    async Task Take(int weaponId, Rarity rarity)
    {
        // until then its record is complete
        await Wait.Frames(4, WhileActive);
        if (!weaponCopyAnimator.Show(weaponId)) return;
        weapon = WeaponServiceInGame.GetWeapon(weaponId, 1, rarity, weaponCopyAnimator.unit, isReal: false);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if ((time += Time.Delta) <= Pause || !weaponCopyAnimator.Swing()) return;
        time = 0;
        weapon?.Passive();
    }

    public override void OnDisable()
    {
        base.OnDisable();
        weapon?.Remove();
        (weapon, time) = (null, 0);
    }
}

/// <summary>Shows the weapon, and swings it when the copy says so.</summary>
public sealed class WeaponCopyAnimator : CharacterAnimator
{
    public override void OnEnable() => animator.wear = "";

    /// <summary>False when it shows one already.</summary>
    public bool Show(int weaponId)
    {
        if (animator.wear != "") return false;
        animator.wear = ItemService.GetWear([ItemService.Make(weaponId)]);
        attackDuration = animator.Length("Attack");
        return true;
    }

    /// <summary>False while there is nothing to swing.</summary>
    public bool Swing()
    {
        if (animator.wear == "" || status == UnitEventName.UnitStatus.Die) return false;
        if (unit.GetTargetToAttack() is { } target) unit.Observer.Attack(target);
        // it would go on striking the last one, however far that one went
        else unit.Observer.Target = null;
        animator.Speed = 1;
        animator.Restart("Attack");
        return true;
    }

    // it strikes by its own clock, not by the commands of the night
    protected override void AttackAnim() { }
    protected override void MoveAnim() { }
    protected override void IdleAnim() { }
}

/// <summary>Whom a weapon without a hand can reach: it looks about more often than a troop, and follows no call.</summary>
public sealed class WeaponCopyDetectToAttack : TroopDetectToAttack
{
    protected override float Interval => Rng.Game.Range(0.1f, 0.2f);
    public override void OnInit() { }
}
