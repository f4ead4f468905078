namespace Lanternhold;

/// <summary>Many soldiers fall at once, by a keg or a boss's fire: once a night one reads to whom, and from where that one has come.</summary>
public sealed class FallenSoldiers : BattleListener
{
    /// <summary>So many of them within so many seconds.</summary>
    const int many = 5;
    const float atOnce = 4;

    readonly Queue<(double At, UnitBattleInterface By)> fallen = [];
    bool isTold;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.LastHit, last => { if (last is { Defender: TroopsDataContainer, Attacker: { } by }) Fall(by); });
        Hear(EventName.GamePlay.FinishNight, () =>
        {
            fallen.Clear();
            isTold = false;
        });
    }

    void Fall(UnitBattleInterface by)
    {
        fallen.Enqueue((Time.Now, by));
        while (fallen.Peek().At < Time.Now - atOnce) fallen.Dequeue();
        if (fallen.Count < many || isTold) return;
        isTold = true;
        var worst = fallen.CountBy(static one => one.By.UnitId).MaxBy(static kind => kind.Value).Key;
        FallenHouse.Tell(Texts.Get("battle", "soldiers_lost", fallen.Count, Texts.Get("unit", $"unit_{worst}"), LastNight.From(LastNight.RoadOf(fallen.Last(one => one.By.UnitId == worst).By))));
    }
}
