namespace Lanternhold.Tests;

public sealed class OnlookersTests : AnyBoss
{
            else if (found.Count == 0) found = crowd.ConvertAll(static guest => (Math.Max(0, guest.CurrentHealth) / guest.MaxHealth, EffectInGameService.HasEffect(guest, EnumBase.EffectID.Stun)));
        var boss = Boss(battle, id, new(0, 16)).Stay();
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => hits++);
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        var (acts, began) = (boss.Unit.Get<BossActs>()!, Time.Now);
        for (var step = 0; acts.Act == 1 && Time.Now < began + 60; step++)
        {
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            var (at, heap) = (hero.UnitTransform.Position, BossMark.Shown.Find(static mark => mark.IsCrowded));
            if (heap != null) crowd = BattleManager.enemyList.FindAll(guest => heap.Covers(guest.UnitTransform.Position) && guest != boss);
            else if (found.Count == 0) found = crowd.ConvertAll(static guest => (Math.Max(0, guest.CurrentHealth) / guest.MaxHealth, EffectInGameService.HasEffect(guest, EnumBase.EffectID.Stun)));
            isSent |= heap?.Get<BossWay>()?.Way != null;
            var there = BossMark.IsTight(at, .4f) && !BossMark.Shown.Exists(static mark => mark.IsTurning) ? Answer(at, on: 1) : leads && heap != null ? heap.Place : at;
            Joystick.Stick = (there - at).UpTo(1);
            Host.Step();
        }
        Joystick.Stick = default;
        Assert.Equal((2, 0, id == 100007), (acts.Act, hits, isSent));
        Assert.InRange(crowd.Count, 5, 12);
        Assert.All(found, guest => Assert.Equal(!leads ? 1 : stage == 101001 ? 0 : .5f, guest.Left, .01f));
        if (stage != 101001) Assert.All(found, guest => Assert.Equal(leads, guest.SeesStars));
    }
}
