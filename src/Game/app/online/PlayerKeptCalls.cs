using System.Text.Json.Nodes;

namespace Lanternhold;

/// <summary>What the player has earned or paid and the backend has not confirmed yet, the oldest first.</summary>
[Kept(DataPlayerType.PlayerKeptCalls)]
public sealed class PlayerKeptCalls : PlayerRecord
{
    [Key("0")] public List<KeptCall> calls = [];
}

/// <summary>A call that has to arrive, whatever happens to the game meanwhile.</summary>
public sealed class KeptCall
{
    /// <summary>Stays the same however often it is sent: so it happens once.</summary>
    [Key("0")] public string id = Guid.NewGuid().ToString("N");
    /// <summary>Whose it is. Another player on this device does not send it.</summary>
    [Key("1")] public string player = "";
    [Key("2")] public string procedure = "";
    [Key("3")] public string parameters = "{}";
    /// <summary>Answers beside success that mean that it happened.</summary>
    [Key("4")] public List<ErrorCode> yes = [];
    /// <summary>What is taken and given in the step that hears yes.</summary>
    [Key("5")] public List<Resource> taken = [];
    [Key("6")] public List<Reward> given = [];
    [Key("7")] public string source = "";
    /// <summary>The parameter that is a sum, and how much it is.</summary>
    [Key("8")] public string sum = "";
    [Key("9"), Range(-1e15, 1e15)] public long amount;
    /// <summary>In GMT, when it was first sent; 0 while nobody can have heard of it.</summary>
    [Key("10"), Range(0, 1e11)] public long sentAt;

    [Key("11")] public bool isShown;

    internal JsonNode Parameters
    {
        get
        {
            var all = JsonNode.Parse(parameters)!;
            if (sum != "") all[sum] = amount;
            return all;
        }
    }
}
