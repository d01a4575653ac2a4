/*
 * Runs the button that rules letters out, from the press to the answer. A press is either refused
 * with a hint or goes to UseOrBuyForesight, which uses one the player has or offers one for sale;
 * both ways lead to UseForesight. That runs through Do, so the screen counts as waiting meanwhile
 * and CanUseForesight is false.
 */
using Lexaloo.Store;

namespace Lexaloo.Clubs;

// The helper that rules letters out, and the hints about it.
public sealed partial class GuildsDailyPuzzleScreenViewModel
{
    public TooltipData InfoHint { get; private set; } = TooltipData.Hide;

    public TooltipData ForesightHint { get; private set; } = TooltipData.Hide;

    /// <summary>Says why it can't be used.</summary>
    public TooltipData ForesightRefusal { get; private set; } = TooltipData.Hide;

    /// <summary>
    /// Asked again after each wait before a use, since a row may have begun to turn by then.
    /// </summary>
    public bool CanUseForesight => ForesightState == ForesightButtonState.Enabled && !IsWaiting && _turning is null;

    public LocKey ForesightRefusalKey =>
        LocMain.Key(
            ForesightState switch
            {
                ForesightButtonState.OutOfUses => "puzzle_foresight_used",
                ForesightButtonState.OutOfLetters => "puzzle_foresight_no_letters",
                _ => "puzzle_foresight_over",
            }
        );

    private static ForesightButtonState ForesightState =>
        ModelRoot.GuildsDailyPuzzleUIManager.GetForesightPowerupButtonState();

    public void OnForesightPressed()
    {
        // Looks at the state alone: a press while an answer is awaited or a row turns gets no
        // refusal, and UseOrBuyForesight drops it.
        if (ForesightState != ForesightButtonState.Enabled)
            RefuseForesight();
        else
            UseOrBuyForesight().DoNotAwait(Log<GuildsDailyPuzzleScreenViewModel>.Instance);
    }

    public void OnForesightHintHidden(SceneObject hint) => GuildsDailyPuzzleTaxonomy.TrackForesightFTUEDismissed();

    private void RefuseForesight()
    {
        GuildsDailyPuzzleTaxonomy.TrackForesightNotAvailable();
        Point(nameof(ForesightRefusal), () => ForesightRefusal = TooltipData.Show());
    }

    private async Task UseOrBuyForesight()
    {
        // The count below rests on the inventory, so it has to be there before choosing between
        // use and purchase.
        await ModelRoot.EconomyManager.AwaitFirstInventory();
        if (!this.IsAlive() || !CanUseForesight)
            return;
        if (Puzzle.ForesightsLeft > 0)
            Do(UseForesight);
        else
            await OfferForesight();
    }

    private Task OfferForesight() =>
        ModelRoot.StoreUIManager.SpawnInstantBuyDialog(
            "lxo3_foresight_instant_buy",
            "ForesightInstantBuyDialog",
            "clubs_daily_puzzle_instant_buy",
            isBought =>
            {
                if (isBought && this.IsAlive() && CanUseForesight)
                    Do(UseForesight);
            }
        );

    private async Task UseForesight()
    {
        var answer = await Puzzle.UseForesightPowerup();
        // What he has used on another device is missing here.
        if (answer == PuzzleAnswer.Refused)
            await ModelRoot.EconomyManager.FetchCurrentUserInventory();
        if (!this.IsAlive())
            return;
        // After a refusal the inventory is fresh. If it showed 1 but that was used elsewhere, it
        // now says 0 and the offer follows; with some left and the button enabled, nothing is
        // shown.
        if (answer == PuzzleAnswer.Lost)
            ModelRoot.DialogManager.SpawnFailureDialog(Puzzle.IsKnown);
        else if (answer == PuzzleAnswer.Refused && ForesightState != ForesightButtonState.Enabled)
            RefuseForesight();
        else if (answer == PuzzleAnswer.Refused && Puzzle.ForesightsLeft == 0)
            await OfferForesight();
    }

    /// <summary>
    /// Sets the hint first, so that the view reads the new value when told.
    /// </summary>
    private void Point(string hint, Action show)
    {
        show();
        NotifyPropertyChanged(hint);
    }
}
