using System.Collections;
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A film in a screen, with buttons over it that fade away when nobody touches them.</summary>
public sealed class VideoPlayerControllerViewModel : ViewModelBase, IBackButtonHandler, IStep
{
    private const float Quartile = 0.25f;
    private const float TimeToHideControls = 5;
    private const float FadeAnimationTime = 0.5f;
    private const float Step = 10;

    private readonly bool[] _viewedQuartiles = new bool[4];
    private readonly AssetLoadHandler<Film> _loading;
    private VideoPlayerDataModel _config;
    private SceneObject? _home;
    private BackButtonStack? _keys;
    private Routine? _inactivity;
    private Tween? _fade;
    private bool _areControlsWanted;

    // A film that begins without sound can be heard too.
    private float _previousVolume = 1;

    public VideoPlayerControllerViewModel() =>
        _loading = new(OnPrepareCompleted, _ => _config.PrepareCallback?.Invoke(false));

    [Set, RequireField]
    public FilmPlayer VideoPlayer { get; set; } = null!;

    [Set, RequireField]
    public Group ControlParent { get; set; } = null!;

    public bool IsPlaying => VideoPlayer.IsPlaying;

    public bool IsMuted => VideoPlayer.Sound.Volume <= 0;

    public bool HasSound => VideoPlayer.Film?.Sound is not null;

    public bool IsControlsEnabled { get; private set; }

    public bool IsFullScreen { get; private set; }

    public bool IsVideoCompleted { get; private set; }

    public IAssetRef<Sprite>? BackgroundImage => _config.Poster;

    /// <summary>The film hasn't begun, or is over.</summary>
    public bool ShowsPoster => BackgroundImage is not null && !IsPlaying && VideoPlayer.Time <= 0;

    /// <summary>The poster stands over the end of the film, and its buttons are gone.</summary>
    public bool OffersReplay => IsVideoCompleted && _config.EnableControls && !IsControlsEnabled;

    private bool IsPrepared => VideoPlayer.Film is not null;

    public void PlayVideo(bool fromUserInput)
    {
        if (!IsPreparedFor("played"))
            return;
        VideoPlayer.Play();
        _config.OnPlay?.Invoke(fromUserInput);
        NotifyState();
    }

    public void PauseVideo(bool fromUserInput)
    {
        if (!IsPreparedFor("paused"))
            return;
        VideoPlayer.Pause();
        _config.OnPause?.Invoke(fromUserInput);
        NotifyState();
    }

    public void Seek(float seconds)
    {
        if (!IsPreparedFor("seeked"))
            return;
        VideoPlayer.Time = seconds;
        NotifyState();
    }

    public void ChangePlaybackRate(float rate) => VideoPlayer.Speed = rate;

    public void SetVolume(float volume)
    {
        if (volume > 0)
            _previousVolume = volume;
        var clamped = Math.Clamp(volume, 0, 1);
        VideoPlayer.Sound.Volume = clamped;
        NotifyPropertyChanged(nameof(IsMuted));
        _config.OnVolumeChanged?.Invoke(clamped);
    }

    public void ToggleMute()
    {
        SetVolume(IsMuted ? _previousVolume : 0);
        RestartFadeControlTimer();
    }

    public void Replay()
    {
        Seek(0);
        Array.Clear(_viewedQuartiles);
        if (!IsPlaying)
            PlayVideo(fromUserInput: true);
    }

    public void OnPressPlaybackButton()
    {
        if (!IsPrepared)
            return;
        if (IsPlaying)
            PauseVideo(fromUserInput: true);
        else if (IsVideoCompleted)
            OnPressReplay();
        else
            PlayVideo(fromUserInput: true);
        RestartFadeControlTimer();
    }

    public void OnPressFastForward() => SeekBy(Step);

    public void OnPressRewind() => SeekBy(-Step);

    public void OnPressReplay()
    {
        (IsVideoCompleted, IsControlsEnabled) = (false, _config.EnableControls);
        Replay();
        RestartFadeControlTimer();
    }

    /// <summary>A tap on the film itself.</summary>
    public void OnPressShowControls()
    {
        if (!IsControlsEnabled)
            return;
        // A fade that turns back takes as long as it came.
        var seconds = _fade is { IsActive: true } ? _fade.Elapsed * FadeAnimationTime : FadeAnimationTime;
        if (_areControlsWanted)
            FadeControls(to: 0, seconds);
        else
        {
            FadeControls(to: 1, seconds);
            RestartFadeControlTimer();
        }
    }

    public void OnPressFullScreenMode()
    {
        IsFullScreen = !IsFullScreen;
        // Whatever clips the list around it mustn't clip it then.
        _home ??= Object.Parent;
        Object.MoveTo(IsFullScreen ? _home!.Above<Canvas>()!.Object : _home);
        _keys = ModelRoot.BackButtonManager.BackButtonStack;
        _keys.OverlayHandler = IsFullScreen ? this : null;
        StartRoutine(Fit());
        RestartFadeControlTimer();
        _config.OnFullScreenModeChanged?.Invoke(IsFullScreen);
        NotifyPropertyChanged(nameof(IsFullScreen));
    }

    public bool OnBackButton()
    {
        OnPressFullScreenMode();
        return true;
    }

    void IStep.Step()
    {
        if (IsPlaying)
            CountQuartiles(VideoPlayer.Time / VideoPlayer.Film!.Seconds);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (IsInitialized || !ValidateArguments(data, out VideoPlayerDataModel config))
            return;
        base.InitializeInternal(null, data);
        _config = config;
        VideoPlayer.Ended += OnLoopPointReached;
        Display.Resized += FitAgain;
        NotifyPropertyChanged(nameof(BackgroundImage));
        NotifyState();
        if (config.VideoUrl.Length > 0)
            _loading.LoadAsync(config.VideoUrl);
    }

    protected override void OnDestroyed()
    {
        Display.Resized -= FitAgain;
        if (_keys?.OverlayHandler == this)
            _keys.OverlayHandler = null;
        VideoPlayer.Film = null;
        _loading.Release();
        base.OnDestroyed();
    }

    private void OnPrepareCompleted(Film film)
    {
        VideoPlayer.Film = film;
        StartRoutine(Fit());
        SetVolume(_config.InitialVolume);
        if (_config.Autoplay)
            PlayVideo(fromUserInput: false);
        IsControlsEnabled = _areControlsWanted = _config.EnableControls;
        NotifyPropertyChanged(nameof(HasSound));
        NotifyState();
        RestartFadeControlTimer();
    }

    private void OnLoopPointReached()
    {
        // One that begins again goes on after a stop from where it stood.
        IsVideoCompleted = !_config.ShouldRepeat;
        CountQuartiles(1);
        _config.OnVideoCompleted?.Invoke(_config.ShouldRepeat);
        if (!_config.ShouldRepeat)
        {
            VideoPlayer.Pause();
            IsControlsEnabled &= BackgroundImage is null;
            if (!_areControlsWanted)
                FadeControls(to: 1, FadeAnimationTime);
        }
        NotifyState();
    }

    private void CountQuartiles(float share)
    {
        for (var i = 0; i < _viewedQuartiles.Length; i++)
        {
            if (_viewedQuartiles[i] || share < (i + 1) * Quartile)
                continue;
            _viewedQuartiles[i] = true;
            _config.OnQuartileViewed?.Invoke(i + 1);
        }
    }

    private void SeekBy(float seconds)
    {
        Seek(VideoPlayer.Time + seconds);
        RestartFadeControlTimer();
    }

    private void FitAgain()
    {
        if (IsPrepared && IsOn)
            StartRoutine(Fit());
    }

    /// <summary>As wide as there is room, once that is known.</summary>
    private IEnumerator Fit()
    {
        yield return null;
        var (room, film) = (Object.Parent!.Box!.Area.Size, VideoPlayer.Film!);
        var scale = room.X / film.Width;
        if (IsFullScreen)
            scale = Math.Min(scale, room.Y / film.Height);
        Box!.SizeDelta = new(film.Width * scale, film.Height * scale);
        _config.PrepareCallback?.Invoke(true);
    }

    private void RestartFadeControlTimer()
    {
        StopRoutine(_inactivity);
        _inactivity = StartRoutine(HideControlsLater());
    }

    private IEnumerator HideControlsLater()
    {
        yield return Wait.Seconds(TimeToHideControls);
        // Without them nobody would know how it goes on.
        if (IsPlaying && _areControlsWanted)
            FadeControls(to: 0, FadeAnimationTime);
    }

    private void FadeControls(float to, float seconds)
    {
        _areControlsWanted = to > 0;
        StopRoutine(_inactivity);
        _fade?.Kill();
        _fade = ControlParent
            .FadeTo(to, seconds)
            .WhenComplete(() => ControlParent.Interactable = ControlParent.BlocksTouches = to > 0);
    }

    private bool IsPreparedFor(string use)
    {
        if (!IsPrepared)
            Log<VideoPlayerControllerViewModel>.Warn("Video has not loaded but is trying to be {0}", use);
        return IsPrepared;
    }

    private void NotifyState()
    {
        NotifyPropertyChanged(nameof(IsPlaying));
        NotifyPropertyChanged(nameof(IsVideoCompleted));
        NotifyPropertyChanged(nameof(IsControlsEnabled));
        NotifyPropertyChanged(nameof(ShowsPoster));
        NotifyPropertyChanged(nameof(OffersReplay));
    }
}
