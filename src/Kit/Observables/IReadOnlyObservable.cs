namespace Brisko.ObservableFramework;

/// <summary>A value that can be read and watched, but not written.</summary>
public interface IReadOnlyObservable<T> : INotifyOnChanged
{
    T Value { get; }

    event EventHandler<Observable<T>.ModifiedEventArgs>? ChangedValue;
}
