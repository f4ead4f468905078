namespace Lanternhold;

/// <summary>Soldiers fall together, by a keg or a boss's fire: once a night one reads who has done it. No side is named, since arrows lead to whoever needs the hero now.</summary>
public sealed class FallenSoldiers : BattleListener
{
    /// <summary>So many of them within so many seconds; fewer where nobody looks.</summary>
    const int many = 5, unseen = 3;
    const float atOnce = 4;

    readonly Queue<(double At, int By)> fallen = [];
    bool isTold;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.LastHit, last => { if (last is { Defender: TroopsDataContainer troop, Attacker: { } by }) Fall(troop, LastNight.KindOf(by)); });
        Hear(EventName.GamePlay.FinishNight, () =>
        {
            fallen.Clear();
            isTold = false;
        });
    }

    void Fall(UnitBattleInterface troop, int by)
    {
        fallen.Enqueue((Time.Now, by));
        while (fallen.Peek().At < Time.Now - atOnce) fallen.Dequeue();
        if (isTold || fallen.Count < (Camera.Sees(troop.UnitTransform.Position) ? many : unseen)) return;
        isTold = true;
        FallenHouse.Tell(Texts.Get("battle", "soldiers_lost", fallen.Count, Texts.Get("unit", $"unit_{fallen.CountBy(static one => one.By).MaxBy(static kind => kind.Value).Key}")));
    }
}
