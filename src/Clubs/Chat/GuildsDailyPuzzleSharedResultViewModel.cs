using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>A member's puzzle as coloured squares, so that nobody learns the word.</summary>
public sealed class GuildsDailyPuzzleSharedResultViewModel
    : ChatMessageViewModelBase<GuildChatDailyPuzzleSharedResultUIModel>
{
    public UserModel? User => MessageModel?.User;

    public string Result => LocMain.Text("puzzle_chat_result", MessageModel?.MessageModel.Text ?? "");

    public long Stars => MessageModel?.MessageModel.Meta?.DailyPuzzleMeta?.Stars ?? 0;

    public bool HasStars => Stars > 0;

    /// <summary>The days in a row until then.</summary>
    public long Streak => MessageModel?.MessageModel.Meta?.DailyPuzzleMeta?.Streak ?? 0;

    public bool HasStreak => Streak > 0;

    public IReadOnlyList<string> Rows => MessageModel?.Rows ?? [];
}
