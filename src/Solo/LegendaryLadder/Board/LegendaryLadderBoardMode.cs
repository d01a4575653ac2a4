using Brisko.Content.QLocalization;
using Brisko.Plenk.Services.Common;
using Lexaloo.Simulation;

namespace Lexaloo.Solo;

/// <summary>On the ladder players pick an ability before the board opens, and the opponents have names of their own.</summary>
public sealed class LegendaryLadderBoardMode(
    DialogManager dialogs,
    BotBoardTools tools,
    LegendaryLadderManager ladder,
    Func<LegendaryLadderUIManager> screens,
    LegendaryLadderOpponent opponent,
    EconomyManager economy,
    TranslatorBase texts
) : BoardMode(dialogs)
{
    public override bool LeadsToNextGame => false;

    public override Action Explain => () => screens().ShowIntroduction("gameboard");

    /// <summary>Also for who came by another way.</summary>
    public override BackNavigationParams? FindWayBack(GameModel game) =>
        ladder.IsChallengeActive ? new(NavigationRoute.LegendaryLadderLadder, Replace: true) : null;

    public override bool ShouldShowStartOfGame(GameModel game) =>
        game is { IsOutOfSync: false, IsGameOver: false, LocalPlayerDidMove: false };

    public override DialogController? OpenStartOfGame(GameModel game, GameboardEntryCoordinator coordinator) =>
        Dialogs.SpawnDialogWithData<StartOfGameLegendaryLadderViewModel>(game, coordinator);

    public override async Task<bool> ChooseRules(GameModel game, GameboardEntryCoordinator coordinator)
    {
        if (!ladder.ShouldSelectAbility(game))
            return true;
        if (!await coordinator.HasMet())
            return false;
        // What he has picked before, here or elsewhere, may be known only now.
        if (!ladder.ShouldSelectAbility(game))
            return true;
        if (ladder.IsAbilityOnItsWay(game))
        {
            Dialogs.SpawnVerdictDialog(Verdict.Open);
            return false;
        }
        var picked = new TaskCompletionSource();
        Action end = picked.SetResult;
        if (Dialogs.SpawnDialogWithData<LegendaryLadderSelectAbilityViewModel>(game, end) is not { } dialog)
            return true;
        coordinator.Show(dialog);
        await Task.WhenAny(picked.Task, dialog.WhenClosed);
        return ladder.IsChallengeActive && !ladder.ShouldSelectAbility(game);
    }

    public override DialogController? OpenEndOfGame(GameSimulation simulation) =>
        Dialogs.SpawnDialogWithData<EndOfGameLegendaryLadderViewModel>(simulation);

    public override DialogController? AskToResign(GameModel game, Action resign) =>
        Dialogs.SpawnDialogWithData<LegendaryLadderResignDialogViewModel>(game, resign);

    public override void CountTap(GameSimulation simulation, GameboardTap tap)
    {
        Action<GameSimulation> track = tap switch
        {
            GameboardTap.Shuffle => LegendaryLadderTaxonomy.TrackPlayerShufflesTiles,
            GameboardTap.Recall => LegendaryLadderTaxonomy.TrackPlayerRecallsTiles,
            GameboardTap.Back => LegendaryLadderTaxonomy.TrackPlayerBacksOutOfGameboard,
            GameboardTap.Menu => LegendaryLadderTaxonomy.TrackHamburgerMenuClick,
            GameboardTap.MenuSwap => LegendaryLadderTaxonomy.TrackPlayerSwapsUsingHamburgerMenu,
            GameboardTap.MenuTileBag => LegendaryLadderTaxonomy.TrackPlayerViewsTileBagUsingHamburgerMenu,
            GameboardTap.Swap => LegendaryLadderTaxonomy.TrackFooterSwapClick,
            _ => LegendaryLadderTaxonomy.TrackPlayerClicksTileBag,
        };
        track(simulation);
    }

    public override void CountBlankCheck(int fitting)
    {
        if (
            ladder.AccumulatedAbilities.FirstOrDefault(static one =>
                one.Type == LegendaryLadderAbilityType.BlankCheck
            ) is
            { } ability
        )
            LegendaryLadderTaxonomy.TrackPlayerViewsBlankTileSelectorWithBlankCheck(ability, fitting);
    }

    public override void ExplainBlankCheck()
    {
        Dialogs.SpawnDialogWithData<LegendaryLadderAbilityWalletDialogViewModel>();
        LegendaryLadderTaxonomy.TrackPlayerTapsInfoButtonOnBlankTileSelector();
    }

    /// <summary>All of them are one player to the back end, but each has a name in his theme.</summary>
    public override string NameOpponent(GameModel game) =>
        game.GameData.ChallengeId == ladder.ChallengeId
        && LegendaryLadderThemeHelper.GetBotNameForGoal(texts, ladder.ThemeKey, game.GameData.GoalIndex ?? 0)
            is { Length: > 0 } name
            ? name
            : game.OpponentName ?? base.NameOpponent(game);

    public override AssetRef<object>? FindOpponentPicture(GameModel game) =>
        ladder.ThemeKey is { } theme
            ? AssetRef.Of($"{theme}/{LegendaryLadderThemeHelper.GetBotPicKeyForGoal(game.GameData.GoalIndex ?? 0)}")
            : null;

    public override GameboardUIStateCoordinator CreateCoordinator(GameboardContext context) =>
        new LegendaryLadderUIStatesCoordinator(context, tools, ladder, screens(), opponent, economy);
}
