namespace Lanternhold;

public static partial class EventName
{
    public static partial class GamePlay
    {
        /// <summary>So much silver comes next morning in all.</summary>
        public static readonly Event<float> DataCoinWinWave = new("DataCoinWinWave");
        public static readonly Event EnableBtnGoNight = new("EnableBtnGoNight");

        /// <summary>The keep is being hit, or has not been for a while.</summary>
        public static readonly Event<bool> CastleUnderAttack = new("CastleUnderAttack");
        /// <summary>A crowd is on its way to a keep that nobody guards.</summary>
        public static readonly Event<Vector2> CastleThreatened = new("CastleThreatened");
        /// <summary>Somebody of this kind has struck some of the keep's light away.</summary>
        public static readonly Event<int> LightTaken = new("LightTaken");
        /// <summary>The hero has put one to bed who had come for the light or the houses, with as many blows as that takes before a boss.</summary>
        public static readonly Event<EnemyDataContainer> ThiefRidden = new("ThiefRidden");
    }
}
