/*
 * Replays finished games from a JSON file and compares the scores after each move, the final
 * checksum and the end of the game. The games are loaded once; ToRecord completes one of them as a
 * GameRecord, Table replays it, and the test walks through it again to collect scores.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Plain;
using Newtonsoft.Json;

namespace Lexaloo.Tests.Simulation;

/// <summary>
/// Whole games whose draws, scores and checksums an independent program worked out. Devices and servers hold games
/// like these, so what they come to may never change.
/// </summary>
public class KnownGamesTest
{
    /// <summary>
    /// Must stay above Games, which reads it while being initialised. The name hides the File
    /// class, hence System.IO.File below.
    /// </summary>
    private static readonly string File = Path.Combine(
        Repository.Root,
        "tests/Libraries.Tests/Simulation/known-games.json"
    );

    private static readonly KnownGame[] Games = JsonConvert.DeserializeObject<KnownGame[]>(
        System.IO.File.ReadAllText(File)
    )!;

    /// <summary>
    /// The index picks the game; the text only labels the test case.
    /// </summary>
    public static TheoryData<int, string> Names =>
        [.. Games.Select((game, i) => (i, $"{game.GameType} {game.Language}"))];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_game_comes_to_what_it_always_came_to(int index, string _)
    {
        var record = Games[index].ToRecord();
        var table = new Table(record);
        Assert.Null(table.OutOfSyncReason);

        var game = table.Simulation;
        var scores = new List<(int, int)>();
        // The callback reads the scores as they stand after each move. With maxMoves at -1 the
        // walk covers the whole game, so the list must be as long as the record.
        game.IterateOverMoves(_ => scores.Add((game.GetScoreForPlayer(0), game.GetScoreForPlayer(1))), maxMoves: -1);

        Assert.Equal(record.Moves.Select(move => ScoresAfter(move!)), scores);
        Assert.Equal(record.Moves[^1]!.BoardChecksum, game.BoardChecksum);
        Assert.True(game.IsGameOver);
    }

    /// <summary>
    /// Scores are stored by user id, so this puts them in the order of the players, Ann first.
    /// </summary>
    private static (int, int) ScoresAfter(MoveData move) =>
        (move.Data!.Scores![Table.Ann.Value], move.Data.Scores[Table.Ben.Value]);

    private sealed record KnownGame(
        GameType GameType,
        LocaleCode Language,
        long RandomSeed,
        GameRecordData GameData,
        MoveData[] Moves
    )
    {
        public GameRecord ToRecord()
        {
            HqxId[] players = [Table.Ann, Table.Ben];
            var record = new GameRecord(players, localPlayer: Table.Ann)
            {
                GameType = GameType,
                Language = Language,
                RandomSeed = RandomSeed,
                GameData = GameData,
            };
            // Moves alternate, Ann on even indexes and Ben on odd ones. This writes into the
            // shared Moves, but the same values every time, so a repeated call does no harm.
            for (var i = 0; i < Moves.Length; i++)
            {
                (Moves[i].MoveIndex, Moves[i].UserId) = (i, players[i % 2]);
                record.Moves.Add(Moves[i]);
            }
            return record;
        }
    }
}
