namespace Lanternhold;

/// <summary>On the small map, arrows run to the keep where somebody walks past everybody.</summary>
public sealed class StraightWays : View
{
    /// <summary>So many steps of a way lie between two arrows, and so many of them they run in a second.</summary>
    const int apart = 3;
    const float fast = 2;

    public StraightWays() => layer = Marks;

    /// <summary>All of the land.</summary>
    protected override float Reach => 60;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        var run = (float)(Time.UnscaledNow * fast % apart);
        foreach (var gate in Scenes.Find<SpawnPointManager>()?.spawnPoints ?? [])
            if (gate.IsStraight)
                for (var at = (int)run; at + 1 < gate.Way.Count; at += apart)
                    BossWay.DrawAlarm(list, Vector2.Lerp(gate.Way[at], gate.Way[at + 1], run % 1), (gate.Way[at + 1] - gate.Way[at]).Direction());
    }
}
