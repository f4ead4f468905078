/*
 * Compares pooled units and effects before their first use with the same bodies after a fight, to
 * find state that was not reset. Each template is spawned once, its fields are noted and it is
 * returned to the pool; then enemies and troops of all listed kinds fight and die. When the pool
 * hands out a known body again, Look reads it a second time and each difference is collected. A
 * new field of a kind that IsMemory accepts is covered without any change here.
 */
using System.Collections;
using System.Reflection;

namespace Lanternhold.Tests;

/// <summary>A body from the pool remembers nothing: what fights, and what it throws, is at each birth as it was at the first.</summary>
public sealed class SecondLifeTests
{
    /// <summary>Not what a part made for itself, nor moments, which always differ.</summary>
    static bool IsMemory(FieldInfo field) => !field.IsStatic && field.FieldType != typeof(double) && field.Name != "slot" && (field.FieldType.IsPrimitive || field.FieldType.IsEnum || field.FieldType == typeof(string) || field.FieldType == typeof(Vector2)
        || typeof(ICollection).IsAssignableFrom(field.FieldType) || typeof(UnitBattleInterface).IsAssignableFrom(field.FieldType)
        || typeof(Component).IsAssignableFrom(field.FieldType) || field.FieldType == typeof(SceneObject));

    /// <summary>
    /// Takes a picture of a body, keyed by object, type and field. Collections are noted by their
    /// count, so a change of content with equal length is not seen.
    /// </summary>
    static Dictionary<string, object?> Look(SceneObject body)
    {
        var seen = new Dictionary<string, object?>();
        // what others have lent hangs on it for a while only
        foreach (var part in body.GetAll<Component>(inactive: true).Where(part => part is not PoolingComponent && part.Object.GetAbove<PoolingComponent>()?.Object == body))
            for (var type = part.GetType(); type!.Assembly == typeof(Unit).Assembly; type = type.BaseType)
                foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly).Where(IsMemory))
                    seen[$"{part.Object.Name} {type.Name}.{field.Name}"] = field.GetValue(part) is ICollection list ? list.Count : field.GetValue(part);
        return seen;
    }

    [Fact]
    public void Whoever_comes_again_is_as_on_the_first_day()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        // Enemies, troops and effects, as far as they have a template file.
        string[] paths = [.. Assets.Below("GamePlay/Unit").Where(path => path.Contains("/unit_1") || path.Contains("/unit_2")).Concat(Assets.Below("GamePlay/VFX")).Concat(Assets.Below("GamePlay/Effect")).Where(path => Assets.File(path, ".xml") != null)];
        // what it is like when the pool hands it out, before anybody has a use for it
        Dictionary<SceneObject, (string Path, Dictionary<string, object?> Born)> first = [];
        // All are taken out before any goes back, so that no template gets a body already noted.
        // The body itself is the key, by which it is known again later.
        foreach (var path in paths)
            if (PoolService.Spawn(path, new(0, 15)) is { } thing) first[thing] = (path, Look(thing));
        foreach (var thing in first.Keys) thing.SetActive(false);

        // The id is the number behind the last underscore, as in unit_100007; a path that ends
        // otherwise would make Parse throw.
        int[] enemies = [.. from path in paths where path.Contains("/unit_1") select int.Parse(path[(path.LastIndexOf('_') + 1)..])];
        int[] troops = [.. from path in paths where path.Contains("/unit_2") select int.Parse(path[(path.LastIndexOf('_') + 1)..])];
        // id % 9 - 4 spreads them over nine columns from -4 to 4, and 100007 lands on 4. The
        // troops stand one row away, so that both sides meet at once.
        foreach (var id in enemies) CharacterService.SpawnEnemy(id, 1)!.UnitTransform.Position = new(id % 9 - 4, -8);
        foreach (var id in troops) BattleManager.SpawnAlly(id, 1, new(id % 9 - 4, -7));
        battle.Run(8);
        // Copied into an array first, since the dead leave these lists. The run after it gives the
        // bodies time to return to the pool.
        foreach (var unit in BattleManager.allyList.Concat<CharacterContainer>(BattleManager.enemyList).ToArray()) unit.HealthChange(-float.MaxValue);
        battle.Run(3);

        List<string> remembered = [];
        // Bodies that were not noted at the start are passed over, as there is nothing to compare
        // them with. Differences are gathered and not thrown one by one, so a failure names all
        // fields at once.
        foreach (var path in paths)
            if (PoolService.Spawn(path, new(0, 15)) is { } thing && first.TryGetValue(thing, out var known))
                remembered.AddRange(from field in Look(thing) where !Equals(known.Born.GetValueOrDefault(field.Key), field.Value) select $"{path}: {field.Key} was {known.Born.GetValueOrDefault(field.Key)}, is {field.Value}");
        Assert.True(remembered.Count == 0, string.Join("\n", remembered));
    }
}
