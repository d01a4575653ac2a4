using Brisko.Plenk.Services.Common;

namespace Lexaloo.Solo;

/// <summary>Leads to the ladder and its games, and tells the player what went wrong.</summary>
public sealed partial class LegendaryLadderUIManager
    : InjectableBaseWithModel<LegendaryLadderUIManagerModel>,
        IPopupSource
{
    private const string Introduction = "LegendaryLadderSinglePanelFtue";

    private readonly LegendaryLadderManager _ladder;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly GameUIManager _gameUI;
    private readonly RewardsUIManager _rewards;
    private readonly FTUEUIManager _introductions;
    private readonly BotTurns _opponentsTurns;
    private readonly Observable<bool> _isBusy = new(false);
    private Task _farewell = Task.CompletedTask;

    public LegendaryLadderUIManager(
        LegendaryLadderManager ladder,
        DialogManager dialogs,
        NavigationManager navigation,
        GameUIManager gameUI,
        RewardsUIManager rewards,
        FTUEUIManager introductions,
        BotTurns opponentsTurns
    )
    {
        (_ladder, _dialogs, _navigation) = (ladder, dialogs, navigation);
        (_gameUI, _rewards, _introductions, _opponentsTurns) = (gameUI, rewards, introductions, opponentsTurns);
        Init(ladder, dialogs, navigation, gameUI, rewards, introductions);
    }

    /// <summary>Where the player came from to the open ladder.</summary>
    public LegendaryLadderCreateGameSource CurrentCreateGameSource { get; private set; }

    public IEnumerable<PopupConfig> Popups =>
        [
            new("LegendaryLadderBox", IsBoxLeft, () =>
                OpenWaitingBoxes().DoNotAwait(Log<LegendaryLadderUIManager>.Instance)
            ),
        ];

    /// <summary>Whether a game hasn't shown it yet. It counts as shown from now on.</summary>
    public bool TakeFirst(OncePerGame what, GameModel game)
    {
        if (game.Id is not { } id || Model.ShownInGames.GetValueOrDefault(what) == id)
            return false;
        Model.ShownInGames[what] = id;
        Save();
        return true;
    }

    /// <summary>Remembers what the player was shown.</summary>
    public void Remember(Action<LegendaryLadderUIManagerModel> change)
    {
        change(Model);
        Save();
    }

    /// <summary>Goes on with the running game, or begins the next one, and a run for it if there is none.</summary>
    /// <returns>None when there is no game. The player knows why.</returns>
    public async Task<GameModel?> Play(LegendaryLadderCreateGameSource source)
    {
        if (_isBusy.Value)
            return null;
        using var entry = _isBusy.Begin();
        var game = _ladder.GetActiveGame() ?? await BeginGame(source).WrapWithLoadingPage(_dialogs);
        if (game is not null)
            await _gameUI.EnterGame(game, "games_list", showChat: false);
        return game;
    }

    /// <summary>Does so from elsewhere. A run takes a free entry: who hasn't read yet what it is goes to the ladder first.</summary>
    /// <returns>Whether the player leaves for the game or the ladder.</returns>
    public async Task<bool> PlayOnceIntroduced(LegendaryLadderCreateGameSource source)
    {
        if (Model.CompletedSinglePanelFtueFlow || _ladder.GetActiveGame() is not null)
            return await Play(source) is not null;
        GoToLadder();
        return true;
    }

    /// <summary>Whether that takes a free entry at once.</summary>
    public bool BeginsRunOnceIntroduced => Model.CompletedSinglePanelFtueFlow && !_ladder.HasRun;

    /// <summary>For the games that begin while the ladder is open.</summary>
    public void UpdateCreateGameSource(LegendaryLadderCreateGameSource source) => CurrentCreateGameSource = source;

    public void GoToLadder()
    {
        if (_ladder.IsChallengeActive)
            _navigation.NavigateTo(NavigationRoute.LegendaryLadderLadder);
        else
            Leave();
    }

    /// <summary>Says in a few words how the ladder is climbed.</summary>
    /// <param name="from">Where the player is: "ladder" or "gameboard".</param>
    public void ShowIntroduction(string from, Action? onClose = null)
    {
        LegendaryLadderTaxonomy.TrackPlayerViewsOnePanelFtue(from);
        _introductions.ShowSinglePanelDialog(
            Introduction,
            new FTUECallbacks { OnContinue = Closed, OnClose = Closed },
            new Dictionary<string, object?> { ["levels"] = _ladder.NumberOfBots }
        );

        void Closed()
        {
            LegendaryLadderTaxonomy.TrackPlayerClosesOnePanelFtue();
            onClose?.Invoke();
        }
    }

    /// <summary>For the next games of the run.</summary>
    /// <returns>Whether there is nothing more to pick: he has it, or will have it. If not, he knows, and can try again.</returns>
    public async Task<bool> SelectAbility(LegendaryLadderAbility ability, GameModel game)
    {
        if (
            await _ladder.SelectAbilityAsync(ability, game).WrapWithLoadingPage(_dialogs)
            || !_ladder.ShouldSelectAbility(game)
        )
            return true;
        var isOnItsWay = _ladder.IsAbilityOnItsWay(game);
        _dialogs.SpawnVerdictDialog(isOnItsWay ? Verdict.Open : Verdict.Refused);
        return isOnItsWay;
    }

    /// <summary>Of this event and of earlier ones. What couldn't be claimed waits on.</summary>
    public async Task OpenWaitingBoxes()
    {
        var boxes = _ladder.GetUnclaimedMysteryBoxes().ToList();
        if (boxes.Count > 0)
            LegendaryLadderTaxonomy.TrackPlayerViewsRewardsFlow();
        foreach (var box in boxes)
        {
            var isBonus = box.Claimable.Data.ClaimType.Value == ClaimType.LegendaryLadderBonus;
            await _rewards.ClaimMysteryBoxAndSurfaceRewards(
                box,
                new RewardsShow
                {
                    CongratulationsId = isBonus ? "legendary_ladder_bonus_claim" : "legendary_ladder_normal_claim",
                }
            );
        }
    }

    /// <summary>The ladder may be gone before the player has opened them, and nothing else leads to them then.</summary>
    private async Task<bool> IsBoxLeft()
    {
        await Task.WhenAll(WhenInitialized, _ladder.WhenEventsKnown);
        return !_ladder.IsChallengeActive && _ladder.GetUnclaimedMysteryBoxes().Any();
    }

    protected override void InitializeDefaults() => CurrentCreateGameSource = default;

    protected override void InitializeAfterHydrate() => _opponentsTurns.Begin();

    protected override void DeInitializeBeforeModelReset() => _opponentsTurns.End();

    /// <summary>Time ran out while the player looked at something of the ladder. Of several screens one tells him.</summary>
    public void Leave()
    {
        if (!_farewell.IsCompleted)
            return;
        _navigation.NavigateTo(NavigationRoute.Games);
        var coins = _ladder.TakeCoinsBack();
        _farewell = _dialogs
            .SpawnStandardDialog(coins > 0 ? "LadderOverBeforeGame" : "SoloEventOver", texts: [("coins", coins)])
            .UntilClosed();
    }

    private async Task<GameModel?> BeginGame(LegendaryLadderCreateGameSource source)
    {
        await _ladder.CatchUp();
        if (!_ladder.IsChallengeActive)
        {
            Leave();
            return null;
        }
        var needsRun = _ladder.GetLadderProgress() != LadderProgress.GameAvailable;
        // Who goes on to the next opponent of a run that is over by now reads there what another one costs.
        if (needsRun && source == LegendaryLadderCreateGameSource.EndOfGameScreen)
        {
            GoToLadder();
            return null;
        }
        var run = needsRun ? await _ladder.StartRunAsync() : Verdict.Taken;
        if (run == Verdict.Explained)
            return null;
        if (run == Verdict.Taken && await _ladder.CreateGame(_ladder.GetGoalIndex()) is { } game)
        {
            LegendaryLadderTaxonomy.TrackPlayerCreatesGame(source);
            return game;
        }
        _dialogs.SpawnVerdictDialog(_ladder.IsRunOnItsWay || _ladder.IsGameOnItsWay ? Verdict.Open : Verdict.Refused);
        return null;
    }
}
