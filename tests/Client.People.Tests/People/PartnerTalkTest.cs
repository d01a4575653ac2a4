using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class PartnerTalkTest : IDisposable
{
    private const string Partner = "?lx_action=create&lx_user_id=1010";

    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_was_written_to_a_practice_partner_can_be_deleted()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        var root = ModelRoot.Instance!;
        root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Chat);
        _game.Until(() => root.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.Chat));
        _ = root.DeepLinkManager.HandleLink(Partner);
        _game.Until(() => BoardPlay.IsIdle);
        Assert.False(_game.Stage.Has("Chat/Button"));
        var nino = ((GameModel)root.GameboardManager.GameSimulation!.Game).Opponent!;
        root.ConversationManager.SendNewMessage(root.ChatUIManager.IdOf(nino), "Hello hedgehog", MessageType.Plaintext);
        _game.Tap("Header/Back");
        _game.Until(() => _game.Stage.Has("NewGame"));
        root.GameUIManager.EnterGame(root.GamesManager.ActiveGames.Single(game => game.Opponent == nino), "test");
        _game.Until(() => BoardPlay.IsIdle);
        _game.Tap("Chat/Button");
        _game.Until(() => _game.Stage.HasText("Hello hedgehog"));

        _game.Tap("Bar/Safety");
        _game.Tap("Actions/Delete");
        _game.TapText("Delete");
        _game.Tap("ChatSafety/Back");
        _game.Until(() => !_game.Stage.HasText("Hello hedgehog"));
        Assert.False(_game.Stage.HasText("Say hello to Nino!"));
    }
}
