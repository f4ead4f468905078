namespace Lanternhold.Tests;

public class CsvTests
{
    [Theory]
    [InlineData("a,b\nc,d", "a|b/c|d")]
    [InlineData("a,\"one, two\"\r\n\r\nb,\"say \"\"hi\"\"\"\n", "a|one, two/b|say \"hi\"")]
    [InlineData("a,\"two\nlines\",\n", "a|two\nlines|")]
    public void Reads_rows_of_cells(string text, string rows)
        => Assert.Equal(rows, string.Join('/', Csv.Parse(text).Select(row => string.Join('|', row))));
}
