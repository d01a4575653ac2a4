/*
 * Resolves a deep link to one of the active sequences, then enters the game that runs there or
 * opens the ladder. GoalOf and ExecuteDeepLink use the same Find and FindGame, so the goal
 * foretold is the place reached as long as nothing changes in between. Neither waits for the
 * ladders to load; the task from WhenKnown is there for that and has to finish first.
 */
namespace Lexaloo.Solo;

/// <summary>Where links to the solo challenge lead: to a ladder, or to the game that runs there.</summary>
public sealed class SoloChallengeLinks : InjectableBase, IDeepLinkHandler, IDeepLinkHelper
{
    private readonly SoloChallengeManager _solo;
    private readonly SoloChallengeUIManager _screens;
    private readonly GameUIManager _games;

    public SoloChallengeLinks(
        DeepLinkManager links,
        SoloChallengeManager solo,
        SoloChallengeUIManager screens,
        GameUIManager games
    )
    {
        (_solo, _screens, _games) = (solo, screens, games);
        links.RegisterDeepLinkHandler(DeepLinkHandler.SoloChallengeUIManager, this);
        links.RegisterDeepLinkHelper(this);
        Init(links, solo, screens, games);
    }

    public Task WhenKnown(DeepLinkParameters parameters) => _solo.WhenLaddersKnown;

    public LinkGoal GoalOf(DeepLinkParameters parameters) =>
        Find(parameters) is not { } sequence ? LinkGoal.Nowhere
        : FindGame(parameters, sequence) is { } game ? _games.GoalOf(game)
        : LinkGoal.Elsewhere;

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        if (Find(parameters) is not { } sequence)
            return;
        // Navigate links get no game from FindGame, so they open the ladder even while a game
        // runs, and only they can start one by themselves, with Autostart above 0. Other links
        // enter the running game or open the ladder without a start.
        if (FindGame(parameters, sequence) is { } game)
            await _games.EnterLinked(game);
        else
            _screens.NavigateToLadderScreen(
                sequence,
                autostart: parameters is { LxAction: DeepLinkAction.Navigate, Autostart: > 0 }
            );
    }

    /// <summary>Whoever is led elsewhere doesn't wait any more for a game that hasn't begun yet.</summary>
    public Task<bool> MakeWay(DeepLinkParameters parameters, LinkGoal goal)
    {
        // A missing flag counts as permission to leave the screen.
        if (goal == LinkGoal.Elsewhere && parameters.LxStayONCurrentScreen != true)
            _screens.GiveUpCreation();
        return Task.FromResult(true);
    }

    private GameModel? FindGame(DeepLinkParameters parameters, SoloChallengeSequence sequence) =>
        parameters.LxAction == DeepLinkAction.Navigate ? null : _solo.GetActiveGameForSequence(sequence);

    private SoloChallengeSequence? Find(DeepLinkParameters parameters)
    {
        SoloChallengeSequence[] running =
        [
            .. _solo
                .GetActiveSoloChallengeSequences()
                .Where(sequence => !sequence.IsFlashSoloChallenge || _solo.IsFlashSoloChallengeAvailable()),
        ];
        // An id decides alone: if no active sequence has it, the link leads nowhere rather than to
        // another of its kind.
        if (parameters.LxContentIdentifier is { } id)
            return running.FirstOrDefault(sequence => sequence.Id == id);
        // The type named in the link is matched in any case, and an unknown one falls back to
        // LxGame. With a kind the first match is taken, without one the last active sequence.
        return KindOf(parameters) is { } kind
            ? running.FirstOrDefault(sequence => sequence.SequenceType == kind)
            : running.LastOrDefault();
    }

    /// <returns>None when any will do.</returns>
    private static string? KindOf(DeepLinkParameters parameters) =>
        parameters.LxSoloChallengeType?.ToUpperInvariant() switch
        {
            "FLASH" => SoloChallengeSequenceTypes.Flash,
            "MAIN" or "MINI_LADDERS" => SoloChallengeSequenceTypes.MiniLadders,
            _ => parameters.LxGame switch
            {
                DeepLinkGame.SoloChallenge => SoloChallengeSequenceTypes.MiniLadders,
                DeepLinkGame.FlashSoloChallenge => SoloChallengeSequenceTypes.Flash,
                _ => null,
            },
        };
}
