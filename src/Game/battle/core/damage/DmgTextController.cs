using System.Globalization;

namespace Lanternhold;

/// <summary>A number or word that rises from a unit and is gone after a moment.</summary>
public sealed class DmgTextController : Component
{
    const float life = .6f;

    [Field(Required = true)] public WordsView _text = null!;

    /// <summary>Marks a critical hit.</summary>
    [Field] public SceneObject? critImage;

    public override void OnEnable() => PoolService.Despawn(this, life);

    public override void OnDisable()
    {
        Object.LocalScale = Vector2.Zero;
        Tween.KillAll(Object);
    }

    public void InitData(float dmg, HealChangeTypes type)
    {
        Show(dmg.ToString(dmg < 1 ? "F1" : "n0", CultureInfo.CurrentCulture), type);
        Object.ScaleTo(2, .2f).With(Ease.OutBack).Then(() => Object.ScaleTo(1, .3f).With(Ease.OutBack).Then(() => Object.ScaleTo(0, .1f)));
        Object.MoveTo(Object.Position + new Vector2(0, 2), life).With(Ease.OutQuad);
    }

    public void InitData(string text, HealChangeTypes type)
    {
        Show(text, type);
        Object.ScaleTo(1, .5f).With(Ease.OutBack).Then(() => Object.ScaleTo(0, .1f));
        Object.MoveTo(Object.Position + new Vector2(0, .5f), life);
    }

    void Show(string text, HealChangeTypes type)
    {
        Object.LocalScale = Vector2.Zero;
        _text.text = text;
        _text.tint = GetColor(type);
        critImage?.SetActive(type == HealChangeTypes.CritDamage);
    }

    public static Tint GetColor(HealChangeTypes type) => type switch
    {
        HealChangeTypes.CritDamage => Tint.Parse("#FF0000"),
        HealChangeTypes.Regend => Tint.Parse("#00FF00"),
        HealChangeTypes.DamageUnDefined => Tint.Parse("#FFEB04"),
        HealChangeTypes.Shield => Tint.Parse("#FF00FF"),
        _ => Tint.White,
    };
}
