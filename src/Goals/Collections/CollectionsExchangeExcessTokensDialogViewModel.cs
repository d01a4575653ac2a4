/*
 * Shows what the left-over tokens of a collection are worth and lets the player swap them for a
 * prize. Prizes and token count are read from the manager at each use, while the dialog keeps the
 * chosen place, the trigger and whether an exchange is running. Taps on the prizes go to Select,
 * and the main button hands the chosen one to Exchange, which locks the dialog until the answer
 * comes. While nothing can be swapped, a tap brings up a tooltip, and the second button leads to
 * the season.
 */
using Lexaloo.Common.Enumerations;

namespace Lexaloo.Goals;

/// <summary>What left-over tokens are worth. After the end of their collection they can become one of two prizes.</summary>
public sealed class CollectionsExchangeExcessTokensDialogViewModel : CollectionDialogViewModelBase
{
    private string _trigger = "";
    /// <summary>
    /// Place of the chosen prize in Rewards, 0 or 1; null while none is chosen.
    /// </summary>
    private int? _selected;

    /// <summary>The tokens can be swapped now.</summary>
    public bool IsActive => UI.CanExchangeExcessTokens(CollectionModel);

    public bool IsExchangeButtonActive => IsActive && _selected is not null && !IsExchanging;

    /// <summary>The back end is asked.</summary>
    public bool IsExchanging { get; private set; }

    public IAssetRef<object>? FirstItemAssetRef => UI.GetIcon(Rewards.ElementAtOrDefault(0));

    public IAssetRef<object>? SecondItemAssetRef => UI.GetIcon(Rewards.ElementAtOrDefault(1));

    public int FirstItemQuantity => Rewards.ElementAtOrDefault(0)?.Quantity ?? 1;

    public int SecondItemQuantity => Rewards.ElementAtOrDefault(1)?.Quantity ?? 1;

    public string FirstItemNameKey => NameOf(Rewards.ElementAtOrDefault(0));

    public string SecondItemNameKey => NameOf(Rewards.ElementAtOrDefault(1));

    public bool IsSingleReward => Rewards.Count == 1;

    public bool HasTwoRewards => Rewards.Count > 1;

    public string SingleRewardLocalizedName => IsSingleReward ? LocMain.Text(FirstItemNameKey) : "";

    public bool IsFirstItemSelected => _selected == 0;

    public bool IsSecondItemSelected => _selected == 1;

    /// <summary>
    /// Put together from parts: a running collection with one prize gives
    /// "collection_excess_tokens_dialog_body_inactive_single_reward". When it is too late, the
    /// number of prizes no longer matters and the key ends in "_too_late".
    /// </summary>
    public string DialogBodyTextKey =>
        "collection_excess_tokens_dialog_body"
        + (
            IsTooLate ? "_too_late"
            : IsActive ? ""
            : "_inactive"
        )
        + (IsSingleReward && !IsTooLate ? "_single_reward" : "");

    /// <summary>How long the collection runs; after it, that it is over.</summary>
    public bool IsOver => TimeRemainingInSeconds == 0;

    /// <summary>No more tokens come, and none can be swapped any more.</summary>
    public bool IsTooLate => IsOver && !IsActive;

    public bool CanGetMore => !IsOver && !IsActive;

    /// <summary>Says when one can choose.</summary>
    public TooltipData InactiveTooltipData { get; private set; } = TooltipData.Hide;

    private IReadOnlyList<CollectionExcessTokensRewardModel> Rewards =>
        Collections.GetExcessTokenRewards(CollectionModel);

    private int Tokens => Collections.GetCoinBalance(CollectionModel);

    public void OnTapFirstItem() => Select(0);

    public void OnTapSecondItem() => Select(1);

    /// <summary>
    /// The conditions are checked again at the press, as they may have changed since the button was
    /// drawn. If they no longer hold, the press only brings the display up to date.
    /// </summary>
    public void OnTapPrimaryCTAButton()
    {
        if (IsExchangeButtonActive && CollectionModel is { } collection)
            Exchange(collection, Rewards[_selected!.Value])
                .DoNotAwait(Log<CollectionsExchangeExcessTokensDialogViewModel>.Instance);
        else
            NotifyEverything();
    }

    /// <summary>Gives the tokens up; as long as the collection runs, it leads to more.</summary>
    public void OnTapSecondaryCTAButton()
    {
        // While an exchange runs, its tokens can't be given up as well.
        if (CollectionModel is not { } collection || IsExchanging)
            return;
        if (IsActive)
        {
            // The first callback just closes this dialog. The second gives up the tokens without
            // waiting for the answer and leaves through OnTapClose, which also reports the
            // closing.
            UI.ShowDismissExcessTokensDialog(collection, Close, () =>
            {
                Collections
                    .ExpireTokens(collection)
                    .DoNotAwait(Log<CollectionsExchangeExcessTokensDialogViewModel>.Instance);
                OnTapClose();
            });
            return;
        }
        CollectionTaxonomy.TrackCollectionGetMoreTokensDialogView(Tokens, _trigger);
        UI.ShowNeedMoreTokensDialogGeneric(collection, () =>
        {
            CollectionTaxonomy.TrackCollectionGetMoreTokensDialogClick(Tokens, _trigger);
            Close();
            UI.ShowSeason();
        });
    }

    public void OnTapClose()
    {
        CollectionTaxonomy.TrackCollectionExcessTokensDialogClose(CollectionId, Rewards, Tokens, _trigger);
        Close();
    }

    /// <param name="data">The collection, and where the player has asked.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // A missing trigger becomes an empty text, so the reports can use it without a check.
        _trigger = data.ElementAtOrDefault(1) as string ?? "";
        base.InitializeInternal(parent, data);
        CollectionTaxonomy.TrackCollectionExcessTokensDialogView(CollectionId, Rewards, Tokens, _trigger);
        // There is nothing to choose.
        if (IsSingleReward && IsActive)
            Select(0);
    }

    private static string NameOf(CollectionExcessTokensRewardModel? reward) =>
        reward is null ? "" : $"collection_excess_tokens_dialog_reward_{reward.RewardType.GetEnumStringValue()}";

    /// <summary>
    /// Works as a switch: with 0 chosen, a tap on 0 clears the choice and turns the exchange button
    /// off, while a tap on 1 moves the choice there. A single prize is chosen through here too,
    /// when the dialog is set up.
    /// </summary>
    private void Select(int place)
    {
        if (!IsActive)
        {
            InactiveTooltipData = TooltipData.Show();
            NotifyPropertyChanged(nameof(InactiveTooltipData));
            return;
        }
        // The prize that was sent to the back end stays marked until the answer is there.
        if (IsExchanging)
            return;
        _selected = _selected == place ? null : place;
        NotifyPropertyChanged(nameof(IsFirstItemSelected));
        NotifyPropertyChanged(nameof(IsSecondItemSelected));
        NotifyPropertyChanged(nameof(IsExchangeButtonActive));
    }

    /// <summary>
    /// Locks the dialog before the wait and unlocks it only after a failure, so that the player can
    /// try again; success closes it.
    /// </summary>
    private async Task Exchange(CollectionModel collection, CollectionExcessTokensRewardModel reward)
    {
        SetExchanging(true);
        var isDone = await UI.ExchangeTokens(collection, reward);
        // The dialog may have been destroyed during the wait, and then nothing of it may be
        // touched.
        if (!this.IsAlive())
            return;
        if (isDone)
            Close();
        else
            SetExchanging(false);
    }

    /// <summary>
    /// The state of the exchange button depends on this flag, so a change has to be followed by a
    /// notification.
    /// </summary>
    private void SetExchanging(bool isExchanging)
    {
        IsExchanging = isExchanging;
        NotifyEverything();
    }
}
