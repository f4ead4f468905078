/*
 * FlyOut lets mosquitoes out around Owner at nightfall and every few seconds and keeps each with
 * its effect in swarm. Send runs on its own, shorter or longer beat and gives them targets;
 * MosquitoMove does the flying and calls Sting on arrival. GoHome ends them all. Refreshment adds
 * to the rare perk through Tell, its range going to Reach and its number to FlyOut.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Mosquitoes fly out and sting whoever is near. From Divine on more of them, and farther.</summary>
[Perk(3011, Rare)]
sealed class Mosquitoes(float seconds, int mosquitoes, float lasts, float attack, float gap, float range) : PerkBase
{
    readonly List<(Use Use, MosquitoMove Move)> swarm = [];

    protected override void OnInit()
    {
        Nightly(FlyOut, GoHome);
        Every(seconds, FlyOut);
        Every(gap, Send);
    }

    float Reach => range + Told(UnitEventName.Perk3011DivineActive).a;

    void FlyOut()
    {
        var count = mosquitoes + (int)Told(UnitEventName.Perk3011DivineActive).b;
        for (var i = 0; i < count; i++)
            if (Burst(Owner.UnitTransform.Position, 0, seconds: lasts, look: "_mosquito")?.Object is { } one && one.Get<MosquitoMove>() is { } move)
            {
                // The circle in which it strays is fixed here, while Send reads Reach anew each
                // time.
                move.SetRoot(Owner.UnitTransform, Reach, Sting);
                swarm.Add((new(one), move));
            }
    }

    /// <summary>Each is told of somebody else, as far as there are enough.</summary>
    void Send()
    {
        // Those that are gone leave first, or they would use up targets.
        swarm.RemoveAll(static one => !one.Use.Lasts);
        var near = BattleManager.GetAllEnemyInDistance(Owner.UnitTransform.Position, Reach).FindAll(static one => !BattleManager.IsDie(one) && one.State?.isUnderGround != true);
        // Five mosquitoes and two enemies go 0, 1, 0, 1, 0. One that already has a prey keeps it.
        // The count check also keeps the remainder from dividing by zero.
        for (var i = 0; i < swarm.Count && near.Count > 0; i++) swarm[i].Move.SetTarget(near[i % near.Count]);
    }

    void Sting(UnitBattleInterface whom)
    {
        Hurt(attack * lastAttack, whom);
        Show(whom, UnitView.EffectBody, "_impact");
    }

    void GoHome()
    {
        foreach (var (use, _) in swarm) use.End();
        swarm.Clear();
    }
}

/// <summary>Each enemy that nods off, whoever did it, makes him stronger until morning.</summary>
[Perk(3011, Unique)]
sealed class Appetite(float attack, float most) : PerkBase
{
    protected override void OnInit()
    {
        var hunger = Growing(RPGStatType.Attack, attack, most);
        Hear(EventName.GamePlay.EnemyDie, _ => hunger.Grow());
    }
}

/// <summary>And heals him.</summary>
[Perk(3011, Divine)]
sealed class Refreshment(float range, float mosquitoes, float attack) : PerkBase
{
    protected override void OnInit()
    {
        Tell(UnitEventName.Perk3011DivineActive, range, mosquitoes);
        // Heal takes a part of full health, so 20 points for somebody with 400 become 0.05.
        Hear(EventName.GamePlay.EnemyDie, _ => Heal(attack * lastAttack / Owner.MaxHealth));
    }
}
