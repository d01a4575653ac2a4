namespace Lightbox;

/// <summary>Shows a film on a picture and lets its sound be heard. At its end it begins again.</summary>
public sealed class FilmPlayer : Component, IStep
{
    private const int Nothing = -1;

    private int _shown = Nothing;
    private Texture? _picture;
    private float _time;

    [Set]
    public RawPicture Screen { get; set; } = null!;

    [Set]
    public SoundSource Sound { get; set; } = null!;

    /// <summary>It stands at its beginning when it comes.</summary>
    public Film? Film
    {
        get;
        set
        {
            Pause();
            (field, _time, _shown) = (value, 0, Nothing);
            Sound.Clip = value?.Sound;
            ShowPicture();
        }
    }

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds from the beginning.</summary>
    public float Time
    {
        get => _time;
        set
        {
            _time = Math.Clamp(value, 0, Film?.Seconds ?? 0);
            ShowPicture();
            if (IsPlaying)
                StartSound();
        }
    }

    /// <summary>1 is as it was made.</summary>
    public float Speed
    {
        get => Sound.Pitch;
        set => Sound.Pitch = value;
    }

    /// <summary>It was seen to its end, and stands at its beginning.</summary>
    public event Action? Ended;

    public void Play()
    {
        if (Film is null || IsPlaying)
            return;
        IsPlaying = true;
        StartSound();
    }

    public void Pause()
    {
        IsPlaying = false;
        Sound.Stop();
    }

    void IStep.Step()
    {
        if (!IsPlaying || Film is not { } film)
            return;
        _time += Clock.Delta * Speed;
        if (_time >= film.Seconds)
        {
            Time = 0;
            Ended?.Invoke();
        }
        ShowPicture();
        if (IsPlaying)
            Clock.WakeAt(Clock.RealNow + (film.EndOf(_shown) - _time) / (Speed * Clock.Scale));
    }

    // The film's sound fell silent with the object.
    protected override void OnEnabled()
    {
        if (IsPlaying)
            StartSound();
    }

    protected override void OnDestroyed() => _picture?.Destroy();

    private void StartSound()
    {
        if (Sound.Clip is not { } clip || !IsOn)
            return;
        Sound.Stop();
        if (_time >= clip.Seconds)
            return;
        Sound.Play();
        Sound.Position = _time;
    }

    private void ShowPicture()
    {
        if (Film is not { } film || film.PictureAt(_time) is var next && next == _shown)
            return;
        _shown = next;
        if (film.Draw(next) is not { } picture)
            return;
        Screen.Texture = picture;
        _picture?.Destroy();
        _picture = picture;
    }
}
