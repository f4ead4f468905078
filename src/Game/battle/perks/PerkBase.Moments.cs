namespace Lanternhold;

// Moments that several perks are about.
public abstract partial class PerkBase
{
    const float shortSkill = 6;

    /// <summary>While the skill of the weapon is at work. It ends with the night at the latest.</summary>
    /// <param name="atOnce">Seconds that one counts as at work which does all it does at once.</param>
    protected void DuringSkill(Action begin, Action end, float atOnce = shortSkill)
    {
        var isOn = false;
        ProgressThread? wait = null;
        HearOwner(UnitEventName.ActiveSkillSuccess, cast =>
        {
            End();
            isOn = true;
            begin();
            if (cast.durationThread is not { IsRunning: true }) wait = After(atOnce, End, wait);
        });
        HearOwner(UnitEventName.FinishDurationActiveSkill, End);
        Nightly(static () => { }, End);

        void End()
        {
            if (!isOn) return;
            isOn = false;
            wait?.Dispose();
            end();
        }
    }

    /// <summary>A bonus by night, as long as the owner has at least such a part of his health.</summary>
    protected void HoldWhileWell(RPGStatType stat, float value, float health)
    {
        var bonus = Hold(stat);
        WhileHealth(part => part >= health, () => bonus.Value = value, () => bonus.Value = 0);
    }

    /// <summary>By night, as long as the part of his health that the owner has is such a one.</summary>
    protected void WhileHealth(Func<float, bool> isSuch, Action begin, Action end)
    {
        var isOn = false;
        HearOwner(UnitEventName.HealthChange, Weigh);
        Nightly(Weigh, () => Turn(false));

        void Weigh() => Turn(LastingBonuses.IsNight && !BattleManager.IsDie(Owner) && isSuch(Owner.CurrentHealth / Owner.MaxHealth));

        void Turn(bool on)
        {
            if (on == isOn) return;
            isOn = on;
            (on ? begin : end)();
        }
    }

    /// <summary>A bonus by night, once for every such part of his health that the owner lacks.</summary>
    protected void HoldPerWound(RPGStatType stat, float value, float health)
    {
        // what rounding takes from a whole step
        const float tiny = 1e-3f;
        var bonus = Hold(stat);
        HearOwner(UnitEventName.HealthChange, Weigh);
        Nightly(Weigh, () => bonus.Value = 0);

        void Weigh()
        {
            var more = IsNight ? value * MathF.Floor((1 - Owner.CurrentHealth / Owner.MaxHealth) / health + tiny) : 0;
            if (more != bonus.Value) bonus.Value = more;
        }
    }

    /// <summary>A blow that would end the owner leaves him a little, and for some seconds nothing hurts him. Once a night, or again after a pause.</summary>
    protected void Survive(float seconds, float pause = 0, Action<TakeDamageBaseDelivery>? saved = null)
    {
        var ward = Lasting(EnumBase.EffectID.InvincibleShield2, seconds);
        var isReady = true;
        Hear(EventName.GamePlay.FinishNight, () => isReady = true);
        HearOwner(UnitEventName.OnTakeDamage, hit =>
        {
            if (!isReady || hit.finalDamage < Owner.CurrentHealth) return;
            isReady = false;
            hit.finalDamage = MathF.Max(0, Owner.CurrentHealth - 1);
            Put(ward, Owner);
            SoundManager.PlaySoundGamePlay("last_match");
            saved?.Invoke(hit);
            if (pause > 0) After(seconds + pause, () => isReady = true);
        });
    }

    /// <summary>Every few seconds a shield that takes a part of his health, unless the last one still holds.</summary>
    /// <param name="atOnce">The first one comes with the night.</param>
    protected void ShieldEvery(float seconds, float health, bool atOnce = false)
    {
        const float allNight = 999;
        var shield = Shield(0, allNight);
        if (atOnce) Nightly(Renew, static () => { });
        Every(seconds, Renew);

        void Renew() => Put(shield.SetValue(health * Owner.MaxHealth, allNight, this), Owner);
    }

    /// <summary>Something small flies from a place to the owner, wherever he goes, and does something when he has it.</summary>
    protected void Fetch(Vector2 from, float speed, Action arrive)
    {
        if (PoolService.Spawn(Path, from) is not { } thing) return;
        new MoveToTarget().Execute(thing, Owner.UnitTransform, speed, () =>
        {
            PoolService.Despawn(thing);
            if (!IsOver) arrive();
        }, () => PoolService.Despawn(thing));
    }

    /// <summary>Something small flies in an arc to somebody, and does something where it lands, also when he has just fallen.</summary>
    /// <param name="from">Where it begins, if not with the owner.</param>
    /// <param name="look">What its template is called beside that of the perk.</param>
    /// <param name="swing">So far it swings out to a side first, and no two fly alike.</param>
    protected void Throw(UnitBattleInterface whom, float speed, Action<Vector2> land, Vector2? from = null, string look = "", float swing = 0)
    {
        if (PoolService.Spawn(Path + look, from ?? Owner.UnitTransform.Position) is not { } thing) return;
        if (swing > 0) new HomingCurveMove().SetData(thing, thing.Position, whom.UnitTransform, speed, Land, swing);
        else new BezierAttack().Run(whom, thing, speed, Land, Land);

        void Land()
        {
            var place = thing.Position;
            PoolService.Despawn(thing);
            if (!IsOver && IsNight) land(place);
        }
    }
}
