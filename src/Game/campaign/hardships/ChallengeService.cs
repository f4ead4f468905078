/*
 * Turns the hardships listed for a stage into text for the player and into changes of the battle.
 * Both ways go through one lookup, which finds the row for a hardship's id and level in the config
 * asset; that row's number is written into the description and also handed to the effect. At the
 * start of a battle each hardship with a row is listed as a source, then either strengthens
 * enemies or shifts a number that other services share.
 */
namespace Lanternhold;

/// <summary>The hardships of a stage: what they say before the battle, and what they do in it.</summary>
public static class ChallengeService
{
    const string path = "Collection/gameplay/challenge/challenge_info_config";

    /// <summary>One hardship at work, as the battle's windows list it.</summary>
    sealed class Hardship(ChallengeConfig config) : ISource
    {
        public SourceType SourceType => SourceType.Challenge;
        public int Rarity => 0;
        /// <summary>
        /// Icon, name and text key are all built from the enum's number, so renumbering an id
        /// changes all three.
        /// </summary>
        public string GetIconPath() => $"Graphics/IconMutator/mutator_{(int)config.challengeId}";
        public string GetLocalizeName() => $"{Texts.Get("common", "challenge")} {(int)config.challengeId}";
        public string GetLocalizeDes() => GetDescription(config);

        public void Begin(float a)
        {
            SourceService.AddSource(this);
            switch (config.challengeId)
            {
                case ChallengeId.HpUp: Strengthen(RPGStatType.Health); break;
                case ChallengeId.AttackUp: Strengthen(RPGStatType.Attack); break;
                case ChallengeId.MoveUp: Strengthen(RPGStatType.MoveSpeed); break;
                case ChallengeId.HpRegenUp: Strengthen(RPGStatType.HealthRegen, RPGStatModType.BaseAdd); break;
                case ChallengeId.SilverDropDown: EconomyInGameService.reductionWaveBonus -= a; break;
                // Others add to this sum too, so it is shifted and not set: with .35 asleep after
                // defeats and an a of .2, .15 remains.
                case ChallengeId.MoreEnemy: CharacterService.PercentReduceEnemySpawn -= a; break;
            }

            // Bosses are not left out here, and one modifier serves all units that match.
            void Strengthen(RPGStatType stat, RPGStatModType kind = RPGStatModType.BasePercent) => LastingBonuses.Add(this, unit => unit is EnemyDataContainer, stat, new(kind, a));
        }
    }

    /// <summary>
    /// Null if the asset or the row is missing; of two rows with the same level the first counts.
    /// </summary>
    static ChallengeLevelConfig? Level(ChallengeConfig challenge) =>
        Assets.Load<ChallengeInfoCollection>(path)?.dataGroups.Where(row => row.challengeId == challenge.challengeId)
            .SelectMany(row => row.levelConfigs).FirstOrDefault(row => row.level == challenge.level);

    /// <summary>"Enemies have 10 % more health."; empty for none.</summary>
    public static string GetDescription(ChallengeConfig challenge) =>
        Level(challenge) is { } level ? Texts.Get("mutator", $"mutator_{(int)challenge.challengeId}", U.GetValueLocalize(level.a, level.aType)) : "";

    /// <summary>They end with the battle.</summary>
    public static void Init(IEnumerable<ChallengeConfig> challenges)
    {
        // Without a row a hardship is skipped and not even listed.
        foreach (var challenge in challenges) if (Level(challenge) is { } level) new Hardship(challenge).Begin(level.a);
    }

    /// <summary>Each hardship of a stage has a row for its level, or else it would do nothing.</summary>
    [Checks]
    static IEnumerable<string> Check(StageFile file, string path) => file.dataGroups
        .SelectMany(stage => stage.challengeConfigs.Where(challenge => Level(challenge) == null)
            .Select(challenge => $"assets/{path}.json: stage {stage.stageId}: there is no {challenge.challengeId} of level {challenge.level}"));

    [Content(path)]
    public sealed class ChallengeInfoCollection { public ChallengeInfoConfig[] dataGroups = []; }
    public sealed class ChallengeInfoConfig { public ChallengeId challengeId; public ChallengeLevelConfig[] levelConfigs = []; }
    /// <summary>
    /// aType only shapes how a is written in the description; the effect takes a as it is.
    /// </summary>
    public sealed class ChallengeLevelConfig { public int level; public float a; public string aType = ""; }
}
