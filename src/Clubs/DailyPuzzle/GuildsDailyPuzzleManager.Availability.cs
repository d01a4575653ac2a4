using Lexaloo.Common.Time;

namespace Lexaloo.Clubs;

// Who may play, and until when.
public sealed partial class GuildsDailyPuzzleManager
{
    public long TimeLeftSeconds => Math.Max(0, CurrentGame.EndsAt - TimeUtils.ServerUnix());

    /// <summary>One that ends later than tomorrow is from a time when the clock was wrong.</summary>
    public bool HasPuzzleExpired => TimeLeftSeconds is < 1 or > TimeUtils.DayInSeconds + TimeUtils.HourInSeconds;

    public bool IsEndingSoon =>
        !HasPuzzleExpired
        && Times.HasCome(CurrentGame.EndsAt - _config.CurrentConfiguration.GuildsDailyPuzzleExpireSoonSeconds);

    public bool IsPuzzleCompleteAndNotExpired => CurrentGame.IsComplete && !HasPuzzleExpired;

    public bool HasEverCompletedClubsDailyPuzzle => Model.LastPuzzleCompletionTimestamp > 0;

    /// <summary>Its words are English. Who has solved one doesn't mind.</summary>
    public bool IsInHisLanguage => HasEverCompletedClubsDailyPuzzle || _users.CurrentUser?.Plays(LocaleCode.EN) == true;

    /// <summary>The last puzzle was played as a member, and the player still has a club.</summary>
    public bool HasPlayedForClub => _guilds.IsInGuild && Model.WasClubMemberForLastPuzzleCompletion;

    public int NonMemberCooldownDays => Setting("nonclub_available_interval_days", 1);

    /// <summary>How long somebody without a club has to wait.</summary>
    public long NonMemberCooldownRemainingSeconds =>
        _guilds.IsInGuild || !HasEverCompletedClubsDailyPuzzle
            ? 0
            : Math.Max(
                0,
                Model.LastPuzzleCompletionTimestamp
                    + NonMemberCooldownDays * TimeUtils.DayInSeconds
                    - TimeUtils.ServerUnix()
            );

    /// <summary>Until the puzzle is over, or until the next one for whoever has played or has to wait.</summary>
    public long SecondsToShow =>
        WaitsForClub ? NonMemberCooldownRemainingSeconds
        : CurrentGame.IsComplete ? Math.Max(TimeLeftSeconds, NonMemberCooldownRemainingSeconds)
        : TimeLeftSeconds;

    /// <summary>That of the last session counts until the back end has told of it.</summary>
    private bool IsThere => PuzzleFetched.Value || !HasPuzzleExpired;

    /// <summary>There are puzzles for the player, though he may have to wait for the next one.</summary>
    public bool IsOffered =>
        IsEnabled
        && IsThere
        && (
            _guilds.IsInGuild ? _guilds.IsEnabledAndFeatureUnlocked : _guilds.IsGuildsEnabled && IsEnabledForNonMembers
        );

    /// <summary>Whether the player may see today's puzzle. Whoever has begun it has to wait for the next one only.</summary>
    public bool CanPlay =>
        IsOffered
        && (
            NonMemberCooldownRemainingSeconds == 0
            || CurrentGame.State != GuildsDailyPuzzleGameState.NotStarted && !HasPuzzleExpired
        );

    /// <summary>Whether somebody without a club could play today's puzzle in one only.</summary>
    public bool WaitsForClub =>
        IsEnabled
        && !HasPuzzleExpired
        && _guilds is { IsInGuild: false, IsEnabledAndFeatureUnlocked: true }
        && !CanPlay;

    /// <summary>After a puzzle has begun, until somebody who doesn't play is reminded of it.</summary>
    public int NotifRefreshTimeHours => Setting("notif_refresh_time_hours", 0);

    /// <summary>Members with fewer days in a row aren't reminded.</summary>
    public int NotifStreakThreshold => Setting("notif_streak_threshold", 0);

    /// <summary>How long the puzzle is no news to who has just heard of clubs.</summary>
    public int SurfacingTimeAfterFtueMinutes => Setting("surfacing_time_after_ftue_minutes", 0);

    /// <summary>For whoever comes when that has passed, once for each puzzle.</summary>
    public bool TakeLateReminder()
    {
        if (Model.NotificationPuzzleEndsAt == CurrentGame.EndsAt)
            return false;
        Model.NotificationPuzzleEndsAt = CurrentGame.EndsAt;
        Save();
        return true;
    }

    /// <summary>A puzzle that is over leaves the list, and there is none before clubs are open.</summary>
    public bool ShouldShowClubsDailyPuzzleOnGamesScreen =>
        CanPlay && _guilds.IsFeatureUnlocked() && !CurrentGame.IsComplete && !HasPuzzleExpired;

    /// <summary>What wasn't solved in its day is lost.</summary>
    public void EnsureCorrectGameState(GuildsDailyPuzzleGameModel game)
    {
        if (game.IsComplete || game.EndsAt > TimeUtils.ServerUnix())
            return;
        game.State = GuildsDailyPuzzleGameState.Loss;
        Save();
    }

    /// <summary>Whether it waits for a member who doesn't know yet.</summary>
    public bool IsNews =>
        _guilds.IsInGuild && ShouldShowClubsDailyPuzzleOnGamesScreen && Model.LastSeenPuzzle != CurrentGame.EndsAt;

    public void MarkSeen()
    {
        if (!IsNews)
            return;
        Model.LastSeenPuzzle = CurrentGame.EndsAt;
        Save();
        Tell();
    }

    private void LookAtTime()
    {
        TryFetchDailyPuzzle();
        FollowDay();
        Tell();
    }

    /// <summary>The next puzzle comes by itself. Where it isn't there yet, it is asked for again.</summary>
    private void FollowDay()
    {
        Times.HasCome(HasPuzzleExpired ? TimeUtils.ServerUnix() + TimeUtils.MinuteInSeconds : CurrentGame.EndsAt);
        Times.HasCome(TimeUtils.ServerUnix() + NonMemberCooldownRemainingSeconds);
    }
}
