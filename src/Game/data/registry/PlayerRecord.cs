using System.Reflection;

namespace Lanternhold;

/// <summary>Names the key under which a record is kept in the save. A key is never given twice, nor to something else later.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class KeptAttribute(DataPlayerType key) : Attribute
{
    public DataPlayerType Key => key;
}

/// <summary>
/// A part of what the player owns and has done. Its public fields are what is kept; the constructor's values are those of a new player.
/// There is one object of each class for the whole run, from <see cref="Player"/>. Each hook may be left out.
/// </summary>
[StoresFields]
public abstract class PlayerRecord
{
    /// <summary>How much what has changed wants to be written.</summary>
    internal enum Wish { None, WithOthers, Now }

    internal Wish wish;

    /// <summary>As it was last read or written.</summary>
    internal string text = "";

    public DataPlayerType Type { get; internal set; }
    public string Key { get; internal set; } = "";

    /// <summary>
    /// Gets ready to read all of them; the window does so while it opens, on another thread. Most of the time goes into compiling what each kind of value
    /// takes, so what is saved is read and written here once for practice. Damage ends that: who reads in earnest mends it and says so.
    /// </summary>
    public static void Prepare()
    {
        var (saved, classes) = (Preferences.Peek(), Family.ClassesOf(typeof(PlayerRecord)));
        Json.Prepare(classes);
        foreach (var type in classes)
            if (saved.GetValueOrDefault($"{type.GetCustomAttribute<KeptAttribute>()?.Key}") is string text && Json.Read(text, type) is { } record) Json.Write(Json.Mend(record));
    }

    // ---- hooks

    /// <summary>Brings the text of an earlier version into today's form, where members have become something else. It is called on any text.</summary>
    protected internal virtual string OfOlder(string text) => text;

    /// <summary>Fills the record of a new player, where the constructor's values are not enough.</summary>
    public virtual void OnNew() { }

    /// <summary>After it was read, at the start or from another device: mends what does not fit together, prepares what is computed.</summary>
    public virtual void OnLoad() { }

    /// <summary>Once a run, when all records are there: hears events, and tells others what it keeps (<see cref="RewardsService.SetOwner"/>).</summary>
    public virtual void OnBegin() { }

    /// <summary>A day has begun, also one on which the game was closed. It is saved by itself.</summary>
    public virtual void OnNewDay() { }

    /// <inheritdoc cref="OnNewDay"/>
    public virtual void OnNewWeek() { }

    /// <inheritdoc cref="OnNewDay"/>
    public virtual void OnNewMonth() { }

    // ---- saving

    /// <summary>For methods that change their own record; others go through <see cref="Player.Change{T}"/>.</summary>
    protected internal void Save() => Player.Save(this, Wish.Now);

    /// <summary>For what changes all the time: it is written together with the next change of anything, and when the game is left.</summary>
    protected void SaveWithOthers() => Player.Save(this, Wish.WithOthers);

    internal PlayerRecord Copy() => (PlayerRecord)MemberwiseClone();

    /// <summary>Takes over what another one of its class keeps.</summary>
    protected internal void Take(PlayerRecord other)
    {
        foreach (var field in GetType().GetFields(BindingFlags.Public | BindingFlags.Instance)) field.SetValue(this, field.GetValue(other));
    }
}
