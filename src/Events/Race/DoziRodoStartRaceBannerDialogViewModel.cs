namespace Lexaloo.Events;

/// <summary>Ready, steady: covers the moment in which the back end finds the others.</summary>
public sealed class DoziRodoStartRaceBannerDialogViewModel : DialogViewModelBase, IShow
{
    private const float ReadySeconds = 0.9f;
    private const float GoSeconds = 0.8f;

    /// <summary>The others are at the start too.</summary>
    private bool _isRaceReady;

    public bool IsReadyToStartRace { get; private set; }

    public string TextKey => IsReadyToStartRace ? "race_go" : "race_ready";

    public void MarkRaceReadyToStart() => _isRaceReady = true;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
        StartRoutine(Start());
    }

    private IEnumerator<object?> Start()
    {
        yield return Wait.Seconds(ReadySeconds);
        yield return Wait.Until(() => _isRaceReady);
        IsReadyToStartRace = true;
        NotifyEverything();
        ModelRoot.SoundSystem.OnAudioEvent("bonusWord");
        CloseAfterSeconds(GoSeconds);
    }
}
