using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Board;

/// <summary>Where on the board the player can lay tiles.</summary>
public sealed class WordRadarModel
{
    private readonly int _width;

    private WordRadarModel(GameSimulation simulation, IReadOnlyList<PossibleMove> moves, WordRadarConfig config)
    {
        _width = simulation.Width;
        HighestScore = moves[0].Score;
        Data = new WordRadarTileStatus[simulation.Width * simulation.Height];
        Array.Fill(Data, WordRadarTileStatus.Disabled);
        MarkBestMoves(moves, config);
        ShouldAllowWordRadarPlus = NumberOfWordRadarPlusMoves > 0 && moves.Count >= config.MovesToSurfacePlus;
        // With two blanks most of the hundred thousand moves differ only in their letters.
        var places = moves.DistinctBy(static move => (move.PaddedRow, move.PaddedCol, move.Down, move.Word.Length));
        foreach (var square in places.SelectMany(SquaresOf))
        {
            if (Data[square] != WordRadarTileStatus.Disabled)
                continue;
            Data[square] = WordRadarTileStatus.Enabled;
            NumberOfWordRadarMoves++;
        }
    }

    /// <summary>Row by row from the upper left.</summary>
    public WordRadarTileStatus[] Data { get; }

    /// <summary>There are enough words for the better radar.</summary>
    public bool ShouldAllowWordRadarPlus { get; }

    public int HighestScore { get; }

    /// <summary>Squares besides those of the best words.</summary>
    public int NumberOfWordRadarMoves { get; }

    /// <summary>The best words that are marked.</summary>
    public int NumberOfWordRadarPlusMoves { get; private set; }

    /// <summary>Those of them that lie apart.</summary>
    public int NumberOfUniqueLocationsInData { get; private set; }

    /// <param name="moves">The best one first.</param>
    /// <returns>None where there is no word to play.</returns>
    public static WordRadarModel? Calculate(
        GameSimulation simulation,
        IReadOnlyList<PossibleMove> moves,
        WordRadarConfig config
    ) => moves.Count == 0 ? null : new(simulation, moves, config);

    /// <summary>All its tiles lie where the best words are.</summary>
    public bool IsWordRadarPlusMove(IReadOnlyList<TileMove> played) =>
        played.Count > 0 && played.All(piece => Data[piece.Coord.ToIndex(_width)] == WordRadarTileStatus.EnabledPlus);

    private IEnumerable<int> SquaresOf(PossibleMove move) =>
        move.TileMoves.Select(piece => piece.Coord.ToIndex(_width));

    /// <summary>The moves lie apart if possible, so that the player sees several places.</summary>
    private void MarkBestMoves(IReadOnlyList<PossibleMove> moves, WordRadarConfig config)
    {
        if (config.Bounds is not { } bounds)
            return;
        var (marked, overlapping) = (0, new List<PossibleMove>());
        for (var i = 0; i < moves.Count && marked < Math.Min(config.MovesToShow, config.UniqueLocations); i++)
        {
            var percent = (moves.Count - i) * 100f / moves.Count;
            if (percent < bounds.LowerBound)
                break;
            if (percent > bounds.UpperBound)
                continue;
            if (SquaresOf(moves[i]).Count(IsMarked) > config.OverlapThreshold)
                overlapping.Add(moves[i]);
            else
                Mark(moves[i]);
        }
        NumberOfUniqueLocationsInData = marked;
        foreach (var move in overlapping.Take(config.MovesToShow - marked).ToArray())
            Mark(move);
        NumberOfWordRadarPlusMoves = marked;

        bool IsMarked(int square) => Data[square] == WordRadarTileStatus.EnabledPlus;

        void Mark(PossibleMove move)
        {
            marked++;
            foreach (var square in SquaresOf(move))
                Data[square] = WordRadarTileStatus.EnabledPlus;
        }
    }
}
