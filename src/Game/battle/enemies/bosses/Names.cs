namespace Lanternhold;

public static partial class UnitEventName
{
    /// <summary>A boss has lost one of his lamps: so many acts are over.</summary>
    public static readonly Event<int> LampOut = new("LampOut");

    /// <summary>A building that has fallen is to stand again at once.</summary>
    public static readonly Event StandUp = new("StandUp");

    public static readonly Event<int> BossChangePhase = new("BossChangePhase");
    public static readonly Event<BossAbilityBase> CooldownComplete = new("CooldownComplete");
    public static readonly Event<BossGuildAnimatorDataDelivery> BossGuildPlayAnimSkill = new("BossGuildPlayAnimSkill");
}

public static partial class EventName
{
    public static class Cheat { public static readonly Event BossCheatPhase = new("BossCheatPhase"); }

    public static partial class GamePlay
    {
        /// <summary>The trick of that boss has found the hero, who has not done what he was asked for.</summary>
        public static readonly Event<(int Boss, string Answer)> TrickFound = new("TrickFound");

        /// <summary>The hero has done what that boss has asked him for.</summary>
        public static readonly Event<int> TrickAnswered = new("TrickAnswered");

        /// <summary>A boss has drunk so much of the keep's health.</summary>
        public static readonly Event<(int Boss, float Health)> LightDrunk = new("LightDrunk");

        /// <summary>The hero has chosen so much light that would be gone for good: a part of it all.</summary>
        public static readonly Event<float> LightFetched = new("LightFetched");

        /// <summary>So much of it hangs in a boss's candles, from where it can be fetched: a part of it all.</summary>
        public static readonly Event<float> LightLent = new("LightLent");

        /// <summary>Everybody is to stay where he is.</summary>
        public static readonly Event Hush = new("Hush");

        /// <summary>Somebody as heavy as a hill has sat down.</summary>
        public static readonly Event HillLanded = new("HillLanded");
    }
}
