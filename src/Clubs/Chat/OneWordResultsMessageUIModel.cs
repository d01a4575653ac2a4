/*
 * Turns a one-word result message into cells for the chat, in the order of its leaderboard.
 */
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>The best words of an hour, as the club is told.</summary>
public sealed record OneWordResultsMessageUIModel(ConversationMessageResponse MessageModel) : ChatUIModelBase
{
    private const int MostRows = 3;

    public override ChatPrefabMessageType MessageType => ChatPrefabMessageType.OneWordResults;

    public override double? Time => MessageModel.CreationTime;

    /// <summary>
    /// Without meta or leaderboard there are no cells. Indices start at 0, so five words give cells
    /// 0, 1 and 2.
    /// </summary>
    public IReadOnlyList<OneWordLeaderboardCellModel> Words =>
        [
            .. (MessageModel.Meta?.OneWordResultsMeta?.Leaderboard ?? [])
                .Take(MostRows)
                .Select(static (word, index) => new OneWordLeaderboardCellModel(word, index)),
        ];
}
