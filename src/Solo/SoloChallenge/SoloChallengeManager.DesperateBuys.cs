using Lexaloo.Simulation;

namespace Lexaloo.Solo;

// One more move for whoever would lose. The back end decides; what is asked here only says whether to offer it.
public sealed partial class SoloChallengeManager
{
    public bool IsDesperateBuyEnabled => Bool(ExvoOptimizations.SoloSeriesBehavior, "desperate_buy_enabled");

    /// <summary>Of the first one in a game.</summary>
    public int DesperateBuyCost => Number(ExvoOptimizations.SoloSeriesBehavior, "desperate_buy_cost", 0);

    public bool IsAdditionalDesperateBuyEnabled => AdditionalDesperateBuy?.Enabled == true;
    public int? MaxAdditionalDesperateBuys => AdditionalDesperateBuy?.ExtraDBMaxPerMatch;
    public IReadOnlyList<int> DesperateBuyProgressiveCosts => AdditionalDesperateBuy?.ExtraDBCoinCost ?? [];

    public SoloChallengeDesperateBuyDialogExperimentModel? DesperateBuyDialogExperimentModel =>
        Json<SoloChallengeDesperateBuyDialogExperimentModel>(
            ExvoOptimizations.SoloChallengeImprovements,
            "desperate_buy_dialog"
        );

    private SoloChallengeAdditionalDesperateBuyExperimentModel? AdditionalDesperateBuy =>
        Json<SoloChallengeAdditionalDesperateBuyExperimentModel>(
            ExvoOptimizations.SoloChallengeImprovements,
            "additional_desperate_buy"
        );

    public bool IsDesperateBuyAvailable(GameDataModel game)
    {
        var used = game.NumOfDesperateBuyUses ?? 0;
        return IsDesperateBuyEnabled
            && (
                game.SoloChallengeExtraData?.IsAdditionalDesperateBuyEnabled == true
                    ? used < MaxAdditionalDesperateBuys + 1
                    : used == 0
            );
    }

    /// <summary>The player has no moves left and isn't ahead.</summary>
    public bool ShouldShowDesperateBuy(GameSimulation simulation) =>
        simulation is { Game: GameModel game, GameOverReason: GameOverReason.None }
        && IsDesperateBuyAvailable(game.GameData)
        && simulation.GetRemainingMoveCount() == 0;

    /// <returns>Whether the back end agreed.</returns>
    public Task<bool> AcceptDesperateBuy(GameModel game, DesperateBuyUseType type, int cost) =>
        _games.UpdateGameData(
            game,
            game.CreateGameDataForAcceptedDesperateBuy(type, cost),
            checkForResponseValue: true
        );

    /// <inheritdoc cref="AcceptDesperateBuy"/>
    public Task<bool> RejectDesperateBuy(GameModel game) =>
        _games.UpdateGameData(game, game.CreateGameDataForRejectedDesperateBuy());
}
