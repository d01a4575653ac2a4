using System.Globalization;
using System.Text;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation;

public sealed partial class GameSimulation
{
    public sealed partial class NormalMove
    {
        private const string ExistingTile = "*";

        private readonly string[]? _recordedWords;

        /// <summary>Reads the move of the next turn; <see cref="InvalidReason"/> tells when it makes no sense.</summary>
        public NormalMove(MoveData moveRecord, GameSimulation simulation)
        {
            InvalidReason = Read(moveRecord, simulation) ?? "";
            _recordedWords = moveRecord.Words;
            simulation.LeaveBreadcrumb(
                "Simulation, Normal move",
                ("move", moveRecord.MoveIndex),
                ("userId", moveRecord.UserId),
                ("pieceMoves", _pieceMoves.Count)
            );
            if (_pieceMoves.Count == 0)
                ReportNoPieces(moveRecord, simulation);
            if (moveRecord.Data is not { } data)
                return;
            ExtraMoveData = new Dictionary<string, string> { [StickerKey] = data.StickerIdentifier ?? "" };
            if (simulation.IsSuperScoreGame && data.VadevIdeveData?.MysteryRollData is { } rolls)
            {
                var results = new Dictionary<Coord, BoardBonusTileType>();
                foreach (var roll in rolls)
                    results[new Coord(roll.CoordX, roll.CoordY)] = roll.Result;
                MysteryTileResults = results;
            }
        }

        /// <summary>The record of the move, once it has been applied.</summary>
        public MoveData CreateMoveData(GameSimulation simulation)
        {
            simulation.Assert(MainWordSpaces.Count > 0, "Unexpected empty move");
            var first = MainWordSpaces.FirstOrDefault();
            var last = MainWordSpaces.LastOrDefault();
            var text = WriteText(simulation);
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

        private string? Read(MoveData record, GameSimulation simulation)
        {
            if (record.MoveIndex != simulation.LastTurnIndex + 1)
                return "Move index is not in sequence";
            PlayerIndex = simulation.UserWhoseTurnItIs;
            if (!simulation.Game.IsParty && record.UserId != simulation.GetUserId(PlayerIndex))
                return "User playing when it's not his turn";

            var text = record.Text ?? "";
            var tokens = MoveUtils.ParseTileIds(simulation.MapsBritishTiles ? MoveUtils.ConvertGBToUSText(text) : text);
            var coord = new Coord(record.FromX, record.FromY);
            var step =
                record.FromX == record.ToX ? Coord.Down
                : record.FromY == record.ToY ? Coord.Right
                : default;
            for (var i = 0; i < tokens.Length; i++, coord += step)
            {
                if (tokens[i] == ExistingTile)
                {
                    if (!simulation.IsOccupied(coord))
                        return "Connecting to existing tiles that are not valid on the board";
                    continue;
                }
                if (ReadTile(tokens, ref i, record, simulation, out var tile) is { } reason)
                    return reason;
                _pieceMoves.Add(new TileMove(tile!, coord, i));
            }
            return null;
        }

        // A blank takes two items: its id and the letter that it stands for.
        private static string? ReadTile(
            string[] tokens,
            ref int i,
            MoveData record,
            GameSimulation simulation,
            out GameboardTile? tile
        )
        {
            tile = null;
            if (MoveUtils.ParseTileId(tokens[i]) is not { } id)
            {
                simulation.Assert(
                    false,
                    $"Encountered a token that isnt a number, but we found '{tokens[i]}' in MoveIdx {record.MoveIndex} for game {simulation.Game.Id}."
                );
                return "Detected an unsupported letter";
            }
            tile = simulation._tileRackForPlayers[simulation.UserWhoseTurnItIs].TileById(id);
            if (tile is null)
            {
                ReportInvalidPiece(record, simulation);
                return "Detected an invalid piece";
            }
            if (tile.LetterIndex == simulation.LocLanguage.GetBlankLetter().WordIndex)
            {
                var letter =
                    ++i < tokens.Length && tokens[i] is [var text]
                        ? simulation.LocLanguage.GetLetterByText(text)
                        : null;
                if (letter is null || !letter.IsSupported() || letter.IsBlankTile)
                {
                    simulation.Assert(
                        false,
                        $"Encountered an unsupported letterIndex for LocLanguage '{simulation.LocLanguage.LanguageName}' in moveString: {string.Join(',', tokens)}. MoveIdx {record.MoveIndex}"
                    );
                    return "Detected an unsupported letter";
                }
                tile.LetterIndex = letter.WordIndex;
            }
            tile.UserId = record.UserId;
            tile.RoundPlayed = record.MoveIndex;
            return null;
        }

        // The checksum covers the ids of the tiles, not what a blank stands for; the recorded words do.
        private bool BlanksFitRecordedWords()
        {
            if (!_pieceMoves.Exists(piece => piece.Tile.IsBlankTile))
                return true;
            var words = string.Join(',', _recordedWords ?? []).Split(',', StringSplitOptions.RemoveEmptyEntries);
            return words.Length == 0
                || words.Contains(WordsFormed.FirstOrDefault(""), StringComparer.OrdinalIgnoreCase);
        }

        private string WriteText(GameSimulation simulation)
        {
            var text = new StringBuilder();
            foreach (var coord in MainWordSpaces)
            {
                if (_pieceMoves.Find(piece => piece.Coord == coord) is not { Tile: var tile })
                {
                    text.Append(ExistingTile).Append(',');
                    continue;
                }
                text.Append(CultureInfo.InvariantCulture, $"{tile.TileBagIndex},");
                if (tile.IsBlankTile)
                    text.Append(simulation.LocLanguage.GetLetterByIndex(tile.LetterIndex)?.Lowercase).Append(',');
            }
            return text.ToString();
        }

        private static void ReportInvalidPiece(MoveData record, GameSimulation simulation)
        {
            var rack = simulation._tileRackForPlayers[simulation.UserWhoseTurnItIs].GetDebugString();
            simulation.LeaveBreadcrumb(
                "ApplyMove - Detected an invalid piece.",
                ("creatorId", simulation.Game.CreatedByUserId),
                ("moveId", record.Id),
                ("moveText", record.Text),
                ("rack", rack)
            );
            simulation.LogError(
                "ApplyMove - Detected an invalid piece. gameId ({0}) creatorId ({1}) moveId ({2}) moveText ({3}) moveIdx {4}",
                simulation.Game.Id,
                simulation.Game.CreatedByUserId,
                record.Id,
                record.Text,
                record.MoveIndex
            );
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
