namespace Lanternhold;

/// <summary>An enemy at the level at which it comes.</summary>
public record EnemyNewInfoProperty(int enemyId, int level) : IModalProperty;

/// <summary>Introduces an enemy: looks, habits, health and attack.</summary>
public sealed class ScreenEnemyNewInfo : EnemyWindow<EnemyNewInfoProperty>;

public abstract class EnemyWindow<T> : ModalGeneric<T> where T : EnemyNewInfoProperty
{
    [Field(Required = true)] public Text nameText = null!, des = null!, textHp = null!, textAttack = null!;
    [Field(Required = true)] public Figure figure = null!;

    /// <summary>The key that builds closes it, too: whoever was about to build has read it. The same key casts the skill, until the night is over.</summary>
    void OnKey(InputEvent e) { if (e is { Kind: InputKind.KeyDown, Key: Key.Space } && interactable && !UILoader.IsInTransition) thanks?.Press(); }

    public override void OnDestroy()
    {
        Input.Happened -= OnKey;
        base.OnDestroy();
    }

    protected override void OnPropertySet()
    {
        Input.Happened += OnKey;
        var (enemy, level) = (Property.enemyId, Property.level);
        figure.rig = $"unit-{enemy}";
        nameText.text = Texts.Get("unit", $"unit_{enemy}");
        des.text = Dreaded.About(enemy);
        var stats = BattleManager.GetStatUnit(enemy, level);
        textHp.text = U.FormatStrength(stats.health);
        textAttack.text = U.FormatStrength(CharacterService.GetStatAttack(stats));
    }
}
