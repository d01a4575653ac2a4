using System.Reflection;

namespace Lexaloo.Ui;

/// <summary>A property that is asked from time to time, and what it gave when it changed last.</summary>
internal sealed class ObservableProperty(PropertyInfo property)
{
    private readonly bool _isAlwaysNew = property.GetCustomAttribute<ObserveAttribute>()!.IsAlwaysNew;
    private readonly PropertyGetter _getter = PropertyGetter.Of(property);
    private object? _lastValue;

    public string Name => property.Name;

    public bool TakeChange(ViewModelBase owner)
    {
        var value = ViewModelCacheManager.Unwrap(_getter.Read(owner));
        if (!_isAlwaysNew && IsSame(_lastValue, value))
            return false;
        // What changes inside an array later must show.
        _lastValue = value is Array array ? array.Clone() : value;
        return true;
    }

    private static bool IsSame(object? last, object? now) =>
        last is Array a && now is Array b ? a.Cast<object?>().SequenceEqual(b.Cast<object?>()) : Equals(last, now);
}
