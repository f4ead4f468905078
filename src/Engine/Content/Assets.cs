using System.Reflection;

namespace Lanternhold.Engine;

/// <summary>
/// Everything in the folder "assets", by path without extension and without regard to letter case.
/// What was loaded is shared and stays; nobody changes it. What is missing is logged once and stays missing.
/// </summary>
public static class Assets
{
    static string? root;
    static Dictionary<string, List<string>>? files;
    static readonly Dictionary<Type, Func<string, object?>> loads = [], readers = new()
    {
        [typeof(Template)] = Template.Read,
        [typeof(Picture)] = path => Pictures.Get(path),
        [typeof(Rig)] = name => Rigs.Get(name),
    };
    static readonly List<Action> caches = [];

    static class Cache<T> where T : class
    {
        public static readonly Dictionary<string, T?> Known = new(StringComparer.OrdinalIgnoreCase);
        static Cache()
        {
            AtForget(Known.Clear);
            written += static path => Known.Remove(path);
        }
    }

    static Action<string>? written;

    /// <summary>Whoever keeps something made from "assets" says here how to drop it, on whichever thread.</summary>
    public static void AtForget(Action drop) { lock (caches) caches.Add(drop); }

    /// <summary>The folder itself: beside the program, or above it or the working folder while developing.</summary>
    public static string Root
    {
        get => root ??= Above(AppContext.BaseDirectory) ?? Above(Environment.CurrentDirectory)
            ?? throw new DirectoryNotFoundException($"There is no folder \"assets\" beside {AppContext.BaseDirectory} or above it");
        set { root = value; Forget(); }
    }

    static string? Above(string start)
    {
        for (var folder = new DirectoryInfo(start); folder != null; folder = folder.Parent)
            if (Path.Combine(folder.FullName, "assets") is var found && Directory.Exists(Path.Combine(found, "Collection"))) return found;
        return null;
    }

    /// <summary>The thing at a path: a <see cref="Template"/>, a <see cref="Picture"/>, a string with the text of a file, or a record from JSON. Null when it is missing.</summary>
    public static T? Load<T>(string path) where T : class
    {
        var known = Cache<T>.Known;
        if (known.TryGetValue(path, out var found)) return found;
        known[path] = found = Read<T>(path);
        return found;
    }

    /// <summary>The records of a class from the one file that its <see cref="ContentAttribute"/> names.</summary>
    public static T? Load<T>() where T : class => Load<T>(Home<T>.Path);

    static class Home<T> { public static readonly string Path = typeof(T).GetCustomAttributes<ContentAttribute>().Single().Path; }

    /// <summary>The same, one step later unless it is known already. The moment does not depend on the machine.</summary>
    public static async Task<T?> LoadAsync<T>(string path) where T : class
    {
        if (!Cache<T>.Known.ContainsKey(path)) await Wait.Frames();
        return Load<T>(path);
    }

    static T? Read<T>(string path) where T : class
    {
        try
        {
            if (readers.TryGetValue(typeof(T), out var read))
            {
                if (read(path) is T made) return made;
                // those have said themselves what is wrong
                if (typeof(T) != typeof(Template)) return null;
            }
            else if (typeof(T) == typeof(string))
            {
                if (File(path) is { } text) return (T)(object)System.IO.File.ReadAllText(text);
            }
            else if (File(path, ".json") is { } json && ReadJson<T>(json) is { } record) return record;
            Log.Error($"There is no {typeof(T).Name} at \"{path}\"");
        }
        catch (Exception cause) when (cause is ContentException or IOException) { Log.Error(cause.Message); }
        return null;
    }

    static T? ReadJson<T>(string path) where T : class
    {
        var file = new JsonFile(path);
        try { return (T)file.Read(typeof(T)); }
        catch (ContentException cause)
        {
            // one mistake should not cost the whole file
            List<string> mistakes = [cause.Message];
            var rest = (T?)file.ReadRest(typeof(T), mistakes);
            foreach (var mistake in mistakes.Distinct()) Log.Error(mistake);
            return rest;
        }
    }

    /// <summary>The same for a class that is known only while the program runs.</summary>
    public static object? Load(Type type, string path)
        => loads.TryGetValue(type, out var load) ? load(path)
            : (loads[type] = typeof(Assets).GetMethod(nameof(Load), 1, [typeof(string)])!.MakeGenericMethod(type).CreateDelegate<Func<string, object?>>())(path);

    /// <summary>All of a class directly in a folder or below it, in the order of their paths.</summary>
    public static List<T> LoadAll<T>(string folder) where T : class
    {
        var all = new List<T>();
        foreach (var path in Below(folder)) if (Load<T>(path) is { } found) all.Add(found);
        return all;
    }

    /// <summary>Paths of all assets below a folder, in order.</summary>
    public static List<string> Below(string folder)
    {
        var start = folder.Length == 0 || folder.EndsWith('/') ? folder : folder + "/";
        var paths = Files.Keys.Concat(PicturePaths.All).Where(path => path.StartsWith(start, StringComparison.OrdinalIgnoreCase)).ToList();
        paths.Sort(StringComparer.Ordinal);
        return paths;
    }

    public static int Count(string folder) => Below(folder).Count;

    /// <summary>The file behind a path, or null. An extension chooses among files that differ only in it.</summary>
    public static string? File(string path, string? extension = null)
    {
        if (!Files.TryGetValue(path, out var found)) return null;
        foreach (var file in found) if (extension == null || file.EndsWith(extension, StringComparison.OrdinalIgnoreCase)) return file;
        return null;
    }

    /// <summary>The path that leads to a file.</summary>
    public static string PathOf(string file) => Path.ChangeExtension(Path.GetRelativePath(Root, file), null).Replace('\\', '/');

    /// <summary>Looks through the folder; the window does so while it opens, on another thread. Should the game ask meanwhile, it looks for itself.</summary>
    public static void Prepare() => _ = Files;

    /// <summary>
    /// Reads the records of a game once for practice, and keeps none: the first time, most goes into finding out about their classes and compiling what reads them.
    /// The window has it done on another thread while the player looks at the first picture.
    /// </summary>
    public static void Practise(Assembly game)
    {
        foreach (var type in Types.Of(game))
            if (type.GetCustomAttributes<ContentAttribute>(inherit: false).FirstOrDefault() is { } content && File(content.Path, ".json") is { } file)
                try { new JsonFile(file).Read(type); }
                catch (Exception cause) when (cause is ContentException or IOException) { Log.Info($"Read for practice: {cause.Message}"); }
    }

    static Dictionary<string, List<string>> Files
    {
        get
        {
            if (files is { } known) return known;
            known = new(StringComparer.OrdinalIgnoreCase);
            foreach (var file in Directory.EnumerateFiles(Root, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            {
                var path = PathOf(file);
                if (known.TryGetValue(path, out var same)) same.Add(file); else known[path] = [file];
            }
            return files = known;
        }
    }

    /// <summary>Writes a file of content, whole or not at all. Who loads it from now on gets the new one.</summary>
    /// <param name="path">With its extension.</param>
    /// <exception cref="IOException">The folder can't be written to.</exception>
    public static void Write(string path, string text)
    {
        var file = Path.Combine(Root, path);
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            System.IO.File.WriteAllText(file + ".new", text);
            System.IO.File.Move(file + ".new", file, overwrite: true);
        }
        catch (UnauthorizedAccessException cause) { throw new IOException($"{file} can't be written", cause); }
        files = null;
        written?.Invoke(PathOf(file));
    }

    /// <summary>Forgets all that was loaded, for tests that bring assets of their own.</summary>
    public static void Forget()
    {
        files = null;
        foreach (var drop in caches) drop();
    }
}

/// <summary>A mistake in a file of "assets": its message names file, line and reason.</summary>
public sealed class ContentException(string message) : Exception(message)
{
    public ContentException(string file, int line, string reason) : this($"{Place(file, line)}: {reason}") { }

    internal static string Place(string file) => Path.GetRelativePath(Path.GetDirectoryName(Assets.Root)!, file).Replace('\\', '/');
    internal static string Place(string file, int line) => $"{Place(file)}:{line}";
}
