using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Lanternhold;

/// <summary>
/// Keeps a copy of the saved game on the server, and brings the newest one to this device. Of two games that both went on, the player chooses.
/// Where the game is its own server there is nothing to keep.
/// </summary>
public static class CloudStorageManager
{
    /// <summary>Seconds between two copies, and between two that somebody asked for.</summary>
    const float often = 600, atMost = 60;

    /// <summary>Characters of a saved game that are believed.</summary>
    const int longest = 5_000_000;

    /// <summary>Seconds of play within which a new player's game has nothing yet that could be missed.</summary>
    const long barelyBegun = 600;

    /// <summary>Whose copy this game went on from, its version, and what it was like.</summary>
    const string known = "cloud_copy";

    /// <summary>The summary of the copy that was last sent. When the server has it, it was taken, also if that was never heard.</summary>
    const string sent = "cloud_copy_sent";

    static CloudStorageManager() => Host.AtEnd(() => (Other, pushed, blockPushData) = (null, double.MinValue, false));

    static double pushed = double.MinValue;

    /// <summary>No copy is made, whoever asks.</summary>
    public static bool blockPushData { get; set; }

    /// <summary>Another game of the player that went on as well: he has to choose, and until then neither is changed.</summary>
    public static SaveData? Other { get; private set; }

    static (long Version, string Text) Known
    {
        get => Preferences.GetText(known).Split(' ') is [var player, var version, var text] && player == LoginActionWrapper.GetUserId() && long.TryParse(version, out var number) ? (number, text) : (0, "");
        set => Preferences.Set(known, $"{LoginActionWrapper.GetUserId()} {value.Version} {value.Text}");
    }

    // ---- from the server

    /// <summary>Fetches the newest copy and goes on from it, unless this game has gone on as well; true when everything is another now.</summary>
    /// <param name="isStart">The start of the game waits for it, but not for long: what comes later is not put below a player's hands.</param>
    public static async Task<bool> GetDatas(bool isStart = false)
    {
        if (!BackendManager.HasServer) return false;
        var player = LoginActionWrapper.GetUserId();
        var server = await BackendManager.GetDataFromFunction<SaveData>("pull_save", new { known_version = Known.Version });
        if (server.Version <= Known.Version || player != LoginActionWrapper.GetUserId()) return false;
        if (server.Summary == Preferences.GetText(sent))
        {
            Known = (server.Version, "");
            return false;
        }
        var isInTime = !isStart || !CloudServicesUtility.IsCloudReady;
        if (isInTime && (Known.Text == Hash(AllData()) || Player.Get<PlayerTime>() is { timeStampOnlineADay: < barelyBegun } time && time.GetDayLogin() <= 1)) return Take(server);
        Other = server;
        return false;
    }

    /// <summary>All of it or nothing.</summary>
    static bool Take(SaveData server)
    {
        var text = Unpack(server.Content);
        var isTaken = text != null && !DataPlayer.IsOfNewer(text) && DataPlayer.SetJson(text);
        if (isTaken)
        {
            Known = (server.Version, Hash(AllData()));
            Locale.Use(SettingService.setting.language);
            // it may have waited there since a feast that is over
            if (TimeService.IsKnown) EventManager.Emit(EventName.Time.ConnectTimeSuccess);
        }
        else UILoader.ShowNotification("common", text != null && DataPlayer.IsOfNewer(text) ? "save_of_newer_game" : "save_unreadable");
        return isTaken;
    }

    /// <summary>The player has chosen the game of the other device, or this one.</summary>
    public static async Task Choose(bool other)
    {
        if (Other is not { } server) return;
        Other = null;
        if (!other)
        {
            Known = (server.Version, "");
            await PushData(isForce: true);
        }
        else if (Take(server)) await SceneLoadAsync.LoadAndShowLoading(SceneConstant.HomeScene);
    }

    // ---- to the server

    /// <summary>Brings a copy to the server, when something has changed and the last one is old enough.</summary>
    /// <param name="isForce">Whoever asks has a reason; even then once a minute is enough.</param>
    public static Task PushData(bool isForce = false) => Time.RealNow < pushed + (isForce ? atMost : often) ? Task.CompletedTask : PushNow();

    /// <summary>For whoever leaves this device to another player: his last minute counts as well.</summary>
    internal static async Task PushNow()
    {
        if (!IsKept) return;
        var (text, player) = (AllData(), LoginActionWrapper.GetUserId());
        if (Known.Text == Hash(text)) return;
        pushed = Time.RealNow;
        if (BackendManager.Read<SaveData>(await BackendManager.Insist("push_save", Copy(text))) is { } answer && player == LoginActionWrapper.GetUserId()) Hear(answer, text);
    }

    static bool IsKept => BackendManager.HasServer && BackendManager.IsOnline && !blockPushData && Other == null;

    /// <summary>The game ends: the last copy, for which it waits a moment.</summary>
    static void PushLast()
    {
        if (!IsKept) return;
        var text = AllData();
        if (Known.Text != Hash(text) && BackendManager.AskAtTheEnd("push_save", Copy(text)) is { } reply && BackendManager.Read<SaveData>(reply) is { } answer) Hear(answer, text);
    }

    static object Copy(string text)
    {
        var summary = Json.Write(SaveSummary.OfNow());
        Preferences.Set(sent, summary);
        return new { base_version = Known.Version, summary, content = Pack(text) };
    }

    static void Hear(SaveData answer, string text)
    {
        if (answer.IsTaken) Known = (answer.Version, Hash(text));
        // the server was put back to an older state of its own: the next copy goes on from there
        else if (answer.Version < Known.Version) Known = (answer.Version, "");
        // the game on another device is newer; the next start asks
        else if (answer.Version > 0) blockPushData = true;
    }

    internal static async Task KeepCopies()
    {
        EventManager.Listen(EventName.ApplicationStatus.Quit, PushLast);
        while (true)
        {
            await Wait.Seconds(often, Clock.Real);
            // the server was away: somebody has to notice that it is back
            if (!BackendManager.IsOnline) BackendManager.Init().Forget("Asking for the server again");
            PushData().Forget("Copying the saved game to the server");
        }
    }

    // ---- the text

    static string AllData()
    {
        var text = DataPlayer.GetAllData();
        // it would double the file
        Preferences.Delete(DataPlayer.ALL_DATA);
        return text;
    }

    static string Hash(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    static string Pack(string text)
    {
        using var packed = new MemoryStream();
        using (var packing = new BrotliStream(packed, CompressionLevel.Optimal, leaveOpen: true)) packing.Write(Encoding.UTF8.GetBytes(text));
        return Convert.ToBase64String(packed.GetBuffer(), 0, (int)packed.Length);
    }

    /// <summary>Null for what nobody packed so.</summary>
    static string? Unpack(string content)
    {
        try
        {
            using var packed = new BrotliStream(new MemoryStream(Convert.FromBase64String(content)), CompressionMode.Decompress);
            using var reader = new StreamReader(packed);
            var text = new char[longest];
            var length = reader.ReadBlock(text);
            return length < longest ? new(text, 0, length) : null;
        }
        catch (Exception cause) when (cause is FormatException or InvalidDataException or IOException) { return null; }
    }
}
