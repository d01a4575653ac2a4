/*
 * Plays the flight as a routine. InitializeInternal sets the count back to before the trophies
 * were won, TweenInComplete starts Fly, and Fly takes each page through sound, particles and
 * count-up, then closes the dialog. A tap stops the routine and closes at once.
 */
namespace Lexaloo.Clubs;

/// <summary>Trophies fly to the player's club, for one reason after the other. A tap shows the end at once.</summary>
public sealed class TrophyWalletHudViewModel : DialogViewModelBase, IShow
{
    internal const string Sound = "trophyRollup";

    // The sound goes with it.
    private const float SecondsBeforeFlight = 1.35f;
    private const float FlightSeconds = 0.65f;
    private const float RollupSeconds = 0.5f;
    private const float SecondsAfterRollup = 1;

    private TrophyWalletHudData? _data;
    private TrophyWalletHudData.Page? _page;
    /// <summary>
    /// Null before the tween-in is over and again once the flight is finished or skipped; a tap
    /// then does nothing, so the dialog isn't closed twice.
    /// </summary>
    private Routine? _flight;

    [Set]
    public DooberingParticleSystem Trophies { get; set; } = null!;

    [Set]
    public Placement Wallet { get; set; } = null!;

    public GuildModel? Guild => ModelRoot.GuildsManager.CurrentGuild;

    public string SourceText => _page?.Source ?? "";

    public string DescriptionText => $"+{_page?.Trophies ?? 0}";

    public bool IsTrophyBoostActive => Multiplier > 1;

    /// <summary>"×2" during a boost.</summary>
    public string BoostText => $"×{Multiplier}";

    /// <summary>
    /// Starts below the league's score: at 120, with pages of 10 and 5 and a multiplier of 2, it
    /// starts at 90, then rises to 110 and 120.
    /// </summary>
    public long DisplayedTrophyCount { get; private set; }

    private static int Multiplier => ModelRoot.GuildsTrophyManager.CurrentMultiplier;

    public void OnSkipAnimation()
    {
        if (_flight is null || _data is null)
            return;
        GuildsLeaderboardTaxonomy.TrackTrophyAnimationSkipped(_data.TrophySourcesType);
        StopRoutine(_flight);
        _flight = null;
        Trophies.StopParticleSystem();
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<TrophyWalletHudData>(data, out _data!))
            return;
        base.InitializeInternal(parent, data);
        // The league has them already.
        DisplayedTrophyCount = Math.Max(
            0,
            ModelRoot.GuildsLeaderboardManager.LatestGuildScore
                - _data.Pages.Sum(static page => page.Trophies) * Multiplier
        );
        // Needs at least one page.
        _page = _data.Pages[0];
        NotifyEverything();
    }

    public override void WillClose()
    {
        base.WillClose();
        // Fades out the sound that a skipped flight may leave playing.
        ModelRoot.Find<ISoundSystem>()?.OnAudioEvent(Sound, stopAudio: true, fadeTime: 0.2f);
    }

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        _flight = StartRoutine(Fly());
    }

    private IEnumerator<object?> Fly()
    {
        foreach (var page in _data!.Pages)
        {
            _page = page;
            NotifyEverything();
            ModelRoot.Find<ISoundSystem>()?.OnAudioEvent(Sound);
            yield return Wait.Seconds(SecondsBeforeFlight);
            Trophies.SetupParticleSystem(Wallet);
            yield return Wait.Seconds(FlightSeconds);
            // The start stays fixed for the page, so rounding doesn't add up over the frames: with
            // 20 won, 0.25 seconds show start + 10.
            var (start, won) = (DisplayedTrophyCount, page.Trophies * Multiplier);
            for (var time = 0f; time < RollupSeconds; time += Clock.Delta)
            {
                Show(start + (long)(won * time / RollupSeconds));
                yield return Wait.Frame;
            }
            // The loop ends without having shown the full amount, so it is set here.
            Show(start + won);
            yield return Wait.Seconds(SecondsAfterRollup);
        }
        _flight = null;
        Close();
    }

    private void Show(long count)
    {
        DisplayedTrophyCount = count;
        NotifyPropertyChanged(nameof(DisplayedTrophyCount));
    }
}
