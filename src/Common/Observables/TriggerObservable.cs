using Brisko.ObservableFramework;

namespace Lexaloo.Common.Observables;

/// <summary>Announces changes of something that has no value of its own.</summary>
public sealed class TriggerObservable : INotifyOnChanged
{
    public event EventHandler<EventArgs?>? Changed;

    public void Trigger() => Changed?.Invoke(this, EventArgs.Empty);
}
