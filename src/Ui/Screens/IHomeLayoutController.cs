using Brisko.ObservableFramework;

namespace Lexaloo.Ui;

/// <summary>The strip of panels that the home screen consists of.</summary>
public interface IHomeLayoutController
{
    /// <summary>Ends when the first panel has something to show.</summary>
    Task WhenShown { get; }

    /// <summary>All panels are there.</summary>
    IReadOnlyObservable<bool> IsInitialized { get; }

    /// <summary>The panel last reached.</summary>
    IReadOnlyObservable<int> ActivePanelIndex { get; }

    /// <summary>Keeps the strip in its place while a list on a panel moves.</summary>
    void SetScrollRectActiveStatus(object scrollRect, bool isScrolling);
}
