namespace Lanternhold;

/// <summary>Soldiers whom the hero has called follow and don't fight. So they are let loose where there is something to fight, and follow again when that is over.</summary>
sealed class LureFight
{
    /// <summary>Seconds of a fight until it is theirs, too; who rides on leads them past it for a while. And of peace until they follow again.</summary>
    const float fights = .7f, passes = 2.5f, rests = 1;

    /// <summary>They gather first: so many seconds he waits for the last.</summary>
    const float gathers = 3;

    /// <summary>For how long there has been a fight while they follow, or none while they are loose.</summary>
    float lasts;
    double called;

    /// <summary>They are called, or called together.</summary>
    public void Begin() => (lasts, called) = (0, Time.Now);

    public void Step(UnitBattleInterface hero, bool isLed)
    {
        // who sees stars is theirs at once, wherever the hero steps meanwhile
        var open = BattleManager.bossList.Find(static one => BossTrick.IsOpen(one) && HeroLure.IsAt(one));
        // beside a boss they go on, whatever the hero has to get out of, and knock at his shield meanwhile
        var isFight = BattleManager.IsDie(hero) || BattleManager.bossList.Exists(static one => !BattleManager.IsDie(one) && HeroLure.IsAt(one))
            || HeroLure.IsFight(hero) && !BossMark.Shown.Exists(static mark => !mark.IsGoal);
        lasts = isFight == HeroLure.IsLoose ? 0 : lasts + Time.Delta;
        if (HeroLure.IsLoose)
        {
            if (lasts >= rests) (HeroLure.IsLoose, called) = (false, Time.Now);
        }
        else if (isLed && (open != null || lasts >= (Joystick.IsRiding ? passes : fights) && (Time.Now > called + gathers || HeroLure.AreThere(hero))))
        {
            HeroLure.IsLoose = true;
            LureLesson.Thank(hero);
            SoundManager.PlaySoundGamePlay("at_them");
        }
        if (HeroLure.IsLoose) HeroLure.Fight(hero, open);
    }
}
