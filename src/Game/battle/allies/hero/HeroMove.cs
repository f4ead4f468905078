namespace Lanternhold;

/// <summary>The player leads the hero; by night he strikes by himself whoever comes near, also while he rides.</summary>
public sealed class HeroMove : ICharacterMove
{
    const int Buildings = 1 << GameConstant.Faction.Layer.Building, Land = 1 << GameConstant.Faction.Layer.Land;

    /// <summary>He finds his way between trees.</summary>
    const float Slim = .12f;

    /// <summary>So far he goes aside for what stands in his way.</summary>
    const float Broad = 1.4f;

    /// <summary>Slim enough to slip between the castle and the towers beside it.</summary>
    [Field] public float radius = 0.2f;

    Listeners? game, own;
    bool isStart, isNight, isPaused, isTutorial, isStopFight;

    public override void OnInit()
    {
        (isStart, isNight, isPaused, isTutorial, isStopFight) = (true, BattleManager.IsNight, false, false, false);
        (game ??= new()
        {
            { EventName.GamePlay.BuildingMainDie, LoseInNightListener }, { EventName.GamePlay.StopFight, LoseInNightListener },
            { EventName.GamePlay.StartNight, () => (isNight, isStopFight) = (true, false) },
            { EventName.GamePlay.FinishNight, () => (isNight, isStopFight) = (false, false) },
            { EventName.GamePlay.Paused, () => isPaused = true }, { EventName.GamePlay.UnPaused, () => isPaused = false },
            { EventName.Tutorial.CampaignTutorial, () => isTutorial = true }, { EventName.Tutorial.EndCampaignTutorial, () => isTutorial = false },
        }).Begin(Buses.EventGamePlayManager);
        (own ??= new() { { UnitEventName.UpdateAttackRange, () => PreviewRangeManager.Instance?.UpdatePreviewRange(unit.GetStat(RPGStatType.AttackRange)) } }).Begin(unit.Observer);
        Joystick.Begin();
    }

    public override void OnRemoveUnit()
    {
        isStart = false;
        game?.End();
        own?.End();
        Joystick.End();
    }

    void LoseInNightListener()
    {
        isStopFight = true;
        unit.Observer.Idle();
    }

    public override void OnFixedStep()
    {
        if (!isStart || isPaused || isStopFight) return;
        var isGhost = isNight && BattleManager.IsDie(unit);
        if (isFinishGame || !isGhost && (isNight || isTutorial) && EffectInGameService.IsCC(unit))
        {
            unit.Observer.Idle();
            return;
        }
        var target = !isGhost && (isNight || isTutorial) ? unit.GetTargetToAttack() : null;
        if (target != null) unit.Observer.Attack(target);
        // keys reach him below a window too
        var way = UILoader.IsNoModalShowed() ? Joystick.Direction(Object.Position) : Vector2.Zero;
        // he looks where he rides, and at his enemy when he stands
        var look = way.X != 0 ? way.X : way == Vector2.Zero && target != null ? target.UnitTransform.Position.X - Object.Position.X : 0;
        if (look != 0) unit.Observer.Emit(UnitEventName.Rotate, look < 0);
        if (!isGhost && target == null)
        {
            if (way == Vector2.Zero) unit.Observer.Idle();
            else unit.Observer.Move(null);
        }
        PreviewRangeManager.Instance?.SetHeroPreview(!isGhost && target == null, unit.GetStat(RPGStatType.AttackRange));
        if (!BattleManager.BattleCustom.HeroCanMove) return;
        unit.Observer.Emit(UnitEventName.Joystick, way);
        // the stick says where to, never how fast
        if (way != Vector2.Zero) Ride(way.Direction() * unit.GetStat(RPGStatType.MoveSpeed) * Time.Delta);
    }

    /// <summary>Trees slow him down, but do not stop him: he tries a little to the side, and then more.</summary>
    static Vector2 Around(Vector2 from, Vector2 stride)
    {
        var best = from;
        foreach (var turn in (ReadOnlySpan<float>)[0, 40, -40, 75, -75])
        {
            var to = Physics.Slide(from, from + Exact.Turn(stride, turn), Slim, Land);
            if (Vector2.DistanceSquared(from, to) > .36f * stride.LengthSquared()) return to;
            if (turn == 0) best = to;
        }
        return best;
    }

    /// <summary>Past a tower or a house he rides along its nearer side. Before something broad, or where he can build, he stays.</summary>
    Vector2 Past(Vector2 from, Vector2 stride)
    {
        if (BattleManager.buildSlotSeek != null) return from;
        var aside = new Vector2(-stride.Y, stride.X) / stride.Length();
        for (var far = Broad / 4; far <= Broad; far += Broad / 4)
            foreach (var side in (ReadOnlySpan<float>)[far, -far])
            {
                var beside = from + aside * side;
                if (IsRoom(beside, stride)) return Physics.Slide(from, from + aside * (MathF.Sign(side) * stride.Length()), radius, Buildings);
            }
        return from;
    }

    bool IsRoom(Vector2 from, Vector2 stride) => Vector2.DistanceSquared(from, Physics.Slide(from, from + stride, radius, Buildings)) > .36f * stride.LengthSquared();

    void Ride(Vector2 stride)
    {
        var from = Object.Position;
        var to = Physics.Slide(from, Around(from, stride), radius, Buildings);
        if (Vector2.DistanceSquared(from, to) < .01f * stride.LengthSquared()) to = Past(from, stride);
        Object.Position = MapEdge.Inside(to, radius + MapEdge.Wood);
    }
}
