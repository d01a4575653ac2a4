/*
 * Binds one tile of the board's state to its view. Initialization takes the state and the
 * coordinator, listens to the tile at TileIndex and to the events that alter its look, then fills
 * in the letter, points and style once. After that UpdateProperties turns the state's tile into
 * what is shown, while NotifyPlace reports where it lies and whether it is chosen. The other parts
 * of the class share the state and the place notifications.
 */
using System.Globalization;
using System.Numerics;

namespace Lexaloo.Board;

/// <summary>
/// One of the player's seven tiles, wherever it lies. It never moves by itself: it asks the board's state, and follows
/// what that says.
/// </summary>
public sealed partial class TileViewModel : ViewModelBase, ISquareChooser
{
    private GameboardState? _gameboardState;
    private TileRackUIStateCoordinator? _coordinator;

    /// <summary>Which of the seven it is, from 0.</summary>
    [Set]
    public int TileIndex { get; set; }

    /// <summary>Is touched.</summary>
    [Set, RequireField]
    public Graphic? Background { get; set; }

    public string Letter { get; private set; } = "";

    public string Points { get; private set; } = "";

    public bool ArePointsVisible { get; private set; }

    /// <summary>The bag had no tile left for this one.</summary>
    public bool NotInPlay { get; private set; }

    public bool IsTileOnBoard => State.IsOnBoard;

    /// <summary>Stands out among the others, since it was picked for something.</summary>
    public bool IsChosen => State is { IsOnBoard: true } or { IsOnSwapRack: true } || _isTapped;

    public bool IsDragging => State.IsDragging;

    /// <summary>
    /// Before the state is given this is the default, so bound properties can be read early and
    /// find no tile.
    /// </summary>
    private TileState State => _gameboardState?.Tiles[TileIndex].Value ?? default;

    private GameboardViewModel GameboardViewModel => (GameboardViewModel)ParentViewModel!;

    private BoardViewModel Board => GameboardViewModel.Board!;

    private TileRackViewModel Rack => GameboardViewModel.TileRackViewModel!;

    protected override void OnCreated()
    {
        base.OnCreated();
        // At scale zero the tile can't be seen until something gives it a size.
        Place.LocalScale = Vector3.Zero;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameboardState, TileRackUIStateCoordinator>(data, out var state, out var coordinator))
            return;
        base.InitializeInternal(parent, data);
        // Initialization may come again with another state. Without this the tile would still
        // follow the old one, or hear the same one twice.
        _gameboardState?.Tiles[TileIndex].ChangedValue -= OnStateChanged;
        (_gameboardState, _coordinator) = (state, coordinator);
        state.Tiles[TileIndex].ChangedValue += OnStateChanged;
        Events.Add<WordClueVisibilityChangedEvent>(this);
        Events.Add<SwapPlusTileHighlightEvent>(this);
        Events.Add<TileStyleChangedEvent>(this);
        Events.Add<SettingsUpdatedEvent>(this);
        Events.Add<SimulationChangedEvent>(CoolDown);
        Events.Add<GameBoardTilesRecalledEvent>(FollowOthers);
        UpdateProperties();
        UpdateStyle();
    }

    protected override void OnDestroyed()
    {
        _gameboardState?.Tiles[TileIndex].ChangedValue -= OnStateChanged;
        // The glow must not go on fading a group whose tile is gone.
        _swapPlusGlowSequence?.Kill();
        base.OnDestroyed();
    }

    /// <summary>
    /// Without a tile the letter and points keep their last values, and NotInPlay tells the view
    /// not to count on them.
    /// </summary>
    private void UpdateProperties()
    {
        var tile = State.Tile;
        NotInPlay = tile is null;
        if (tile is not null)
        {
            // A letter of mere spaces becomes empty, which the object's name below reads as a
            // blank; an index the language doesn't know gives "-".
            Letter = _gameboardState!.Simulation.LocLanguage.GetLetterByIndex(tile.LetterIndex)?.Text.Trim() ?? "-";
            // Points still to come are held back: a score of 12 with 4 raw and 3 to come shows 5
            // extra.
            ExtraPoints = tile.Score - tile.RawScore - _pointsToCome;
            Points = tile.RawScore.ToString(CultureInfo.InvariantCulture);
            ArePointsVisible = tile.RawScore != 0;
        }
        Object.Name = tile is null ? "No tile" : $"Tile {(Letter.Length > 0 ? Letter : "blank")}";
        NotifyPropertyChanged(nameof(NotInPlay));
        NotifyPropertyChanged(nameof(Letter));
        NotifyPropertyChanged(nameof(Points));
        NotifyPropertyChanged(nameof(ArePointsVisible));
        // The colour depends on ArePointsVisible, so it has to be read again too.
        NotifyPropertyChanged(nameof(LetterLabelColor));
        NotifyPropertyChanged(nameof(ExtraPoints));
        NotifyPropertyChanged(nameof(IsBoosted));
        NotifyPropertyChanged(nameof(IsHot));
        NotifyPlace();
    }

    private void NotifyPlace()
    {
        NotifyPropertyChanged(nameof(IsTileOnBoard));
        NotifyPropertyChanged(nameof(IsChosen));
        NotifyPropertyChanged(nameof(IsChosenInStyle));
        NotifyPropertyChanged(nameof(IsChosenInPlain));
        NotifyPropertyChanged(nameof(IsDragging));
    }
}
