/*
 * Starts games the player did not ask for. DoLogin waits for the user, the experiments, the
 * partners and the games, then schedules TryLoadAutomatch for when the cooldown ends. That method
 * tries a rematch first and falls back to an invitation, both through CreateGame with the partner
 * as the one who begins. The stored timestamp and attempt number set the wait between invitations,
 * while the failure count and the pause flag live in memory and hold back creation after refused
 * rematches.
 */
using System.Net;
using Brisko.Core.QLogger;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

// Games that nobody asked for: a partner invites the player, or wants a rematch.
public abstract partial class BasePracticePartnersManager
{
    /// <summary>
    /// Set for the whole of TryLoadAutomatch, awaits included, so that a second call meanwhile
    /// returns instead of creating another game.
    /// </summary>
    private bool _isCreating;
    /// <summary>
    /// Blocks rematches and invitations alike, through CanCreateUnasked, until the scheduled action
    /// in PauseAfterFailure lifts it.
    /// </summary>
    private bool _isPausing;
    /// <summary>
    /// Refused rematches since the last success or the last time the maximum was reached.
    /// </summary>
    private int _failures;

    /// <summary>Of any kind of partner; the player has not answered it yet.</summary>
    private bool HasPendingInvitation =>
        _games.Games.Any(static game =>
            (game.IsAgainstPracticePartner || game.IsAgainstOpenPracticePartner)
            && game is { IsGameOver: false, IsCreatedByLocalPlayer: false, LocalPlayerDidMove: false }
        );

    /// <summary>
    /// Shared by rematches and invitations. The fetched games matter because the game limit and the
    /// pending invitation are read from them; before they have come, both checks would judge an
    /// incomplete list.
    /// </summary>
    private bool CanCreateUnasked =>
        IsInitialized.Value
        && IsEnabled
        && _users.CurrentUser is not null
        && _games.HasFetchedGamesSinceColdLaunch.Value
        && !_games.IsAtMaxGames
        && !HasPendingInvitation
        && !_isPausing;

    /// <summary>
    /// The cap defaults to 0, and no count is below 0, so nobody invites until the experiment sets
    /// one. Despite its key, pvp_moves_minimum is a ceiling: at 2, a partner still invites while
    /// two games with people wait for the player, but not while three do.
    /// </summary>
    private bool CanInvite =>
        CanCreateUnasked
        && !(Variable("allow_opt_out", true) && _users.CurrentUser?.UserData.PlayingNowOptOut == true)
        && ActiveGames.Count() < Variable("autostart_game_cap_v2", 0)
        && AvailableBots.Any()
        && ActivePvpGames.Count(static game => game is { HasValidPvpUsers: true, IsLocalPlayersTurn: true })
            <= Variable("pvp_moves_minimum", 0)
        && Model.AutostartSuppressionReasons.Count == 0
        && !IsFirstInvitationDelayed;

    /// <summary>Whoever is new finds their own way first.</summary>
    private bool IsFirstInvitationDelayed =>
        Model.LoginTimeForAutostart == 0
        || _users.CurrentUser?.Type is not (CurrentUserType.Current or CurrentUserType.Lapser)
            && TimeUtils.MillisUntil(Model.LoginTimeForAutostart + Variable("first_autostart_delay_seconds", 0) * 1000L)
                > 0;

    /// <summary>A declined invitation counts like one that was made then.</summary>
    private long CooldownMillisRemaining
    {
        // Zero when there has been neither an invitation nor a decline. TryLoadAutomatch holds
        // back on a positive result, and DoLogin uses the result as its delay.
        get
        {
            // Game timestamps are in seconds and the model's in milliseconds, hence the factor.
            // DefaultIfEmpty supplies 0 where nothing was declined, since Max would throw on an
            // empty sequence.
            var declined = _games
                .Games.Where(game => game is { IsGameOver: true, IsDeclinedByLocalPlayer: true } && IsOfThisKind(game))
                .Select(static game => game.LastGameActionTimestamp * 1000)
                .DefaultIfEmpty()
                .Max();
            // The later event counts: an invitation at 5,000,000 ms and a decline at 5,100 s give
            // 5,100,000, so a cooldown of 60 s ends at 5,160,000.
            var last = Math.Max(Model.LastAutostartTimestamp, declined);
            return last > 0 ? TimeUtils.MillisUntil(last + CooldownSeconds * 1000) : 0;
        }
    }

    /// <summary>Grows with the invitations that the player leaves lying.</summary>
    private long CooldownSeconds =>
        _experiments.GetOptimization(Experiment)?.GetJSONVariable<long[]>("autostart_cooldown_array_seconds")
            is { Length: > 0 } steps
            ? steps[Math.Clamp(Model.AutostartAttemptNumber - 1, 0, steps.Length - 1)]
            : Variable("autostart_cooldown_seconds", 0);

    /// <summary>Games that a partner has ended, if the back end lets him ask for a rematch. He does so for a day.</summary>
    private GameModel? GameToRematch =>
        _games.Games.FirstOrDefault(game =>
            game is { GameData.PracticePartnerRematched: false, IsGameOver: true, IsLastMoveByLocalPlayer: false }
            && game.LastMoveType == MoveType.GameOver
            && IsOfThisKind(game)
            && TimeUtils.ServerUnix() - game.LastGameActionTimestamp < TimeUtils.DayInSeconds
        );

    /// <param name="reason">Partners invite again when nobody has one any more.</param>
    public void SuppressAutostart(bool suppress, string reason)
    {
        // Add and Remove return true only if the set changed, so repeating a call with the same
        // reason does not save again.
        if (suppress ? Model.AutostartSuppressionReasons.Add(reason) : Model.AutostartSuppressionReasons.Remove(reason))
            Save();
    }

    /// <summary>Has a partner begin a game with the player, if it's time for that.</summary>
    public async Task TryLoadAutomatch()
    {
        // The cooldown holds back rematches too, although a rematch does not start one itself.
        if (_isCreating || CooldownMillisRemaining > 0)
            return;
        _isCreating = true;
        try
        {
            // The conditions run from left to right, so the back end is asked only when a game
            // qualifies. The cap defaults to 0, which turns rematches off.
            var hasRematched =
                CanCreateUnasked
                && ActiveGames.Count() < Variable("rematch_game_cap", 0)
                && GameToRematch is { } game
                && await TryRematch(game);
            // CanInvite is evaluated after the rematch attempt and so sees its outcome: a pause
            // that the refusal has just set also stops the invitation.
            if (!hasRematched && CanInvite)
                await Invite();
        }
        finally
        {
            // In a finally block, because an exception would otherwise leave the flag set and
            // block later calls.
            _isCreating = false;
        }
    }

    /// <summary>
    /// The order matters: IsEnabled depends on the experiments, and the cooldown depends on
    /// declined games, which are known once the games have been fetched.
    /// </summary>
    protected override async Task DoLogin()
    {
        await _users.WhenCurrentUser;
        await _experiments.WhenNetworkDataAvailable;
        if (!IsEnabled)
            return;
        await _fetching.BeginAndAwait();
        // Stored once and kept over later logins, so the delay for new players runs from the first
        // login with the feature enabled. While it is 0, IsFirstInvitationDelayed holds
        // invitations back.
        if (Model.LoginTimeForAutostart == 0)
        {
            Model.LoginTimeForAutostart = TimeUtils.ServerUnixMS();
            Save();
        }
        await _games.HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync();
        // Schedules a single attempt. TryLoadAutomatch checks the cooldown and the other
        // conditions again when it runs, as they may have changed by then.
        After(TimeSpan.FromMilliseconds(CooldownMillisRemaining), () =>
            TryLoadAutomatch().DoNotAwait(Log<BasePracticePartnersManager>.Instance)
        );
    }

    /// <summary>
    /// False means that the back end refused, and lets TryLoadAutomatch go on to an invitation if
    /// CanInvite still allows one.
    /// </summary>
    private async Task<bool> TryRematch(GameModel game)
    {
        try
        {
            var rematch = await CreateGame(
                game.Opponent?.HqxId,
                GameCreateType.ManualBotMatched,
                GameType.Classic,
                _games.LanguageAfter(game.Language, opponent: null),
                PracticePartnersGameContext.Autorematch,
                isInvitation: true
            );
            if (rematch is not null)
            {
                rematch.GameData.PracticePartnerRematched = true;
                // Not awaited, so the result does not depend on this update.
                _games.UpdateGameData(rematch).DoNotAwait(Log<BasePracticePartnersManager>.Instance);
            }
            (_failures, _isPausing) = (0, false);
            return true;
        }
        catch (CreateGameException e)
        {
            Log<BasePracticePartnersManager>.Warn(e, "A practice partner can't have a rematch");
            // A failed precondition neither counts as a failure nor starts a pause, so an
            // invitation can follow within the same call.
            if (e.StatusCode != (int)HttpStatusCode.PreconditionFailed)
                PauseAfterFailure();
            return false;
        }
    }

    /// <summary>
    /// Leaves the choice of partner to NextBotUser and the language to the standard one, by passing
    /// null for both.
    /// </summary>
    private async Task Invite()
    {
        try
        {
            var game = await CreateGame(
                bot: null,
                GameCreateType.ManualBotMatched,
                GameType.Classic,
                language: null,
                PracticePartnersGameContext.Autostart,
                isInvitation: true
            );
            // With no game made, the timestamp and the attempt number stay as they were, so no
            // cooldown begins.
            if (game is null)
                return;
            // Both values change together after success: the timestamp starts the cooldown, and
            // the number picks its length in CooldownSeconds.
            Model.LastAutostartTimestamp = TimeUtils.ServerUnixMS();
            Model.AutostartAttemptNumber++;
            Save();
        }
        catch (CreateGameException e)
        {
            Log<BasePracticePartnersManager>.Error(e, "A practice partner can't invite the player");
        }
    }

    /// <summary>
    /// With a maximum of 3, the first three refusals each start a pause; the fourth logs an error
    /// and sets the count back to 0 without one.
    /// </summary>
    private void PauseAfterFailure()
    {
        if (_isPausing)
            return;
        if (_failures >= _rows.GetSetting("AutoGameCreateMaxRetry"))
        {
            _failures = 0;
            Log<BasePracticePartnersManager>.Error("No rematch with a practice partner comes about");
            return;
        }
        _failures++;
        _isPausing = true;
        // Lifts the pause but attempts nothing itself; the next try comes with the next call of
        // TryLoadAutomatch.
        After(TimeSpan.FromSeconds(_rows.GetSetting("AutoGameCreateRetryCooldownSeconds")), () => _isPausing = false);
    }

    /// <summary>
    /// The scheduler takes a point on its own clock, so the delay is added to the time elapsed so
    /// far.
    /// </summary>
    private void After(TimeSpan time, Action action) => _scheduler.Schedule(new(_scheduler.Elapsed + time, action));
}
