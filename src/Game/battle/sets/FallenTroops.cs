namespace Lanternhold;

/// <summary>Counts by night who fell of a building's troops, and brings them back, one after the other.</summary>
sealed class FallenTroops(Component owner, HealthBar? bar, Action replace)
{
    readonly Listeners heard = [];
    BuildingDataContainer building = null!;
    ProgressThread? thread;
    int missing;

    public void Begin(BuildingDataContainer building)
    {
        End();
        if (this.building == null) heard.Add(EventName.GamePlay.TroopsDie, TroopsDie);
        this.building = building;
        heard.Begin(EventGamePlayManager);
    }

    public void End()
    {
        heard.End();
        Rest();
    }

    void Rest()
    {
        missing = 0;
        thread?.Dispose();
        bar?.Enabled = false;
    }

    void TroopsDie(TroopsDataContainer troop)
    {
        if (troop.BuildingSpawnUniqueId != building.UniqueId || !troop.IsReplaced || missing++ > 0) return;
        var cooldown = thread = ThreadService.IntervalInBattle(thread, Math.Max(1, building.GetStat(RPGStatType.SpawnTime)), nameof(FallenTroops)).Subscribe(Replace).AddTo(owner);
        if (bar != null)
        {
            bar.Enabled = true;
            cooldown.SubscribePerFrame(() => bar.value = cooldown.CooldownCurrent / cooldown.CooldownMax);
        }
        cooldown.Start();
    }

    /// <summary>One comes: in place of one who fell, if anybody did.</summary>
    public void Replace()
    {
        if (missing > 0 && --missing == 0) Rest();
        replace();
    }
}
