/*
 * Builds the workshop's lines for the feasts: two per event type, then fixed ones for Lucky Ball,
 * Pumpkin Night and Moon Feast. Workshop.All splices the table in, and Workshop.Do runs the chosen
 * line with the typed words. A line moves the clock, emits a reset event, opens a window, or
 * changes or clears a player record. Opens and the two Forgets build the lines that differ only in
 * window or records.
 */
using static Lanternhold.GameEvent;

namespace Lanternhold;

public static partial class Workshop
{
    /// <summary>
    /// Rebuilt on each read, as it is a property and not a field. Both leading groups run over
    /// EventType, so a new member gets its lines unasked.
    /// </summary>
    static Command[] FeastCommands =>
    [
        .. EnumService.Values<EventType>().Select(static feast => new Command(Feasts, $"It is time for {feast}", ["its day, from 1"], words =>
        {
            // A FormatException is the one kind that Workshop.Do turns into a notice. The target
            // is StartTime plus day minus a half: "3" gives 2.5 days, an empty word .5. MoveClock
            // gets the difference from now, which is negative for a day gone by.
            if (EventService.GetEvent(feast) is not { } run) throw new FormatException("The calendar is not known yet");
            // at noon
            MoveClock(run.StartTime + (long)((words[0] == "" ? .5 : Whole(words[0]) - .5) * TimeUtils.Day) - TimeService.GetCurrentTimeGmt0());
        })),
        .. EnumService.Values<EventType>().Select(static feast => new Command(Feasts, $"{feast} begins anew", () => EventManager.Emit(EventName.Feasts.Reset(feast)))),
        new(Feasts, "Lucky Ball: Show editor localize", ["on or off"], static words => LuckyBallLocalizeService.SetShowLocalizeAlternative(Yes(words[0]))),
        Opens("Lucky Ball: three alike", "screen_mini_game_pet_card"), Opens("Lucky Ball: the slot machine", "screen_slot_machine_event_pet"), Opens("Lucky Ball: an egg to knock at", "screen_break_egg_event_pet"),
        Forgets("Lucky Ball: nothing was drawn", DataPlayerType.PlayerGachaLuckyBall),
        Forgets("Lucky Ball: the fund is empty", DataPlayerType.PlayerLuckyBallGrowthFund, MoneyType.LuckyBallGrowthFundPoint),
        Forgets("Lucky Ball: no chips were bought", DataPlayerType.PlayerLuckyBallGachaChipPack, MoneyType.LuckyBallDailyGachaChip),
        Forgets("Lucky Ball: the wheel never turned", DataPlayerType.PlayerLuckySpinEventPet),
        Forgets("Lucky Ball: no chest of the wheel is open", DataPlayerType.PlayerLuckySpinChest),
        Forgets("Pumpkin Night: a new mine", DataPlayerType.PlayerHalloweenMining2),
        Forgets("Pumpkin Night: no gifts were taken", DataPlayerType.PlayerHalloweenLimitedPack, DataPlayerType.PlayerHalloweenCheckinDaily),
        new(Feasts, "Pumpkin Night: a floor of the mine", ["floor"], static words => HalloweenMiningService.GoTo(Math.Max(1, Whole(words[0])))),
        new(Feasts, "Pumpkin Night: pickaxes of some hours", ["hours"], static words => Player.Change<PlayerHalloweenMining2>().lastTimeClaimPickaxe -= (long)(Number(words[0]) * TimeUtils.Hour)),
        .. MineScene.Commands,
        Forgets("Moon Feast: never fished", DataPlayerType.PlayerGoFishing, DataPlayerType.PlayerFishCollection),
        new(Feasts, "Moon Feast: more fish landed", ["kilograms"], static words => Player.Change<PlayerGoFishing>().totalKgFish += Math.Max(0, Number(words[0]))),
    ];

    /// <summary>A small game without a ball that leads there. It pays all the same.</summary>
    static Command Opens(string title, string window) => new(Feasts, title, () => UILoader.ShowModal(window).Forget(title));

    /// <summary>As if that had never happened.</summary>
    static Command Forgets(string title, params DataPlayerType[] records) => new(Feasts, title, () => Array.ForEach(records, DataPlayer.ClearData));

    /// <summary>The same of something that has a balance among the player's money.</summary>
    static Command Forgets(string title, DataPlayerType record, MoneyType balance) => new(Feasts, title, () =>
    {
        // Chosen over the params version when the last argument is a MoneyType.
        DataPlayer.ClearData(record);
        // The balance is addressed by its MoneyType and not through the record, hence a step of
        // its own.
        MoneyService.SetOne(balance, 0);
    });
}
