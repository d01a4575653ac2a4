/*
 * Puts a move's tiles on a board, finds the words they make and adds up the score. Compute drives
 * it: Place checks and sets each piece, ScoreWords finds the main word and the cross words,
 * ScoreWord values one of them, and the bingo and rule bonuses come last. The tiles must be on the
 * board before anything is scored, since words and tile values are read from there. Results go
 * into the move's own properties, which Apply and CreateMoveData read afterwards.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;
using Lexaloo.Simulation.Rules;
using Lexaloo.Simulation.Words;
using static Lexaloo.Simulation.Board.BoardBonusTileType;

namespace Lexaloo.Simulation;

public sealed partial class GameSimulation
{
    public const int BingoScore = 35;
    public const int BingoTileCount = 7;

    public sealed partial class NormalMove
    {
        /// <summary>Places the tiles, finds the words and scores them.</summary>
        /// <param name="dryRun">The tiles go onto a copy of the board.</param>
        /// <returns>False when the tiles cannot be placed; the simulation is then out of sync.</returns>
        public bool Compute(GameSimulation simulation, bool dryRun)
        {
            simulation.Assert(_pieceMoves.Count > 0, "NormalMove::Compute with 0 pieces");
            // A real move is set straight onto the live board; the copy lets staged tiles be
            // scored without staying there.
            var board = dryRun ? new BoardState(simulation.BoardState) : simulation.BoardState;
            foreach (var piece in _pieceMoves)
                if (!Place(piece, board, simulation))
                    return false;

            MoveScore = 0;
            MainWordSpaces = [];
            if (_pieceMoves.Count > 0 && !ScoreWords(simulation, board))
                return false;
            // Added after the word multipliers, so it is not multiplied itself, and only for
            // exactly seven tiles.
            if (_pieceMoves.Count == BingoTileCount)
                MoveScore += BingoScore;
            // Includes the bingo bonus but no rule effects; Apply records the difference. With 40
            // here and a rule effect of -50, MoveScore becomes 0 and the recorded bonus -40.
            MoveScoreBeforeAnyPostMoveAbilities = MoveScore;
            // Whatever powers the other has, a move brings nothing at worst.
            // Tiles may be laid out before it is the player's turn.
            var mover = dryRun ? simulation.LocalPlayerIndex : simulation.UserWhoseTurnItIs;
            MoveScore = Math.Max(0, MoveScore + GetPostMoveBonusScore(simulation, simulation.GetUserId(mover)));
            return true;
        }

        /// <summary>What the square adds to the word for a tile placed on it.</summary>
        public static (int LetterBonus, int WordMultiplier) CalculateBonusTilePoints(
            BoardBonusTileType type,
            BoardState board,
            Coord coord
        )
        {
            // The tile's own value is already in the word's sum, so letter squares add only the
            // rest: a 4-point tile on BoardBonusTL adds 8 and counts 12 in all.
            var value = board.GetTile(coord).Score;
            return type switch
            {
                BoardBonusDL => (value, 1),
                BoardBonusTL => (2 * value, 1),
                BoardBonus4L => (3 * value, 1),
                BoardBonusDW => (0, 2),
                BoardBonusTW => (0, 3),
                BoardBonus4W => (0, 4),
                _ => (0, 1),
            };
        }

        /// <summary>What the rules add to the mover's words.</summary>
        private int GetPostMoveBonusScore(GameSimulation simulation, HqxId mover) =>
            AddUp(
                from rule in simulation.Game.GetGameRules(simulation)
                where rule.IsRelevant(simulation, SimulationRuleFeature.ModifyWordScorePostMove)
                select rule.ModifyWordScore(simulation, mover, WordsFormed)
            );

        private static bool Place(TileMove piece, BoardState board, GameSimulation simulation)
        {
            if (!GameboardUtils.IsValidCoord(piece.Coord, board.Width, board.Height))
                return Fail(simulation, $"placed a tile at {piece.Coord}, off the board");
            if (!board.IsOccupied(piece.Coord))
            {
                board.SetTile(piece);
                return true;
            }
            var occupant = board.GetTile(piece.Coord);
            simulation.LeaveBreadcrumb(
                "ERROR",
                ("message", "Out of sync game: Placing letter on occupied space"),
                ("tileId", occupant.TileBagIndex),
                ("x", piece.X),
                ("y", piece.Y),
                ("boardIndex", piece.Coord.ToIndex(board.Width))
            );
            simulation.LogError(
                "Out of sync game: Placing letter on occupied space: {0} @ {1} gameID: {2}\n",
                occupant.LetterIndex,
                piece.Coord,
                simulation.Game.Id
            );
            return Fail(simulation, "space on board is already occupied");
        }

        private bool ScoreWords(GameSimulation simulation, BoardState board)
        {
            var isHorizontal = IsHorizontal(board);
            MainWordSpaces = board.GetCoordsFormingWordAt(_pieceMoves[0].Coord, isHorizontal);
            // The word runs from the first piece only as far as squares are filled. Tiles at x 3,
            // 4 and 6 with 5 empty give a word of two squares for three tiles, which is refused.
            if (MainWordSpaces.Count < _pieceMoves.Count)
                return Fail(simulation, "placed tiles form a word shorter than number of tiles placed");

            var words = new List<string>();
            if (MainWordSpaces.Count >= (simulation.Game.GameType == GameType.WordWheel ? 1 : 2))
            {
                words.Add(board.GetWordFromCoords(MainWordSpaces));
                MoveScore += ScoreWord(simulation, board, MainWordSpaces, _pieceMoves);
                LocalizedMainWord = new LocWord(simulation.LocLanguage);
                LocalizedMainWord.InitFromText(words[0]);
            }
            // Each new tile may also complete a word across the main one. Only that tile is passed
            // as new, so its square's bonus counts again here, while the squares of its neighbours
            // add nothing.
            foreach (var piece in _pieceMoves)
            {
                var crossWord = board.GetCoordsFormingWordAt(piece.Coord, !isHorizontal);
                if (crossWord.Count < 2)
                    continue;
                words.Add(board.GetWordFromCoords(crossWord));
                MoveScore += ScoreWord(simulation, board, crossWord, [piece]);
            }
            // Has to be set before GetPostMoveBonusScore, which hands these words to the rules.
            WordsFormed = words;
            return true;
        }

        private bool IsHorizontal(BoardState board)
        {
            // Two or more pieces are judged by the first two. A single piece takes the direction
            // of the longer word, and a tie counts as vertical.
            var first = _pieceMoves[0].Coord;
            return _pieceMoves.Count > 1
                ? first.Y == _pieceMoves[1].Y
                : board.GetCoordsFormingWordAt(first, isHorizontal: true).Count
                    > board.GetCoordsFormingWordAt(first, isHorizontal: false).Count;
        }

        /// <param name="newTiles">The word's tiles whose squares count.</param>
        private int ScoreWord(
            GameSimulation simulation,
            BoardState board,
            IReadOnlyList<Coord> word,
            IReadOnlyList<TileMove> newTiles
        )
        {
            var score = 0;
            foreach (var coord in word)
                score += board.GetTile(coord).Score;
            var multiplier = 1;
            var extraPoints = 0;
            foreach (var tile in newTiles)
            {
                var type = simulation.GetBonusTileTypeAtCoord(tile.Coord);
                // Resolved first, so that a mystery square that turned into BoardBonusPointsPlus
                // still gets its points below.
                if (type == BoardBonusMysteryTile)
                    type = MysteryTileResults?.GetValueOrDefault(tile.Coord) ?? BoardBonusNone;
                if (type == BoardBonusPointsPlus)
                    extraPoints += simulation.SuperScore?.PointsPlus?.BoostedPoints ?? 0;
                var (letterBonus, wordMultiplier) = CalculateBonusTilePoints(type, board, tile.Coord);
                score += letterBonus;
                // Several word squares multiply each other: two BoardBonusDW make 4.
                multiplier *= wordMultiplier;
            }
            // Tiles of 1, 4 and 1 with the 4 on BoardBonusDL and another on BoardBonusDW give (6 +
            // 4) * 2 = 20. Extra points are not multiplied, so 5 of them make it 25.
            return score * multiplier + extraPoints;
        }
    }
}
