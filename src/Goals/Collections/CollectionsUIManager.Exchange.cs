/*
 * Decides when tokens are left over, and leads the player through swapping them or giving them up.
 * Both checks need the feature and an unlocked capstone; one then asks whether the collection
 * runs, the other for the exchange window and a balance. ExchangeTokens sends the request through
 * _collections and shows either the prize or the verdict. The dialogs about needing and dismissing
 * tokens are built by one helper from a row of data.
 */
namespace Lexaloo.Goals;

// What becomes of tokens when there is nothing left to unlock.
public sealed partial class CollectionsUIManager
{
    /// <summary>Whatever tokens still come are left over.</summary>
    public bool CanAccumulateExcessTokens(CollectionModel? collection) =>
        _collections.EnabledExcessTokens && collection is { IsCapstoneUnlocked: true } && collection.IsActive();

    /// <summary>
    /// Whether the collection still runs isn't asked here: the exchange window decides, and there
    /// has to be at least one token.
    /// </summary>
    public bool CanExchangeExcessTokens(CollectionModel? collection) =>
        _collections.EnabledExcessTokens
        && collection is { IsCapstoneUnlocked: true }
        && collection.IsWithinExchangeTokenTimeframe()
        && _collections.GetCoinBalance(collection) > 0;

    /// <param name="trigger">Where the player has asked, for statistics.</param>
    public DialogController? ShowCollectionExchangeTokensDialog(CollectionModel collection, string trigger) =>
        _dialogs.SpawnDialogWithData<CollectionsExchangeExcessTokensDialogViewModel>(null, [collection, trigger]);

    /// <summary>Swaps all tokens, and shows what came.</summary>
    /// <returns>Whether it did.</returns>
    public async Task<bool> ExchangeTokens(CollectionModel collection, CollectionExcessTokensRewardModel reward)
    {
        // Read before the request, because the exchange changes the balance and the statistic
        // needs the amount given up.
        var tokens = _collections.GetCoinBalance(collection);
        // No answer at all ends it here, without statistic or message.
        if (await _collections.ExchangeTokens(collection, reward.RewardType) is not { } answer)
            return false;
        CollectionTaxonomy.TrackCollectionExcessTokensDialogExchange(collection.Id, reward, tokens);
        if (answer is { IsSuccessful: true, ResponseValue: { } prize })
        {
            _shows.ShowExcessTokensExchangeRewardsDialog(prize).DoNotAwait(Log<CollectionsUIManager>.Instance);
            return true;
        }
        Log<CollectionsUIManager>.Error(
            "Reward was not able to be exchanged because {0}",
            ServiceClientUtils.GetHqxServiceError(answer)?.Error ?? $"{answer.ErrorInfo}"
        );
        // The purse has been asked since, and an empty one says that it came to pass.
        if (_collections.GetCoinBalance(collection) == 0)
            return true;
        _dialogs.SpawnVerdictDialog(answer.Verdict);
        return false;
    }

    /// <summary>Says where tokens come from.</summary>
    public void ShowNeedMoreTokensDialogGeneric(CollectionModel collection, Action goThere)
    {
        SetOnScreen(collection);
        // If no dialog came, there is nothing to wait for and the token bar isn't asked for.
        if (ShowTokenDialog("CollectionsNeedMoreTokensDialog", collection, goThere, null) is { } dialog)
            ShowTokensAbove(dialog).DoNotAwait(Log<CollectionsUIManager>.Instance);
    }

    /// <summary>Asks before tokens are given up.</summary>
    public DialogController? ShowDismissExcessTokensDialog(CollectionModel collection, Action keep, Action giveUp) =>
        ShowTokenDialog("CollectionsDismissExcessTokensDialog", collection, giveUp, keep);

    private static async Task ShowTokensAbove(DialogController dialog)
    {
        // The bar is requested once the dialog is active, and not while it is still on its way.
        await dialog.WhenActive;
        GameEventBus.Instance.Dispatch(new ShowInventoryHUDEvent(InventoryBarType.CollectionCoinsOnly));
    }

    /// <summary>
    /// The with expression copies the row's data, so the row itself stays as it is for the next
    /// dialog. Mind the order: first goes to the primary button, which for dismissing is giveUp,
    /// while keep is the secondary one. A null second leaves that button without an action.
    /// </summary>
    private DialogController? ShowTokenDialog(string row, CollectionModel collection, Action first, Action? second) =>
        _dialogs.SpawnStandardDialog(
            _dialogs.GetStandardDialogDataForProtoId(row) with
            {
                TopOverflowSprite = $"{collection.ThemeKey}/icon_collection_coin_pack",
                PrimaryCta = first,
                SecondaryCta = second,
            }
        );

    /// <summary>
    /// Takes whatever CanExchangeExcessTokens admits, and of several the one that expires last;
    /// null if there is none.
    /// </summary>
    private CollectionModel? GetCompleteExpiredCollectionWithExcessTokens() =>
        _collections
            .Model.Collections.Values.Where(CanExchangeExcessTokens)
            .MaxBy(static collection => collection.ExpiryAtTimestamp);
}
