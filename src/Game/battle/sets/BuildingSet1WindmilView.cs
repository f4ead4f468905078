namespace Lanternhold;

/// <summary>A squad that sleeps in the mill and comes out when enemies are near. Who fell is replaced, one after the other, and waits for the next ones.</summary>
public sealed class BuildingSet1WindmilView : BuildingSetBaseView
{
    static readonly Vector2[] places = [new(0, -.9f), new(-.9f, -.6f), new(.9f, -.6f), new(-.5f, -1.3f), new(.5f, -1.3f)];

    readonly List<Collider> touched = [];
    FallenTroops? fallen;
    ProgressThread? checkEnemyThread;
    int ready, sent;

    /// <summary>Shows how soon the next one is ready.</summary>
    [Field] public HealthBar? view;

    float intervalCheck => config[0];
    float radius => config[1];

    protected override void OnStartLogic()
    {
        fallen = new(this, view, () =>
        {
            ready++;
            Check();
        });
        Stop();
    }

    protected override void OnStopLogic() => Stop();
    public override void OnFinishNight() => Stop();
    public override void OnDie() => Stop();

    public override void OnStartNight()
    {
        ready = Building.SquadSize;
        fallen!.Begin(Building);
        checkEnemyThread = ThreadService.IntervalInBattle(checkEnemyThread, intervalCheck, nameof(BuildingSet1WindmilView)).Subscribe(Check).AddTo(this).Start();
    }

    void Stop()
    {
        ready = 0;
        fallen?.End();
        checkEnemyThread?.Dispose();
    }

    void Check()
    {
        if (ready == 0 || Physics.OverlapCircle(Object.Position, radius, GameConstant.Faction.Gloam, touched, 1) == 0) return;
        SoundManager.PlaySoundGamePlay("unit_spawn");
        for (; ready > 0; ready--) Building.SendTroop(Object.ToWorld(places[sent++ % places.Length]));
    }
}
