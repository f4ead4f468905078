/*
 * Ties the game to the engine as its assembly comes into use. Register gives templates the
 * assembly and the tables of layers and tags, gives Names a check per type that tells whether a
 * name exists, and fills the hooks through which notices, the back key and features reach game
 * code.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Lanternhold;

/// <summary>Makes the game's components and layers known to templates, whoever runs the game: the window, a test or the benchmark.</summary>
static class Classes
{
#pragma warning disable CA2255 // meant for applications, and this is one: the window only shows it
    /// <summary>
    /// The runtime calls this once, before other code of the assembly runs, so no host has to.
    /// </summary>
    [ModuleInitializer]
    internal static void Register()
    {
        Template.Register(typeof(Classes).Assembly);
        Template.LayerNames = typeof(EnumBase.GameLayers);
        Template.TagNames = typeof(UnitTag);
        Names.Register(typeof(Window), UILoader.CanOpen);
        // Compares with the values of the fields, not their names, and goes down into nested
        // tables such as EventName.Ui.
        Names.Register(typeof(EventName), name => Events(typeof(EventName)).Contains(name));
        Names.Register(typeof(UnitTag), name => Enum.TryParse<UnitTag>(name, out _));
        Names.Register(typeof(HillThing), look => Rigs.Exists(look) || Pictures.Files.ContainsKey(look));
        Names.Register(typeof(StageLayout), name => Assets.File(StageLayout.Folder + name, ".json") != null);
        Names.Register(typeof(Unit), id => Texts.Find("unit", "unit_" + id) != null || Texts.Find("building", "building_name_" + id) != null,
            "its name is the text \"unit_{0}\" in unit.csv, or \"building_name_{0}\" in building.csv");
        Notice.Tell = UILoader.ShowNotification;
        Notice.Lack = MoneySources.Tell;
        Notice.Open = static (window, property) => UILoader.ShowModal(window, property).Forget();
        (BackKeyManager.Pause, BackKeyManager.IsBattleKept) = (BattlePause.Open, () => ResumeCampaignService.IsThis);
        // Asked afresh at each call. It is false only while a campaign can be resumed, none of its
        // nights is paid and no battle result shows.
        FeatureService.IsPlayed = () => ModeService.IsShowBattleResult || !ResumeCampaignService.HaveResumeData(ModeType.Campaign) || ResumeCampaignService.PaidNights > 0;
    }

    /// <summary>The events in a table of names and in those inside it.</summary>
    static IEnumerable<string?> Events(Type table) =>
        table.GetFields(BindingFlags.Static | BindingFlags.Public).Select(name => name.GetValue(null)?.ToString()).Concat(table.GetNestedTypes().SelectMany(Events));
}
