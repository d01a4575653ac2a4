using Lexaloo.Ui;

namespace Lexaloo.Client.Gallery;

/// <summary>Has a thousand games, of which those that the player sends away leave.</summary>
public sealed class SampleGamesViewModel : ViewModelBase
{
    private const int Many = 1000;

    private readonly List<int> _games = [.. Enumerable.Range(1, Many)];

    public IReadOnlyList<int> Games => _games;

    /// <summary>While it asks for more, which never takes long here.</summary>
    public bool IsRefreshing { get; private set; }

    public void Refresh()
    {
        IsRefreshing = true;
        StartRoutine(EndRefresh());
    }

    public void Remove(int game, CellMetaData place) =>
        place.ScrollPoolDriver.RemoveItemByIndex(place.ConcreteItemIndex, () =>
        {
            _games.Remove(game);
            NotifyPropertyChanged(nameof(Games));
        });

    protected override void OnStarted()
    {
        base.OnStarted();
        Initialize();
    }

    private IEnumerator<object?> EndRefresh()
    {
        yield return Lightbox.Wait.Seconds(1);
        IsRefreshing = false;
        NotifyPropertyChanged(nameof(IsRefreshing));
    }
}
