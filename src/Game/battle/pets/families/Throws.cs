namespace Lanternhold;

/// <summary>Flies straight on, through everybody in its way.</summary>
[PetSkill(60001)]
sealed class LongQuill(float attackPercent, float radius, float length, float speedProjectile) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        if (target == null) return;
        var from = Pet.UnitTransform.Position;
        var to = from + (target.UnitTransform.Position - from).Direction() * length;
        if (Spread(from, new() { radius = radius, OnTriggerAction = one => Hurt(one, Attack * attackPercent) }) is { } quill)
            new MoveToPosition().Execute(quill.Object, to, speedProjectile, End, End);

        void End() => PoolService.Despawn(quill);
    }
}

/// <summary>One for each of those who are near.</summary>
[PetSkill(60002)]
sealed class Letters(int countProjectile, float duration, float attackPercent, float speedProjectile) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        var readers = Pet.GetDetectTargetToAttackList(countProjectile);
        Each(readers.Count, duration / countProjectile, i => Shoot(readers[i], _ => Hurt(readers[i], Attack * attackPercent), speedProjectile));
    }
}

/// <summary>Something heavy from above. Who is not a boss needs a moment.</summary>
[PetSkill(60005)]
sealed class Bombshell(float attackPercent, float duration, float speedProjectile) : PetSkillLogic
{
    const float high = 10;

    protected override void OnExecute(UnitBattleInterface? target)
    {
        if (target == null) return;
        var (place, stun) = (target.UnitTransform.Position, Effect(EffectID.Stun, duration));
        if (Launch(place + new Vector2(0, high)) is { } shell) new MoveToPosition().Execute(shell.Object, place, speedProjectile, Land, Land);

        void Land()
        {
            Spread(target.UnitTransform.Position, new()
            {
                OnTriggerAction = one =>
                {
                    Hurt(one, Attack * attackPercent);
                    if (!U.IsBoss(one.UnitId)) EffectInGameService.AddEffect(stun, one);
                },
            }, "_explosion");
            PoolService.Despawn(shell);
        }
    }
}

/// <summary>Whoever stands in it gets on slowly.</summary>
[PetSkill(60007)]
sealed class Mud(float slowSpeedPercent, float duration, float radius, float speedProjectile) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        var slow = Slow(slowSpeedPercent, duration);
        Shoot(target, place => Spread(place, new()
        {
            radius = radius, existTime = duration,
            OnTriggerAction = one => { if (IsGloam(one)) EffectInGameService.AddEffect(slow, one); },
            OnEndTriggerAction = one => EffectInGameService.RemoveEffect(slow, one),
        }, "_aoe_slow"), speedProjectile, bursts: true);
    }
}

/// <summary>Bursts, and some of those around freeze.</summary>
[PetSkill(60010)]
sealed class Icicle(float attackPercent, float chancePercent, float duration, float radius, float speedProjectile) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        var ice = Effect(EffectID.Freeze, duration);
        Shoot(target, place => Spread(place, new()
        {
            radius = radius,
            OnTriggerAction = one =>
            {
                Hurt(one, Attack * attackPercent);
                if (Rng.Game.Chance(chancePercent)) EffectInGameService.AddEffect(ice, one);
            },
        }, "_explosion"), speedProjectile, bursts: true);
    }
}

/// <summary>News that hurts all who hear it. They go on thinking of it when they have left.</summary>
[PetSkill(60015)]
sealed class Headlines(float attackPercent, float duration, float durationPoison, float radius, float speedProjectile) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        if (target == null) return;
        var damage = Attack * attackPercent;
        if (Spread(Pet.UnitTransform.Position, new() { OnTriggerAction = one => Hurt(one, damage) }) is { } paper)
            new MoveToPosition().Execute(paper.Object, target.UnitTransform.Position, speedProjectile, Land, Land);

        void Land()
        {
            var (told, poison) = (Attack * attackPercent, Poison(Attack * attackPercent, durationPoison));
            Spread(paper!.Object.Position, new()
            {
                radius = radius, existTime = duration, intervalOnOffCollider = 1,
                OnTriggerAction = one =>
                {
                    EffectInGameService.RemoveEffect(poison, one);
                    Hurt(one, told);
                },
                OnEndTriggerAction = one => EffectInGameService.AddEffect(poison, one),
            }, "_poison");
            PoolService.Despawn(paper);
        }
    }
}

/// <summary>Strikes all around the target.</summary>
[PetSkill(60020)]
sealed class Thunder(float attackPercent, float radius) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        if (target != null) Spread(target.UnitTransform.Position, new() { radius = radius, OnTriggerAction = one => Hurt(one, Attack * attackPercent) });
    }
}

/// <summary>All around are dragged to the target, wherever that one goes meanwhile.</summary>
[PetSkill(60016)]
sealed class Magnet(float radius, float duration) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        if (target != null) Spread(target.UnitTransform.Position, new() { radius = radius, OnTriggerAction = one => { if (IsGloam(one) && one != target) Pull(one, target); } });
    }

    void Pull(UnitBattleInterface one, UnitBattleInterface target)
    {
        var start = one.UnitTransform.Position;
        Tween.Run(one.Unit, 0f, 1f, duration, part =>
        {
            if (!BattleManager.IsDie(one)) one.UnitTransform.Position = start + part * part * (3 - 2 * part) * (target.UnitTransform.Position - start);
        }).With(static part => part);
    }
}
