/*
 * Shows the event's progress, prizes and play button, read anew from VadevIdeveManager by its
 * properties. InitializeInternal takes the entry point, then subscribes to what those properties
 * depend on, and each such change refreshes the whole dialog. Play hands over to
 * VadevIdeveUIManager and closes the dialog when that has finished.
 */
namespace Lexaloo.Events;

/// <summary>How far the player is in the event, what there is to win, and the way to the next game.</summary>
public sealed class VadevIdeveHubDialogViewModel : RunningEventDialogViewModel
{
    /// <summary>
    /// Comes in as the dialog's argument and goes out with its view, click and dismiss counts.
    /// </summary>
    private string _entryPoint = "";

    public long TimeLeft => Challenge?.TimeLeftSeconds ?? 0;

    /// <summary>
    /// Capped at Target: 7 of 5 reads as 5, which keeps FillValue from passing 1.
    /// </summary>
    public int Progress => Math.Min(Goal?.Progress ?? 0, Target);

    /// <summary>
    /// Without a goal it is 1, so the bar stands at 0 / 1 instead of dividing by zero.
    /// </summary>
    public int Target => Goal?.GoalValue ?? 1;

    public float FillValue => (float)Progress / Target;

    /// <summary>
    /// False too when no event runs, as null is not true.
    /// </summary>
    public bool IsComplete => Challenge?.IsCompleted.Value == true;

    /// <summary>In the order in which they come.</summary>
    public IEnumerable<IAssetRef<object>?> RewardIcons =>
        (Challenge?.Rewards?.Claimables ?? []).Select(static prize =>
            ModelRoot
                .MysteryBoxManager.GetMysteryBoxDefinition(
                    ModelRoot.EconomyManager.GetPackageModel(prize.Id)?.ThumbnailImage
                )
                ?.IconRef
        );

    /// <summary>
    /// Null when the event has no prize, or the prize has no known box.
    /// </summary>
    public IAssetRef<object>? Reward1 => RewardIcons.ElementAtOrDefault(0);

    public IAssetRef<object>? Reward2 => RewardIcons.ElementAtOrDefault(1);

    /// <summary>Says why there is nothing to play, or what comes next.</summary>
    public string NewsKey =>
        Event.YourTurnGame is not null ? "super_score_hub_turn"
        : Event.IsAtMaxGames ? "super_score_hub_full"
        : IsComplete ? "super_score_hub_done"
        : "super_score_hub_body";

    /// <summary>
    /// A game that waits for the player can be played even at the cap. A new one needs both room
    /// and somebody to suggest.
    /// </summary>
    public bool CanPlay => Event.YourTurnGame is not null || !Event.IsAtMaxGames && Event.Recommendations.Count > 0;

    /// <summary>Nobody is known yet who would play.</summary>
    public bool IsAwaited =>
        !CanPlay
        && !Event.IsAtMaxGames
        && Partners is { IsEnabled: true, AreBotsKnown.Value: false }
        && ModelRoot.IsOnline.Value;

    protected override bool IsEventOn => Event.IsChallengeActive;

    private static VadevIdeveManager Event => ModelRoot.VadevIdeveManager;

    private static OpenPracticePartnersManager Partners => ModelRoot.OpenPracticePartnersManager;

    private static VadevIdeveChallengeModel? Challenge => Event.VadevIdeveChallengeModel;

    private static ChallengeGoalModel? Goal => Challenge?.Progress?.FirstOrDefault();

    /// <summary>It stays until the opponent's card covers it.</summary>
    public async Task Play()
    {
        // Counted before the game starts, since YourTurnGame may be another one, or none,
        // afterwards.
        VadevIdeveTaxonomy.TrackHub("click", _entryPoint);
        if (Event.YourTurnGame is { } game)
            VadevIdeveTaxonomy.TrackHubClickWithMovesAvailable(game);
        // With the new game it would say something else.
        Dialog?.Rest();
        await ModelRoot.VadevIdeveUIManager.Play("vadev_ideve_hub_dialog");
        Close();
    }

    public override void WillClose() => VadevIdeveTaxonomy.TrackHub("dismiss", _entryPoint);

    public void OnInfoButtonPress() => ModelRoot.DialogManager.SpawnDialogWithData<MysteryTileInformationViewModel>();

    protected override void ShowEventEnded() => ModelRoot.VadevIdeveUIManager.ShowEventEndDialog();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Without a valid entry point nothing is subscribed or counted.
        if (!ValidateArguments(data, out _entryPoint))
            return;
        base.InitializeInternal(parent, data);
        ModelRoot.EventCarouselManager.MarkEventCardAsClicked(EventCarouselSection.VadevIdeveChallenge);
        Events.Add<GamesUpdatedEvent>(NotifyEverything);
        Events.Add<UsersUpdatedEvent>(NotifyEverything);
        // IsAwaited reads both values, so the waiting state has to be drawn anew when either
        // changes.
        Events.Add(NotifyEverything, Partners.AreBotsKnown, ModelRoot.IsOnline);
        VadevIdeveTaxonomy.TrackHub("view", _entryPoint);
        NotifyEverything();
    }
}
