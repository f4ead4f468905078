using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Lanternhold.Desktop;

/// <summary>Painted drawings in the cache folder, named by what they show: a changed drawing has another name.</summary>
sealed class PaintCache(string folder)
{
    /// <summary>Raise it when the same drawing is painted in another way than before.</summary>
    const string Version = "3";
    const long MostBytes = 200 << 20;

    /// <summary>So much of the disk is left to others: a cache must not take the last of it, which the saved games need.</summary>
    const long LeastFree = 100 << 20;

    bool broken;

    public string? KeyOf(Painting painting)
    {
        if (broken || painting.Drawing.Source is not { } source) return null;
        var text = FormattableString.Invariant($"{Version} {painting.Scale:R} {painting.Box}\n{source}");
        return Path.Combine(folder, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)).AsSpan(0, 16)));
    }

    public bool Read(string path, Painting painting)
    {
        if (!File.Exists(path)) return false;
        try
        {
            using var file = new DeflateStream(File.OpenRead(path), CompressionMode.Decompress);
            foreach (var cell in painting.Cells)
            {
                var pixels = new byte[cell.FullWidth * cell.FullHeight * 4];
                file.ReadExactly(pixels);
                cell.Pixels = pixels;
            }
            return true;
        }
        // A file that was cut off is painted anew.
        catch (Exception cause) when (cause is IOException or InvalidDataException or UnauthorizedAccessException) { return false; }
    }

    public void Write(string path, Painting painting)
    {
        var unfinished = $"{path}.{Environment.ProcessId}.{Environment.CurrentManagedThreadId}";
        try
        {
            Directory.CreateDirectory(folder);
            if (new DriveInfo(folder).AvailableFreeSpace < LeastFree) throw new IOException("the disk is nearly full");
            using (var file = new DeflateStream(File.Create(unfinished), CompressionLevel.Fastest))
                foreach (var cell in painting.Cells) file.Write(cell.Pixels);
            File.Move(unfinished, path, overwrite: true);
        }
        // of a folder in the network the free space cannot be asked
        catch (Exception cause) when (cause is IOException or UnauthorizedAccessException or ArgumentException)
        {
            if (!Interlocked.Exchange(ref broken, true)) Log.Warn($"Pictures are painted anew at each start, since {folder} can't be written: {cause.Message}");
        }
    }

    /// <summary>Forgets the oldest paintings when there are too many, such as those of old window sizes.</summary>
    public void Tidy()
    {
        try
        {
            if (!Directory.Exists(folder)) return;
            var left = MostBytes;
            foreach (var file in new DirectoryInfo(folder).GetFiles().OrderByDescending(f => f.LastWriteTimeUtc))
                if ((left -= file.Length) < 0) file.Delete();
        }
        catch (Exception cause) when (cause is IOException or UnauthorizedAccessException) { Log.Warn($"{folder} could not be tidied: {cause.Message}"); }
    }
}
