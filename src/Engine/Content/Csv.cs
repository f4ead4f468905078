using System.Text;

namespace Lanternhold.Engine;

/// <summary>Rows of cells with commas between them. A quoted cell may hold commas, line ends and doubled quotes.</summary>
public static class Csv
{
    public static List<List<string>> Parse(string text)
    {
        var rows = new List<List<string>>();
        var row = new List<string>();
        var cell = new StringBuilder();
        var quoted = false;
        for (var i = 0; i < text.Length; i++)
        {
            var c = text[i];
            if (quoted)
            {
                if (c != '"') cell.Append(c);
                else if (i + 1 < text.Length && text[i + 1] == '"') { cell.Append('"'); i++; }
                else quoted = false;
            }
            else if (c == '"') quoted = true;
            else if (c == ',') EndCell();
            else if (c == '\n') EndRow();
            else if (c != '\r') cell.Append(c);
        }
        EndRow();
        return rows;

        void EndCell() { row.Add(cell.ToString()); cell.Clear(); }
        void EndRow()
        {
            if (row.Count == 0 && cell.Length == 0) return;
            EndCell();
            rows.Add(row);
            row = [];
        }
    }
}
