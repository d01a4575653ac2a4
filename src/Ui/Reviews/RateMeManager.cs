/*
 * Decides when the question for a review may show, and keeps the counts behind that decision in
 * the saved Model. Move and purchase events raise the move count and the good-moment flag, while
 * InitializeAfterHydrate counts sessions and starts the counts anew for another app version.
 * ShouldShowDialog weighs all this against the experiment's variables. ShowDialog must follow only
 * on its yes, and records the showing for the cooldown and the cap per version. The store itself
 * is asked only when the player presses the primary button.
 */
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>
/// Asks players who like the game to say so in the store: after a good moment, seldom, and only where a store takes reviews.
/// </summary>
public sealed class RateMeManager
    : InjectableBaseWithModel<RateMeUIManagerModel>,
        IPopupSource,
        IEventSubscriber<PostHqxMovesEvent>,
        IEventSubscriber<PostPurchasePackageSuccess>
{
    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly GamesManager _games;
    private readonly UserManager _users;
    private readonly ExvoManager _experiments;
    private readonly DialogManager _dialogs;
    private readonly RequestReviewBase? _reviews;
    private readonly Version _appVersion;
    private readonly EventSubscriptions _events = new();

    /// <param name="reviews">None where no store takes reviews.</param>
    public RateMeManager(
        IReadOnlyObservable<bool> isOnline,
        GamesManager games,
        UserManager users,
        ExvoManager experiments,
        DialogManager dialogs,
        string appVersion,
        RequestReviewBase? reviews
    )
    {
        (_isOnline, _games, _users, _experiments) = (isOnline, games, users, experiments);
        (_dialogs, _reviews) = (dialogs, reviews);
        // A text that names no version counts as 0.0, which falls short of any higher
        // min_app_version.
        _appVersion = VersionOf(appVersion) ?? new Version(0, 0);
        _events.Add<PostHqxMovesEvent>(this);
        _events.Add<PostPurchasePackageSuccess>(this);
        Init(experiments, users, dialogs, games);
    }

    public IEnumerable<PopupConfig> Popups => [new("RateMePrompt", ShouldShowDialog, ShowDialog)];

    private ExvoResult? Rules => _experiments.GetOptimization(ExvoOptimizations.RNRateMe);

    private RateMeSurfacingMoment SurfacingMoment =>
        (Rules?.GetOrDefaultVariable("surfacing_moment", "") ?? "").StringEnumOrDefault<RateMeSurfacingMoment>();

    /// <summary>
    /// All conditions must hold, and no rules means no question. A min_app_version that names no
    /// version sets no bound. The cooldown is compared in seconds and multiplied as long, so that
    /// many days cannot overflow an int. A player who was never asked has a last time of 0 and so
    /// passes any usual cooldown.
    /// </summary>
    public bool ShouldShowDialog() =>
        _reviews is not null
        && _isOnline.Value
        && Rules is { } rules
        && rules.IsOn()
        && (VersionOf(rules.GetOrDefaultVariable("min_app_version", "")) is not { } least || _appVersion >= least)
        && !IsShownOftenEnough(rules.GetOrDefaultVariable("max_dialogs_per_version", 0))
        && Model.SessionsCountThisVersion >= rules.GetOrDefaultVariable("min_sessions_per_version", 0)
        && _users.CurrentUser is not null
        && Model.MoveCountThisVersion >= rules.GetOrDefaultVariable("min_moves_per_version", 0)
        && (SurfacingMoment == RateMeSurfacingMoment.None || Model.HasAchievedSurfacingMomentCriteria)
        && TimeUtils.ServerUnix() - Model.LastDialogShownTime
            >= rules.GetOrDefaultVariable("cooldown_days", 0) * (long)TimeUtils.DayInSeconds;

    public void ShowDialog()
    {
        _dialogs.SpawnStandardDialog(
            _dialogs.GetStandardDialogDataForProtoId("RateMePromptAndroid") with
            {
                PrimaryCta = () => AskStore().DoNotAwait(Log<RateMeManager>.Instance),
                SecondaryCta = RateMeTaxonomy.DialogNotNowClicked,
            }
        );
        RateMeTaxonomy.DialogRateUsViewed();
        Model.DialogShownCountThisVersion++;
        // This showing uses up the good moment; where the rules name a moment, the next question
        // needs a new one.
        Model.HasAchievedSurfacingMomentCriteria = false;
        Model.LastDialogShownTime = TimeUtils.ServerUnix();
        Model.LastSeenAppVersion = Model.LastSeenRateMeVersion = $"{_appVersion}";
        Save();
    }

    public void OnEvent(PostHqxMovesEvent eventData)
    {
        // Moves of other players, and those without an id of at least 1, count for nothing.
        if (eventData.Response.Move is not { Id: >= 1 } move || move.UserId != _users.CurrentUserId)
            return;
        Model.MoveCountThisVersion++;
        // The flag can only rise here. With a threshold of 40, a move of 45 points sets it and a
        // later one of 10 leaves it set until the question shows.
        Model.HasAchievedSurfacingMomentCriteria |= SurfacingMoment switch
        {
            RateMeSurfacingMoment.MoveScore => move.Points
                >= Rules!.GetOrDefaultVariable("surfacing_moment_score_points", 0),
            RateMeSurfacingMoment.GameWon => _games.GetGame(move.GameId) is { IsLocalPlayerWinner: true },
            _ => false,
        };
        Save();
    }

    public void OnEvent(PostPurchasePackageSuccess eventData)
    {
        if (SurfacingMoment != RateMeSurfacingMoment.StorePurchase)
            return;
        Model.HasAchievedSurfacingMomentCriteria = true;
        Save();
    }

    protected override void InitializeAfterHydrate()
    {
        // Going from 1.4 to 1.5 clears moves, sessions and showings. The last time shown and the
        // good moment stay, so the cooldown reaches across versions.
        if (Model.LastSeenAppVersion != $"{_appVersion}")
        {
            Model.LastSeenAppVersion = $"{_appVersion}";
            Model.MoveCountThisVersion = Model.SessionsCountThisVersion = 0;
            Model.DialogShownCountThisVersion = 0;
        }
        // Comes after the reset, so the first session in a new version counts as 1.
        Model.SessionsCountThisVersion++;
        SaveAsync().DoNotAwait(Log<RateMeManager>.Instance);
    }

    protected override void Dispose(bool disposing)
    {
        _events.End();
        base.Dispose(disposing);
    }

    /// <returns>None when the text names no version; "7" is 7.0.</returns>
    private static Version? VersionOf(string text) =>
        Version.TryParse(text.Contains('.') ? text : text + ".0", out var version) ? version : null;

    /// <summary>
    /// The count matters only if the question has already shown in this version. With most at 2,
    /// the second showing is the last.
    /// </summary>
    private bool IsShownOftenEnough(int most) =>
        Model.LastSeenRateMeVersion == $"{_appVersion}" && Model.DialogShownCountThisVersion >= most;

    /// <summary>
    /// Needs a store, which ShouldShowDialog has checked. The click is counted before the wait, so
    /// it counts whatever the store answers.
    /// </summary>
    private async Task AskStore()
    {
        RateMeTaxonomy.DialogRateUsClicked();
        RateMeTaxonomy.DialogRateUsRequestProcessed(await _reviews!.ShowRateMeNativeDialog());
    }
}
