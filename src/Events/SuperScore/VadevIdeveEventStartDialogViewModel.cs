namespace Lexaloo.Events;

/// <summary>Says that super score has begun. Meanwhile a practice partner begins a game with the player.</summary>
public sealed class VadevIdeveEventStartDialogViewModel : DialogViewModelBase
{
    private Task _autostartedGame = Task.CompletedTask;
    private bool _isAccepted;

    public static long TimeLeft => ModelRoot.VadevIdeveManager.VadevIdeveChallengeModel?.TimeLeftSeconds ?? 0;

    /// <summary>Whether the player meets the event for the first time, and is told how it goes.</summary>
    public bool IsFtue { get; private set; }

    private static RemoteStorageModel.VadevIdeveUI Seen => ModelRoot.VadevIdeveUIManager.Seen;

    public void OnCtaButtonPress()
    {
        _isAccepted = true;
        VadevIdeveTaxonomy.TrackDialog("start_event_dialog", "click");
        Close();
        Play().DoNotAwait(Log<VadevIdeveEventStartDialogViewModel>.Instance);
    }

    public override void WillClose()
    {
        var isFirst = !Seen.HasSeenStartFtue.Value;
        Seen.HasSeenStartFtue.Value = true;
        if (_isAccepted)
            return;
        VadevIdeveTaxonomy.TrackDialog("start_event_dialog", "dismiss");
        if (isFirst)
            PointAtGame().DoNotAwait(Log<VadevIdeveEventStartDialogViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        IsFtue = ModelRoot.VadevIdeveManager.ShouldExplain && !Seen.HasSeenStartFtue.Value;
        if (IsFtue)
            // The board would say the same once more.
            Seen.HasSeenPlayMysteryTileFtueTooltip.Value = Seen.HasSeenSuperAbilityFtueTooltip.Value = true;
        NotifyEverything();
        VadevIdeveTaxonomy.TrackDialog("start_event_dialog", "view");
        _autostartedGame = Begin();
        _autostartedGame.DoNotAwait(Log<VadevIdeveEventStartDialogViewModel>.Instance);
    }

    private static async Task Begin()
    {
        try
        {
            if (await ModelRoot.VadevIdeveManager.AutoStartPracticePartnerGame() is { Id: { } id })
                Seen.LatestAutoStartedGameId.Value = id;
        }
        catch (CreateGameException refusal)
        {
            Log<VadevIdeveEventStartDialogViewModel>.Warn(refusal, "No practice partner begins a super-score game");
        }
        catch (IOException)
        {
            // Without an answer he may have begun one.
            await ModelRoot.GamesManager.FetchGames(GamePollSubType.PullToRefresh, forceRefresh: true);
        }
    }

    private async Task PointAtGame()
    {
        await _autostartedGame;
        ModelRoot.VadevIdeveUIManager.PointAtGame();
    }

    /// <summary>Whoever is quicker than the back end doesn't begin a second game.</summary>
    private async Task Play()
    {
        await _autostartedGame.WrapWithLoadingPage(ModelRoot.DialogManager);
        if (IsFtue)
            Seen.FtueAutoStartedGameId.Value = Seen.LatestAutoStartedGameId.Value;
        await ModelRoot.VadevIdeveUIManager.Play();
    }
}
