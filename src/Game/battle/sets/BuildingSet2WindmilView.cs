namespace Lanternhold;

/// <summary>
/// Whoever of the Gloam nods off makes the mill's garden grow. When the bar is full, a helper comes out of the hedge, and from then on there is one more
/// place for them: they stand there each morning, and those who fall are replaced.
/// </summary>
public sealed class BuildingSet2WindmilView : BuildingSetBaseView
{
    static readonly Vector2[] places = [new(0, -1.2f), new(-.8f, -1), new(.8f, -1), new(-.45f, -1.7f), new(.45f, -1.7f), new(1.2f, -1.6f)];

    readonly Listeners heard = [];
    FallenTroops? fallen;
    int sent;

    /// <summary>Show how soon who fell is replaced, and how much of the next helper has grown.</summary>
    [Field] public HealthBar? view, stackView;
    [Field(Required = true)] public WordsView stackText = null!;
    [Field(Required = true)] public SceneObject stackContainer = null!;

    Garden Garden => Building.buildingData.garden;
    int numberSpawner => Math.Min(Garden.helpers, places.Length);

    int stackTotalPointToSpawn => (int)config[0];
    int stackPointWhenEnemyDie => (int)config[1];

    protected override void OnStartLogic()
    {
        if (fallen == null) heard.Add(EventName.GamePlay.EnemyDie, Grow);
        fallen ??= new(this, view, Send);
        Rest();
        ShowStack();
    }

    protected override void OnStopLogic() => Rest();
    public override void OnFinishNight() => Rest();

    public override void OnDie()
    {
        Rest();
        stackContainer.SetActive(false);
    }

    public override void OnBuild() => ShowStack();

    public override void OnStartDay()
    {
        ShowStack();
        for (sent = 0; sent < numberSpawner;) Building.SendTroop(NextPlace());
    }

    public override void OnStartNight()
    {
        fallen!.Begin(Building);
        heard.Begin(EventGamePlayManager);
    }

    void Rest()
    {
        heard.End();
        fallen!.End();
    }

    void Grow()
    {
        Garden.growth += stackPointWhenEnemyDie;
        if (Garden.growth >= stackTotalPointToSpawn)
        {
            Garden.growth -= stackTotalPointToSpawn;
            Garden.helpers = numberSpawner + 1;
            fallen!.Replace();
        }
        ShowStack();
    }

    void Send()
    {
        SoundManager.PlaySoundGamePlay("unit_spawn");
        Building.SendTroop(NextPlace());
    }

    Vector2 NextPlace() => Object.ToWorld(places[sent++ % places.Length]);

    void ShowStack()
    {
        stackContainer.SetActive(Building.Level > 0 && Building.CurrentHealth > 0);
        stackView?.value = (float)Garden.growth / stackTotalPointToSpawn;
        stackText.text = $"{Garden.growth}/{stackTotalPointToSpawn}";
    }
}
