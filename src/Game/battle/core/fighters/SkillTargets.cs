namespace Lanternhold;

/// <summary>Whom the area of a skill object can meet. Each has a collision layer of its own.</summary>
public enum SkillTargets
{
    /// <summary>Everybody who fights.</summary>
    All = 20,
    /// <summary>Enemies and bosses, on foot and in the air.</summary>
    Enemies = 21,
    /// <summary>Buildings, troops and the hero.</summary>
    Allies = 22,
}

/// <summary>Areas look only for those whom they can hit, and never for each other.</summary>
static class SkillLayers
{
    static bool isSet;

    static SkillLayers() => Host.AtEnd(() => isSet = false);

    public static void Set()
    {
        if (isSet) return;
        isSet = true;
        int[] enemies = [10, 18], allies = [9, 11, 15];
        for (var layer = 0; layer < 32; layer++)
        {
            var (enemy, ally) = (enemies.Contains(layer), allies.Contains(layer));
            Physics.SetContact((int)SkillTargets.All, layer, enemy || ally);
            Physics.SetContact((int)SkillTargets.Enemies, layer, enemy);
            Physics.SetContact((int)SkillTargets.Allies, layer, ally);
        }
    }
}
