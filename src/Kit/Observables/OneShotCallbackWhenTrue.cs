namespace Brisko.ObservableFramework;

/// <summary>Calls back once, the first time that a flag is true; at once if it already is.</summary>
public sealed class OneShotCallbackWhenTrue(IReadOnlyObservable<bool> condition, Action callback) : IDisposable
{
    private readonly OneShotCallbackWhenAssigned<bool> _whenTrue = new(condition, static value => value, callback);

    public void Dispose() => _whenTrue.Dispose();
}
