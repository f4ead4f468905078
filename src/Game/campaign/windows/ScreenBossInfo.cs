namespace Lanternhold;

public sealed record BossInfoProperty(int enemyId, int level) : EnemyNewInfoProperty(enemyId, level);

/// <summary>Announces a boss: what to do against it, and one thing that it can do. The first new enemy of the wave follows it.</summary>
public sealed class ScreenBossInfo : EnemyWindow<BossInfoProperty>
{
    const string music = "boss_warning_toss";

    [Field(Required = true)] public Element abilities = null!;

    protected override void OnPropertySet()
    {
        base.OnPropertySet();
        SoundManager.PlayBossCampaignAppearLoop(music, isStop: false, isLoop: true);
        // what asks for an answer comes first, in place of what the blow is called
        var known = UnitAbilityService.GetBossAbilityShowData(Property.enemyId).Skip(1).Take(1).Prepend(new(Property.enemyId, BossAbilityShowView.Trick)).ToList();
        abilities.Fill<BossAbilityShowView, BossAbilityShowData>("Prefabs/boss_ability", known, (view, ability) => view.SetData(ability));
        if (known.Count == 1) panel!.height -= abilities.height / 2;
    }

    public override async Task OnPressPop()
    {
        await base.OnPressPop();
        Introductions.ShowNewEnemy().Forget("Introducing an enemy");
    }

    public override void OnDestroy()
    {
        SoundManager.PlayBossCampaignAppearLoop(music, isStop: true, isLoop: true);
        base.OnDestroy();
    }
}

public sealed class BossAbilityShowView : Panel
{
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text name = null!, words = null!;

    /// <summary>In place of an ability's number.</summary>
    public const int Trick = -1;

    public void SetData(BossAbilityShowData ability)
    {
        if (ability.abilityId == Trick)
        {
            (drawing.picture, drawing.Object.LocalScale) = ("exclaim", new(.8f));
            (name.text, words.text) = (Texts.Get("unit", $"unit_{ability.bossId}_trick"), BossTrick.Answer(ability.bossId));
            return;
        }
        var key = $"unit_{ability.bossId}_ability_{ability.abilityId}";
        drawing.picture = $"Graphics/IconAbility/icon_{key}";
        (name.text, words.text) = (Texts.Get("unit", key + "_title"), Texts.Get("unit", key + "_des"));
    }
}
