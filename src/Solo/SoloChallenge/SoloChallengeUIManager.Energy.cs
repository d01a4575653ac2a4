namespace Lexaloo.Solo;

// Tickets, and the games that cost some.
public sealed partial class SoloChallengeUIManager
{
    private const EnergyType Tickets = EnergyType.SoloSeriesEnergy;

    /// <summary>What the button of a goal does.</summary>
    /// <returns>The game that began, or goes on.</returns>
    public async Task<GameModel?> GameCreateCtaPressed(
        SoloChallengeCtaStatus ctaStatus,
        SoloChallengeGoalModel goal,
        SoloChallenge challenge
    )
    {
        switch (ctaStatus)
        {
            case SoloChallengeCtaStatus.Free or SoloChallengeCtaStatus.Energy:
                return await CreateGame(goal.Index, challenge, showGameboard: true);
            case SoloChallengeCtaStatus.FreeOccupied or SoloChallengeCtaStatus.EnergyOccupied:
                _dialogs.SpawnStandardDialog("SoloChallengeOngoingGameDialog");
                return null;
            case SoloChallengeCtaStatus.MasteryCompleted:
                _dialogs.SpawnDialogWithData<SoloChallengeMasteryEarnedDialogViewModel>(goal, challenge);
                return null;
            case SoloChallengeCtaStatus.Continue:
                var game = _solo.GetGameForGoal(goal, challenge);
                await CatchUp(challenge.ParentSequence).WrapWithLoadingPage(_dialogs);
                await CheckSupportedGameAndShow(game);
                return game;
            default:
                return null;
        }
    }

    /// <summary>Goes on with the sequence's game, or begins the next.</summary>
    /// <param name="fromTaxonomy">Where the player asked for it.</param>
    public async Task<GameModel?> PlayNext(SoloChallengeSequence sequence, string fromTaxonomy)
    {
        if (_solo.GetActiveGameForSequence(sequence) is { } game)
        {
            await CheckSupportedGameAndShow(game);
            return game;
        }
        return GetNextGoalWithChallengeToSurface(sequence) is var (challenge, goal)
            ? await CreateGameAfterEnergySpend(goal.Index, fromTaxonomy, challenge)
            : null;
    }

    /// <returns>In tickets; none when there is no goal to play for.</returns>
    public int? GetNextGoalWithChallengeEnergyCost(SoloChallengeSequence? sequence) =>
        GetNextGoalWithChallengeToSurface(sequence) is var (challenge, goal)
            ? _solo.GetEnergyCostForGoal(goal.Index, challenge)
            : null;

    /// <summary>Begins a game, and offers tickets first if there are too few.</summary>
    /// <param name="fromTaxonomy">Where the player asked for it.</param>
    /// <param name="lowOnTickets">He hasn't, and is told that he can't play without any.</param>
    /// <returns>None when there is none.</returns>
    public async Task<GameModel?> CreateGameAfterEnergySpend(
        int goalIndex,
        string fromTaxonomy,
        SoloChallenge challenge,
        bool lowOnTickets = false
    )
    {
        var cost = _solo.GetEnergyCostForGoal(goalIndex, challenge);
        var hadTickets = _energy.HasEnoughEnergy(Tickets, cost);
        if (
            !await EnsureEnergy(challenge, fromTaxonomy, cost, lowOnTickets)
            || await CreateGame(goalIndex, challenge, showGameboard: true) is not { } game
        )
            return null;
        SoloChallengeTaxonomy.TrackCreateMiniLaddersSoloGame(
            (fromTaxonomy, hadTickets) switch
            {
                ("gameslist", true) => "gamelist_tickets",
                ("gameslist", false) => "gameslist_no_tickets",
                ("atux", true) => "atux_tickets",
                ("atux", false) => "atux_no_tickets",
                (_, true) => "solo_ladder_tickets",
                _ => "solo_ladder_no_tickets",
            },
            cost,
            challenge.ParentSequence,
            game
        );
        return game;
    }

    /// <returns>Whether the player has enough tickets, perhaps after he got some, and wants to go on.</returns>
    public async Task<bool> EnsureEnergy(
        SoloChallenge challenge,
        string fromTaxonomy,
        int cost,
        bool lowOnTickets = false
    )
    {
        if (LacksTickets() && _energy.AreTicketsKnown.IsAwaited)
            await _energy.AreTicketsKnown.WhenNotAwaited().WrapWithLoadingPage(_dialogs);
        if (LeavesWhenOver(challenge.ParentSequence))
            return false;
        if (!LacksTickets())
            return true;
        var goesOn = false;
        await OpenSoloSeriesEnergyRefillDialog(
                challenge,
                fromTaxonomy,
                cost,
                refilled => goesOn = refilled,
                lowOnTickets
            )
            .UntilClosed();
        return goesOn;

        bool LacksTickets() => _solo.IsSoloSeriesEnergyEnabled && !_energy.HasEnoughEnergy(Tickets, cost);
    }

    /// <param name="requiredAmountToPlay">0 to fill them up.</param>
    /// <param name="functionCallBack">Hears whether the player has them now, and wants to play.</param>
    public DialogController? OpenSoloSeriesEnergyRefillDialog(
        SoloChallenge challenge,
        string taxonomyFrom,
        int requiredAmountToPlay,
        Action<bool>? functionCallBack = null,
        bool lowOnTickets = false
    ) =>
        _dialogs.SpawnDialogWithData<SoloChallengeGetEnergyDialogViewModel>(
            new SoloChallengeGetEnergyRequest(
                challenge,
                taxonomyFrom,
                requiredAmountToPlay,
                lowOnTickets,
                functionCallBack
            )
        );

    /// <summary>A gift with which the player learns that there may be more tickets than come by themselves.</summary>
    public async Task GrantOverCapEnergy()
    {
        if (
            _energy.MaxOverCapEnergy(Tickets) > 0
            && !_economy.HasProduct(EconomyManager.InitialGrantFtueSoloSeriesEnergyFlag)
            && (await _economy.GrantPackage(EconomyManager.InitialGrantFtueSoloSeriesEnergyPackage)).IsSuccessful
        )
            await _energy.FetchEnergy();
    }

    private async Task CheckSupportedGameAndShow(GameModel? game)
    {
        if (game is null)
            return;
        if (_games.IsGameSupported(game))
            await _gameUI.EnterGame(game, "games_list", showChat: false);
        else
            _dialogs.SpawnStandardDialog("SoloChallengeUnsupportedGameDialog", () => _updates()?.UpdateApplication());
    }
}
