namespace Lanternhold;

/// <summary>
/// One part of what the player owns and has done, with a record that is saved as text under the module's own key.
/// A feature derives its module from <see cref="DataPlayerBaseGeneric{T}"/>, sets <c>type</c> in the constructor, and gets
/// the one object of it from <see cref="DataPlayer.GetModule{T}"/>.
/// </summary>
public abstract class DataPlayerBase : DataWithOption<DataPlayerType>
{
    internal bool IsChanged;

    /// <summary>The name of the key, or its digits for a key without a name.</summary>
    public string Key => type.ToString();

    public abstract void Load();

    /// <summary>Call after each change. The text is written once, at the end of the step.</summary>
    public void Save() => DataPlayer.SaveLater(this);

    public abstract string GetDataJson();

    /// <summary>Takes over a text that came from another device. A text that does not fit fails here and changes nothing.</summary>
    public abstract void SynchronizeData(string data);

    internal abstract void Check(string data);

    /// <summary>Subscribes to the events that the module reacts to.</summary>
    public virtual void StartListening() { }

    /// <summary>Ends what <see cref="StartListening"/> began; may come without it.</summary>
    public virtual void StopListening() { }
}

public abstract class DataPlayerBaseGeneric<T> : DataPlayerBase where T : class, new()
{
    /// <summary>The record. Loading replaces it: keep the module, never the record.</summary>
    public T dataBase = new();

    public override void Load()
    {
        var saved = Json.Read<T>(Preferences.GetText(Key));
        dataBase = saved ?? new T();
        if (saved == null)
        {
            InitData();
            Save();
        }
        AfterLoad();
    }

    public override string GetDataJson() => Json.Write(dataBase);

    public override void SynchronizeData(string data)
    {
        dataBase = Json.Read<T>(data) ?? new T();
        Save();
        AfterSynchroData();
    }

    internal override void Check(string data) => Json.Read<T>(data);

    /// <summary>Fills the record of a new player.</summary>
    protected virtual void InitData() { }

    /// <summary>Mends a record that an older version wrote, and prepares what is computed from it.</summary>
    protected virtual void Validate() { }

    protected virtual void AfterLoad() => Validate();
    protected virtual void AfterSynchroData() => Validate();
}
