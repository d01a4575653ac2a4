namespace Lexaloo.Events;

/// <summary>Says that super score has begun. Meanwhile a practice partner begins a game with the player.</summary>
public sealed class VadevIdeveEventStartDialogViewModel : DialogViewModelBase
{
    private Task _autostartedGame = Task.CompletedTask;

    public static long TimeLeft => ModelRoot.VadevIdeveManager.VadevIdeveChallengeModel?.TimeLeftSeconds ?? 0;

    /// <summary>Whether the player meets the event for the first time, and is told how it goes.</summary>
    public bool IsFtue { get; private set; }

    private static RemoteStorageModel.VadevIdeveUI Seen => ModelRoot.VadevIdeveUIManager.Seen;

    public void OnCtaButtonPress()
    {
        Close();
        Play().DoNotAwait(Log<VadevIdeveEventStartDialogViewModel>.Instance);
    }

    public override void WillClose() => Seen.HasSeenStartFtue.Value = true;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        IsFtue = ModelRoot.VadevIdeveManager.ShouldExplain && !Seen.HasSeenStartFtue.Value;
        NotifyEverything();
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
    }

    /// <summary>Whoever is quicker than the back end doesn't begin a second game.</summary>
    private async Task Play()
    {
        await _autostartedGame;
        await ModelRoot.VadevIdeveUIManager.Play();
    }
}
