namespace Lanternhold;

/// <summary>How far somebody has come on a board. It stays from year to year.</summary>
public abstract class PlayerEggHunt : PlayerRecord
{
    /// <summary>Where the piece stands.</summary>
    public int currentNode;

    /// <summary>Poor finds in a row, and all walks so far.</summary>
    public int unluckyTime, totalDice;

    /// <summary>For how many more rolls each card holds.</summary>
    public Dictionary<EasterEggEventCardType, float> eventCardDatas = [];

    /// <summary>From it follows what lies where in this round; 0 before the first one.</summary>
    public int randomSeed;

    /// <summary>How often each stone was reached, in all years.</summary>
    [Range(0, 1e9)] public List<int> nodeCount = [];

    /// <summary>The stones that were reached in this round.</summary>
    public List<int> tempNode = [];

    /// <summary>A card that was drawn and not yet seen.</summary>
    public EasterEggEventCardType card;

    /// <summary>The wheel or the game of the stone on which the piece stands was not played yet.</summary>
    public bool isOwed;

    [Range(1, 3)] public int speed = 1;

    public override void OnLoad()
    {
        if (currentNode is < 0 or >= EasterEggService.Stones) currentNode = 0;
    }
}

[Kept(DataPlayerType.PlayerEasterEgg)] public sealed class PlayerEasterEgg : PlayerEggHunt;
[Kept(DataPlayerType.PlayerEasterEggReskin)] public sealed class PlayerEasterEggReskin : PlayerEggHunt;
