namespace Lanternhold;

/// <summary>
/// Leads a block of followers. They march in their places and share his health; at his first blow they run and fight,
/// and come back when none of them fights any more. They fall with him: an arrow over him says whom to strike.
/// </summary>
public sealed class Enemy11006Ability : EnemyAbility
{
    /// <summary>How many there are, and how many in a row.</summary>
    [Field] public int leads, width = 3;
    [Field] public float spacing = 2;

    /// <summary>How much higher each place in a row lies, and how much farther to the side each row, in spacings.</summary>
    [Field] public float offsetY = -0.1f, skewFactor;

    readonly List<Enemy11012DataContainer> listUnits = [];
    ProgressThread? _thread;
    EffectView? arrow;

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.DieEnd, OnDie);
    }

    public override void OnInit()
    {
        base.OnInit();
        listUnits.Clear();
        CreateRectangle(enemy).Forget($"The followers of {unit}");
        _thread = ThreadService.IntervalInBattle(_thread, 2, "regrouping").Subscribe(CheckUnitAttack).Start();
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        listUnits.Clear();
        Point();
        _thread?.Dispose();
    }

    protected override void OnAttack() => ChangeStateRegroup(false);

    /// <summary>One comes each step; meanwhile he waits for them.</summary>
    async Task CreateRectangle(EnemyDataContainer leader)
    {
        for (var place = 0; place < leads; place++)
        {
            using var coming = CharacterService.Expect(leads - place);
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
            if (unit != leader || BattleManager.IsDie(leader)) return;
            if (place == 0) Channel(2);
            if (CharacterService.SpawnEnemy11012(friend, leader.Level, leader) is not { } follower) continue;
            EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, follower);
            follower.point = PointOf(place % width, place / width);
            follower.UnitTransform.Position = Object.Position + follower.point;
            follower.IsRegroup = true;
            listUnits.Add(follower);
        }
        foreach (var follower in listUnits) follower.Observer.Emit(UnitEventName.ChangeFormation11006, 1);
        Point();
    }

    /// <summary>As long as somebody marches with him. Beside a boss it would mean who holds his shield.</summary>
    void Point()
    {
        var isWanted = !BattleManager.IsDie(unit) && !BattleManager.IsBossThere && listUnits.Exists(static follower => !BattleManager.IsDie(follower));
        if (isWanted == (arrow != null)) return;
        if (arrow != null) PoolService.Despawn(arrow);
        arrow = isWanted ? PoolService.Spawn<EffectView>("GamePlay/VFX/VFX_enemy/leader", Object.Position) : null;
        if (arrow != null) arrow.victim = unit.Unit.Get<Animator>();
    }

    Vector2 PointOf(int column, int row) => spacing * new Vector2(column - (width - 1) / 2f + skewFactor * row, row - (leads / width - 1) / 2f + offsetY * column);

    /// <summary>In the block only he can be hit, else only they.</summary>
    void ChangeStateRegroup(bool isRegroup)
    {
        foreach (var follower in listUnits) if (follower.CurrentHealth > 0) follower.IsRegroup = isRegroup;
        enemy.physic?.SetActiveCollider(isRegroup);
    }

    void CheckUnitAttack()
    {
        Point();
        if (!listUnits.Exists(follower => follower.Status == UnitEventName.UnitStatus.Attack)) ChangeStateRegroup(true);
    }

    void OnDie()
    {
        if (listUnits.Exists(static follower => !BattleManager.IsDie(follower))) GoneAtOnce.Say("leader_falls", Object.Position);
        foreach (var follower in listUnits) follower.HealthChange(float.MinValue);
        Point();
    }
}
