namespace Lanternhold;

/// <summary>Strikes whom it stands before.</summary>
[PetAttack(60000, 60003, 60004, 60006, 60008, 60009)]
sealed class PetStrike : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        if (target == null) return;
        Hurt(target, Attack);
        Show(target);
    }
}

/// <summary>Now and then he gets carried away, and strikes as fast as he can for some blows.</summary>
[PetAttack(60010)]
sealed class HotHead(float chancePercent, int countAttack) : PetSkillLogic
{
    readonly RPGStatModifier haste = new(RPGStatModType.BaseAdd, 10);
    int left;
    bool isCalm = true;

    protected override void OnExecute(UnitBattleInterface? target)
    {
        if (Rng.Game.Chance(chancePercent) && isCalm)
        {
            (isCalm, left) = (false, countAttack);
            BattleManager.BonusStats(Pet, RPGStatType.AttackSpeed, haste);
        }
        else if (left > 0) left--;
        else
        {
            isCalm = true;
            BattleManager.RemoveStat(Pet, RPGStatType.AttackSpeed, haste);
        }
        if (target == null) return;
        Hurt(target, Attack);
        Show(target);
    }
}

/// <summary>Who is nearly beaten may be sent home at once.</summary>
[PetAttack(60013)]
sealed class Verdict(float capHpPercent, float chancePercent) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        if (target == null) return;
        // what a guild's boss loses is the score
        var isOver = !U.IsGuildBoss(target.UnitId) && target.CurrentHealth / target.MaxHealth <= capHpPercent && Rng.Game.Chance(chancePercent);
        Hurt(target, isOver ? 2 * target.MaxHealth : Attack);
        Show(target);
    }
}

/// <summary>Rolls over everybody around her, and some see stars.</summary>
[PetAttack(60011)]
sealed class Tumble(float chancePercent, float duration) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        var stun = Effect(EffectID.Stun, duration);
        Spread(Pet.UnitTransform.Position, new()
        {
            radius = Pet.GetStat(RPGStatType.AttackRange),
            OnTriggerAction = one =>
            {
                Hurt(one, Attack);
                if (IsGloam(one) && Rng.Game.Chance(chancePercent)) EffectInGameService.AddEffect(stun, one);
            },
        });
    }
}

/// <summary>A small planet is heavy: whom it hits never hits as hard again.</summary>
[PetAttack(60014)]
sealed class Gravity(float radius, float attackPercentReduce) : PetSkillLogic
{
    // the same for everybody, so that nobody has it twice
    RPGStatModifier? weaker;

    protected override void OnExecute(UnitBattleInterface? target)
    {
        weaker ??= new(RPGStatModType.BasePercent, attackPercentReduce, this);
        if (target != null) Spread(target.UnitTransform.Position, new()
        {
            radius = radius,
            OnTriggerAction = one =>
            {
                Hurt(one, Attack);
                BattleManager.BonusStats(one, RPGStatType.Attack, weaker);
            },
        });
    }
}

/// <summary>Two quick cuts, which may leave somebody dizzy.</summary>
[PetAttack(60017)]
sealed class Cuts(float chancePercent, float duration) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        if (target == null) return;
        if (Rng.Game.Chance(chancePercent)) EffectInGameService.AddEffect(Effect(EffectID.Stun, duration), target);
        Hurt(target, Attack);
        Show(target);
    }
}

/// <summary>A splash all around: who gets some of it is slower for a while.</summary>
[PetAttack(60021)]
sealed class BerrySplash(float slowSpeedPercent, float duration, float radius) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        var slow = Slow(slowSpeedPercent, duration);
        Spread(Pet.UnitTransform.Position, new()
        {
            radius = radius,
            OnTriggerAction = one =>
            {
                Hurt(one, Attack);
                if (IsGloam(one)) EffectInGameService.AddEffect(slow, one);
            },
        }, on: Pet.UnitTransform);
    }
}
