/*
 * Lists the letters of the bag's language with the number of tiles still unseen, counting once
 * when the dialog opens and again whenever a SimulationChangedEvent arrives.
 */
namespace Lexaloo.Board;

/// <summary>How many tiles of each letter the player hasn't seen yet: those in the bag and in the opponent's rack.</summary>
public sealed class TileBagViewModel : DialogViewModelBase
{
    private GameboardState _state = null!;

    public IReadOnlyList<TileLetterModel> TileModels { get; private set; } = [];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameboardState>(data, out _state!))
            return;
        base.InitializeInternal(parent, data);
        ModelRoot.Find<ISoundSystem>()?.OnAudioEvent("tileBagDrop");
        Events.Add<SimulationChangedEvent>(Count);
        Count();
    }

    private void Count()
    {
        var simulation = _state.Simulation;
        var language = simulation.TileBagLanguage;
        var unseen = simulation.RemainingTileBag.Tiles.AsEnumerable();
        if (simulation.PlayerCount > 1)
            unseen = unseen.Concat(simulation.GetTileRackForPlayer(simulation.OpponentIndex).Tiles);
        // Holds only letters that still have a tile. The list below runs over the whole alphabet
        // and takes 0 for the others, so with two tiles of one letter and none of the next it
        // shows 2 and 0.
        var counts = unseen.CountBy(static tile => tile.LetterIndex).ToDictionary();
        TileModels =
        [
            .. Enumerable
                .Range(0, language.GetNumLetters())
                .Select(language.GetLetterByAlphabeticalOrder)
                .Select(letter => new TileLetterModel(letter, counts.GetValueOrDefault(letter.WordIndex))),
        ];
        NotifyPropertyChanged(nameof(TileModels));
    }
}
