using System.Text.Json;

namespace Lanternhold;

/// <summary>What a server says of the game; nothing while nobody has written it there.</summary>
public sealed class GameRemoteConfigData
{
    /// <summary>The oldest version of the game that it still works with.</summary>
    public string AppVersion = "0.0.0";
}

/// <summary>The online services as a whole. Without any, the game is offline and whole: everything answers at once.</summary>
public static class CloudServicesUtility
{
    /// <summary>Longest time that the start waits for them. An answer that comes later is heard as well, and whatever it changes is asked about at home.</summary>
    const float patience = 1;

    /// <summary>Seconds until somebody who was away at the start is asked again.</summary>
    const float again = 30;

    static CloudServicesUtility() => Host.AtEnd(() => (Connect, IsCloudReady, IsRemoteConfigReady, RequiredVersion) = (null, false, false, "0.0.0"));

    /// <summary>Connects to the services and reads the settings that they hold for the game. Null: there are none.</summary>
    public static Func<Task>? Connect { get; set; }

    /// <summary>There are services to talk to.</summary>
    public static bool IsConnected => BackendManager.IsOnline;

    public static bool IsCloudReady { get; private set; }
    public static bool IsRemoteConfigReady { get; private set; }

    /// <summary>The documents can be read.</summary>
    public static bool IsDocumentStoreReady => IsCloudReady;

    /// <summary>The player as everybody else knows him; nobody where no server was ever reached.</summary>
    public static Account? GetCloudUser() => BackendManager.Account;

    // ---- documents: settings that those who make the game can change while it is played

    /// <summary>Null when there is none of that name, or when it can't be had.</summary>
    public static async Task<T?> DocumentGetData<T>(string collection, string document) where T : class
    {
        try { return Json.Read<T>(await Document(collection, document)); }
        catch (Exception cause) when (cause is System.Text.Json.JsonException or NoAnswerException)
        {
            Log.Error($"Get Data Null: {collection} document: {document}", cause);
            return null;
        }
    }

    /// <summary>The values of a document by their names; null when there is none.</summary>
    public static async Task<Dictionary<string, JsonElement>?> DocumentGetDataDict(string collection, string document) =>
        Json.Read<Dictionary<string, JsonElement>>(await Document(collection, document));

    static async Task<string> Document(string collection, string document) =>
        await BackendManager.Call("get_document", new { collection, document }) is { IsSuccess: true } reply ? reply.Text : "";

    /// <summary>Only those who make the game may do so.</summary>
    public static Task<bool> DocumentSetData(string collection, string document, object content) =>
        BackendManager.CallVoidFunction("set_document", new { collection, document, content = JsonSerializer.Deserialize<JsonElement>(Json.Write(content)) });

    /// <summary>The oldest version of the game that the services still work with.</summary>
    public static string RequiredVersion { get; set; } = "0.0.0";

    /// <summary>Ready afterwards, with the services or without them.</summary>
    public static async Task Init()
    {
        if (Connect is { } connect)
        {
            var asked = connect();
            try { await asked.WithinSeconds(patience); }
            catch (Exception cause)
            {
                Log.Warn($"The game starts offline: {cause.Message}");
                Join(asked, connect).Forget("Joining the online services");
            }
        }
        IsCloudReady = IsRemoteConfigReady = true;
        EventManager.Emit(EventName.CloudServices.InitRemoteConfig);
    }

    /// <summary>Asks until somebody answers.</summary>
    static async Task Join(Task asked, Func<Task> connect)
    {
        while (true)
        {
            try { await asked; break; }
            catch (NoAnswerException cause) when (cause.IsUnknown) { return; }
            catch (Exception) { await Wait.Seconds(again, Clock.Real); }
            asked = connect();
        }
        EventManager.Emit(EventName.CloudServices.Joined);
    }

    /// <summary>Waits for something that may never come; then fails with a <see cref="TimeoutException"/>.</summary>
    internal static async Task WithinSeconds(this Task task, float seconds)
    {
        if (await Task.WhenAny(task, Wait.Seconds(seconds, Clock.Unscaled)) != task) throw new TimeoutException($"no answer in {seconds} seconds");
        await task;
    }
}
