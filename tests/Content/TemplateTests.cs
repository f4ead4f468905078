/*
 * Checks how XML templates become objects with components, and what is reported where they do not
 * fit. The nested components declare fields with [Field] and are registered once for the class;
 * AssetsFolder supplies the files of each test. A template is loaded or made from text, and Create
 * then builds a new set of objects from it. Mistakes within a readable file are listed in
 * template.Mistakes, while the tests of damaged and empty files look at assets.Errors.
 */
namespace Lanternhold.Tests;

public class TemplateTests
{
    public enum Mood { Calm, Angry }

    public class Lamp : Component
    {
        [Field] public float power = 1;
        [Field] public Mood mood;
        [Field] public Wick? wick;
        [Field] public List<Image> stars = [];
        [Field] public int[] waves = [];
        [Field] public Template? spark;
        [Field(Required = true)] public SceneObject? glass;
        public string Seen = "";
        /// <summary>
        /// Keeps what the fields held at this moment, so a test can tell that values, references
        /// and lists were filled before OnCreate ran.
        /// </summary>
        public override void OnCreate() => Seen = $"{power} {wick?.length} {stars.Count}";
    }

    /// <summary>
    /// The attribute alone makes a field settable from XML: this one is private and stands beside
    /// those inherited from Lamp.
    /// </summary>
    public class BigLamp : Lamp { [Field] string note = ""; public string Note => note; }

    public class Wick : Component { [Field] public float length { get; set; } }

    public class OilWick : Wick;
    public class GasWick : Wick;

    /// <summary>
    /// Taken while the instance is constructed, so one that was made ahead and kept in stock would
    /// show an earlier frame.
    /// </summary>
    public class Candle : Component { public readonly long Lit = Time.Frame; }

    /// <summary>
    /// Runs before the first test of the class, so element names such as Lamp are known when a
    /// template is read.
    /// </summary>
    static TemplateTests() => Template.Register(typeof(TemplateTests).Assembly);

    /// <summary>
    /// The fields wick and glass are not named as attributes; they are filled by the elements whose
    /// ids equal their names. Wick becomes a component on the lamp's own object, whereas Object and
    /// Image become children. The list of stars reaches "left" although it lies one level deeper.
    /// </summary>
    const string lamp = """
        <Lamp power="2.5" mood="angry" waves="1, 2" spark="GamePlay/spark" stars="left,right" layer="9" x="3">
          <Wick id="wick" length="4" />
          <Object id="glass" scale="2" y="1"><Image id="left" /></Object>
          <Image id="right" active="false" />
        </Lamp>
        """;

    [Fact]
    public void Clones_objects_components_and_fields()
    {
        using var assets = new AssetsFolder(("GamePlay/lamp.xml", lamp), ("GamePlay/spark.xml", "<Object />"));
        // The path differs from the file's name in its capitals and still finds it.
        var template = Assets.Load<Template>("gameplay/Lamp")!;
        var made = template.Create<Lamp>();

        Assert.Empty(assets.Errors);
        Assert.Equal("2.5 4 2", made.Seen);
        // The object takes its name from the file, and the y that is left out is 0.
        Assert.Equal((Mood.Angry, "lamp", 9, new Vector2(3, 0)), (made.mood, made.Object.Name, made.Object.Layer, made.Object.Position));
        Assert.Same(made.Object, made.wick!.Object);
        Assert.Equal(new Vector2(2), made.glass!.LocalScale);
        Assert.Equal([true, false], made.stars.Select(star => star.Object.ActiveInHierarchy));
        Assert.Same(Assets.Load<Template>("GamePlay/spark"), made.spark);

        var other = template.Create<Lamp>(made.Object, active: false);
        // Made inactive, the lamp has not had its OnCreate yet, so Seen is still empty.
        Assert.Equal("", other.Seen);
        // Lists and child objects are made anew for each lamp; only the template in spark is
        // shared with the assets.
        Assert.NotSame(made.stars, other.stars);
        Assert.NotSame(made.glass, other.glass);
    }

    [Fact]
    public void However_many_there_were_each_begins_when_it_is_made()
    {
        Host.Start();
        var template = Template.FromText("candle", "<Candle />");
        // Each round makes a candle and then steps, so all 50 have to be constructed in different
        // frames.
        for (var i = 0; i < 50; i++, Host.Step()) Assert.Equal(Time.Frame, template.Create<Candle>().Lit);
    }

    [Fact]
    public void Like_changes_and_extends_what_it_inherits()
    {
        // A bare name in "like" is looked for in the folder of the file itself, so the shelf in
        // Screen has to write GamePlay/lamp.
        using var assets = new AssetsFolder(("GamePlay/lamp.xml", lamp), ("GamePlay/spark.xml", "<Object />"),
            ("GamePlay/big.xml", """<BigLamp like="lamp" power="9" note="big"><Wick id="wick" length="7" /><Object id="foot" /></BigLamp>"""),
            ("GamePlay/oil.xml", """<Lamp like="lamp"><OilWick id="wick" /></Lamp>"""), ("GamePlay/gas.xml", """<Lamp like="oil"><GasWick id="wick" /></Lamp>"""),
            ("Screen/shelf.xml", """<Wick like="GamePlay/lamp" length="1" />"""));

        var big = Assets.Load<Template>("GamePlay/big")!.Create<BigLamp>();
        // Power and the length of the wick are replaced, while the two stars come from the lamp.
        Assert.Equal("9 7 2", big.Seen);
        Assert.Equal("big", big.Note);
        // Inherited children keep their places and new ones follow.
        Assert.Equal(["glass", "right", "foot"], big.Object.Children.Select(child => child.Name));
        // BigLamp takes the place of Lamp, and the wick with the same id is changed, not added, so
        // two components remain.
        Assert.Equal(2, big.Object.Components.Count);

        // who is called by an inherited id takes its place, whatever kind he is
        var gas = Assets.Load<Template>("GamePlay/gas")!.Create<Lamp>();
        // The length 4 comes from the lamp through two changes of the wick's kind.
        Assert.Equal((typeof(GasWick), 4, 2), (gas.wick!.GetType(), gas.wick.length, gas.Object.Components.Count));

        // another kind of component without one joins the inherited
        var shelf = Assets.Load<Template>("Screen/shelf")!.Create();
        // The shelf's own Wick has no id, so it is not matched with the inherited one, and both
        // stay.
        Assert.Equal(["Lamp", "Wick", "Wick"], shelf.Components.Select(c => c.GetType().Name));
        Assert.Empty(assets.Errors);
    }

    [Theory]
    [InlineData("<Lamp>\n<Object id='glass' />\n<Lantern /></Lamp>", "3: there is no component Lantern")]
    [InlineData("<Lamp\n power='much'><Object id='glass' /></Lamp>", "2: power: \"much\" is no number")]
    [InlineData("<Lamp glow='1'><Object id='glass' /></Lamp>", "1: Lamp has no field \"glow\"")]
    [InlineData("<Lamp mood='sad'><Object id='glass' /></Lamp>", "1: mood: \"sad\" is none of Calm, Angry")]
    [InlineData("<Lamp />", "1: Lamp needs its field \"glass\"")]
    [InlineData("<Lamp stars='one'><Object id='glass' /></Lamp>", "1: stars: nothing here has the id \"one\"")]
    [InlineData("<Lamp spark='GamePlay/gone'><Object id='glass' /></Lamp>", "1: spark: there is no Template \"GamePlay/gone\"")]
    [InlineData("<Lamp><Object id='glass' /><Object id='wick' /></Lamp>", "1: Lamp.wick is a Wick, not a Object")]
    public void Says_what_does_not_fit_and_makes_the_rest(string text, string mistake)
    {
        using var assets = new AssetsFolder(("GamePlay/bad.xml", text));
        var template = Assets.Load<Template>("GamePlay/bad")!;
        Assert.Equal(["assets/GamePlay/bad.xml:" + mistake], template.Mistakes);
        // A mistake costs only what it concerns; even without its required glass the lamp is made.
        Assert.NotNull(template.Create().Get<Lamp>());
    }

    [Theory]
    [InlineData("<Lamp power='3'>\n<Object id='glass' /><Wick></Lamp>", "2: The 'Wick' start tag")]
    [InlineData("<Lamp power='3' like='gone'><Object id='glass' /></Lamp>", "1: like=\"gone\": there is no template \"GamePlay/gone\"")]
    [InlineData("<Lamp power='3' like='bad'><Object id='glass' /></Lamp>", "1: is like itself")]
    public void Damaged_files_give_what_is_left_of_them(string text, string mistake)
    {
        using var assets = new AssetsFolder(("GamePlay/bad.xml", text));
        // Whether a tag is left open, the inherited template is missing or a template inherits
        // from itself, the power read from the file is kept.
        Assert.Equal(3, Assets.Load<Template>("GamePlay/bad")!.Create<Lamp>().power);
        Assert.StartsWith("assets/GamePlay/bad.xml:" + mistake, Assert.Single(assets.Errors));
    }

    [Fact]
    public void An_empty_file_is_missing()
    {
        using var assets = new AssetsFolder(("GamePlay/bad.xml", ""));
        Assert.Null(Assets.Load<Template>("GamePlay/bad"));
        // The second request gives null again but adds no second error.
        Assert.Null(Assets.Load<Template>("GamePlay/bad"));
        Assert.Single(assets.Errors);
    }
}
