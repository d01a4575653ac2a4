/*
 * Decides which collection dialogs come up unasked, and records that they did. Popups offers the
 * introduction, the left-over tokens and the reminder, each with a condition and a way to show it,
 * and two with a way to take it back. Claimed tokens bring their own dialogs through OnEvent. The
 * flags in Model hold what the player has seen of the feature as a whole, while counts and flags
 * on each collection hold what was said about that one. Reminders wait until the main introduction
 * has been seen.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

// What comes to the player by itself: a new collection, its end, his first tokens, that they suffice, and that some are left.
public sealed partial class CollectionsUIManager
{
    /// <summary>
    /// Given as the trigger when the exchange dialog comes by itself, to tell it from a press on
    /// the collection page.
    /// </summary>
    private const string AutoDialog = "collections_auto_dialog";

    /// <summary>The season's greeting stands before all of them.</summary>
    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "CollectionsIntroFTUE",
                () => CollectionToIntroduce() is not null,
                ShowIntroFtue,
                () => Save(static model => model.HasSeenMainIntroFTUE = model.HasSeenCollectionCoinFTUE = false)
            ),
            new(
                "CollectionsExcessTokens",
                () => GetCompleteExpiredCollectionWithExcessTokens() is not null,
                ShowExcessTokens
            ),
            new("CollectionsReminder", ShouldShowReminderDialog, ShowReminderDialog),
        ];

    /// <summary>Whoever opens a collection by another way is introduced to it there.</summary>
    private void ShowIntroFtueDialogIfNecessary(CollectionModel collection)
    {
        // Unlike the popup, this doesn't ask for tokens: opening the collection is enough.
        if (CanIntroduce(collection))
            ShowIntroFtueDialog(collection);
    }

    /// <summary>
    /// The tooltip follows the main introduction and needs something left to unlock in a running
    /// collection.
    /// </summary>
    public bool ShouldShowTooltips(CollectionModel collection) =>
        Model is { HasSeenMainIntroFTUE: true, HasSeenTooltipFTUE: false } && IsIncomplete(collection);

    public void SetHasSeenMainIntroFTUE() => Save(static model => model.HasSeenMainIntroFTUE = true);

    public void SetHasSeenCollectionCoinFTUE() => Save(static model => model.HasSeenCollectionCoinFTUE = true);

    /// <summary>
    /// Starts the cooldown that OnEvent checks before it offers the dialog again.
    /// </summary>
    public void SetItemUnlockableDialogDisplayed() =>
        Save(static model => model.ItemUnlockableDialogDisplayedTimestamp = TimeUtils.ServerUnixMS());

    public void OnEvent(CollectionTokenRewardClaimedEvent eventData)
    {
        if (_collections.GetActiveCollectionByCollectionCoinIdentifier(eventData.Token) is not { } collection)
            return;
        // The first token explains itself before anything is said about unlocking, and one event
        // brings at most one dialog. With the last display at 1,000,000 and a cooldown of 600,000
        // milliseconds, the second dialog is possible again from 1,600,000 on. IsShown tells the
        // sender whether a dialog really came.
        if (!Model.HasSeenCollectionCoinFTUE)
            eventData.IsShown =
                _dialogs.SpawnDialogWithData<CollectionsCoinIntroDialogViewModel>(collection) is not null;
        else if (
            collection.Items.Exists(item => ItemStateFromItem(item) == CollectionItemState.Unlockable)
            && Model.ItemUnlockableDialogDisplayedTimestamp
                + _config.CurrentConfiguration.CollectionItemUnlockableDialogCooldownMs
                <= TimeUtils.ServerUnixMS()
        )
            eventData.IsShown =
                _dialogs.SpawnDialogWithData<CollectionsItemUnlockableDialogViewModel>(collection) is not null;
    }

    private bool IsIncomplete(CollectionModel collection) =>
        _collections.CollectionsEnabled && collection is { IsCapstoneUnlocked: false } && collection.IsActive();

    private bool CanIntroduce(CollectionModel collection) =>
        !Model.HasSeenMainIntroFTUE && _pass.IsFeatureUnlocked() && IsIncomplete(collection);

    /// <summary>As soon as the player has something to spend there.</summary>
    private CollectionModel? CollectionToIntroduce() =>
        _collections.GetCollectionsToDisplay().FirstOrDefault() is { } collection
        && CanIntroduce(collection)
        && _collections.GetCoinBalance(collection) > 0
            ? collection
            : null;

    /// <summary>
    /// Looks for the collection again, since the balance or the time left may have changed after
    /// the popup's condition was asked.
    /// </summary>
    private DialogController? ShowIntroFtue() =>
        CollectionToIntroduce() is { } collection ? ShowIntroFtueDialog(collection) : null;

    private DialogController? ShowIntroFtueDialog(CollectionModel collection)
    {
        // The message goes out before the dialog is tried, so it is sent even if none comes.
        SendInboxMessage(collection, $"CollectionsIntroFTUE{collection.Id}", "inbox_feature_collections");
        var dialog = _dialogs.SpawnDialogWithData<CollectionsIntroFTUEDialogViewModel>(collection);
        // The introduction counts as the first announcement: with a count of 1 the collection is
        // no longer news, and the reminder speaks of it next when its end is near.
        if (dialog is not null)
            _collections.MarkReminderDialogSurfaced(collection);
        return dialog;
    }

    /// <summary>
    /// Takes the one that was surfaced least, so that several running collections get their turn:
    /// with counts 2 and 1 it is the second. With equal counts the first found wins, and without
    /// candidates it is null.
    /// </summary>
    private CollectionModel? CollectionToRemind() =>
        _collections
            .ActiveCollections.Where(static collection => !collection.IsCapstoneUnlocked)
            .MinBy(static collection => collection.ReminderDialogSurfaceCount);

    /// <summary>Whoever has been there needn't hear that there is a new one.</summary>
    private static bool IsNews(CollectionModel collection) =>
        collection is { ReminderDialogSurfaceCount: 0, HasBeenViewed: false };

    /// <summary>The dialog says that there is a new collection, and later that it ends.</summary>
    private bool ShouldShowReminderDialog()
    {
        if (!Model.HasSeenMainIntroFTUE || CollectionToRemind() is not { } collection)
            return false;
        // A last visit that lies in the future, by a changed clock, gives a negative number and
        // doesn't hold the reminder back. No visit yet is stored as 0 and gives a very large one.
        var sinceVisit = TimeUtils.ServerUnixMS() - _collections.Model.LastViewedCollectionTimestampMilliseconds;
        if (sinceVisit >= 0 && sinceVisit < _config.CurrentConfiguration.CollectionReminderDialogCooldownMs)
            return false;
        // The collection's own number of days wins if it is above zero; otherwise the general
        // configuration applies.
        var days =
            collection.ClientConfigs.ReminderOverlayDaysCount > 0
                ? collection.ClientConfigs.ReminderOverlayDaysCount
                : _config.CurrentConfiguration.CollectionReminderOverlayDaysCount;
        // News is told at any time, the end just once and close to it. With 3 days the limit is
        // 259,200 seconds, so 200,000 left is near enough. The cast to long keeps a large number
        // of days from overflowing.
        return IsNews(collection)
            || !collection.HasAnnouncedEnd && collection.TimeRemainingInSeconds < (long)days * TimeUtils.DayInSeconds;
    }

    private ShownPopup? ShowReminderDialog()
    {
        if (CollectionToRemind() is not { } collection)
            return null;
        // Has to be read before MarkReminderDialogSurfaced raises the count, after which nothing
        // would be news.
        var isEnding = !IsNews(collection);
        if (isEnding)
            SendInboxMessage(
                collection,
                $"CollectionReminderDialog{collection.Id}",
                "inbox_feature_collections_reminder"
            );
        var dialog = _dialogs.SpawnDialogWithData<CollectionsIntroDialogViewModel>(null, [collection, isEnding]);
        // Nothing was marked yet, so the reminder stays due and can be tried again.
        if (dialog is null)
            return null;
        // Set before the next call, because that one saves the model and so stores both changes.
        collection.HasAnnouncedEnd = isEnding;
        _collections.MarkReminderDialogSurfaced(collection);
        // The second argument takes the marks back, so that the reminder counts as not shown.
        return new(dialog, () => _collections.ForgetReminderDialog(collection));
    }

    /// <summary>Tokens left of the last collection lapse, whatever the player knows of the new one.</summary>
    private DialogController? ShowExcessTokens() =>
        GetCompleteExpiredCollectionWithExcessTokens() is { } last
            ? ShowCollectionExchangeTokensDialog(last, AutoDialog)
            : null;

    private void SendInboxMessage(CollectionModel collection, string id, string text)
    {
        // The message lives as long as the collection: its expiry in seconds is turned into
        // milliseconds for EndTimestamp. The title takes the collection's name from the theme.
        // Sending isn't awaited, so dialogs don't wait for it.
        _inbox
            .PushToInbox(
                new()
                {
                    Id = id,
                    Title = LocFormatData.Of(
                        $"{text}_title",
                        LocFormatData.Value(collection.ThemeKey, "collection_name")
                    ),
                    Message = LocFormatData.Of($"{text}_message"),
                    CtaText = LocFormatData.Of("collection_look"),
                    CtaDeeplink = $"?lx_action=navigate&lx_screen=collections&lx_collection_id={collection.Id}",
                    MsgType = new(InboxMessageType.Deeplink),
                    ImageAddress = $"{collection.ThemeKey}/final_piece",
                    StartTimestamp = TimeUtils.ServerUnixMS(),
                    EndTimestamp = collection.ExpiryAtTimestamp * 1000,
                    ShowExpiry = true,
                }
            )
            .DoNotAwait(Log<CollectionsUIManager>.Instance);
    }
}
