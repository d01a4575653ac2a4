namespace Lexaloo.Events;

/// <summary>The whole race: what there is to win, who is where, and what to do next.</summary>
public sealed class DoziRodoLeaderboardScreenViewModel
    : RunningEventDialogViewModel,
        IEventSubscriber<UsersUpdatedEvent>
{
    private const int Lanes = 5;

    private readonly Observable<bool> _isActing = new(false);
    private string _source = "";
    private string _answer = "dismiss";

    /// <summary>It may come to that while the player is here.</summary>
    private bool _isCompletionCounted;

    public IReadOnlyList<DoziRodoTiersData> TiersData => Race.UserGoalData?.RaceTiers ?? [];

    /// <summary>Before the start only the player is there.</summary>
    public IReadOnlyList<DoziRodoLeaderboardRankingData> RaceUsers
    {
        get
        {
            List<DoziRodoLeaderboardRankingData> racers =
                Status is RaceStatus.InProgress or RaceStatus.RaceEnded && Race.CurrentLeaderboard is { } race
                    ? [.. race.Rankings]
                    : [new() { Id = ModelRoot.UserManager.CurrentUserId }];
            while (racers.Count < Lanes)
                racers.Add(new());
            return racers;
        }
    }

    public long ExpiringTime => Race.DoziRodoChallengeModel?.TimeLeftSeconds ?? 0;

    public int PointGoal => Race.CurrentTierData?.DashPointGoal ?? 1;

    /// <summary>In the last race, for who has won it before.</summary>
    public int WinsLeft => Race.LastWinsLeft ?? 0;

    public int MoveThreshold => Race.CurrentTierData?.MoveThreshold ?? 0;

    public string Winner =>
        Race.CurrentLeaderboard?.Rankings.FirstOrDefault() is { Id: var id }
            ? ModelRoot.UserManager.GetUser(id)?.DisplayName ?? ""
            : "";

    public IAssetRef<object>? MysteryBoxIcon => RaceBox.GetIcon(ModelRoot, Race.CurrentReward);

    public string TitleKey => "race_title_" + StatusName;

    public string BodyKey =>
        "race_body_" + (StatusName == "again" && Race.LastWinsLeft is null ? "always" : StatusName);

    public string ActionKey => "race_action_" + StatusName;

    public bool CanAct => !_isActing.Value;

    public bool HasJustWon => Status == RaceStatus.RaceEnded && HasWon;

    /// <summary>Whoever has won all is told that, and not that it is over.</summary>
    protected override bool IsEventOn => Race.IsChallengeActive || Status == RaceStatus.Complete;

    private static DoziRodoManager Race => ModelRoot.DoziRodoManager;

    private static RaceStatus Status => Race.CurrentRaceStatus;

    private static bool HasWon => Race.CurrentLeaderboard?.Status.Value == DoziRodoLeaderboardStatus.Won;

    private static string StatusName =>
        Status switch
        {
            RaceStatus.InProgress => "run",
            RaceStatus.RaceEnded => HasWon ? "won" : "lost",
            RaceStatus.Complete => "done",
            _ when Race.HasWonAll => "again",
            _ => "new",
        };

    public void OnInfoButtonPressed() => ModelRoot.DoziRodoUIManager.ShowFTUEDialog();

    public void OnButtonPressed()
    {
        if (!CanAct)
            return;
        switch (Status)
        {
            case RaceStatus.InProgress:
                DoziRodoTaxonomy.TrackLeaderboardPlay(_source);
                Close();
                ModelRoot.DoziRodoUIManager.RedirectToGame();
                break;
            case RaceStatus.Complete:
                _answer = "continue";
                Close();
                break;
            case RaceStatus.RaceEnded when HasJustWon:
                Begin(ModelRoot.DoziRodoUIManager.OpenBox);
                break;
            default:
                Begin(Start);
                break;
        }
    }

    /// <summary>Who races along may not be known at first.</summary>
    public void OnEvent(UsersUpdatedEvent eventData) => NotifyPropertyChanged(nameof(RaceUsers));

    protected override void ShowState()
    {
        // Whoever is leaving reads nothing any more.
        if (IsOpen)
            Race.MarkResultAsTold();
        if (Status == RaceStatus.Complete && !_isCompletionCounted)
        {
            _isCompletionCounted = true;
            DoziRodoTaxonomy.TrackCompletion("view");
        }
        base.ShowState();
    }

    protected override void ShowEventEnded() => ModelRoot.DoziRodoUIManager.ShowEventEnded();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _source))
            return;
        base.InitializeInternal(parent, data);
        if (Status is RaceStatus.InProgress or RaceStatus.RaceEnded)
            DoziRodoTaxonomy.TrackLeaderboardView(_source);
        else
            DoziRodoTaxonomy.TrackStartRaceDialogView(_source);
        Events.Add<UsersUpdatedEvent>(this);
        ShowState();
        if (Status is RaceStatus.InProgress or RaceStatus.RaceEnded && Race.Steps > 0)
            ModelRoot.SoundSystem.OnAudioEvent("doziRodoLeaderboardProgress");
    }

    public override void WillClose()
    {
        base.WillClose();
        Race.MarkResultsAsSeen();
        DoziRodoTaxonomy.TrackLeaderboardDismiss(_source);
        if (Status != RaceStatus.Complete)
            return;
        DoziRodoTaxonomy.TrackCompletion(_answer);
        Race.MarkCompletionAsSeen();
    }

    private void Begin(Func<Task> action) =>
        BeginAsync(action).DoNotAwait(Log<DoziRodoLeaderboardScreenViewModel>.Instance);

    private async Task BeginAsync(Func<Task> action)
    {
        using var acting = _isActing.Begin(NotifyEverything);
        NotifyPropertyChanged(nameof(CanAct));
        await action();
        // The player may have left meanwhile, and hasn't seen it.
        if (this.IsAlive())
            ShowState();
    }

    private Task Start()
    {
        DoziRodoTaxonomy.TrackStartRaceDialogClick(_source);
        return ModelRoot.DoziRodoUIManager.StartRace();
    }
}
