namespace Lanternhold;

/// <summary>An item of a list on the screen: shows one record, and is given another when the list changes.</summary>
public abstract class AutoElementGenericView<T> : Component
{
    /// <summary>What it shows.</summary>
    public T property { get; private set; } = default!;

    public void SetData(T record)
    {
        property = record;
        OnSetData();
    }

    protected abstract void OnSetData();
}
