namespace Lanternhold;

/// <summary>What this device is known by, for each backend that it has ever asked. Nobody else may read the file: who has it is the player.</summary>
sealed class AccountFile(string? folder)
{
    readonly string? file = folder == null ? null : Path.Combine(folder, "account.json");

    /// <summary>Never changed, only replaced: calls on other threads read it.</summary>
    volatile Dictionary<string, Account>? accounts;

    Dictionary<string, Account> All => accounts ??= ReadAll();

    /// <param name="address">Of a server; empty for the backend in the game itself.</param>
    public Account? this[string address]
    {
        get => All.GetValueOrDefault(address);
        set
        {
            var changed = new Dictionary<string, Account>(All);
            if (value == null) changed.Remove(address);
            else changed[address] = value;
            accounts = changed;
            if (file != null) WriteAll(file);
        }
    }

    Dictionary<string, Account> ReadAll()
    {
        try { return file != null && File.Exists(file) ? Json.Read<Dictionary<string, Account>>(File.ReadAllText(file)) ?? [] : []; }
        catch (System.Text.Json.JsonException cause)
        {
            Log.Error($"{file} is damaged and was kept as {file}.damaged: {cause.Message}");
            File.Move(file!, file + ".damaged", overwrite: true);
            return [];
        }
    }

    void WriteAll(string file)
    {
        var fresh = file + ".new";
        File.Delete(fresh);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var stream = new StreamWriter(fresh, options)) stream.Write(Json.Write(All));
        File.Move(fresh, file, overwrite: true);
    }
}
