/*
 * Shows the words of a result message and offers the way to the full list. Whether it is offered
 * is asked again when the current guild's meta is updated.
 */
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>The best words of an hour. From those of the last one a tap leads to all.</summary>
public sealed class OneWordResultsMessageViewModel : ChatMessageViewModelBase<OneWordResultsMessageUIModel>
{
    public IReadOnlyList<OneWordLeaderboardCellModel> Words => MessageModel?.Words ?? [];

    /// <summary>
    /// Id and end time both have to match, since one player can have words in several hours.
    /// Without words it is false.
    /// </summary>
    public bool ShouldShowCta =>
        Words is [{ Item: var best }, ..]
        && ModelRoot.OneWordManager.WordsBefore.Any(word => (word.Id, word.EndTime) == (best.Id, best.EndTime));

    public void OnPressCta()
    {
        OneWordTaxonomy.TrackResultsChatMessage("click");
        ModelRoot.OneWordUIManager.ShowWords(isCurrent: false);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add(
            () => NotifyPropertyChanged(nameof(ShouldShowCta)),
            ModelRoot.GuildsManager.CurrentGuildMetaUpdatedObservable
        );
    }
}
