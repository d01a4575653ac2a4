using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

/// <content>Sells the three kinds of help.</content>
public sealed partial class CrosswordsUIManager
{
    public const string SeeWrong = "see_wrong_powerup";
    public const string RevealWord = "word_reveal_powerup";
    public const string RevealLetters = "letter_reveal_powerup";

    public int GetPowerupCost(string powerup) =>
        powerup switch
        {
            SeeWrong => _crosswords.SeeWrongPowerupCost,
            RevealWord => _crosswords.RevealWordPowerupCost,
            RevealLetters => _crosswords.RevealLettersPowerupCost,
            _ => 0,
        };

    public void ShowMiniStore() =>
        _store.ShowMiniStore("", "crosswords", EconomyManager.StoreCoinProductId, shouldShowFullStoreButton: true);

    /// <summary>What is paid for comes, even if the game ends before the answer.</summary>
    public async Task PurchasePowerupAsync(string powerup)
    {
        if (_crosswords.Model.PendingHelp is not null || _crosswords.Model.CurrentGame is not { } game)
            return;
        if (_economy.CoinBalance < GetPowerupCost(powerup))
        {
            ShowMiniStore();
            return;
        }
        var help = new PendingCrosswordHelp(
            game.PuzzleId,
            powerup,
            Guid.NewGuid().ToString("N"),
            [.. CellsFor(powerup)]
        );
        await _crosswords.ChangeNow(model => model.PendingHelp = help);
        using var page = _dialogs.LoadingPageScope();
        await _buying.Begin();
    }

    /// <returns>Whether there was an answer.</returns>
    private async Task<bool> Buy()
    {
        if (_crosswords.Model.PendingHelp is not { } help)
            return true;
        var answer = await _service.PurchasePowerup(help.Powerup, help.Key);
        if (!answer.IsSuccessful && !answer.IsRefused)
        {
            _dialogs.SpawnStandardErrorDialog();
            return false;
        }
        if (answer.ResponseValue is not { } bought)
        {
            _crosswords.Change(static model => model.PendingHelp = null);
            _dialogs.SpawnStandardErrorDialog();
            return true;
        }
        _economy.UpdateCoinBalance(bought.CoinBalance);
        CrosswordsTaxonomy.TrackPowerupPurchase(
            help.Powerup switch
            {
                SeeWrong => "cw_see_wrong",
                RevealWord => "cw_reveal_word",
                _ => "cw_reveal_letters",
            },
            GetPowerupCost(help.Powerup)
        );
        if (help.PuzzleId == _crosswords.Model.CurrentGame?.PuzzleId)
            Give(help);
        // A kill just before has it given once more, and no other letters.
        _crosswords.Change(static model => model.PendingHelp = null);
        return true;
    }

    private void Give(PendingCrosswordHelp help)
    {
        if (help.Powerup == SeeWrong)
        {
            _crosswords.Change(static model =>
                model.HasPurchasedSeeWrongPowerup = model.IsSeeWrongPowerupEnabled = true
            );
            GameEventBus.Instance.Dispatch(CrosswordsSeeWrongPowerupUsed.Instance);
            return;
        }
        _sounds.OnAudioEvent(
            help.Powerup == RevealWord ? "crosswordsPowerupRevealWord" : "crosswordsPowerupRevealLetters"
        );
        foreach (var cell in help.Cells)
            _crosswords.FillCell(
                cell.Y,
                cell.X,
                CellLetterState.FilledByReveal,
                $"{_crosswords.BoardModel!.LetterAt(cell.Y, cell.X)}"
            );
        if (help.Powerup == RevealWord)
            Cursor.GoToNextWord();
    }

    private IEnumerable<Coord> CellsFor(string powerup) =>
        powerup switch
        {
            RevealWord => Cursor.Word!.GetListOfCoordinates().Where(IsHidden),
            RevealLetters => PickLetters(),
            _ => [],
        };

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
        return hidden.Take(_crosswords.NumOfLettersToReveal);
    }

    private bool IsHidden(Coord cell) =>
        _crosswords.GetFilledCell(cell.Y, cell.X)?.State != CellLetterState.FilledByReveal;
}
