using Lexaloo.Board;
using Lexaloo.Simulation;

namespace Lexaloo.Events;

/// <summary>New games of this kind may be refused for reasons of their own. Then the two can still play a classic one.</summary>
public sealed class VadevIdeveBoardMode(
    DialogManager dialogs,
    VadevIdeveManager superScore,
    Func<RemoteStorageModel.VadevIdeveUI> seen,
    UserManager users,
    Func<IGameUIManager> games,
    Func<IPlayerScreens?> screens
) : BoardMode(dialogs)
{
    /// <summary>The player didn't ask for one that began by itself. The very first one is explained to him instead.</summary>
    public override bool RequiresAccept(GameModel game) =>
        base.RequiresAccept(game)
        || game.Id is { } id && id == seen().LatestAutoStartedGameId.Value && id != seen().FtueAutoStartedGameId.Value;

    /// <summary>After the event the two go on with a classic game, and so do those who have enough of the others.</summary>
    public override GameType FindRematchType(GameModel previousGame) =>
        superScore is { IsChallengeActive: true, IsAtMaxGames: false } ? GameType.VadevIdeve : GameType.Classic;

    public override DialogController? OpenEndOfGame(GameSimulation simulation) =>
        Dialogs.SpawnDialogWithData<EndOfGameVadevIdeveViewModel>(simulation);

    public override bool ShowCreateError(CreateGameException refusal, HqxId opponent)
    {
        if (refusal.ErrorCode is not { } code)
            return false;
        if (code is "vadevideve_invite_limit_reached")
            VadevIdeveTaxonomy.TrackGameCreateFail("opponent_at_cap");
        else if (code is "vadevideve_opponent_ineligible")
            VadevIdeveTaxonomy.TrackGameCreateFail("opponent_ineligible");
        Dialogs.SpawnStandardDialog(
            code switch
            {
                "vadevideve_invite_limit_reached" => "VadevIdeveOpponentGameCap",
                "vadevideve_event_over" => "VadevIdeveEventOver",
                _ => "VadevIdeveOpponentNotEligible",
            },
            () => PlayClassic(opponent).DoNotAwait(Log<VadevIdeveBoardMode>.Instance),
            () => ChooseOtherGame(opponent)
        );
        return true;
    }

    private void ChooseOtherGame(HqxId opponent)
    {
        if (users.GetUser(opponent) is { } user)
            screens()?.ShowCreateGameDialog(user, GameCreateType.AlphaSearch);
    }

    private async Task PlayClassic(HqxId opponent)
    {
        var game = await games().StartCreateGameFlow(opponent, GameCreateType.Discover);
        VadevIdeveTaxonomy.TrackGameCreate("error_vadev_ideve_pvp", opponent, game is not null, countsRoom: false);
    }
}
