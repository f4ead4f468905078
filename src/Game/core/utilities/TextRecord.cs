using System.Text;

namespace Lanternhold;

/// <summary>
/// The bytes of a cloud save: one text in a fixed frame of records. Anything else that claims to be one is refused unread.
/// </summary>
public static class TextRecord
{
    const int Most = 16 * 1024 * 1024;

    // the format's header with the number of the first record, then that record: a text
    static readonly byte[] head = [0, 1, 0, 0, 0, 255, 255, 255, 255, 1, 0, 0, 0, 0, 0, 0, 0, 6, 1, 0, 0, 0];
    const byte End = 11;

    public static byte[] Write(string text)
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes, Encoding.UTF8);
        writer.Write(head);
        writer.Write(text);
        writer.Write(End);
        return bytes.ToArray();
    }

    /// <exception cref="InvalidDataException">These bytes are no such text.</exception>
    public static string Read(byte[] bytes)
    {
        if (bytes.Length is <= 22 or > Most || !bytes.AsSpan().StartsWith(head) || bytes[^1] != End) throw new InvalidDataException("This is no saved text");
        try
        {
            using var reader = new BinaryReader(new MemoryStream(bytes, head.Length, bytes.Length - head.Length - 1), new UTF8Encoding(false, true));
            var text = reader.ReadString();
            if (reader.BaseStream.Position == reader.BaseStream.Length) return text;
        }
        catch (Exception cause) when (cause is IOException or FormatException or ArgumentException) { throw new InvalidDataException("The saved text is damaged", cause); }
        throw new InvalidDataException("Something follows the saved text");
    }
}
