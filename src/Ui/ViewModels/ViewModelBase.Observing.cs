using System.Collections.Concurrent;
using System.Reflection;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Asks again and again for values that change without anybody saying so, such as a countdown's text.</summary>
public abstract partial class ViewModelBase
{
    private static readonly ConcurrentDictionary<Type, ILookup<ObserveFrequency, PropertyInfo>> Marked = new();

    private ILookup<ObserveFrequency, ObservableProperty>? _observedProperties;
    private bool _isObservingProperties;

    // Whoever goes on from before a stop ends, though others observe again.
    private int _observingRound;

    public bool ObservingEnabled
    {
        get;
        set
        {
            field = value;
            if (value)
                TryStartObservers();
            else
                StopObservers();
        }
    } = true;

    /// <summary>Whether <see cref="ObserveAttribute"/> counts on the properties of this class.</summary>
    protected virtual bool SupportsObserveAttribute => false;

    /// <summary>Properties are marked, but nobody looks at them.</summary>
    internal bool ForgetsToObserve => !SupportsObserveAttribute && Marked.GetOrAdd(GetType(), FindMarked).Count > 0;

    private static float PeriodOf(ObserveFrequency frequency) =>
        frequency switch
        {
            ObserveFrequency.Frame => 0.1f,
            ObserveFrequency.Second => 0.99f,
            _ => 60,
        };

    private static ILookup<ObserveFrequency, PropertyInfo> FindMarked(Type type) =>
        type.GetProperties()
            .Where(property => property.IsDefined(typeof(ObserveAttribute)))
            .ToLookup(property => property.GetCustomAttribute<ObserveAttribute>()!.Frequency);

    private void FindObservedProperties()
    {
        if (_observedProperties is null && SupportsObserveAttribute)
            _observedProperties = Marked
                .GetOrAdd(GetType(), FindMarked)
                .SelectMany(marked => marked.Select(property => (marked.Key, new ObservableProperty(property))))
                .ToLookup(pair => pair.Key, pair => pair.Item2);
    }

    private void TryStartObservers()
    {
        if (_isObservingProperties || !ObservingEnabled || _observedProperties is not { Count: > 0 } observed)
            return;
        _isObservingProperties = true;
        _observingRound++;
        foreach (var properties in observed.OrderBy(properties => properties.Key))
            StartRoutine(Observe([.. properties], PeriodOf(properties.Key), _observingRound));
    }

    private void StopObservers() => _isObservingProperties = false;

    // One property a frame, so that many cost no more than one.
    private IEnumerator<object?> Observe(ObservableProperty[] properties, float period, int round)
    {
        while (_isObservingProperties && round == _observingRound)
        {
            var start = Clock.Now;
            foreach (var property in properties)
            {
                if (property.TakeChange(this))
                    NotifyPropertyChanged(property.Name);
                yield return Wait.Frame;
            }
            if (start + period - Clock.Now is > 0 and var rest)
                yield return Wait.Seconds((float)rest);
        }
    }
}
