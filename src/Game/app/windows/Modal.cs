namespace Lanternhold;

/// <summary>A window that fills the screen; what is behind it waits.</summary>
public abstract class Modal : Group
{
    [Field] public Button? btnBack;

    protected Modal() => stretch = 0;

    public override void OnCreate()
    {
        base.OnCreate();
        if (btnBack != null) btnBack.Clicked += () => OnPressPop().Forget();
    }

    internal virtual void SetProperty(object? property) { }

    /// <summary>Closes the window, by its own button or by the back key.</summary>
    public virtual Task OnPressPop() => UILoader.PopModal(Object.Name);
}

/// <summary>A window that is opened with something to show.</summary>
public abstract class ModalGeneric<T> : Modal where T : class
{
    public T Property { get; private set; } = null!;

    internal override void SetProperty(object? property)
    {
        Property = property as T ?? throw new ArgumentException($"{GetType().Name} shows a {typeof(T).Name}, not {property ?? "nothing"}");
        OnPropertySet();
    }

    protected abstract void OnPropertySet();
}
