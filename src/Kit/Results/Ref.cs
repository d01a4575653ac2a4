namespace Brisko.Core.Util;

/// <summary>A box that a stepwise routine fills for its caller, and that knows whether it was filled.</summary>
public sealed class Ref<T>
{
    private T? _value;

    public bool IsSet { get; private set; }

    public T? Value
    {
        get => _value;
        set
        {
            _value = value;
            IsSet = true;
        }
    }
}
