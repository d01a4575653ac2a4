using Brisko.ObservableFramework;

namespace Lexaloo.Ui;

/// <summary>The time in which something is under way.</summary>
public readonly struct UnderWayScope(Observable<bool> isUnderWay, Action? then) : IDisposable
{
    public void Dispose()
    {
        isUnderWay.Value = false;
        then?.Invoke();
    }
}
