using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What a club plays for an hour: one position and one rack, in English for everybody.</summary>
/// <param name="Hour">Counted since 1970.</param>
/// <param name="Position">The player has the next turn.</param>
/// <param name="Words">All that can be laid, with each score that they can have.</param>
/// <param name="Partners">What the practice partners of the club find, and when.</param>
internal sealed record OneWordBoard(
    long Hour,
    StoredGame Position,
    IReadOnlySet<(string Word, int Score)> Words,
    IReadOnlyList<GuildsOneWordLeaderboardData> Partners
)
{
    public const long Length = 3600;

    private const int Turns = 7;

    // Else there is little to find.
    private const int FewestWords = 40;

    /// <returns>None when there is nobody to begin the game.</returns>
    public static OneWordBoard? Make(BackendContent content, GuildId club, long hour, IReadOnlyList<Partner> partners)
    {
        if (SharedBoards.FindMiddling(content) is not { } opponent)
            return null;
        content.LoadWords(LocaleCode.EN, opponent.WordList);
        var bot = Backend.Partners.MakeBot(opponent, content, LocaleCode.EN);
        var begins = DateTimeOffset.FromUnixTimeSeconds(hour * Length);
        for (var attempt = 0; ; attempt++)
        {
            var seed = (hour * 10_000 + club.Value) * 1000 + attempt;
            var position = SharedBoards.New(GameType.OneWord, "one_word", opponent, seed, begins, LocaleCode.EN);
            if (SharedBoards.TryPlay(bot, position, Turns) && FindWords(position) is { Count: >= FewestWords } words)
                return new(hour, position, words, [.. LetPlay(content, position, hour, partners)]);
        }
    }

    private static HashSet<(string, int)> FindWords(StoredGame position)
    {
        var simulation = SharedBoards.Replay(position);
        var rack = simulation.GetTileRackForPlayer(simulation.UserWhoseTurnItIs).Tiles;
        return
        [
            .. from move in new Bot().FindPossibleMoves(simulation)
            from tiles in Arrange(move.TileMoves, rack)
            select (move.LocalizedWord, ScoreOf(tiles, simulation)),
        ];
    }

    /// <summary>A blank may lie in the place of any letter, also of one that the rack has.</summary>
    private static IEnumerable<TileMove[]> Arrange(IReadOnlyList<TileMove> letters, IReadOnlyList<GameboardTile> rack)
    {
        if (letters is not [var first, ..])
            return
            [
                [],
            ];
        return from tile in rack.Where(tile => tile.IsBlankTile || tile.LetterIndex == first.Tile.LetterIndex)
                .DistinctBy(static tile => tile.IsBlankTile)
            from others in Arrange([.. letters.Skip(1)], [.. rack.Where(other => other != tile)])
            select (TileMove[])
                [
                    new(new(tile.TileBagIndex, first.Tile.LetterIndex, tile.RawScore), first.Coord, wordIndex: -1),
                    .. others,
                ];
    }

    private static int ScoreOf(IEnumerable<TileMove> tiles, GameSimulation simulation)
    {
        var move = new GameSimulation.NormalMove(tiles);
        move.Compute(simulation, dryRun: true);
        return move.MoveScore;
    }

    private static IEnumerable<GuildsOneWordLeaderboardData> LetPlay(
        BackendContent content,
        StoredGame position,
        long hour,
        IReadOnlyList<Partner> partners
    )
    {
        var simulation = SharedBoards.Replay(position);
        var random = new Random(unchecked((int)position.RandomSeed));
        // The others have no time.
        foreach (var partner in partners.OrderBy(_ => random.Next()).Take((partners.Count + 1) / 2))
        {
            content.LoadWords(LocaleCode.EN, partner.WordList);
            if (Backend.Partners.MakeBot(partner, content, LocaleCode.EN).FindMove(simulation) is not { } move)
                continue;
            var start = hour * Length + random.Next((int)Length / 2);
            yield return new()
            {
                Id = partner.Id,
                WordPlayed = move.LocalizedWord,
                Score = move.Score,
                StartTime = start,
                EndTime = start + random.Next(20, OneWord.TimeLimit),
            };
        }
    }
}
