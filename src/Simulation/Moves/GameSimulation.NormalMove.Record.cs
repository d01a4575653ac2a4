/*
 * Turns a recorded tile-placing move into a NormalMove and writes an applied one back as a
 * MoveData record. The constructor takes the pieces and a possible failure reason from a
 * PlacementReader; it only logs when there are no pieces, and Apply is what later refuses the
 * move. CreateMoveData works the other way and needs the results of Compute, so the move must have
 * been applied. ValidateLocalMove compares the text so written with the text that came in.
 * BlanksFitRecordedWords is the check Apply makes with the words kept from the record.
 */
using System.Globalization;
using System.Text;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation;

public sealed partial class GameSimulation
{
    public sealed partial class NormalMove
    {
        /// <summary>
        /// Null for a move that was not read from a record; BlanksFitRecordedWords then has nothing
        /// to compare.
        /// </summary>
        private readonly string[]? _recordedWords;

        /// <summary>Reads the move of the next turn; <see cref="InvalidReason"/> tells when it makes no sense.</summary>
        public NormalMove(MoveData moveRecord, GameSimulation simulation)
        {
            PlayerIndex = simulation.UserWhoseTurnItIs;
            var reader = new PlacementReader(moveRecord, simulation);
            // Null from the reader becomes an empty string, because Apply takes any non-empty
            // reason as grounds to refuse the move.
            InvalidReason = reader.Read() ?? "";
            _pieceMoves.AddRange(reader.Pieces);
            _recordedWords = moveRecord.Words;
            if (_pieceMoves.Count == 0)
                ReportNoPieces(moveRecord, simulation);
            if (moveRecord.Data is not { } data)
                return;
            ExtraMoveData = new Dictionary<string, string> { [StickerKey] = data.StickerIdentifier ?? "" };
            if (simulation.IsSuperScoreGame && data.VadevIdeveData?.MysteryRollData is { } rolls)
            {
                var results = new Dictionary<Coord, BoardBonusTileType>();
                // The indexer overwrites, so two rolls for the same square keep the later result
                // instead of throwing.
                foreach (var roll in rolls)
                    results[new Coord(roll.CoordX, roll.CoordY)] = roll.Result;
                MysteryTileResults = results;
            }
        }

        /// <summary>The record of the move, once it has been applied.</summary>
        public MoveData CreateMoveData(GameSimulation simulation)
        {
            simulation.Assert(MainWordSpaces.Count > 0, "Unexpected empty move");
            // These are the ends of the whole main word, tiles already on the board included, not
            // the first and last tile placed.
            var first = MainWordSpaces.FirstOrDefault();
            var last = MainWordSpaces.LastOrDefault();
            var text = WriteText(simulation);
            // The turn index and checksum are read from the simulation as it stands, so the record
            // has to be made before another move is applied.
            return new MoveData
            {
                Id = -1,
                GameId = simulation.Game.Id ?? 0,
                UserId = simulation.GetUserId(PlayerIndex),
                MoveIndex = simulation.LastTurnIndex,
                BoardChecksum = simulation.BoardChecksum,
                FromX = first.X,
                FromY = first.Y,
                ToX = last.X,
                ToY = last.Y,
                Text = simulation.MapsBritishTiles ? MoveUtils.ConvertUSToGBText(text) : text,
                Words = [.. WordsFormed],
                Points = MoveScore,
                Data = new MoveSubData { StickerIdentifier = StickerIdentifier },
            };
        }

        /// <summary>Logs when a move that was read would be written differently.</summary>
        public static void ValidateLocalMove(NormalMove normalMove, MoveData moveRecord, GameSimulation simulation)
        {
            var text = normalMove.CreateMoveData(simulation).Text;
            if (text != moveRecord.Text)
                simulation.LogWarn(
                    "Local Move ({0}) from game ({1}) should produce the same text as what came in. '{2}' vs '{3}'",
                    moveRecord.Id,
                    moveRecord.GameId,
                    text,
                    moveRecord.Text
                );
        }

        // The checksum covers the ids of the tiles, not what a blank stands for; the recorded words do.
        private bool BlanksFitRecordedWords()
        {
            if (!_pieceMoves.Exists(piece => piece.Tile.IsBlankTile))
                return true;
            // An entry may itself hold several words: CAT,AT in one entry and CAT and AT in two
            // both come out as CAT and AT.
            var words = string.Join(',', _recordedWords ?? []).Split(',', StringSplitOptions.RemoveEmptyEntries);
            // Without recorded words there is nothing to contradict the blanks. Otherwise only the
            // first word formed is looked up, ignoring case.
            return words.Length == 0
                || words.Contains(WordsFormed.FirstOrDefault(""), StringComparer.OrdinalIgnoreCase);
        }

        /// <summary>
        /// Writes one entry per square of the main word, each ended by a comma, and after a blank a
        /// second entry with its lowercase letter. Tile 12 followed by blank 57 played as e gives
        /// 12,57,e, with the last comma kept.
        /// </summary>
        private string WriteText(GameSimulation simulation)
        {
            var text = new StringBuilder();
            foreach (var coord in MainWordSpaces)
            {
                if (_pieceMoves.Find(piece => piece.Coord == coord) is not { Tile: var tile })
                {
                    text.Append(PlacementReader.ExistingTile).Append(',');
                    continue;
                }
                text.Append(CultureInfo.InvariantCulture, $"{tile.TileBagIndex},");
                if (tile.IsBlankTile)
                    text.Append(simulation.LocLanguage.GetLetterByIndex(tile.LetterIndex)?.Lowercase).Append(',');
            }
            return text.ToString();
        }

        private void ReportNoPieces(MoveData record, GameSimulation simulation)
        {
            simulation.LeaveBreadcrumb(
                "NormalMove.NormalMove ERROR",
                ("message", "Failed to construct pieces for Normal Move"),
                ("gameId", simulation.Game.Id),
                ("moveIndex", record.MoveIndex),
                ("invalidReason", InvalidReason),
                ("moveText", record.Text)
            );
            simulation.LogError(
                "Failed to construct pieces for Normal Move. gameId: {0} moveIndex: {1} invalidReason: '{2}' moveText: '{3}'",
                simulation.Game.Id,
                record.MoveIndex,
                InvalidReason,
                record.Text
            );
        }
    }
}
