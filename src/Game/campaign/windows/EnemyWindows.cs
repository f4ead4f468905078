namespace Lanternhold;

/// <summary>Somebody who comes in a battle, with a mark when the player has never met him. A press tells more.</summary>
public sealed class EnemyShowView : Button
{
    [Field(Required = true)] public Portrait face = null!;
    [Field(Required = true)] public Text name = null!;
    [Field(Required = true)] public Element newEnemy = null!;

    public void SetData(int enemy, int level)
    {
        (face.rig, face.colours) = ($"unit-{enemy}", U.IsBoss(enemy) ? "main=red" : "main=straw");
        name.text = Texts.Get("unit", $"unit_{enemy}");
        newEnemy.Object.SetActive(!WorldMapService.IsMetEnemy(enemy));
        Clicked = () => UILoader.ShowModal(ModalKey.EnemyInfo, new EnemyNewInfoProperty(enemy, level)).Forget();
    }
}

/// <summary>An enemy at the level at which it comes.</summary>
public record EnemyNewInfoProperty(int enemyId, int level) : IModalProperty;

public sealed record BossInfoProperty(int enemyId, int level) : EnemyNewInfoProperty(enemyId, level);

/// <summary>Introduces an enemy: looks, habits, health and attack.</summary>
public sealed class ScreenEnemyNewInfo : EnemyWindow<EnemyNewInfoProperty>;

public abstract class EnemyWindow<T> : ModalGeneric<T> where T : EnemyNewInfoProperty
{
    [Field(Required = true)] public Text nameText = null!, des = null!, textHp = null!, textAttack = null!;
    [Field(Required = true)] public Figure figure = null!;

    protected override void OnPropertySet()
    {
        var (enemy, level) = (Property.enemyId, Property.level);
        figure.rig = $"unit-{enemy}";
        nameText.text = Texts.Get("unit", $"unit_{enemy}");
        des.text = Texts.Get("unit", $"unit_{enemy}_des");
        var stats = CharacterService.GetCharacterStats(U.GetUnitType(enemy), enemy, level);
        textHp.text = U.FormatNumber(MathF.Round(stats.health));
        textAttack.text = U.FormatNumber(MathF.Round(CharacterService.GetStatAttack(stats)));
    }
}

/// <summary>Announces a boss, with what it can do. The first new enemy of the wave follows it.</summary>
public sealed class ScreenBossInfo : EnemyWindow<BossInfoProperty>
{
    const string music = "boss_warning_toss";

    [Field(Required = true)] public Element abilities = null!;

    protected override void OnPropertySet()
    {
        base.OnPropertySet();
        SoundManager.PlayBossCampaignAppearLoop(music, isStop: false, isLoop: true);
        var known = UnitAbilityService.GetBossAbilityShowData(Property.enemyId);
        abilities.Object.SetActive(known.Count > 0);
        abilities.Fill<BossAbilityShowView, BossAbilityShowData>("Prefabs/boss_ability", known, (view, ability) => view.SetData(ability));
        if (known.Count == 0) panel!.height -= abilities.height;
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

    public void SetData(BossAbilityShowData ability)
    {
        var key = $"unit_{ability.bossId}_ability_{ability.abilityId}";
        drawing.picture = $"Graphics/IconAbility/icon_{key}";
        (name.text, words.text) = (Texts.Get("unit", key + "_title"), Texts.Get("unit", key + "_des"));
    }
}
