using System.Reflection;

namespace Lanternhold;

/// <summary>A table of which each world has its own: that of the farthest one to which the player has come. A world without goes on with the table of the one before.</summary>
static class WorldTable<T> where T : class
{
    static readonly string paths = typeof(T).GetCustomAttribute<ContentAttribute>()!.Path;
    static int world;
    static T? table;

    static WorldTable() => Assets.AtForget(static () => world = 0);

    public static T? Current
    {
        get
        {
            var now = WorldMapService.GetWorldIdCurrentMapMax();
            if (now != world) (world, table) = (now, Find(now));
            return table;
        }
    }

    static T? Find(int world)
    {
        while (world > 1 && Assets.File(PathOf(world), ".json") == null) world--;
        return Assets.Load<T>(PathOf(world));
    }

    static string PathOf(int world) => paths.Replace("*", $"{world}");
}
