namespace Lanternhold;

public static partial class UnitEventName
{
    // tricks of single enemies
    public static readonly Event<Vector2> Teleport = new("Teleport");
    public static readonly Event<float> ChangeFormation11006 = new("ChangeFormation11006");
    public static readonly Event<bool> SetActiveMelee12003 = new("SetActiveMelee12003");
    public static readonly Event<SetLayerWeightDelivery> ChangeLayerWeight = new("ChangeLayerWeight");
    public static readonly Event Skill11009MoveDown = new("Skill11009MoveDown"), Skill11009MoveUp = new("Skill11009MoveUp");
}

public static partial class EventName
{
    public static partial class GamePlay
    {
        /// <summary>What a spawn point will send: whoever hears it can change the entries. It comes again when somebody asks with <see cref="ReInitWaveData"/>.</summary>
        public static readonly Event<EnemyData[]> InitEnemyDataWave = new("InitEnemyDataWave");

        /// <summary>All who come in a night, before each spawn point takes its own: whoever hears it can send some by another road, or add an entry. Each point asks anew, so the answer has to be the same.</summary>
        public static readonly Event<List<EnemyData>> ShareOutWave = new("ShareOutWave");
        public static readonly Event ReInitWaveData = new("ReInitWaveData");
        public static readonly Event<IndicatorDelivery> IndicatorShow = new("IndicatorShow");
        public static readonly Event<int> IndicatorFinish = new("IndicatorFinish");
        public static readonly Event IndicatorReset = new("IndicatorReset");
        public static readonly Event<Vector2> EnemySpawnPointStart = new("EnemySpawnPointStart");
    }
}
