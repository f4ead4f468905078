/*
 * Checks the drawings and rigs of the game and how faults in them are reported. One test runs
 * GraphicsCheck over the real assets; another gives it a folder with a palette, one drawing and
 * one faulty rig and looks for the fault in its list.
 */
namespace Lanternhold.Tests;

public class GraphicsTests
{
    /// <summary>
    /// The unknown part is left out of the name, and the very same rig comes back as for the known
    /// parts alone.
    /// </summary>
    [Fact]
    public void Who_wears_something_unknown_is_still_seen() =>
        Assert.Same(Rigs.Get("unit-41001+weapon-1001"), Rigs.Get("unit-41001+mount-nobody-has+weapon-1001"));

    [Fact]
    public void All_drawings_rigs_effects_and_maps_fit_together()
    {
        var faults = string.Join("\n", GraphicsCheck.All());
        // All faults are joined into one text, so a failure lists each of them at once.
        Assert.True(faults == "", faults);
    }

    const string Palette = """{"tokens": {"main": ["#6FB4FF", "#3E82EA", "#2A55B4"]}, "ramps": {"red": ["#FF8A6B", "#E54B44", "#A32C48"]}}""";
    const string Drawing = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="-8 -8 16 16"><rect width="8" height="8" fill="#3E82EA"/></svg>""";

    /// <summary>
    /// Each rig has one fault, and the second text is a word that the report has to contain. In the
    /// last a brace is missing, so only the name of the file can be expected.
    /// </summary>
    [Theory]
    [InlineData("""{"slots": {"body": "tunik"}}""", "tunik")]
    [InlineData("""{"slots": {"body": {"part": "tunic", "parent": "hip"}}}""", "hip")]
    [InlineData("""{"slots": {"body": {"part": "tunic", "parent": "body"}}}""", "hangs on itself")]
    [InlineData("""{"slots": {"body": {"part": "tunic", "palette": {"main": "rot"}}}}""", "rot")]
    [InlineData("""{"slots": {"body": {"part": "tunic", "colour": "red"}}}""", "colour")]
    [InlineData("""{"slots": {"body": "tunic"}, "clips": {"idle": {"tracks": {"hat": [[0], [1]]}}}}""", "hat")]
    [InlineData("""{"slots": {"body": "tunic"}, "clips": {"attack": {"time": 1}}}""", "DoAttack")]
    [InlineData("""{"slots": {"body": "tunic"}, "clips": {"attack": {"then": "rest"}}}""", "rest")]
    [InlineData("""{"extends": "unit-1", "slots": {"body": "tunic"}}""", "extends itself")]
    [InlineData("""{"slots": {"body": "tunic"}""", "unit-1.json")]
    public void A_fault_in_a_rig_is_named_with_its_file(string rig, string reason)
    {
        using var assets = new AssetsFolder(("Graphics/palette.json", Palette), ("Graphics/parts/tunic.svg", Drawing), ("Graphics/rigs/unit-1.json", rig));
        // The small folder may give rise to other reports too, so it is enough that one names both
        // file and reason.
        Assert.Contains(GraphicsCheck.All(), problem => problem.Contains("unit-1.json") && problem.Contains(reason));
    }
}
