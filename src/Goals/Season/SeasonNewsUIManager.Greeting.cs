using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

// How a season begins and ends for the player.
public sealed partial class SeasonNewsUIManager
{
    private const string SeasonStartMessage = "SeasonPassStartDialog";

    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "SeasonPassSeasonEnd",
                async () =>
                {
                    await _challenges.WhenPersonalChallengesKnown;
                    return _navigation.IsAtGames && await IsSeasonNew() && IsFarewellDue;
                },
                () => Greet(_hasTurnedHere).DoNotAwait(Log<SeasonNewsUIManager>.Instance)
            ),
            new("SeasonPassSeasonStart", async () => await IsSeasonNew() && !IsFarewellDue, ShowSeasonStartDialog),
            new("SeasonPassSeasonEndingSoon", ShouldShowSeasonEndingSoon, ShowSeasonEndingSoonDialog, () =>
                Save(static model => model.TimesSeenEndingSoonDialog--)
            ),
            new(
                "SeasonPassAutoClaimMysteryBox",
                () => _pass is { IsEnabled: true, MysteryBoxForAutoClaim.Count: > 0 },
                _ui.StartAutoClaimMysteryBox
            ),
        ];

    /// <summary>The player has been told what goals and keys are good for, from whatever device.</summary>
    public bool HasExplainedSeasons => _remote.Model.FtueSeen.Value;

    /// <summary>A greeting waits for whoever opens the season next.</summary>
    public bool IsGreetingDue => _remote.Model.LastSeasonStartedId.Value != Season?.Id;

    /// <summary>The gold pass is put forward.</summary>
    public bool OffersGold => _pass.IsOfferedAlongTheWay && (IsGreetingDue || HasComeInTime);

    /// <summary>Who has only come in a season's last week would pay for a few days.</summary>
    private bool HasComeInTime =>
        Season!.EndedAtTimestamp - (IsGreetingDue ? TimeUtils.ServerUnix() : Model.SeasonStartDialogLastSeenTimestamp)
        > TimeUtils.WeekInSeconds;

    /// <summary>How often a season was greeted, or its gold pass offered again.</summary>
    public int TimesSeenSeasonStartDialog => Model.TimesSeenSeasonStartDialog;

    /// <summary>Who came in the last days of a season may have been greeted in none, and yet have won something.</summary>
    private bool IsFarewellDue =>
        _remote.Model.LastFarewellSeasonId.Value != Season?.Id
        && (
            _remote.Model.LastSeasonStartedId.Value is { } id && id != Season?.Id || _pass.PreviousClaimables.Count > 0
        );

    /// <summary>The player was greeted in the season, or led through it, and knows what it is and how long it lasts.</summary>
    public void MarkSeasonStarted()
    {
        _remote.Model.FtueSeen.Value = true;
        MarkGreeted();
    }

    private void MarkGreeted()
    {
        if (Season is { } season)
            (Model.TimesSeenEndingSoonDialog, Model.EndingSoonSeasonId) = (
                DaysOfEndingSoon.Count(days => season.TimeLeftSeconds < days * TimeUtils.DayInSeconds),
                season.Id
            );
        _remote.Model.LastSeasonStartedId.Value = Season?.Id;
        RememberSeasonStart();
        _ui.PostponeCatchUpHint();
    }

    private async Task<bool> IsSeasonNew()
    {
        if (!_pass.HasActiveChallenge)
            return false;
        await _remote.WhenFirstFetchComplete;
        return IsGreetingDue && !_firstSeason.ShouldShowSeasonPassIntroFtue;
    }

    /// <summary>Each of the days in the experiment has its own, the earliest first.</summary>
    private async Task<bool> ShouldShowSeasonEndingSoon()
    {
        // Nobody hears of the end of what he hasn't heard of.
        if (await IsSeasonNew() || !_remote.Model.FtueSeen.Value)
            return false;
        return _pass.HasActiveChallenge
            && DaysOfEndingSoon.OrderDescending().ElementAtOrDefault(TimesEndingSoonSeen) is > 0 and var left
            && Season!.TimeLeftSeconds < left * TimeUtils.DayInSeconds;
    }

    private int[] DaysOfEndingSoon =>
        _experiments.GetOptimization(ExvoOptimizations.SeasonPass)?.GetJSONVariable<int[]>("days_before_ending_soon")
        ?? [];

    /// <summary>Who hasn't bought the gold pass may be asked once more, in the season's first week sooner than later.</summary>
    private bool ShouldRepopPurchaseDialog =>
        Season is { } season
        && !_isGreeting.Value
        && !IsGreetingDue
        && _pass.IsVipForSale
        && _experiments.GetOptimization(ExvoOptimizations.SeasonPassMainRewards) is { } offers
        && offers.IsOn("start_of_season_repop_enabled")
        && offers.GetJSONVariable<int[]>("repop_cooldown_hours") is [var hours, .. var later]
        && Model.SeasonStartDialogLastSeenTimestamp
            + TimeUtils.HourInSeconds
                * (long)(season.TimeSinceStartSeconds < TimeUtils.WeekInSeconds ? hours : later.FirstOrDefault(hours))
            < TimeUtils.ServerUnix();

    private int TimesEndingSoonSeen => Model.EndingSoonSeasonId == Season?.Id ? Model.TimesSeenEndingSoonDialog : 0;

    private DialogController? ShowSeasonEndingSoonDialog()
    {
        (Model.TimesSeenEndingSoonDialog, Model.EndingSoonSeasonId) = (TimesEndingSoonSeen + 1, Season!.Id);
        Save();
        SendInboxMessage("SeasonPassEndingSoonDialog", "inbox_feature_rewardspass_end", replaces: SeasonStartMessage);
        return _dialogs.SpawnDialogWithData<RewardsPassBundlesDialogViewModel>();
    }

    /// <summary>Who has played a season before says good-bye to it first, and gets what he left there.</summary>
    /// <param name="leadsOn">To the next season. Else that greets him another time.</param>
    private async Task Greet(bool leadsOn)
    {
        if (!await IsSeasonNew() || _isGreeting.Value)
            return;
        using var greeting = _isGreeting.Begin();
        var player = _player;
        if (IsFarewellDue)
            await ShowSeasonEndDialog(leadsOn);
        if (player == _player && leadsOn)
            ShowSeasonStartDialog();
    }

    private async Task GreetOrOffer()
    {
        await Greet(leadsOn: true);
        if (!ShouldRepopPurchaseDialog)
            return;
        RememberSeasonStart();
        _ui.ShowVIPUnlockDialog("start_of_season_repop");
    }

    private void RememberSeasonStart()
    {
        Model.TimesSeenSeasonStartDialog++;
        Model.SeasonStartDialogLastSeenTimestamp = TimeUtils.ServerUnix();
        Save();
    }

    private async Task ShowSeasonEndDialog(bool leadsOn)
    {
        var (player, left) = (_player, _pass.PreviousClaimables);
        // What can't be had now comes later by itself.
        var prizes = left.Count == 0 ? null : await _ui.ClaimUnseen(left, RewardsPassUIManager.SeasonEnd);
        MysteryBoxNormalReward[] things = prizes is null ? [] : [.. prizes.NormalRewards, .. prizes.SpecialRewards];
        var unseen = _shows.KeepUnseen(things);
        // A hint may have come meanwhile, and would lie below.
        await _hints.WhenRoom;
        if (player != _player)
            return;
        _remote.Model.LastFarewellSeasonId.Value = Season?.Id;
        var last = _pass.LastRewardsPassChallenge;
        var isOwn = last is not null && last.Id == _remote.Model.LastSeasonStartedId.Value;
        if (!isOwn && prizes is null)
            return;
        var farewell = _dialogs.ShowUntilRead(() =>
            _dialogs.SpawnDialogWithData<RewardsPassEndDialogViewModel>(null, [isOwn ? last : null, things, leadsOn])
        );
        await farewell;
        if (player == _player)
            _shows.MarkSeen(unseen);
    }

    private ShownPopup? ShowSeasonStartDialog()
    {
        if (Season is not { } season)
            return null;
        if (season.TimeLeftSeconds < TimeUtils.DayInSeconds)
        {
            // Nobody sets out in its last hours. Who is new hears in the next one what a season is.
            MarkGreeted();
            return null;
        }
        var (isFirst, last) = (!_remote.Model.FtueSeen.Value, _remote.Model.LastSeasonStartedId.Value);
        MarkSeasonStarted();
        SendInboxMessage(SeasonStartMessage, "inbox_feature_rewardspass");
        return _dialogs.SpawnDialogWithData<RewardsPassSeasonDialogViewModel>(isFirst) is { } dialog
            ? new(dialog, () =>
                (_remote.Model.FtueSeen.Value, _remote.Model.LastSeasonStartedId.Value) = (!isFirst, last)
            )
            : null;
    }

    private void SendInboxMessage(string id, string text, string? replaces = null)
    {
        _inbox
            .PushToInbox(
                new()
                {
                    Id = id,
                    Replaces = replaces,
                    Title = LocFormatData.Of(
                        $"{text}_title",
                        LocFormatData.Value(_pass.Theme.Key, _pass.Theme.NameKey.Key)
                    ),
                    Message = LocFormatData.Of($"{text}_message"),
                    CtaText = LocFormatData.Of("season_pass_look"),
                    CtaDeeplink = "?lx_action=navigate&lx_screen=season_pass",
                    MsgType = new(InboxMessageType.Deeplink),
                    ImageAddress = $"{_pass.Theme.Key}/icon",
                    StartTimestamp = TimeUtils.ServerUnixMS(),
                    EndTimestamp = Season!.EndedAtTimestamp * 1000,
                    ShowExpiry = true,
                }
            )
            .DoNotAwait(Log<SeasonNewsUIManager>.Instance);
    }

    /// <summary>The season may come to be known only when the player is there already, and nobody asks again.</summary>
    private async Task GreetHere()
    {
        if (!await IsSeasonNew())
            return;
        var route = _navigation.CurrentRoute.Value?.RouteName;
        if (route == NavigationRoute.RewardsPass)
            await Greet(leadsOn: true);
        else if (route == NavigationRoute.Games && IsFarewellDue)
            _triggers()?.TrySendTrigger(Rollover);
    }
}
