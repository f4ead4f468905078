/*
 * Pins down the exact text that Json writes for an object and what it makes of older, partial or
 * empty text. Each test writes a Record and compares the whole string, so key order, number format
 * and defaults are checked together.
 */
namespace Lanternhold.Tests;

public class JsonTests
{
    /// <summary>
    /// 5 has no name here, so a key of that value is written as "5"; read the other way, the key
    /// "7" turns into Gold.
    /// </summary>
    enum Kind { None, Gem = 1, Gold = 7 }

    class Base { [Key("0")] public int id = 3; }

    class Record : Base
    {
        [Key("1")] public float part = 1;
        [Key("2")] public Kind kind = Kind.Gold;
        [Key("3")] public Dictionary<Kind, bool> seen = [];
        [Key("4")] public Dictionary<int, List<int>> levels = [];
        [Key("5")] public string? note;
        [Key("6")] public List<int> sets = [1];
        [Key("7")] public long time = 5_000_000_000;
        [NotStored] public int cache = 9;
        public double Half => part / 2;
        public List<int> Filled { get; } = [];
    }

    [Fact]
    public void Writes_the_form_that_saves_are_kept_in()
    {
        var record = new Record { seen = { [Kind.Gem] = true, [(Kind)5] = false }, levels = { [2] = [4] }, note = "Größe \"<b>\"", Filled = { 8 } };
        const string text = """{"0":3,"1":1.0,"2":7,"3":{"Gem":true,"5":false},"4":{"2":[4]},"5":"Größe \"<b>\"","6":[1],"7":5000000000,"Half":0.5,"Filled":[8]}""";
        Assert.Equal(text, Json.Write(record));
        // Only the text of the clone is compared, so a field that is not stored, such as cache,
        // could differ unnoticed.
        Assert.Equal(text, Json.Write(Json.Clone(record)));
    }

    /// <summary>
    /// In the second case "Gem" is read by name and written as 1, the unknown key "gone" is
    /// skipped, and [1,2] replaces the default list [1] instead of being added to it.
    /// </summary>
    [Theory]
    [InlineData("{}", """{"0":3,"1":1.0,"2":7,"3":{},"4":{},"5":null,"6":[1],"7":5000000000,"Half":0.5,"Filled":[]}""")]
    [InlineData("""{"2":"Gem","gone":{"a":[1]},"6":[1,2],"3":{"7":true},"1":2}""", """{"0":3,"1":2.0,"2":1,"3":{"Gold":true},"4":{},"5":null,"6":[1,2],"7":5000000000,"Half":1.0,"Filled":[]}""")]
    [InlineData(" ", "null")]
    [InlineData("null", "null")]
    public void Reads_saves_of_other_versions(string stored, string read) => Assert.Equal(read, Json.Write(Json.Read<Record>(stored)));

    [Theory]
    [InlineData("[1, 2.5]")]
    [InlineData("{\"x\":1,\"y\":2.5}")]
    public void Points_are_read_in_both_forms(string text)
    {
        Assert.Equal(new Vector2(1, 2.5f), Json.Read<Vector2>(text));
        Assert.Equal("{\"x\":1.0,\"y\":2.5}", Json.Write(new Vector2(1, 2.5f)));
    }

    [Theory]
    [InlineData(1f, "1.0")]
    [InlineData(0.1f, "0.1")]
    [InlineData(1e20f, "1E+20")]
    [InlineData(float.NaN, "\"NaN\"")]
    public void Floats_show_that_they_are_no_whole_numbers(float value, string text)
    {
        Assert.Equal(text, Json.Write(value));
        Assert.Equal(value, Json.Read<float>(text));
    }
}
