/*
 * Adapts the bot board to solo challenges by supplying the opponent's picture, the expiry check
 * and the way out from the solo managers. It also reports changes of the connection while a game
 * is present.
 */
namespace Lexaloo.Solo;

/// <summary>The board of a solo game.</summary>
public sealed class GameboardSoloChallengeViewModel : BotGameboardViewModel, IEventSubscriber<NetStatusChangedEvent>
{
    /// <summary>By which its theme is found.</summary>
    public string SequenceId => $"{Sequence?.Id}";

    public override string BotPicKey =>
        Game is { } game
            ? SoloChallengeThemeHelper.GetBotPicKeyForGoal(ModelRoot.SoloChallengeManager.GetGoalModelForGame(game))
            : "";

    protected override bool IsExpired => Game is { } game && ModelRoot.SoloChallengeManager.IsExpired(game);

    /// <summary>
    /// Looked up anew on each read, so it follows the manager's present answer instead of one kept
    /// from the start.
    /// </summary>
    private SoloChallengeSequence? Sequence => ModelRoot.SoloChallengeManager.GetSoloChallengeSequenceForGame(Game);

    public void OnEvent(NetStatusChangedEvent eventData)
    {
        if (Game is { } game)
            SoloChallengeTaxonomy.TrackConnectivityOnGameboard(eventData.IsOnline, game);
    }

    protected override void SayGoodbye() => ModelRoot.SoloChallengeUIManager.Leave();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Without this subscription OnEvent would not hear of connection changes.
        Events.Add<NetStatusChangedEvent>(this);
    }
}
