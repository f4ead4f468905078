/*
 * Base for records kept as one list, whose access subclasses can override.
 */
namespace Lanternhold;

public abstract class DataBase;

/// <summary>A record that is a list.</summary>
public class DataSave<T> : DataBase
{
    [Key("0")] public List<T> dataList = [];

    /// <summary>
    /// Gives the default, whatever the list holds, until overridden.
    /// </summary>
    public virtual T? GetElement(T element) => default;
    public virtual void AddData(T element) => dataList.Add(element);
    public virtual void RemoveData(T element) => dataList.Remove(element);
}
