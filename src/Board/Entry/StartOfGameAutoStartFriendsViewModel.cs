namespace Lexaloo.Board;

/// <summary>A friend who was away: either he is back and has begun a game, or the game itself suggests one with him.</summary>
public sealed class StartOfGameAutoStartFriendsViewModel : StartOfGameClassicViewModel
{
    /// <summary>Until the player agrees, nobody else knows of it.</summary>
    private bool IsSuggestion => Game?.IsLocalGame() == true;

    protected override IEnumerable<string> Lines =>
        [
            LocMain.NamedText(
                Game?.IsCreatedByLocalPlayer == true ? "sog_autostart_suggested" : "sog_autostart_back",
                new() { ["name"] = OpponentName }
            ),
        ];

    public override bool IsAcceptRequired => IsSuggestion || base.IsAcceptRequired;

    public override void AcceptInvite()
    {
        Count("accept");
        if (!IsSuggestion)
        {
            base.AcceptInvite();
            return;
        }
        LeadOn(ModelRoot.GameUIManager.AcceptSuggestion(Game!));
    }

    protected override void Decline()
    {
        Count("decline");
        if (!IsSuggestion)
        {
            base.Decline();
            return;
        }
        OnBackButton();
        ModelRoot.GamesManager.HideGame(Game!);
    }

    protected override void CountNotNow()
    {
        base.CountNotNow();
        Count("not_now");
    }

    protected override void CountOpponentClick()
    {
        base.CountOpponentClick();
        Count("clicked_opponent");
    }

    private void Count(string answer) =>
        Counters.Count(
            "flows",
            "autostart_friend",
            "sog_screen",
            answer,
            Game?.IsCreatedByLocalPlayer == true ? "react_player" : "friend_player",
            value: Opponent?.HqxId.Value,
            attribute: $"{Game?.Id}"
        );
}
