using Lexaloo.Common.Observables;

namespace Lexaloo.Clubs;

/// <summary>What a player is told and given when he comes into a club, one after the other.</summary>
public sealed class GuildWelcome(
    GuildsUIManager flows,
    GuildsManager guilds,
    GuildsLeaderboardUIManager leagues,
    GuildsStoreUIManager store,
    DialogManager dialogs,
    ActiveTooltipManager hints,
    PopupEventsTriggersManager? moments
)
{
    private Task _showing = Task.CompletedTask;
    private bool _mayBeDue;
    private bool _hasTold;

    /// <summary>The player comes, or looks at another part of the club.</summary>
    public void Look()
    {
        _hasTold = false;
        Show();
    }

    /// <summary>Shows what is due, also what becomes so meanwhile.</summary>
    public void Show()
    {
        _mayBeDue = true;
        if (_showing.IsCompleted)
            (_showing = ShowWhileDue()).DoNotAwait(Log<GuildWelcome>.Instance);
    }

    private async Task ShowWhileDue()
    {
        while (_mayBeDue)
        {
            // Nothing lies over what the player is reading, or what a hint has led him to.
            await hints.WhenRoom;
            await dialogs.WhenNothingIsOpen();
            _mayBeDue = false;
            await ShowAll();
        }
        // Who was told something says hello first. Hints wait for his next look.
        if (CanShow && !_hasTold)
            moments?.TrySendTrigger(GuildsUIManager.VisitMoment);
    }

    private async Task ShowAll()
    {
        if (CanShow && flows.ShouldShowCreateSuccessFtueOverlay)
            await UntilClosed(dialogs.SpawnDialogWithData<GuildsCreateSuccessOverlayViewModel>());
        // The coins of a first club may be known only after the welcome.
        if (CanShow && (flows.ShouldShowJoinWelcomeOverlay || flows.ShouldGrantJoinReward))
            await UntilClosed(dialogs.SpawnDialogWithData<GuildsJoinWelcomeOverlayViewModel>());
        if (CanShow && flows.ShouldShowPromotionFtueOverlay)
            await UntilClosed(dialogs.SpawnDialogWithData<GuildsPromotionFTUEOverlayViewModel>());
        if (CanShow && flows.ShouldShowOfficerPromotionOverlay)
            await UntilClosed(dialogs.SpawnDialogWithData<GuildsPromotionOfficerFTUEOverlayViewModel>());
        if (CanShow && flows.ShouldShowCommunityGuidelineFtue)
            await UntilClosed(dialogs.SpawnDialogWithData<GuildsCommunityGuidelinesViewModel>());
        if (IsLookingAt(GuildsMainTab.Leaderboard) && leagues.ShouldShowLeaderboardIntroFtue)
            await UntilClosed(leagues.ShowIntroduction(), GuildsMainTab.Leaderboard);
        if (IsLookingAt(GuildsMainTab.Store) && store.ShouldShowFTUE)
        {
            await store.ShowFTUEAsync();
            _hasTold = true;
        }
        if (CanShow && leagues.HasUnseenResults)
        {
            store.ForgetSeenItems();
            _hasTold |= await leagues.HandleEndOfWeekFlowAsync();
            flows.IntroductionsChanged.Trigger();
        }
        else if (flows.IsCurrentRouteOnClubsTab())
            await leagues.ShowPrizeOfFormerClub();
        // Whoever was told something has heard enough for now.
        if (CanShow && !_hasTold && leagues.HasUnseenTrophies)
            await UntilClosed(dialogs.SpawnDialogWithData<TrophySummaryOverlayViewModel>());
    }

    /// <summary>The player may leave the tab, or the club, between two of them.</summary>
    private bool CanShow => guilds.HasValidCurrentGuild && flows.IsCurrentRouteOnClubsTab();

    private bool IsLookingAt(GuildsMainTab tab) => CanShow && flows.SelectedTab.Value == tab;

    /// <param name="tab">None for what belongs to the whole club.</param>
    private async Task UntilClosed(DialogController? dialog, GuildsMainTab? tab = null)
    {
        if (dialog is null)
            return;
        // Who has gone on before it comes is told when he is back.
        await Task.WhenAny(dialog.WhenLoadComplete, flows.WhenLeft(tab));
        if (dialog.IsLoading)
        {
            dialog.Close();
            return;
        }
        // Nobody is welcomed to a club that has just removed him.
        await Task.WhenAny(dialog.WhenClosed, guilds.IsInGuildObservable.WhenValueIsFalseAsync());
        dialog.Close();
        _hasTold = true;
    }
}
