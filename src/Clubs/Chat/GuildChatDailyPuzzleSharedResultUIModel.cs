using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>How a member's puzzle went. Only so much is drawn as a puzzle can have.</summary>
public sealed record GuildChatDailyPuzzleSharedResultUIModel(
    ConversationMessageResponse MessageModel,
    UserModel User,
    bool IsMine
) : ChatUIModelBase
{
    private const int MostRows = 10;

    public override ChatPrefabMessageType MessageType =>
        IsMine
            ? ChatPrefabMessageType.GuildDailyPuzzleSharedResult
            : ChatPrefabMessageType.OtherGuildDailyPuzzleSharedResult;

    public override double? Time => MessageModel.CreationTime;

    public IReadOnlyList<string> Rows => [.. (MessageModel.Meta?.DailyPuzzleMeta?.Rows ?? []).Take(MostRows)];
}
