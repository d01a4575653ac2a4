namespace Brisko.ObservableFramework;

/// <summary>Anything that announces that something about it changed.</summary>
/// <remarks>
/// Handlers run on the thread that makes the change, before the change returns; what they throw reaches whoever made it.
/// </remarks>
public interface INotifyOnChanged
{
    /// <summary>A single value announces itself without arguments, a collection with the empty ones.</summary>
    event EventHandler<EventArgs?>? Changed;
}
