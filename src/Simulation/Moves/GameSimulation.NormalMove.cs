/*
 * Holds a move that lays tiles on the board and carries it out on the simulation. It starts from
 * staged tiles, from a play on this device or from a record. Apply swaps in the rack's own tiles,
 * lets Compute place and score them and checks blanks against the recorded words; only then does
 * it change the player's score, the rack and the history. The score and word properties hold their
 * starting values until Compute has run.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation;

public sealed partial class GameSimulation
{
    /// <summary>A move that places tiles.</summary>
    public sealed partial class NormalMove : ISimulationMove
    {
        private const string StickerKey = "sticker_identifier";

        /// <summary>
        /// The list object stays the same, but TakeTilesOf replaces its entries when the move is
        /// applied.
        /// </summary>
        private readonly List<TileMove> _pieceMoves = [];

        /// <summary>Staged tiles whose score is asked for.</summary>
        public NormalMove(IEnumerable<TileMove> pieceMoves) => _pieceMoves.AddRange(pieceMoves);

        /// <summary>A move made on this device.</summary>
        public NormalMove(
            IEnumerable<TileMove> pieceMoves,
            HqxId userId,
            IReadOnlyDictionary<string, string> extraMoveData
        )
            : this(pieceMoves)
        {
            // Marks the tile objects that were passed in; TakeTilesOf later carries the user id
            // over to the rack's tiles.
            foreach (var piece in _pieceMoves)
                piece.Tile.UserId = userId;
            ExtraMoveData = new Dictionary<string, string>(extraMoveData);
        }

        public IReadOnlyList<TileMove> PieceMoves => _pieceMoves;
        public int PlayerIndex { get; private set; }
        public int MoveScore { get; private set; }
        public int MoveScoreBeforeAnyPostMoveAbilities { get; private set; }

        /// <summary>The main word first.</summary>
        public IReadOnlyList<string> WordsFormed { get; private set; } = [];

        /// <summary>
        /// Stays null until Compute finds a main word long enough to count.
        /// </summary>
        public LocWord? LocalizedMainWord { get; private set; }

        /// <summary>The squares of the main word in reading order.</summary>
        public IReadOnlyList<Coord> MainWordSpaces { get; private set; } = [];

        /// <summary>Why the move's record could not be read; empty when it could.</summary>
        public string InvalidReason { get; } = "";

        /// <summary>What the mystery squares under the tiles turned into.</summary>
        public IReadOnlyDictionary<Coord, BoardBonusTileType>? MysteryTileResults { get; }

        public IReadOnlyDictionary<string, string> ExtraMoveData { get; } = new Dictionary<string, string>();

        private string StickerIdentifier => ExtraMoveData.GetValueOrDefault(StickerKey, "");

        public string GetOOSContext() => "play";

        public bool Apply(GameSimulation simulation)
        {
            // Tested before the piece count, so that a record that could not be read reports its
            // own cause.
            if (InvalidReason.Length > 0)
                return Fail(simulation, InvalidReason);
            if (_pieceMoves.Count == 0)
            {
                simulation.LeaveBreadcrumb("ERROR", $"NormalMove::Apply with 0 pieces, gameId: {simulation.Game.Id}");
                simulation.LogError("NormalMove::Apply with 0 pieces. gameId: {0}", simulation.Game.Id);
                return false;
            }
            simulation.CheckBoostsOfNewTurn();
            PlayerIndex = simulation.UserWhoseTurnItIs;
            var rack = simulation._tileRackForPlayers[PlayerIndex];
            if (!TakeTilesOf(rack))
                return Fail(simulation, "player doesn't have tile to play");
            if (!Compute(simulation, dryRun: false))
                return false;
            // Needs WordsFormed, so it can only run after Compute.
            if (!BlanksFitRecordedWords())
                return Fail(simulation, "a blank stands for another letter than the move's words say");

            simulation._playerScores[PlayerIndex] += MoveScore;
            foreach (var piece in _pieceMoves)
            {
                // A value other than -1 marks the tile as played, and ValidateLimitedBoost then
                // leaves its boost alone.
                piece.Tile.RoundPlayed = simulation.LastTurnIndex + 1;
                // TakeTilesOf only looks the tiles up; they leave the rack here.
                if (!rack.RemoveTile(piece.Tile.TileBagIndex))
                    return Fail(simulation, "player doesn't have tile to play");
            }
            // Comes after the played tiles have left the rack and before the history entry, which
            // copies the local player's rack as it is then.
            simulation.AddTilesForPlayers();
            simulation._moveHistories.Add(
                new MoveHistory
                {
                    MoveType = MoveType.Play,
                    PlayerIndex = PlayerIndex,
                    MainWordMade = LocalizedMainWord?.Text,
                    Score = MoveScore,
                    MoveScoreBeforeAnyPostMoveAbilities = MoveScoreBeforeAnyPostMoveAbilities,
                    PostMoveBonusScore = MoveScore - MoveScoreBeforeAnyPostMoveAbilities,
                    Words = WordsFormed,
                    PieceMoves = [.. _pieceMoves],
                    StickerIdentifier = StickerIdentifier,
                    LocalPlayerTileRack = [.. simulation.GetLocalPlayerTileRack().Tiles],
                    MysteryTileResults = MysteryTileResults,
                }
            );
            simulation.CheckApplySimmerAbilityToRackOf(PlayerIndex);
            // A play ends the run of turns that passes and swaps count up.
            simulation.NonScoringMoveCount = 0;
            simulation.AdvanceMove(partial: false);
            return true;
        }

        private static bool Fail(GameSimulation simulation, string reason)
        {
            simulation.SetOutOfSync(reason);
            return false;
        }

        // A staged or found move may hold copies. The rack's own tiles go onto the board, boosts and all, so that a
        // later replay of the record finds the same.
        private bool TakeTilesOf(LetterBagState rack)
        {
            // An index loop, because entries are replaced while the list is walked, which a
            // foreach would not allow.
            for (var i = 0; i < _pieceMoves.Count; i++)
            {
                var piece = _pieceMoves[i];
                if (rack.TileById(piece.Tile.TileBagIndex) is not { } tile)
                    return false;
                // The letter chosen for a blank may be set only on the copy, so it is carried over
                // to the rack's tile before the words are read from the board.
                tile.LetterIndex = piece.Tile.LetterIndex;
                tile.UserId = piece.Tile.UserId;
                _pieceMoves[i] = new TileMove(tile, piece.Coord, piece.WordIndex);
            }
            return true;
        }
    }
}
