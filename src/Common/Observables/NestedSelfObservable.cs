using Brisko.ObservableFramework;

namespace Lexaloo.Common.Observables;

/// <summary>A model that announces every change of its members as its own, so that models may hold each other.</summary>
public abstract class NestedSelfObservable : SelfObservable, INotifyOnChanged
{
    public event EventHandler<EventArgs?>? Changed;

    protected override void OnMemberChanged(object? member, EventArgs? e) =>
        Changed?.Invoke(this, new NestedEventArgs(member, e));
}
