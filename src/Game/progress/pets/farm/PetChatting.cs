/*
 * Runs an endless loop that after each pause picks a free pet at random and gives it a monologue,
 * a talk with another, or a single line. Each line passes through the private Say, which puts
 * speaker, end time and text into shared fields; OnFrame reads them to fade the bubble and keep it
 * above the speaker. A tap on a pet writes the same fields, so the latest line wins while a
 * running talk goes on with its next one.
 */
namespace Lanternhold;

/// <summary>What pets on the farm say, in one bubble over whoever speaks: to themselves, or two of them to each other. They do not always part as friends.</summary>
public sealed class PetChatting : Panel
{
    /// <summary>Seconds between two talks, and for each line.</summary>
    static readonly (float From, float To) delayChatting = (2.5f, 6);
    const float lineTime = 2.4f, meetTime = 1.6f, quarrelRate = .5f;

    /// <summary>How far apart two stand who talk, and the edge of a bubble around its line.</summary>
    const float apart = 190, edge = 34;

    [Field(Required = true)] public Text line = null!;

    PetInFarm? speaker;
    double until;

    public IReadOnlyList<PetInFarm> Pets { get; set; } = [];

    /// <summary>Where they may walk.</summary>
    public Element? Ground { get; set; }

    public override void OnCreate()
    {
        base.OnCreate();
        (opacity, blocks) = (0, false);
        Chat().Forget("Pets that talk");
    }

    async Task Chat()
    {
        while (true)
        {
            await Wait.Seconds(Rng.Game.Range(delayChatting.From, delayChatting.To), Clock.Unscaled, WhileAlive);
            await StartAutoChatting();
        }
    }

    async Task StartAutoChatting()
    {
        var free = Pets.Where(pet => pet.IsFree).ToList();
        if (free.Count == 0) return;
        var one = Rng.Game.Pick(free);
        switch (Rng.Game.Pick([ChattingType.Pet, ChattingType.MultipleRandomUnit, ChattingType.MultipleOneUnit]))
        {
            case ChattingType.MultipleRandomUnit when free.Where(pet => pet != one && pet.currentSlot == null).ToList() is { Count: > 0 } others:
                await Meet(one, Rng.Game.Pick(others));
                break;
            case ChattingType.MultipleOneUnit:
                foreach (var key in ChattingService.GetDialog(ChattingType.MultipleOneUnit)) await Say(one, key);
                break;
            // Nobody waits for this line, but the shortest pause of 2.5 seconds outlasts its 2.4.
            // A pick of two speakers also ends here when no other free pet is off the stands.
            default:
                Say(one);
                break;
        }
    }

    /// <summary>The other comes over.</summary>
    async Task Meet(PetInFarm one, PetInFarm other)
    {
        var lines = ChattingService.GetDialog(ChattingType.MultipleRandomUnit);
        // at the edge there is room on one side only
        var (at, yard) = (one.Body.At.X, Ground?.Box);
        // In a yard from 0 to 1000, a pet at 100 gets the other on its right (100 - 190 < 0), one
        // at 900 on its left (900 + 190 > 1000). Between these the other keeps its side. Without a
        // yard both edge tests are false.
        var isLeft = !(at - apart < yard?.Left) && (at + apart > yard?.Right || other.Body.At.X < at);
        if (one.currentSlot == null)
        {
            // Four lines hold it for 1.6 + 4 * 2.4 = 11.2 seconds, so that it does not walk off
            // during the talk.
            one.Wait(meetTime + lines.Length * lineTime);
            other.Walk(one.Body.At + new Vector2(isLeft ? -apart : apart, 0), meetTime);
            one.Body.Left = isLeft;
            await Wait.Seconds(meetTime, Clock.Unscaled, WhileAlive);
        }
        // Asked after the wait, as the player may have lifted the other or set it on a stand
        // meanwhile.
        if (other.IsFree && other.currentSlot == null)
        {
            other.Wait(lines.Length * lineTime);
            other.Body.Left = !isLeft;
        }
        for (var i = 0; i < lines.Length; i++) await Say(i % 2 == 0 ? one : other, lines[i]);
        if (!Rng.Game.Chance(quarrelRate)) return;
        foreach (var pet in (PetInFarm[])[one, other]) if (pet.IsFree && pet.currentSlot == null) pet.Body.Play("attack");
    }

    /// <summary>One of its own lines.</summary>
    public void Say(PetInFarm pet)
    {
        if (ChattingService.GetChattingData(pet.petData.petId, ChattingType.Pet) is { } data) Say(pet, Rng.Game.Pick(data.contents)).Forget("What a pet says");
    }

    Task Say(PetInFarm pet, string key)
    {
        (speaker, until, line.text) = (pet, Time.UnscaledNow + lineTime, Texts.Get("chatting", key));
        width = Fonts.Measure(line.font, line.size, line.text) + 2 * edge;
        return Wait.Seconds(lineTime, Clock.Unscaled, WhileAlive);
    }

    public override void OnFrame()
    {
        var isShown = speaker != null && Time.UnscaledNow < until && Pets.Contains(speaker);
        opacity = Math.Clamp(opacity + (isShown ? Time.UnscaledDelta : -Time.UnscaledDelta) * 8, 0, 1);
        if (speaker == null) return;
        var (over, room) = (speaker.Body.Box, Parent!.Inside.Size);
        // The inner Max keeps the upper bound from falling below the lower, on which Math.Clamp
        // throws: a bubble 300 wide in a room of 200 would give 160 and 40.
        x = Math.Clamp(over.Centre.X, width / 2 + 10, Math.Max(width / 2 + 10, room.X - width / 2 - 10));
        y = over.Top - 16;
    }
}
