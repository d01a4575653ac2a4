/*
 * Runs the choice of tiles to swap on top of the game screen. Open shows the tray, Toggle marks or
 * unmarks a rack tile, and the swap button closes the tray and raises Chosen with the marked
 * tiles. The marks live in the tiles' IsChosen, which the rack also reads to raise them, so each
 * change of a mark is followed by Arrange. The swap itself is left to whoever listens to Chosen.
 */
using Lexaloo.Simulation;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>Lets the player tap the tiles to give back; the board waits in the shade meanwhile.</summary>
internal sealed class SwapTray
{
    private const float FadeSeconds = 0.15f;

    private readonly SceneObject _screen;
    private readonly RackView _rack;
    private readonly GameSimulation _game;
    private readonly Action<string> _say;

    public SwapTray(SceneObject screen, RackView rack, GameSimulation game, Action<string> say)
    {
        (_screen, _rack, _game, _say) = (screen, rack, game, say);
        screen.ButtonOf("Cancel").OnTap.Raised += Close;
        screen.ButtonOf("SwapChosen").OnTap.Raised += Swap;
    }

    /// <summary>The player decided.</summary>
    public event Action<IReadOnlyList<TileView>>? Chosen;

    public bool IsOpen { get; private set; }

    /// <summary>
    /// Builds a new list at each read, so a list taken earlier keeps its tiles after the marks are
    /// cleared.
    /// </summary>
    private IReadOnlyList<TileView> ChosenTiles => [.. _rack.Tiles.Where(tile => tile.IsChosen)];

    public void Open()
    {
        Show(true);
        _screen.Find("Shade")!.Get<Group>()!.FadeTo(1, FadeSeconds).From(0f);
        ShowCount();
    }

    /// <summary>
    /// Serves cancelling and swapping alike. The marks go first, because Arrange sets the height of
    /// a tile by its mark.
    /// </summary>
    public void Close()
    {
        foreach (var tile in _rack.Tiles)
            tile.IsChosen = false;
        _rack.Arrange();
        Show(false);
    }

    public void Toggle(TileView tile)
    {
        // No more tiles can be chosen than the bag can replace: with three left, a fourth is
        // refused. Taking a mark back is possible at any count.
        if (!tile.IsChosen && ChosenTiles.Count == _game.RemainingTileCount)
        {
            _say(
                _game.RemainingTileCount == 1
                    ? "One tile is left in the bag"
                    : $"{_game.RemainingTileCount} tiles are left in the bag"
            );
            return;
        }
        tile.IsChosen = !tile.IsChosen;
        _rack.Arrange();
        ShowCount();
    }

    private void Swap()
    {
        // Has to be read before Close, which clears the marks.
        var tiles = ChosenTiles;
        if (tiles.Count == 0)
        {
            _say("Tap the tiles that you want to swap");
            return;
        }
        Close();
        // Listeners are called last, when IsOpen is already false and the usual tools are back.
        Chosen?.Invoke(tiles);
    }

    /// <summary>
    /// The tray's objects and the usual tools take turns: one set is active exactly when the other
    /// is not.
    /// </summary>
    private void Show(bool isOpen)
    {
        IsOpen = isOpen;
        foreach (var name in (string[])["Shade", "Tray", "SwapTools", "TrayTitle"])
            _screen.Find(name)!.Active = isOpen;
        foreach (var name in (string[])["Tools", "News"])
            _screen.Find(name)!.Active = !isOpen;
    }

    private void ShowCount()
    {
        var count = ChosenTiles.Count;
        _screen.TextOf("SwapChosen").Text = count == 0 ? "Swap" : $"Swap {count}";
        // Only dims the button; Swap itself answers a tap with nothing chosen.
        _screen.Find("SwapFade")!.Get<Group>()!.Alpha = count == 0 ? 0.5f : 1;
    }
}
