using Lexaloo.App;
using Lexaloo.Client;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>Whoever logs in next finds the managers as they were before anybody played.</summary>
public sealed class NextPlayerTest : IDisposable
{
    private static readonly (string Reason, string[] Fields)[] MayStay =
    [
        (
            "It ends with the request or the show that is under way.",
            [
                "*._is*ing",
                "*.*Is*ing",
                "*._isBusy",
                "*._isInFlow",
                "*._isInProgress",
                "*._inUse",
                "*._underWay",
                "CelebratoryMomentsManager.IsAnimatingCelebratoryMoment",
                "GamesListManager._isToBeTold",
                "GuildsLeaderboardManager._isHeld",
                "GuildsLeaderboardUIManager._isShowingEndOfWeek",
                "IAPManager._grants",
                "IrvoPostAuthManager._pendingEmail",
                "NavigationManager.IsGoingBack",
                "OutboxUIManager._news",
                "PersonalGoalsListManager._sent",
                "SharingManager._isMakingLink",
                "SoloChallengeUIManager._isCreationAwaited",
                "SoloChallengeUIManager._movingOnLadder",
                "TOSUIManager._accepting",
                "VadevIdeveManager._sending",
            ]
        ),
        (
            "It counts on, so that an answer which comes late is known as such.",
            ["ConversationManager._mutings", "GuildsManager._news"]
        ),
        (
            "It holds for everybody.",
            [
                "AnalyticsManager._skipped",
                "DedidAdozavManager.Service",
                "DictionaryManager.*",
                "EnergyManager._settings",
                "ForceUpdateManager.*",
                "GuildsManager._guilds",
                "NavigationManager.HomeTab*",
                "WordClueManager._choice",
                "WordRadarManager._config",
            ]
        ),
        ("Advertisements know the device and not the player.", ["AdsManager.*"]),
        (
            "It follows the screen, and the title screen comes with the log-out.",
            ["GameboardManager.CanFollow", "GameboardManager._activeGameId", "NavigationManager._currentRoot"]
        ),
        (
            "It is the way into the game, which begins before anybody is logged in.",
            ["LoginManager.*", "LoginUIManager.*"]
        ),
    ];

    private readonly RecordedLog _log = new();

    private readonly TestApp _app = new(
        static table =>
        {
            Features.Add(table);
            table.AddLinks();
        },
        order: StartOrder.All
    );

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Managers_keep_nothing_of_a_player_who_has_logged_out()
    {
        AwaitManagers();
        var all = InjectableBase
            .AllInjectables.Where(static manager => manager is not PersistentInjectableBase)
            .SelectMany(ManagerField.Of)
            .ToLookup(static field => Array.Exists(MayStay, stays => Array.Exists(stays.Fields, field.IsNamed)));
        Play();
        foreach (var field in all[false])
            field.LeaveSomething();
        _app.Wait(_app.Get<LoginManager>().Logout());
        AwaitManagers();
        var left = all[false].Where(static field => field.HasWhatWasLeft).ToList();
        // Some is set as soon as somebody is there again.
        Play();
        left.RemoveAll(static field => !field.HasWhatWasLeft);
        Assert.True(
            left.Count == 0,
            $"""
            The next player finds what another one has left in
            {string.Join('\n', left.Select(static field => field.Name))}
            Set it anew in the manager's InitializeDefaults, which runs for each player. If it doesn't belong to a player, add it to MayStay with the reason.
            """
        );
        string[] outdated =
        [
            .. MayStay
                .SelectMany(static stays => stays.Fields)
                .Where(name => !all[true].Any(field => field.IsNamed(name))),
        ];
        Assert.Empty(outdated);
    }

    private void Play()
    {
        _app.Play();
        AwaitManagers();
        _app.Run(5);
    }

    private void AwaitManagers() =>
        _app.Until(static () => InjectableBase.AllInjectables.All(static manager => manager.IsInitialized.Value));
}
