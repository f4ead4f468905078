namespace Lanternhold;

public static partial class EventName
{
    /// <summary>On the battle's bus: the boss fights in another way from now on, which is its first one, too.</summary>
    public static class BossGuild { public static readonly Event<int> ChangePhase = new("BossGuild.ChangePhase"); }
}

public static partial class UnitEventName
{
    /// <summary>A boss that a circle fights: its movement has come to a mark. The skill that it casts waits for it.</summary>
    public static readonly Event<string> BossGuildMark = new("BossGuildMark");

    /// <summary>It is roused, and fights as in that phase from now on.</summary>
    public static readonly Event<int> ChangePhase = new("ChangePhase");
}
