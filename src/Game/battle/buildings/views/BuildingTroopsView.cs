namespace Lanternhold;

/// <summary>
/// Keeps a squad on the field: all of it by day, and by night a new one for each who fell, one after the other.
/// The troops themselves are made by whoever answers "SpawnUnitInBuilding".
/// </summary>
public sealed class BuildingTroopsView : BuildingBaseUnitView
{
    /// <summary>The squad stands before its building in rows.</summary>
    const int mostTroops = 12, rowLength = 4;
    static readonly Vector2 door = new(0, -.45f), firstRow = new(0, -1.75f), apart = new(.72f, -.62f);

    readonly bool[] spawned = new bool[mostTroops];
    ProgressThread? threadCooldown;

    /// <summary>How many fell and were not replaced yet.</summary>
    int stackInGame;

    /// <summary>Shows how soon the next one comes.</summary>
    [Field] public HealthBar? cooldownBar;

    /// <summary>Size of its squad.</summary>
    public int numberSpawner { get; private set; }

    protected override void Hear(Listeners battle, Listeners own)
    {
        base.Hear(battle, own);
        battle.Add(EventName.GamePlay.TroopsDie, TroopsDie);
    }

    protected override void OnAfterInit() => Reset();

    protected override void OnUpdateView()
    {
        if (unitBattleInterface.Strait == null) return;
        numberSpawner = unitBattleInterface.SquadSize;
    }

    int Places => Math.Min(numberSpawner, mostTroops);

    static Vector2 PlaceOf(int slot) => firstRow + apart * new Vector2(slot % rowLength - (rowLength - 1) / 2f, slot / rowLength);

    // ---- by day

    /// <summary>Those of the night are gone; a whole squad comes.</summary>
    protected override void OnStartDay()
    {
        Array.Clear(spawned);
        numberSpawner = unitBattleInterface.SquadSize;
        FillPlaces();
    }

    /// <summary>A hall that the map begins with opens its door as soon as it is seen.</summary>
    public override void OnEnable()
    {
        base.OnEnable();
        if (unitBattleInterface is { Level: > 0 }) Gather().Forget($"The first troops of {unitBattleInterface}");
    }

    protected override void OnUpgrade() => Gather().Forget($"The new troops of {unitBattleInterface}");

    async Task Gather()
    {
        await Wait.Frames(1, SceneLoadAsync.WhileScene);
        if (isNight) return;
        OnUpdateView();
        DismissOthers();
        FillPlaces();
    }

    /// <summary>Who was picked takes the place of those who stood there, and not only of those who fall; and of a squad that got smaller nobody stays for whom there is no place.</summary>
    void DismissOthers()
    {
        var wanted = unitBattleInterface.Strait?.spawnId;
        var own = BattleManager.allyList.FindAll(troop => troop.BuildingSpawnUniqueId == unitBattleInterface.UniqueId);
        var others = own.Count > Places ? own : own.FindAll(troop => troop.UnitId != wanted);
        if (others.Count == 0) return;
        foreach (var troop in others) troop.DespawnUnitNotTroop();
        Array.Clear(spawned);
    }

    void FillPlaces()
    {
        for (var slot = 0; slot < Places; slot++)
        {
            if (spawned[slot]) continue;
            spawned[slot] = true;
            Send(PlaceOf(slot));
        }
    }

    void Send(Vector2 place) => unitBattleInterface.SendTroop(Object.ToWorld(place));

    // ---- by night

    protected override void OnStartNight() => Reset();
    protected override void OnFinishNight() => Reset();
    protected override void OnDie() => Reset();
    protected override void OnRemoveUnit() => Reset();

    void Reset()
    {
        stackInGame = 0;
        threadCooldown?.Dispose();
        threadCooldown = null;
        if (cooldownBar != null) cooldownBar.Enabled = false;
    }

    void TroopsDie(TroopsDataContainer troop)
    {
        if (!isNight || Level == 0 || IsDie || troop.BuildingSpawnUniqueId != unitBattleInterface.UniqueId || !troop.IsReplaced) return;
        stackInGame = Math.Min(stackInGame + 1, numberSpawner);
        if (threadCooldown == null) StartThread();
    }

    /// <summary>Whoever fell meanwhile is still missing.</summary>
    protected override void OnRebuild()
    {
        stackInGame = numberSpawner - BattleManager.allyList.Count(troop => troop.BuildingSpawnUniqueId == unitBattleInterface.UniqueId);
        if (stackInGame > 0) StartThread();
    }

    void StartThread()
    {
        var seconds = Math.Max(1, unitBattleInterface.GetStat(RPGStatType.SpawnTime));
        var cooldown = threadCooldown = ThreadService.IntervalInBattle(threadCooldown, seconds, nameof(BuildingTroopsView)).Subscribe(Respawn).AddTo(this);
        if (cooldownBar is { } bar)
        {
            bar.Enabled = true;
            cooldown.SubscribePerFrame(() => bar.value = cooldown.CooldownCurrent / cooldown.CooldownMax);
        }
        cooldown.Start();
    }

    /// <summary>The next one steps out of the door.</summary>
    void Respawn()
    {
        SoundManager.PlaySoundGamePlay("unit_spawn");
        Send(door);
        if (--stackInGame <= 0) Reset();
    }
}
