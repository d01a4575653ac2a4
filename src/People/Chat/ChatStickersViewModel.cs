/*
 * Offers the owned stickers for one talk, whose id the opener passes in; a choice is tracked, sent
 * and closes the dialog.
 */
using Lexaloo.Board;

namespace Lexaloo.People;

/// <summary>The player's stickers, one of which goes to the opponent at once.</summary>
public sealed class ChatStickersViewModel : DialogViewModelBase, IStickerPicker
{
    private string _conversationId = "";

    public IReadOnlyList<StickersModel> Stickers { get; private set; } = [];

    public bool OnStickerSelected(StickersModel sticker)
    {
        var game = ModelRoot.GameboardManager.GameSimulation;
        // 0 stands for no active game, and the sticker is sent all the same.
        var gameId = game?.Game.Id ?? 0;
        ConversationTaxonomy.TrackStickerSent(sticker.StickerId, game?.LastMoveHistory?.Score ?? 0, gameId);
        ModelRoot.ChatUIManager.SendNewStickersMessage(_conversationId, sticker, gameId);
        Close();
        return true;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Without a string for the id, the list stays empty.
        if (!ValidateArguments<string>(data, out _conversationId!))
            return;
        base.InitializeInternal(parent, data);
        // A copy, so stickers won later don't appear here.
        Stickers = [.. ModelRoot.StickersManager.InventoryOrderedOwnedStickers];
        NotifyPropertyChanged(nameof(Stickers));
    }
}
