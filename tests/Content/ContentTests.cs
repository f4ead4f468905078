namespace Lanternhold.Tests;

public class ContentTests
{
    [Fact]
    public void All_of_assets_fits()
    {
        var mistakes = Mistakes();
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    }

    internal static List<string> Mistakes()
    {
        Host.Start();
        // the game's classes make themselves known when its first code runs
        System.Runtime.CompilerServices.RuntimeHelpers.RunModuleConstructor(typeof(Launch).Module.ModuleHandle);
        // what the code itself finds wrong when it first looks, such as two classes with one key
        List<string> errors = [];
        void Note(LogLevel level, string text) { if (level == LogLevel.Error) errors.Add(text); }
        Log.Written += Note;
        try { return [.. ContentCheck.Run(), .. errors]; }
        finally { Log.Written -= Note; }
    }

    [Fact]
    public void Mistakes_in_all_kinds_of_files_are_found()
    {
        using var assets = new AssetsFolder(("Collection/a.json", "{\"a\":\n}"), ("Screen/b.xml", "<Image picture='unicorn'>\n<Text text='@common/no' /></Image>"),
            ("Localization/en/common.csv", "yes,Yes\nyes,Yep\nyes, well,Well\n"), ("Collection/gameplay/stamina_config.json", "{\"dataGroups\": 1}"),
            ("Screen/c.xml", "<Button sound='moo' textStyle='loud' tag='Cow'>\n<ButtonShowScreenHelper screenKey='screen_shpo' />\n<ButtonEmitEvent eventIdList='PickStar,Pick' /></Button>"),
            ("Screen/d.xml", "<Object>\n<Image /></Object>"), ("Screen/e.xml", "\n<ScreenShpo like='d' />"),
            ("GamePlay/Maps/stages/stage_1.json", "{\"dataGroups\": [{\"dataRounds\": [\n{\"enemies\": [{\"enemyId\": 1}]}]}]}"),
            ("GamePlay/Unit/unit_11099.xml", "<Enemy />"), ("Collection/gameplay/enemy/enemy_stat_config.json", "{\"dataGroups\": [\n{\"enemyId\": 100099, \"stats\": {}}]}"),
            ("Collection/gameplay/building/building_stat_config_world_1.json", "{\"dataGroups\": [{\"subContainers\": [\n{\"idBuilding\": 33099, \"configs\": [{\"level\": 0, \"straitInfo\": [{}]}]}]}]}"), ("Localization/de/common.csv", "well,Nun\n"));
        var found = ContentCheck.Run();
        foreach (var mistake in (string[])["Collection/a.json:2: ", "Screen/b.xml:1: picture: there is no Picture \"unicorn\"", "Screen/b.xml:2: there is no text \"@common/no\"",
            "common.csv: the key \"yes\" is there twice", "common.csv: \"yes\" has 2 texts", "stamina_config.json:1: dataGroups: ",
            "c.xml:1: sound: there is no Sound \"moo\"", "c.xml:1: textStyle: there is no TextStyle \"loud\"", "c.xml:1: tag: \"Cow\" is none of",
            "c.xml:2: screenKey: there is no Window \"screen_shpo\"", "c.xml:3: eventIdList: there is no EventName \"Pick\"", "e.xml:2: there is no component ScreenShpo",
            "stage_1.json:2: dataGroups[0].dataRounds[0].enemies[0].enemyId: there is no Unit \"1\"",
            "unit_11099.xml: enemy 11099: enemy_stat_config has no numbers", "enemy_stat_config.json:2: enemy 100099: there is no text \"@unit/unit_100099_trick_des\"",
            "building_stat_config_world_1.json:2: building 33099, level 0: it has no rig"])
            Assert.Single(found, line => line.StartsWith("assets/") && line.Contains(mistake));
        Assert.Equal([("de", "common", "yes")], ContentCheck.Untranslated().Where(text => text.Key == "yes"));
    }

    [Fact]
    public void One_mistake_does_not_keep_anybody_from_playing()
    {
        using var content = new DamagedContent();
        string?[] lost =
        [
            content.Try("Prefabs/purse.xml", "is like itself", text => text.Replace("like=\"", "like=\"purse\" was=\"")),
            content.Try("Prefabs/navigation.xml", "is not closed", text => text.Replace("</Row>", "")),
            content.Try("GamePlay/Unit/unit_41001.xml", "ends early", text => text[..text.LastIndexOf("</")]),
            content.Try("GamePlay/Unit/enemy.xml", "is like itself", text => text.Replace("<Enemy ", "<Enemy like=\"enemy\" ")),
            content.Try("GamePlay/Building/gains.xml", "is empty", _ => ""),
            content.Try("Screen/styles.xml", "is empty", _ => ""),
            content.Try("GamePlay/Maps/layouts/one_road.json", "does not say where the castle is", text => text.Replace("\"pos\": [0, 0]", "\"pos\": null")),
            content.Try("Collection/quest/achievement_config.json", "has a gap", text => text.Replace("{\"group\": 1, \"order\": 2,", "null, {\"group\": 1, \"order\": 2,")),
            content.Try("Collection/gameplay/enemy/enemy_stat_config.json", "has a word for a number", text => text.Replace("\"Health\": 67", "\"Health\": \"much\"")),
            content.Try("Graphics/rigs/humanoid.json", "has an empty key", text => text.Replace("[[0], [0.5, 5], [1]]", "[[], [0.5, 5], [1]]")),
            content.Try("Graphics/palette.json", "has a number for a colour", text => text.Replace("\"#FFE0BD\"", "7")),
            .. Enumerable.Range(1, 4).Select(content.Try),
        ];
        Assert.Empty(lost.OfType<string>());
    }

    [Theory]
    [InlineData("Graphics/IconEnemy/unit_11001", "unit-11001 1")]
    [InlineData("Graphics/IconBuilding/unit_34001_2", "building-34001 3")]
    [InlineData("Graphics/IconBuilding/unit_34001_2_16", "building-34001-16 3")]
    [InlineData("Graphics/IconCurrency/currency_icon_0", "gold")]
    [InlineData("graphics/iconcards/50002", "heal")]
    public void Pictures_are_made_from_drawings_and_rigs(string path, string name)
    {
        Assert.Equal(name, Assets.Load<Picture>(path)?.Name);
        Assert.Same(Assets.Load<Picture>(path), Pictures.Get(path));
    }
}
