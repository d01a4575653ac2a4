using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>A member's puzzle as coloured squares, so that nobody learns the word.</summary>
public sealed class GuildsDailyPuzzleSharedResultViewModel
    : ChatMessageViewModelBase<GuildChatDailyPuzzleSharedResultUIModel>
{
    public UserModel? User => MessageModel?.User;

    public string Result => LocMain.Text("puzzle_chat_result", MessageModel?.MessageModel.Text ?? "");

    public IReadOnlyList<string> Rows => MessageModel?.Rows ?? [];
}
