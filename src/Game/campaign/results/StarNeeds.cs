namespace Lanternhold;

/// <summary>What a star wants, in signs: how much of the keep's light, and how many houses.</summary>
public sealed class StarNeeds : Group
{
    /// <summary>Two or three.</summary>
    [Field] public int star = 3;

    /// <summary>Is there for the third one.</summary>
    [Field(Required = true)] public Element third = null!;
    [Field(Required = true)] public Text light = null!, town = null!;

    /// <param name="glow">That part of the light.</param>
    /// <param name="wanted">And of the town.</param>
    /// <param name="houses">So many there are now; before a battle nobody knows.</param>
    public void Show(float glow, float wanted, int houses = 0)
    {
        third.Object.SetActive(star == 3);
        (light.text, town.text) = (U.FormatPercent(Math.Round(glow, 2)), houses > 0 ? $"{VictoryStars.Houses(star, houses)}/{houses}" : U.FormatPercent(Math.Round(wanted, 2)));
    }
}
