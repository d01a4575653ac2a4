using Lexaloo.Store;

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
    private Routine? _run;

    /// <summary>Of the race as the player sees it.</summary>
    private RaceStatus _status;

    /// <summary>It may come to that while the player is here.</summary>
    private bool _isCompletionCounted;

    public IReadOnlyList<DoziRodoTiersData> TiersData => Race.UserGoalData?.RaceTiers ?? [];

    public IReadOnlyList<DoziRodoRacer> RaceUsers { get; private set; } = [];

    public long ExpiringTime => Race.DoziRodoChallengeModel?.TimeLeftSeconds ?? 0;

    public int PointGoal => Race.CurrentTierData?.DashPointGoal ?? 1;

    /// <summary>In the last race, for who has won it before.</summary>
    public int WinsLeft => Race.LastWinsLeft ?? 0;

    public int MoveThreshold => Race.CurrentTierData?.MoveThreshold ?? 0;

    public string Winner =>
        Race.CurrentLeaderboard?.Rankings.FirstOrDefault() is { Id: var id }
            ? ModelRoot.UserManager.FindInSight(id)?.DisplayName
                ?? LocMain.Text("rewarded_leaderboards_list_cell_unknown_user")
            : "";

    public IAssetRef<object>? MysteryBoxIcon => RaceBox.GetIcon(ModelRoot, Race.CurrentReward);

    public string TitleKey => "race_title_" + StatusName;

    public string BodyKey =>
        "race_body_" + (StatusName == "again" && Race.LastWinsLeft is null ? "always" : StatusName);

    public string ActionKey => "race_action_" + StatusName;

    /// <summary>Who is about to arrive changes what there is to do.</summary>
    public bool CanAct => !_isActing.Value && (_run is null || Race.CurrentRaceStatus == _status);

    public bool HasJustWon => _status == RaceStatus.RaceEnded && HasWon;

    /// <summary>Whoever has won all is told that, and not that it is over.</summary>
    protected override bool IsEventOn => Race.IsChallengeActive || Race.CurrentRaceStatus == RaceStatus.Complete;

    private static DoziRodoManager Race => ModelRoot.DoziRodoManager;

    private static bool HasWon => Race.CurrentLeaderboard?.Status.Value == DoziRodoLeaderboardStatus.Won;

    private string StatusName =>
        _status switch
        {
            RaceStatus.InProgress => "run",
            RaceStatus.RaceEnded => HasWon ? "won" : "lost",
            RaceStatus.Complete => "done",
            _ when Race.HasWonAll => "again",
            _ => "new",
        };

    public void OnBoxPressed() => ModelRoot.ShowContentsOfBox(Race.CurrentReward);

    public void OnInfoButtonPressed() => ModelRoot.DoziRodoUIManager.ShowFTUEDialog();

    public void OnButtonPressed()
    {
        if (!CanAct)
            return;
        switch (_status)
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

    /// <summary>The race is run before the player's eyes, and then told. Who has seen the result finds it as it was.</summary>
    protected override void ShowState()
    {
        if (_run is not null)
            return;
        var racers = FindRacers();
        var isKnown = Race is { CurrentRaceStatus: RaceStatus.RaceEnded, HasNewResult: false };
        if (isKnown || racers.All(racer => racer.Steps <= (RaceUsers.FirstOrDefault(racer.Equals)?.Steps ?? 0)))
        {
            Tell(racers);
            return;
        }
        // In the places that they had.
        RaceUsers =
        [
            .. racers
                .Select(static racer => racer with { HasRun = false })
                .OrderBy(racer => RaceUsers.TakeWhile(before => !before.Equals(racer)).Count()),
        ];
        _status = RaceStatus.InProgress;
        _run = StartRoutine(AwaitRun());
        NotifyEverything();
    }

    protected override void ShowEventEnded() => ModelRoot.DoziRodoUIManager.ShowEventEnded();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _source))
            return;
        base.InitializeInternal(parent, data);
        ModelRoot.EventCarouselManager.MarkEventCardAsClicked(EventCarouselSection.DoziRodoChallenge);
        if (Race.CurrentRaceStatus is RaceStatus.InProgress or RaceStatus.RaceEnded)
            DoziRodoTaxonomy.TrackLeaderboardView(_source);
        else
            DoziRodoTaxonomy.TrackStartRaceDialogView(_source);
        Events.Add<UsersUpdatedEvent>(this);
        ShowState();
    }

    public override void WillClose()
    {
        base.WillClose();
        if (_status == RaceStatus.RaceEnded)
            Race.MarkResultsAsSeen();
        DoziRodoTaxonomy.TrackLeaderboardDismiss(_source);
        if (_status != RaceStatus.Complete)
            return;
        DoziRodoTaxonomy.TrackCompletion(_answer);
        Race.MarkCompletionAsSeen();
    }

    /// <summary>Before the start only the player is there.</summary>
    private static List<DoziRodoRacer> FindRacers()
    {
        List<DoziRodoRacer> racers =
            Race.CurrentRaceStatus is RaceStatus.InProgress or RaceStatus.RaceEnded
            && Race.CurrentLeaderboard is { } race
                ? [.. race.Rankings.Select(static racer => new DoziRodoRacer(racer.Id, racer.Score, HasRun: true))]
                : [new(ModelRoot.UserManager.CurrentUserId, 0, HasRun: true)];
        while (racers.Count < Lanes)
            racers.Add(new(default, 0, HasRun: true));
        return racers;
    }

    private IEnumerator<object?> AwaitRun()
    {
        yield return Wait.Seconds(DoziRodoLeaderboardCellViewModel.RunSeconds);
        _run = null;
        ShowState();
    }

    private void Tell(IReadOnlyList<DoziRodoRacer> racers)
    {
        // Whoever is leaving reads nothing any more.
        var isNews = IsOpen && Race.HasNewResult;
        if (isNews)
            Race.MarkResultAsTold();
        (RaceUsers, _status) = (racers, Race.CurrentRaceStatus);
        if (isNews && HasWon)
            ModelRoot.SoundSystem.OnAudioEvent("gameWon");
        if (_status == RaceStatus.Complete && !_isCompletionCounted)
        {
            _isCompletionCounted = true;
            DoziRodoTaxonomy.TrackCompletion("view");
        }
        NotifyEverything();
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
