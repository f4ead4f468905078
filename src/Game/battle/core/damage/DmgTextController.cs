using System.Globalization;

namespace Lanternhold;

/// <summary>
/// A number or word that pops up over a unit, rises and is gone after a moment.
/// Under many blows a unit shows their sum a few times a second, so that the fight stays in sight.
/// </summary>
public sealed class DmgTextController : Component
{
    /// <summary>For so long a number takes up others of its kind, from that far around.</summary>
    const float gathers = .25f, near = .7f;

    /// <summary>With so many enemies the blows of a crowd are told together, from so far around.</summary>
    const int crowd = 20;
    const float wide = 2.2f;

    /// <summary>Seconds until it is gone; a word that matters stays longer.</summary>
    [Field] public float life = .6f;

    /// <summary>Numbers that follow each other stand side by side, so that each can be read.</summary>
    static readonly float[] aside = [0, .6f, -.6f, .3f, -.3f];
    static readonly List<DmgTextController> young = [];

    /// <summary>Words that can be read now, the newest last: it lies where it was said, and those before it go aside by whole lines, rather up than down, so quickly.</summary>
    static readonly List<DmgTextController> words = [];
    static readonly int[] rows = [.. Enumerable.Range(2, 40).Select(static one => one % 2 == 0 ? one / 2 : -one / 2), 0];
    const float line = 1.25f, lifts = 8;

    /// <summary>World units that are left between words and the edge of the picture.</summary>
    const float rim = .25f;

    /// <summary>So much larger than at last words are as they pop up.</summary>
    const float swells = 1.1f;

    /// <summary>What somebody says, and a figure, is never lower than this, in interface units, however much of the land is seen.</summary>
    const float readable = 36, figures = 22;
    float Grown => Math.Max(1, (isSaid ? readable : figures) * Screen.Scale / (_text.size * Camera.PixelsPerUnit));

    /// <summary>Texts of the numbers below 1000, made once: plain ones, critical hits with "!" and healing with "+".</summary>
    static readonly string?[][] known = [new string[1000], new string[1000], new string[1000]];
    static int shown;

    [Field(Required = true)] public WordsView _text = null!;

    Vector2 start, source;
    HealChangeTypes type;
    float age, sum, lift;
    int row;
    Rect area;
    bool isWord, isSaid;

    /// <summary>Tells where somebody says something now: mere figures are no words.</summary>
    public static void Tell() { foreach (var one in words) if (one.isSaid) Places.Say(one.area); }

    /// <summary>Somebody says something now.</summary>
    public static bool IsAnySaid => words.Exists(static one => one.isSaid);

    static DmgTextController() => Host.AtEnd(() => { shown = 0; young.Clear(); words.Clear(); });

    /// <summary>Adds to a number that has just appeared there; false when there is none.</summary>
    public static bool Join(float dmg, Vector2 place, HealChangeTypes type)
    {
        var around = BattleManager.enemyList.Count < crowd ? near : wide;
        foreach (var number in young)
        {
            if (number.type != type || Vector2.DistanceSquared(number.source, place) > around * around) continue;
            number._text.text = Write(number.sum += dmg, type);
            return true;
        }
        return false;
    }

    public void InitData(float dmg, HealChangeTypes type)
    {
        (source, sum, this.type) = (Object.Position, dmg, type);
        young.Add(this);
        Show(Write(dmg, type), GetColor(type), word: false);
    }

    public void InitData(string text, HealChangeTypes type) => InitData(text, GetColor(type));
    public void InitData(string text, Tint tint) => Show(text, tint, word: true);

    static string Write(float dmg, HealChangeTypes type)
    {
        var kind = type == HealChangeTypes.CritDamage ? 1 : type == HealChangeTypes.Regend ? 2 : 0;
        if (dmg < 1 || dmg >= 999) return Text();
        return known[kind][(int)MathF.Round(dmg, MidpointRounding.AwayFromZero)] ??= Text();

        string Text()
        {
            var number = dmg.ToString(dmg < 1 ? "F1" : "n0", CultureInfo.CurrentCulture);
            return kind == 1 ? number + "!" : kind == 2 ? "+" + number : number;
        }
    }

    void Show(string text, Tint tint, bool word)
    {
        (_text.text, _text.tint, isWord, age, lift, row) = (text, tint, word, 0, 0, 0);
        start = Object.Position + new Vector2(word ? 0 : aside[shown++ % aside.Length], 0);
        words.Remove(this);
        if (word) words.Add(this);
        isSaid = word && text.Any(char.IsLetter);
        Move();
    }

    public override void OnDisable()
    {
        young.Remove(this);
        words.Remove(this);
    }

    public override void OnFrame()
    {
        age += Time.Delta;
        if (age >= gathers) young.Remove(this);
        if (age >= life) PoolService.Despawn(this);
        else Move();
        if (isWord) ChattingDialog.Hush(area);
    }

    void Move()
    {
        var place = start + new Vector2(0, (isWord ? .5f : 2) * Ease.OutQuad.At(age / life));
        var size = isWord
            ? age < .5f ? Ease.OutBack.At(age / .5f) : 1 - Ease.OutQuad.At(Math.Max(0, age - life + .1f) / .1f)
            : age < .2f ? 2 * Ease.OutBack.At(age / .2f) : age < .5f ? 2 - Ease.OutBack.At((age - .2f) / .3f) : 1 - Ease.OutQuad.At((age - .5f) / .1f);
        size *= isWord ? Hold(ref place) : Grown;
        (Object.Position, Object.LocalScale) = (place, new(size));
    }

    /// <summary>Words are read whole, wherever they are said: in the picture, below nothing that lies over it, and not on others. Returns how large they can be for that.</summary>
    float Hold(ref Vector2 place)
    {
        var letters = _text.size * Grown;
        var (wide, high, room) = (Fonts.Measure(_text.font, letters, _text.text) * swells, letters * line, Camera.Half - new Vector2(rim));
        var taken = Places.Side / Camera.PixelsPerUnit;
        var fits = Math.Min(1, (2 * room.X - taken) / wide);
        var half = new Vector2(wide * fits, high) / 2;
        // they stand on their place
        var (middle, stands) = (Camera.Position, new Vector2(0, letters * .4f));
        middle += Vector2.Clamp(place + stands - middle, half - room, room - half - new Vector2(taken, 0));
        if (!IsFree(On(row))) foreach (var other in rows) if (IsFree(On(row = other))) break;
        area = On(row);
        lift = age == 0 ? row * high : lift + (row * high - lift) * Math.Min(1, Time.Delta * lifts);
        place = middle - stands + new Vector2(0, lift);
        return fits * Grown;

        Rect On(int row) => Camera.ToWindow(middle + new Vector2(0, row * high), half);
    }

    bool IsFree(Rect there)
    {
        if (there.Top < 0 || there.Bottom > Camera.Window.Bottom || Places.IsTaken(there)) return false;
        for (var i = words.Count - 1; words[i] != this; i--) if (words[i].area.Overlaps(there)) return false;
        return true;
    }

    public static Tint GetColor(HealChangeTypes type) => type switch
    {
        HealChangeTypes.CritDamage => Tint.Parse("#FFD83D"),
        HealChangeTypes.Regend => Tint.Parse("#9BE34F"),
        HealChangeTypes.DamageUnDefined => Tint.Parse("#FFF0B8"),
        HealChangeTypes.Shield => Tint.Parse("#D9A8FF"),
        _ => Tint.White,
    };
}
