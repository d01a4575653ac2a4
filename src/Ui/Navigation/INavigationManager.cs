using Brisko.ObservableFramework;

namespace Lexaloo.Ui;

public interface INavigationManager
{
    /// <summary>The way to another screen has begun, and not ended yet.</summary>
    IReadOnlyObservable<bool> IsNavigating { get; }
}
