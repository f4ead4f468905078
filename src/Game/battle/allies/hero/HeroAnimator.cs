namespace Lanternhold;

/// <summary>The hero as he is equipped. His mount carries him about while he strikes; fallen, he is a ghost on foot.</summary>
public sealed class HeroAnimator : CharacterAnimator
{
    /// <summary>Speed at which the mount's legs move as they were drawn.</summary>
    const float Pace = 5;

    /// <summary>Seconds between blows while he takes no part in the battle.</summary>
    const float IntervalByDay = 10;

    [Field(Required = true)] public SceneObject soul = null!;

    Listeners? game, own;
    string hooves = "";
    bool isHeard, rides;

    // seconds between blows; when this one began, and the last one that landed
    float interval;
    double begun, struck = double.NegativeInfinity;

    public override void OnInit()
    {
        InitObject();
        base.OnInit();
        (own ??= new() { { UnitEventName.InitStatSuccess, InitObject }, { UnitEventName.DoAttack, () => struck = begun }, { UnitEventName.Joystick, way => rides = way != Vector2.Zero } }).Begin(unit.Observer);
        (game ??= new() { { EventName.GamePlay.HeroRevive, HeroRevive } }).Begin(Buses.EventGamePlayManager);
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        game?.End();
        own?.End();
        SoundBaseRun(false);
    }

    /// <summary>Dresses him in what he wears now.</summary>
    void InitObject()
    {
        // fallen, he is still himself
        soul.Get<Animator>()?.wear = animator.wear = ItemService.GetOwnWear();
        attackDuration = animator.Length("Attack");
        hooves = SoundManager.soundItemCollection?.GetSoundItemConfig(ItemService.GetHorsePick())?.keySoundRun is { Length: > 0 } sounds ? Rng.Game.Pick(sounds) : "";
    }

    protected override bool CanTurn => unit.State is not { isTimeStop: true };

    protected override void IdleAnim()
    {
        animator.Ride(null);
        base.IdleAnim();
        SoundBaseRun(false);
    }

    protected override void MoveAnim()
    {
        animator.Ride(null);
        RunAnimationWithName("Move", Stride);
        HapticService.PlayHeroMoveHaptic();
        SoundBaseRun(true);
    }

    float Stride => unit.GetStat(RPGStatType.MoveSpeed) is > 0 and var speed ? speed / Pace : 1;

    /// <summary>He strikes as fast as the blow was drawn, or faster, and waits for the next one: so he is quick also with a slow weapon.</summary>
    protected override void AttackAnim()
    {
        var speed = BattleManager.GetStat(unit.UniqueId, RPGStatType.AttackSpeed);
        if (speed == 0) return;
        interval = speed < 0 ? IntervalByDay : 1 / speed;
        SoundBaseRun(rides);
        if (animator.State != "Attack" || animator.Ended)
        {
            if (Time.Now < struck + interval - Time.Step / 2)
            {
                animator.Ride(null);
                RunAnimationWithName(rides ? "Move" : "Idle", rides ? Stride : 1);
                return;
            }
            begun = Time.Now;
        }
        animator.Ride(rides ? "Move" : null, Stride);
        RunAnimationWithName("Attack", Math.Max(1, attackDuration / interval));
    }

    protected override void DieAnim()
    {
        SoundManager.PlaySoundGamePlay(nameof(SoundGamePlay.die));
        SoundBaseRun(false);
        Show(isAlive: false);
        PoolService.Spawn("GamePlay/VFX/VFX_troop/leave", Object.Position);
        ChattingService.ShowDialog(ChattingType.Die, unit.UnitId, unit.View.Place(UnitView.ChattingPoint), View.Over + 50, 7);
    }

    void HeroRevive()
    {
        SoundManager.PlaySoundGamePlay("up_again");
        Show(isAlive: true);
        IdleAnim();
        Get<HeroView>()?.Appear();
    }

    void Show(bool isAlive)
    {
        animator.Enabled = isAlive;
        soul.SetActive(!isAlive);
    }

    void SoundBaseRun(bool playSound)
    {
        if (isHeard == playSound || hooves == "") return;
        isHeard = playSound;
        SoundManager.PlaySoundHeroMove(hooves, playSound);
    }
}
