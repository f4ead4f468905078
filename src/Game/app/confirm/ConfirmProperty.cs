namespace Lanternhold;

/// <summary>A question: its texts as they are shown, and what follows from the answers.</summary>
public record ConfirmProperty(string titleLocalize, string contentLocalize, Action? yesBtn = null, Action? noBtn = null) : IModalProperty
{
    /// <summary>What the buttons say; "Yes" and "No" unless given.</summary>
    public string? yesText { get; init; }
    public string? noText { get; init; }
    /// <summary>Yes loses something: it is red then, and the other answer invites.</summary>
    public bool isHarmful { get; init; }
    /// <summary>It may be answered another time: all stays as it is until then, also with Escape.</summary>
    public bool mayWait { get; init; }
    /// <summary>It only tells something, and offers the way there: also a press beside it closes it.</summary>
    public bool isHint { get; init; }
}

/// <summary>A question about watching an advert.</summary>
public sealed record ConfirmIconProperty(string titleLocalize, string contentLocalize, Action? yesBtn = null, Action? noBtn = null)
    : ConfirmProperty(titleLocalize, contentLocalize, yesBtn, noBtn);

/// <summary>A question that shows what there is to win.</summary>
public sealed record ConfirmWithRewardProperty(string titleLocalize, string contentLocalize, Reward[]? rewards, Action? yesBtn = null, Action? noBtn = null)
    : ConfirmProperty(titleLocalize, contentLocalize, yesBtn, noBtn);

/// <summary>A question that is answered by typing a text, letter by letter.</summary>
public sealed record ConfirmEnterTextProperty(string confirmText, string titleLocalize, string contentLocalize, Action? yesBtn = null, Action? noBtn = null)
    : ConfirmProperty(titleLocalize, contentLocalize, yesBtn, noBtn);
