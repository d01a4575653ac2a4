using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Picks the popup for a moment: the first one that is due, and hasn't shown too often or too lately.</summary>
public sealed class PopupEventsManager : InjectableBase, IEventSubscriber<PopupTriggerEvent>
{
    private const float SecondsToRead = 2;

    /// <summary>The tap that has closed a hint may open a dialog.</summary>
    private static readonly TimeSpan Rest = TimeSpan.FromSeconds(0.3);

    private readonly PopupEventsConfigManager _config;
    private readonly ExvoManager _experiments;
    private readonly GamesManager _games;
    private readonly UserManager _users;
    private readonly DialogManager _dialogs;
    private readonly PopupManager _popups;
    private readonly ActiveTooltipManager _hints;
    private readonly LoginManager _login;
    private readonly ConfigManager _settings;
    private readonly GameboardManager _board;
    private readonly FeatureProgressionManager _progression;
    private readonly RemoteStorageFacade<RemoteStorageModel.UIPopupEvents> _remote;
    private readonly Func<NavigationManager?> _navigation;
    private readonly Func<IEnumerable<IPopupSource>> _sources;
    private readonly Observable<bool> _readyToHandleTriggers = new(false);
    private int _lastTrigger;

    public PopupEventsManager(
        PopupEventsConfigManager config,
        ExvoManager experiments,
        GamesManager games,
        UserManager users,
        DialogManager dialogs,
        PopupManager popups,
        ActiveTooltipManager hints,
        LoginManager login,
        ConfigManager settings,
        GameboardManager board,
        FeatureProgressionManager progression,
        RemoteStorageManager remote,
        Func<NavigationManager?> navigation,
        Func<IEnumerable<IPopupSource>> sources
    )
    {
        (_config, _experiments, _games, _users) = (config, experiments, games, users);
        (_dialogs, _popups, _hints) = (dialogs, popups, hints);
        (_login, _settings, _board, _progression) = (login, settings, board, progression);
        (_remote, _navigation, _sources) = (remote.Facade<RemoteStorageModel.UIPopupEvents>(), navigation, sources);
        Init(config, experiments, games, users, dialogs, login, settings, progression);
    }

    private RemoteStorageModel.UIPopupEvents Model => _remote.Model;

    /// <summary>Who reads a hint sees no other, and one of the screen that he leaves goes with that.</summary>
    private bool MustWait =>
        _popups.ArePopupsSuppressed.Value || _navigation() is { IsNavigating.Value: true } || !_hints.HasRoom;

    /// <summary>The panel at home, or the board. None before home is there.</summary>
    private (NavigationRoot Root, string? Panel)? Screen =>
        _navigation()?.CurrentRoute.Value?.Route is { Root: not NavigationRoot.Login } route
            ? (route.Root, route.HomeTabName)
            : null;

    /// <summary>When a popup showed, and how often.</summary>
    public PopupShownData GetShownPopupData(string key) =>
        Model.ShownPopup.TryGetValue(key, out var shown) ? shown : new PopupShownData();

    public void OnEvent(PopupTriggerEvent eventData) =>
        Handle(eventData.TriggerKey, eventData.Place).DoNotAwait(Log<PopupEventsManager>.Instance);

    protected override void InitializeInternal() => Events.Add<PopupTriggerEvent>(this);

    protected override async Task DoLogin()
    {
        await _remote.WhenFirstFetchComplete;
        await _experiments.CurrentState.WhenValueIsAsync(static state =>
            state == ExvoManager.State.NetworkDataAvailable
        );
        await _config.ConfigAvailable.WhenValueIsTrueAsync();
        foreach (
            var key in Model.ShownPopup.Keys.Where(key => _config.GetConfigForContent(key).IsSessionLimit).ToArray()
        )
            Model.ShownPopup.Remove(key);
        _readyToHandleTriggers.Value = true;
    }

    protected override void DoLogout()
    {
        _readyToHandleTriggers.Value = false;
        _lastTrigger++;
    }

    private async Task Handle(string trigger, DialogBase? place)
    {
        if (_login.IsInLogoutFlow.Value)
            return;
        var (turn, screen) = (++_lastTrigger, Screen);
        List<Task<bool>>? late = [];
        try
        {
            await _readyToHandleTriggers.WhenValueIsTrueAsync();
            late = await ShowFirst(trigger, place, IsOver);
        }
        finally
        {
            GameEventBus.Instance.Dispatch(new HandledPopupTriggerEvent(trigger, HasShown: late is null));
        }
        // On a slow line what has waited for the player would else wait until he comes back.
        while (late is not null && await IsAnyDue(late) && !IsOver())
            late = await ShowFirst(trigger, place, IsOver);

        // Another moment has come meanwhile, and has its own popup, or the player has gone elsewhere.
        bool IsOver() => turn != _lastTrigger || (screen ??= Screen) != Screen;
    }

    /// <returns>Those that may still say that they are due; null when one shows.</returns>
    private async Task<List<Task<bool>>?> ShowFirst(string trigger, DialogBase? place, Func<bool> isOver)
    {
        var (popup, late) = await FindPopup(trigger);
        while (popup is not null && !isOver() && (MustWait || IsCovered()))
        {
            // A screen may be on its way, and would cover it.
            if (_navigation() is { } navigation)
                await navigation.WhenNotNavigating;
            if (place is null)
            {
                // He may have left a dialog by the button that has set something off.
                await _dialogs.Waits.WhenNone;
                await _dialogs.WhenNoneLoads();
                await _dialogs.IsShowingOverlayDialog.WhenValueIsFalseAsync();
            }
            await _popups.ArePopupsSuppressed.WhenValueIsFalseAsync();
            if (!_hints.HasRoom)
            {
                await _hints.WhenRoom;
                await TaskUtil.Delay(Rest, default);
            }
            // The player has gone on meanwhile.
            (popup, late) = await FindPopup(trigger);
        }
        if (popup is null)
            return late;
        // Where it has to fetch something first, the player may have gone elsewhere by then.
        using var deed = Deed.BeginByItself();
        if (
            !isOver()
            && !_login.IsInLogoutFlow.Value
            && (place is null || _dialogs.DialogStack.TopDialog.Value == place)
            && popup.Show() is { } shown
        )
        {
            Remember(trigger, popup, shown);
            return null;
        }
        return [];

        bool IsCovered() =>
            place is null
            && (
                _dialogs.IsShowingOverlayDialog.Value
                || !_dialogs.WhenNoneLoads().IsCompleted
                || !_dialogs.Waits.WhenNone.IsCompleted
            );
    }

    private async Task<(PopupConfig? Popup, List<Task<bool>> Late)> FindPopup(string trigger)
    {
        var hasAllByMoves = _progression.HasAllByMoves.Value;
        var known = _sources().SelectMany(static source => source.Popups).ToLookup(static popup => popup.Key);
        PopupConfig[] popups = [.. GetPopupsReadyToShow(trigger).SelectMany(key => known[key].Take(1))];
        Task<bool>[] answers = [.. popups.Select(IsDue)];
        Task<bool>[] inTime =
        [
            .. answers.Zip(popups, static (answer, popup) => answer.TimeoutAfter(popup.Patience, false)),
        ];
        var first = 0;
        while (first < popups.Length && !await inTime[first])
            first++;
        List<Task<bool>> late = [.. answers.Where(static answer => !answer.IsCompleted)];
        if (!hasAllByMoves)
            late.Add(WhenAllByMoves());
        return (popups.ElementAtOrDefault(first), late);
    }

    /// <summary>More may be due then than when the moment came.</summary>
    private async Task<bool> WhenAllByMoves()
    {
        await _progression.HasAllByMoves.WhenValueIsTrueAsync();
        return true;
    }

    /// <summary>Ends with the first that says so, or when all have answered.</summary>
    private static async Task<bool> IsAnyDue(List<Task<bool>> answers)
    {
        while (answers.Count > 0)
        {
            var answer = await Task.WhenAny(answers);
            if (await answer)
                return true;
            answers.Remove(answer);
        }
        return false;
    }

    private static async Task<bool> IsDue(PopupConfig popup)
    {
        try
        {
            return await popup.ShouldShow();
        }
        catch (Exception e)
        {
            Log<PopupEventsManager>.Error(e, "The popup {0} can't say whether it is due.", popup.Key);
            return false;
        }
    }

    /// <returns>Those that the rows allow now, the most important first.</returns>
    private IEnumerable<string> GetPopupsReadyToShow(string trigger)
    {
        if (_config.GetConfigForTrigger(trigger) is not { } rules)
            return [];
        var now = TimeUtils.ServerUnixMS();
        var canTrigger = rules.CanTrigger(Model.LastTriggerTime.GetValueOrDefault(trigger), now);
        var allowed = _settings.CurrentConfiguration.AllowedPopupKeys?.GetValueOrDefault(trigger);
        var moves = _games.NumLifetimePvpMovesMadeByLocalPlayer;
        var age = _users.CurrentUser?.CreatedAtTimestamp is { } created ? (TimeUtils.ServerUnix() - created) / 60 : 0;
        return rules.PopupPriority.Where(key =>
        {
            if (allowed?.Contains(key) == false)
            {
                Log<PopupEventsManager>.Warn($"Popup trigger {key} is not valid for use in Trigger Key {trigger}");
                return false;
            }
            var popup = _config.GetConfigForContent(key);
            return (canTrigger || popup.BypassTriggerCooldown)
                && popup.CanShow(GetShownPopupData(key), moves, age, now);
        });
    }

    private void Remember(string trigger, PopupConfig popup, ShownPopup what)
    {
        var key = popup.Key;
        var subject = popup.CountedAs is { } name ? name() : _board.ActiveGameId.Value?.ToString();
        PopupEventsTaxonomy.TrackPopup(key, trigger, Model.PopupOrder.Value++, subject);
        var now = TimeUtils.ServerUnixMS();
        var lastTrigger = Model.LastTriggerTime.GetValueOrDefault(trigger);
        Model.LastTriggerTime[trigger] = now;
        var shown = GetShownPopupData(key);
        if (!shown.WasMissed.Value)
        {
            if (what.Dialog is { } dialog)
                ForgetIfMissed(dialog, Forgetting(shown) + what.WhenMissed, () =>
                    Model.LastTriggerTime[trigger] = lastTrigger
                );
            else if (popup.IsHint && _navigation() is { } navigation)
                ForgetIfLeft(navigation, shown);
        }
        shown.WasMissed.Value = false;
        _config.GetConfigForContent(key).Count(shown, now);
        Model.ShownPopup[key] = shown;
    }

    /// <summary>Who goes back at once has meant what lay there before. It may come once more.</summary>
    /// <param name="whenPassed">His tap led elsewhere as it came, and he needs no rest from it.</param>
    private static void ForgetIfMissed(DialogController dialog, Action forget, Action whenPassed)
    {
        var begin = Clock.Now;
        dialog.DialogStateChanged += (_, change) =>
        {
            if (change.NewValue == DialogLifecycle.AnimatingIn)
                begin = Clock.Now;
            if (
                change is not { OldValue: < DialogLifecycle.AnimatingOut, NewValue: >= DialogLifecycle.AnimatingOut }
                || dialog.Dialog?.Get<DialogBase>() is not { } closed
                || !closed.IsDismissed && !closed.IsUntouched
                || Clock.Now - begin >= SecondsToRead
            )
                return;
            forget();
            if (closed.IsPassed)
                whenPassed();
        };
    }

    /// <summary>The same for a hint, which goes with its screen.</summary>
    private static void ForgetIfLeft(NavigationManager navigation, PopupShownData shown)
    {
        var forget = Forgetting(shown);
        var begin = Clock.Now;
        navigation.IsNavigating.Changed += HandleLeaving;

        void HandleLeaving(object? sender, EventArgs? e)
        {
            navigation.IsNavigating.Changed -= HandleLeaving;
            if (Clock.Now - begin < SecondsToRead)
                forget();
        }
    }

    /// <returns>Has it count as it did before it came.</returns>
    private static Action Forgetting(PopupShownData shown)
    {
        var (first, last, count) = (shown.FirstShownTimeMS.Value, shown.LastShownTimeMS.Value, shown.ShownCount.Value);
        return () =>
            (shown.FirstShownTimeMS.Value, shown.LastShownTimeMS.Value, shown.ShownCount.Value, shown.WasMissed.Value) =
                (first, last, count, true);
    }
}
