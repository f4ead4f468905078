using System.Collections.Concurrent;
using Lanternhold.Engine.Synth;

namespace Lanternhold.Engine;

/// <summary>Something that was started, for those who want to know what would have been heard.</summary>
public readonly record struct PlayedSound(string Name, string Channel, double At);

/// <summary>
/// All that is heard. The game plays sounds on its channels; their orders cross over to the sound thread of the window,
/// which asks for the next stretch with <see cref="Fill"/>. Without a window nothing is rendered, only remembered in <see cref="Played"/>.
/// </summary>
public static class Mixer
{
    const int Remembered = 1024;

    static readonly ConcurrentQueue<SoundOrder> orders = new();
    static readonly SoundMix mix = new();
    static readonly PlayedSound[] played = new PlayedSound[Remembered];
    static readonly HashSet<string> missing = [];
    static (string? Folder, Task<(Dictionary<string, Sound> Sounds, List<string> Errors)>? Reading) library;
    static long count;

    static Mixer() => Host.AtEnd(Reset);

    public const int Rate = Voice.Rate;

    /// <summary>Whether a window listens. It says so before the game starts.</summary>
    public static bool IsOpen { get; private set; }

    /// <summary>Begins to read the sounds, beside the game; the window does so before it opens.</summary>
    public static void Prepare() => _ = Library;

    /// <summary>Begins to render and to take orders.</summary>
    public static void Open()
    {
        if (IsOpen) return;
        IsOpen = true;
        Send(new(Order.Clear, null!));
        RenderAhead();
    }

    public static void Close()
    {
        IsOpen = false;
        orders.Clear();
    }

    /// <summary>The next stretch of sound, of any length. Called by one thread, the window's sound thread.</summary>
    public static void Fill(Span<float> left, Span<float> right)
    {
        while (orders.TryDequeue(out var order)) mix.Obey(order);
        mix.Fill(left, right);
    }

    /// <summary>The sound of a path such as "Audio/SoundUI/sfx_ui_back": its last word is the name. Null, and one line in the log, if there is none.</summary>
    public static Sound? Find(string? path)
    {
        if (string.IsNullOrEmpty(path)) return null;
        var name = path.AsSpan(path.LastIndexOf('/') + 1);
        if (Sounds.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var sound)) return sound;
        if (missing.Add(path)) Log.Warn($"There is no sound '{path}'");
        return null;
    }

    /// <summary>What was started in this run, oldest first; the last 1,024 are remembered.</summary>
    public static IEnumerable<PlayedSound> Played
    {
        get { for (var i = Math.Max(0, count - Remembered); i < count; i++) yield return played[i % Remembered]; }
    }

    /// <summary>Names of all sounds there are.</summary>
    public static IEnumerable<string> Names => Sounds.Keys;

    /// <summary>The first who looks for a sound waits for all, and hears what is wrong with them.</summary>
    static Dictionary<string, Sound> Sounds
    {
        get
        {
            var (sounds, errors) = Library.Result;
            foreach (var error in errors) Log.Error($"A sound is left out: {error}");
            errors.Clear();
            return sounds;
        }
    }

    // Read in the background.
    static Task<(Dictionary<string, Sound> Sounds, List<string> Errors)> Library
    {
        get
        {
            var folder = Assets.Root;
            if (library.Reading == null || library.Folder != folder) library = (folder, Task.Run(() => Read(Path.Combine(folder, "Audio"))));
            return library.Reading;
        }
    }

    internal static void Play(SoundChannel channel, Sound sound, bool isCurrent, float volume, float pitch, float fade = 0)
    {
        played[count++ % Remembered] = new PlayedSound(sound.Name, channel.Name, Time.UnscaledNow);
        if (!IsOpen) return;
        var loop = isCurrent && channel.Loop;
        Send(new(isCurrent ? Order.Play : Order.OneShot, channel.Mix, volume, fade)
        {
            Take = sound.IsSong ? null : sound.NextTake(),
            Song = sound.IsSong ? new SongPlayer(sound.NextSong(), loop) : null,
            Loop = loop,
            Pitch = pitch,
        });
    }

    internal static void Send(in SoundOrder order)
    {
        if (IsOpen) orders.Enqueue(order);
    }

    static (Dictionary<string, Sound>, List<string>) Read(string folder)
    {
        var bank = new Bank(folder);
        var sounds = bank.Effects.ToDictionary(effect => effect.Key, effect => new Sound(effect.Key, effect.Value));
        // "battle_day.2" is a second piece for battle_day
        foreach (var pieces in bank.Songs.GroupBy(song => song.Key.Split('.')[0]))
            sounds[pieces.Key] = new Sound(pieces.Key, [.. pieces.OrderBy(piece => piece.Key, StringComparer.Ordinal).Select(piece => piece.Value)]);
        return (sounds, bank.Errors);
    }

    // What is short answers a press or a blow, and is ready before it. What is longer may begin some milliseconds late.
    static void RenderAhead()
    {
        const float Short = .6f;
        var sounds = Library;
        new Thread(() => { foreach (var sound in sounds.Result.Sounds.Values) if (IsOpen && !sound.IsSong && sound.Seconds < Short) sound.Takes[0].Render(); })
            { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Sounds" }.Start();
    }

    static void Reset()
    {
        Send(new(Order.Clear, null!));
        missing.Clear();
        count = 0;
    }
}
