namespace Lanternhold;

/// <summary>A troop equipped like the hero: it strikes with its weapon's blow and has its weapon's skill.</summary>
public abstract class HeroLikeAnimator : CharacterAnimator
{
    public WeaponBase? CurrentWeapon { get; private set; }

    protected abstract IReadOnlyCollection<ItemResource> Items { get; }
    protected virtual bool IsSeen(ItemResource item) => true;

    public override void OnInit()
    {
        var items = Items;
        animator.wear = ItemService.GetWear(items.Where(IsSeen));
        attackDuration = animator.Length("Attack");
        if (items.FirstOrDefault(item => ItemService.ItemTypeEnum(item.id) == ItemType.Weapon) is { } weapon)
            CurrentWeapon = WeaponServiceInGame.GetWeapon(weapon.id, 1, (Rarity)weapon.rarity, unit, isReal: false);
        if (unit.Unit is Fighter body) body.damageType = CurrentWeapon?.Form == WeaponForm.Range ? DamageType.RangedDamage : DamageType.MeleeDamage;
        base.OnInit();
        Dress(items).Forget($"What {unit} wears");
    }

    /// <summary>It has all that its things give it.</summary>
    protected virtual void OnDressed(IReadOnlyCollection<ItemResource> items) { }

    /// <summary>Once its stats are complete, whoever called it may change them.</summary>
    async Task Dress(IReadOnlyCollection<ItemResource> items)
    {
        await Wait.Frames(1, WhileActive);
        if (unit.Stats is { } stats && U.Wear(stats, items)) unit.Observer.Emit(UnitEventName.InitStatSuccess);
        OnDressed(items);
        unit.ResetHealth();
    }

    protected override void Hear(Listeners own) => own.Add(UnitEventName.DoAttack, OnAttack);
    protected virtual void OnAttack() => CurrentWeapon?.Passive();

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        CurrentWeapon?.Remove();
        CurrentWeapon = null;
        animator.wear = "";
    }
}

/// <summary>A copy of the hero, with all that he wears. A perk lets it use its skill together with him.</summary>
public class TroopCopyAnimator : HeroLikeAnimator
{
    protected override IReadOnlyCollection<ItemResource> Items => ItemService.GetAllEquips();

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.Perk4013DivineCopyActiveSkill, () => CurrentWeapon?.Active());
    }
}

/// <summary>Of such a copy only the weapon is seen; its rig has no body.</summary>
public sealed class TroopShadowAnimator : TroopCopyAnimator
{
    protected override bool IsSeen(ItemResource item) => ItemService.ItemTypeEnum(item.id) == ItemType.Weapon;
}

/// <summary>A keeper from another hill, with things of its own. It uses its skill whenever it can.</summary>
public sealed class SpecialTroopAnimator : HeroLikeAnimator
{
    /// <summary>The items that it came with.</summary>
    [Field] public List<int> items = [];

    protected override IReadOnlyCollection<ItemResource> Items => [.. items.Select(id => ItemService.Make(id, Rarity.Divine))];

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.ActiveSkillFinish, () => CurrentWeapon?.Active());
    }

    protected override void OnAttack()
    {
        base.OnAttack();
        if (CurrentWeapon?.CastFirstTime() == true) CurrentWeapon.Active();
    }

    protected override void OnDressed(IReadOnlyCollection<ItemResource> items) => EventGamePlayManager.Emit(EventName.GamePlay.KeeperDressed, new(unit, items));

    public override void RemoveUnit()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.KeeperLeaves, unit);
        base.RemoveUnit();
    }
}
