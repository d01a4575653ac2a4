using Lexaloo.Common.Time;
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>The best words of an hour. From those of the last one a tap leads to all.</summary>
public sealed class OneWordResultsMessageViewModel : ChatMessageViewModelBase<OneWordResultsMessageUIModel>
{
    public IReadOnlyList<OneWordLeaderboardCellModel> Words => MessageModel?.Words ?? [];

    public bool ShouldShowCta =>
        MessageModel is { MessageModel.CreationTime: var told }
        && TimeUtils.ServerUnix() / TimeUtils.HourInSeconds == (long)told / TimeUtils.HourInSeconds;

    public void OnPressCta() => ModelRoot.OneWordUIManager.ShowWords(isCurrent: false);
}
