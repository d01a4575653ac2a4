/*
 * Wins prizes and opens them, to show how the client hears of what the back end gives. Win puts a
 * prize straight into the local back end and then fetches the inventory; OpenAll claims all that
 * waits. Both end in Follow, which refreshes Status once their task is done. CutConnection makes
 * web requests fail until it is called again.
 */
using Brisko.Core.QLogger;
using Lexaloo.Backend;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Client.Gallery;

/// <summary>Gives prizes as features do: they wait at the back end until the player opens them.</summary>
public sealed class SamplePrizesViewModel : ViewModelBase
{
    public string Status =>
        $"{ModelRoot.EconomyManager.CoinBalance} coins, {Waiting.Length} waiting, "
        + (Connection.IsCut ? "offline" : "online");

    private static MysteryBoxModel[] Waiting => [.. ModelRoot.MysteryBoxManager.GetUnclaimedMysteryBoxes()];

    private static SampleConnection Connection => ModelRoot.Plenk.Get<SampleConnection>();

    public void WinBronze() => Win("mystery_box_week_bronze");

    public void WinGold() => Win("mystery_box_week_gold");

    public void WinPlatinum() => Win("mystery_box_week_platinum");

    /// <summary>Whose contents are no surprise.</summary>
    public void WinPackage() => Win("week_platinum_radar");

    /// <summary>All that waits, at once.</summary>
    public void OpenAll()
    {
        // Taken once as an array, so that looks and ids come from the same boxes in the same
        // order, whatever the claim changes.
        if (Waiting is not { Length: > 0 } boxes)
            return;
        var looks = boxes.Select(static box =>
            ModelRoot.EconomyManager.GetPackageModel(box.Claimable.Data.PackageIdentifier)?.ThumbnailImage
        );
        // Started but not awaited: the rewards screen gets the running task along with the looks.
        var claim = ModelRoot.MysteryBoxManager.Claim([.. boxes.Select(static box => box.Id)]);
        Follow(ModelRoot.RewardsUIManager.ShowClaimRewards([.. looks], claim));
    }

    /// <summary>And back.</summary>
    public void CutConnection()
    {
        Connection.IsCut = !Connection.IsCut;
        NotifyPropertyChanged(nameof(Status));
    }

    private void Win(string package)
    {
        // Bypasses the connection, so a prize can be won even while that is cut. The new Guid
        // keeps two wins of the same package apart.
        ModelRoot
            .Plenk.Get<LocalBackend>()
            .Do(call =>
                call.Feature<Wallet>()
                    .AddClaimable(call, ModelRoot.UserManager.CurrentUserId, package, $"{Guid.NewGuid()}", new())
            );
        Follow(ModelRoot.EconomyManager.FetchCurrentUserInventory());
    }

    private void Follow(Task change) => ShowAfter(change).DoNotAwait(Log<SamplePrizesViewModel>.Instance);

    private async Task ShowAfter(Task change)
    {
        // If the change fails, the exception leaves here and Status isn't announced.
        await change;
        NotifyPropertyChanged(nameof(Status));
    }
}
