using Lexaloo.Board;
using Lexaloo.Simulation;

namespace Lexaloo.Events;

/// <summary>New games of this kind may be refused for reasons of their own. Then the two can still play a classic one.</summary>
public sealed class VadevIdeveBoardMode(DialogManager dialogs, Func<IGameUIManager> games) : BoardMode(dialogs)
{
    public override DialogController? OpenEndOfGame(GameSimulation simulation) =>
        Dialogs.SpawnDialogWithData<EndOfGameVadevIdeveViewModel>(simulation);

    public override bool ShowCreateError(CreateGameException refusal, HqxId opponent)
    {
        if (refusal.ErrorCode is not { } code)
            return false;
        VadevIdeveTaxonomy.TrackGameCreateFail(
            code == "vadevideve_invite_limit_reached" ? "opponent_at_cap" : "opponent_ineligible"
        );
        Dialogs.SpawnStandardDialog(
            code switch
            {
                "vadevideve_invite_limit_reached" => "VadevIdeveOpponentGameCap",
                "vadevideve_event_over" => "VadevIdeveEventOver",
                _ => "VadevIdeveOpponentNotEligible",
            },
            () => PlayClassic(opponent).DoNotAwait(Log<VadevIdeveBoardMode>.Instance)
        );
        return true;
    }

    private async Task PlayClassic(HqxId opponent)
    {
        var game = await games().StartCreateGameFlow(opponent, GameCreateType.Discover);
        VadevIdeveTaxonomy.TrackGameCreate("error_vadev_ideve_pvp", opponent, game is not null, countsRoom: false);
    }
}
