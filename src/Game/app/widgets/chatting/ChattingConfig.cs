namespace Lanternhold;

/// <summary>When something is said.</summary>
public enum ChattingType { Go, Die, Win, Along, Npc, Fight, HideInBush, NgoanXinhYeu, Pet, MultipleRandomUnit, MultipleOneUnit }

/// <summary>What some units say in one situation.</summary>
public sealed class ChattingData
{
    public ChattingType chattingType;
    public int[] id = [];
    /// <summary>Keys of the table "chatting".</summary>
    public string[] contents = [];
}

[Content("Collection/gameplay/chatting/chatting_config")]
public sealed class ChattingConfig
{
    public ChattingData[] dataGroups = [];
}
