using Brisko.Plenk.Services.Common;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

/// <content>Sells the three kinds of help.</content>
public sealed partial class CrosswordsUIManager
{
    public const string SeeWrong = "see_wrong_powerup";
    public const string RevealWord = "word_reveal_powerup";
    public const string RevealLetters = "letter_reveal_powerup";

    /// <returns>0 for what was paid for too late for its day.</returns>
    public int GetPowerupCost(string powerup) =>
        powerup switch
        {
            _ when _crosswords.CountHelpLeft(powerup) > 0 => 0,
            SeeWrong => _crosswords.SeeWrongPowerupCost,
            RevealWord => _crosswords.RevealWordPowerupCost,
            RevealLetters => _crosswords.RevealLettersPowerupCost,
            _ => 0,
        };

    public void ShowMiniStore() => _economy.ShowMore(PriceOf(""));

    /// <summary>What is paid for comes, even if the game ends before the answer.</summary>
    public async Task PurchasePowerupAsync(string powerup)
    {
        if (_crosswords.Model.CurrentGame is not { } game)
            return;
        var help = new CrosswordHelp(
            game.PuzzleId,
            powerup,
            powerup == RevealWord ? [.. Cursor.WordToReveal!.GetListOfCoordinates()] : []
        );
        if (_crosswords.TakeHelpLeft(powerup))
        {
            Give(help);
            return;
        }
        var verdict = await _economy.Pay(
            PriceOf(powerup) with
            {
                MayBePaid = _outbox.IsOpen(help),
            },
            () => _service.PurchasePowerup(help),
            static bought => bought.CoinBalance
        );
        _dialogs.SpawnVerdictDialog(
            verdict,
            // Its day is over, as he has been told.
            isSeen: !_crosswords.IsCurrentPuzzleStatusFetched
                || _crosswords.Model.CurrentGame!.PuzzleId != help.PuzzleId
        );
    }

    private Price PriceOf(string powerup) => new(GetPowerupCost(powerup), "") { Source = "crosswords" };

    private void Take(CrosswordHelp help, Verdict verdict)
    {
        if (verdict != Verdict.Taken)
            return;
        CrosswordsTaxonomy.TrackPowerupPurchase(
            help.Powerup switch
            {
                SeeWrong => "cw_see_wrong",
                RevealWord => "cw_reveal_word",
                _ => "cw_reveal_letters",
            },
            GetPowerupCost(help.Powerup)
        );
        if (
            _crosswords is { IsCurrentPuzzleDefinitionFetched: true, IsCurrentPuzzleComplete: false }
            && help.PuzzleId == _crosswords.Model.CurrentGame?.PuzzleId
        )
            Give(help);
        else
            _crosswords.LeaveHelp(help.Powerup);
    }

    private void Give(CrosswordHelp help)
    {
        if (help.Powerup == SeeWrong)
        {
            _crosswords.SeeWrong(help);
            return;
        }
        _sounds.OnAudioEvent(
            help.Powerup == RevealWord ? "crosswordsPowerupRevealWord" : "crosswordsPowerupRevealLetters"
        );
        Coord[] cells = [.. help.Cells.Count > 0 ? help.Cells.Where(IsHidden) : PickLetters()];
        foreach (var cell in cells)
            _crosswords.FillCell(
                cell.Y,
                cell.X,
                CellLetterState.FilledByReveal,
                $"{_crosswords.BoardModel!.LetterAt(cell.Y, cell.X)}"
            );
        // Late help may find the player at another word.
        if (Cursor.Word?.GetListOfCoordinates().SequenceEqual(help.Cells) == true)
            Cursor.GoToNextWord();
        else if (cells.Contains(Cursor.Cell))
            Cursor.Advance();
    }

    /// <summary>The player gets on by those that he lacks. The others are confirmed.</summary>
    private IEnumerable<Coord> PickLetters()
    {
        var board = _crosswords.BoardModel!;
        var hidden = (
            from row in Enumerable.Range(0, board.Height)
            from col in Enumerable.Range(0, board.Width)
            where board.LetterAt(row, col) != CrosswordsBoardModel.Block
            let cell = new Coord(col, row)
            where IsHidden(cell)
            select cell
        ).ToArray();
        _random.Shuffle(hidden);
        return hidden.OrderBy(_crosswords.IsRight).Take(_crosswords.NumOfLettersToReveal);
    }

    private bool IsHidden(Coord cell) =>
        _crosswords.GetFilledCell(cell.Y, cell.X)?.State != CellLetterState.FilledByReveal;
}
