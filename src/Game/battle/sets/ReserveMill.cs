namespace Lanternhold;

/// <summary>A squad that sleeps in the mill and comes out when enemies are near. Who fell is replaced, one after the other, and waits for the next ones.</summary>
public sealed class BuildingSet1WindmilView : BuildingSetBaseView
{
    const int enemies = 1 << GameConstant.Faction.Layer.Enemy | 1 << GameConstant.Faction.Layer.Fly;
    static readonly Vector2[] places = [new(0, -.9f), new(-.9f, -.6f), new(.9f, -.6f), new(-.5f, -1.3f), new(.5f, -1.3f)];

    readonly List<Collider> touched = [];
    readonly Listeners heard;
    ProgressThread? checkEnemyThread, respawnThread;
    int ready, missing, sent;

    /// <summary>Shows how soon the next one is ready.</summary>
    [Field] public HealthBar? view;

    public BuildingSet1WindmilView() => heard = new() { { EventName.GamePlay.TroopsDie, TroopsDie } };

    float intervalCheck => config[0];
    float radius => config[1];

    protected override void OnStartLogic() => Stop();
    protected override void OnStopLogic() => Stop();
    public override void OnFinishNight() => Stop();
    public override void OnDie() => Stop();

    public override void OnStartNight()
    {
        Stop();
        ready = Building.SquadSize;
        heard.Begin(EventGamePlayManager);
        checkEnemyThread = ThreadService.IntervalInBattle(checkEnemyThread, intervalCheck, nameof(BuildingSet1WindmilView)).Subscribe(Check).AddTo(this).Start();
    }

    void Stop()
    {
        heard.End();
        checkEnemyThread?.Dispose();
        (ready, missing) = (0, 0);
        StopRespawn();
    }

    void Check()
    {
        if (ready == 0 || Physics.OverlapCircle(Object.Position, radius, enemies, touched, 1) == 0) return;
        SoundManager.PlaySoundGamePlay("unit_spawn");
        for (; ready > 0; ready--) Building.SendTroop(Object.ToWorld(places[sent++ % places.Length]));
    }

    // ---- who fell

    void TroopsDie(TroopsDataContainer troop)
    {
        if (troop.BuildingSpawnUniqueId != Building.UniqueId || !troop.IsReplaced) return;
        if (missing++ > 0) return;
        var cooldown = respawnThread = ThreadService.IntervalInBattle(respawnThread, Math.Max(1, Building.GetStat(RPGStatType.SpawnTime)), nameof(BuildingSet1WindmilView)).Subscribe(Respawn).AddTo(this);
        if (view is { } bar)
        {
            bar.Enabled = true;
            cooldown.SubscribePerFrame(() => bar.value = cooldown.CooldownCurrent / cooldown.CooldownMax);
        }
        cooldown.Start();
    }

    void Respawn()
    {
        ready++;
        if (--missing == 0) StopRespawn();
        Check();
    }

    void StopRespawn()
    {
        respawnThread?.Dispose();
        if (view != null) view.Enabled = false;
    }
}
