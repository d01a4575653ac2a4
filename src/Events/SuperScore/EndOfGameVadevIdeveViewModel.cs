using Lexaloo.Board;
using Lexaloo.Simulation;

namespace Lexaloo.Events;

/// <summary>How a super-score game ended, and how far the player is on the way to the event's boxes.</summary>
public sealed class EndOfGameVadevIdeveViewModel : EndOfGameClassicViewModel, IEventSubscriber<ChallengesUpdatedEvent>
{
    public bool IsEventOn => Event.IsChallengeActive && Goal is not null;

    /// <summary>The two may go on with an ordinary one.</summary>
    public bool OffersClassic => IsEventOn && IsRematchEnabled;

    public int Progress => Math.Min(Goal?.Progress ?? 0, Target);

    public int Target => Goal?.GoalValue ?? 1;

    public float FillValue => (float)Progress / Target;

    private static VadevIdeveManager Event => ModelRoot.VadevIdeveManager;

    private static ChallengeGoalModel? Goal => Event.VadevIdeveChallengeModel?.Progress?.FirstOrDefault();

    public override void Rematch()
    {
        VadevIdeveTaxonomy.TrackEndOfDialog("click", Game);
        Rematch(forceGameType: null).DoNotAwait(Log<EndOfGameVadevIdeveViewModel>.Instance);
    }

    public void RematchClassic()
    {
        VadevIdeveTaxonomy.TrackEndOfDialog("click", Game);
        Rematch(GameType.Classic).DoNotAwait(Log<EndOfGameVadevIdeveViewModel>.Instance);
    }

    /// <summary>The game that has just ended is counted a moment later.</summary>
    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        NotifyPropertyChanged(nameof(IsEventOn));
        NotifyPropertyChanged(nameof(OffersClassic));
        NotifyPropertyChanged(nameof(Progress));
        NotifyPropertyChanged(nameof(FillValue));
    }

    protected override void ShowWaysOn()
    {
        base.ShowWaysOn();
        NotifyPropertyChanged(nameof(OffersClassic));
    }

    private async Task Rematch(GameType? forceGameType)
    {
        if (Game is not { Opponent.HqxId: var opponent } before)
            return;
        var game = await ModelRoot.GameUIManager.StartRematchFlow(before, GameCreateType.Rematch, forceGameType);
        if (game is not { GameType: GameType.Classic })
            VadevIdeveTaxonomy.TrackGameCreate("rematch_eog_vadev_ideve", opponent, game is not null);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        VadevIdeveTaxonomy.TrackEndOfDialog("view", Game);
        Events.Add<ChallengesUpdatedEvent>(this);
    }
}
