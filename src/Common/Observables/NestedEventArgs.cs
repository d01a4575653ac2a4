namespace Lexaloo.Common.Observables;

/// <summary>Tells what changed inside something larger.</summary>
public sealed class NestedEventArgs(object? sender, EventArgs? eventArgs) : EventArgs
{
    public object? Sender { get; } = sender;

    public EventArgs? EventArgs { get; } = eventArgs;
}
