namespace Lexaloo.Clubs;

/// <summary>On the club's page: whether there is a word to lay, and how long the hour lasts.</summary>
public sealed class OneWordFabButtonViewModel : ViewModelBase
{
    public bool IsAvailable => OneWord is { IsEnabled: true, Hour: not null };

    public OneWordState FabButtonState => OneWord.State.Value;

    /// <summary>Then whoever hasn't played sees for how long he still can.</summary>
    public bool IsEndingSoon => OneWord.IsEndingSoon.Value;

    /// <summary>The button pulses while a word can be laid.</summary>
    public bool ShouldAnimate => IsAvailable && FabButtonState != OneWordState.Played;

    public int Reward => OneWord.Reward;

    /// <summary>At least a second, until the next hour has come.</summary>
    public long RollOverRemainingInSeconds => Math.Max(1, OneWord.HourTimeLeftSeconds);

    private static OneWordManager OneWord => ModelRoot.OneWordManager;

    public void OnOneWordFabButtonPress() => ModelRoot.OneWordUIManager.Open(OneWordTaxonomy.ClubHubButton);

    protected override void HandleModelRootReady()
    {
        Initialize();
        Events.Add<GuildsScreenReachedEvent>(() => NotifyPropertyChanged(nameof(ShouldAnimate)));
        Events.Add(
            ShowHour,
            OneWord.State,
            OneWord.IsEndingSoon,
            ModelRoot.GuildsManager.CurrentGuildMetaUpdatedObservable
        );
        NotifyEverything();
    }

    /// <summary>All but the pulse, which comes at each visit and not with each news.</summary>
    private void ShowHour()
    {
        NotifyPropertyChanged(nameof(IsAvailable));
        NotifyPropertyChanged(nameof(FabButtonState));
        NotifyPropertyChanged(nameof(IsEndingSoon));
        NotifyPropertyChanged(nameof(Reward));
        NotifyPropertyChanged(nameof(RollOverRemainingInSeconds));
    }
}
