using Lexaloo.Store;

namespace Lexaloo.Clubs;

// The helper that rules letters out, and the hints about it.
public sealed partial class GuildsDailyPuzzleScreenViewModel
{
    public TooltipData InfoHint { get; private set; } = TooltipData.Hide;

    public TooltipData ForesightHint { get; private set; } = TooltipData.Hide;

    /// <summary>Says why it can't be used.</summary>
    public TooltipData ForesightRefusal { get; private set; } = TooltipData.Hide;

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
        if (ForesightState != ForesightButtonState.Enabled)
        {
            GuildsDailyPuzzleTaxonomy.TrackForesightNotAvailable();
            Point(nameof(ForesightRefusal), () => ForesightRefusal = TooltipData.Show());
        }
        else
        {
            UseOrBuyForesight().DoNotAwait(Log<GuildsDailyPuzzleScreenViewModel>.Instance);
        }
    }

    public void OnForesightHintHidden(SceneObject hint) => GuildsDailyPuzzleTaxonomy.TrackForesightFTUEDismissed();

    private async Task UseOrBuyForesight()
    {
        await ModelRoot.EconomyManager.AwaitFirstInventory();
        if (!this.IsAlive() || !CanUseForesight)
            return;
        if (Puzzle.ForesightsLeft > 0)
            Do(UseForesight);
        else
            await ModelRoot.StoreUIManager.SpawnInstantBuyDialog(
                "lxo3_foresight_instant_buy",
                "ForesightInstantBuyDialog",
                "clubs_daily_puzzle_instant_buy",
                isBought =>
                {
                    if (isBought && this.IsAlive() && CanUseForesight)
                        Do(UseForesight);
                }
            );
    }

    private async Task UseForesight()
    {
        if (await Puzzle.UseForesightPowerup() == PuzzleAnswer.Lost && this.IsAlive())
            ModelRoot.DialogManager.SpawnFailureDialog(Puzzle.IsKnown);
    }

    private void Point(string hint, Action show)
    {
        show();
        NotifyPropertyChanged(hint);
    }
}
