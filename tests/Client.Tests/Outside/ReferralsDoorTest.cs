using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>Boxes for whoever brings friends, and for the friends.</summary>
public sealed class ReferralsDoorTest : IDisposable
{
    private readonly TestGame _game = new(new Outside(Door.Links));

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void After_the_first_move_both_get_a_box_and_the_sender_is_a_step_further()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => Root.UserManager.CurrentUser is not null);
        var sender = Root.UserManager.CurrentUserId;

        _game.ChangeDevice();
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => Root.UserManager.CurrentUser is not null);
        Root.ReferralManager.HandleReferralDeeplinkParameters(sender, "a test");
        // The part is kept, and so are the moves.
        _game.Open();
        _game.Until(() => Root?.UserManager.CurrentUser is not null && Root.ReferralManager.MovesLeft == 1);
        _game.UntilHome();
        Root.NavigationManager.NavigateTo(NavigationRoute.Friends);
        _game.Until(() => _game.Stage.HasText("One more move"));
        _ = Root.DeepLinkManager.HandleLink($"?lx_action=create&lx_user_id={sender}");
        _game.Until(() => Root.GameboardManager.GameSimulation is not null);
        Assert.NotNull(_game.PlayWord((GameModel)Root.GameboardManager.GameSimulation!.Game));
        _game.Until(() => Root.ReferralManager.UserReferralState == UserReferralState.ReferralStateSender);
        Root.DialogManager.SpawnDialogWithData<ReferralsViewModel>();
        _game.Tap("Way/Claim");
        _game.Until(() => Root.TieredReferralManager.UnclaimedBoxes.Count == 0);
    }
}
