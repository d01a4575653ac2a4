/*
 * Shows a played word with its player, points and tiles. The tiles get 20 of width per letter up
 * to 180, so from nine letters on the row grows no wider.
 */
namespace Lexaloo.People;

public sealed class ChatMoveMessageViewModel : ChatMessageViewModelBase<ChatMoveMessageUIModel>
{
    public LocKey TextKey =>
        LocMain.Key(
            MessageModel is { User.IsCurrentUser: true } ? "chat_view_own_move_text" : "chat_view_move_message_text"
        );

    public string PlayerName => MessageModel?.User.DisplayName ?? "";

    public string Word => MessageModel?.Word ?? "";

    /// <summary>
    /// The style is looked up for the player who made the move, within the game now on the board.
    /// </summary>
    public CustomTileModel TileStyle =>
        ModelRoot.CustomTilesManager.GetShownStyle(
            ModelRoot.GameboardManager.GameSimulation?.Game as GameModel,
            MessageModel?.User
        );

    /// <summary>Long words have smaller tiles.</summary>
    public float TilesWidth => Math.Min(Word.Length * 20, 180);

    public int Points => MessageModel?.Points ?? 0;
}
