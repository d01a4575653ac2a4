/*
 * Plays its sounds together each time the object is enabled, except the first, and stops the
 * looping effects among them when it is disabled.
 */
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Plays all its sounds whenever its object is shown again.</summary>
public sealed class PlaySoundSequence : SoundComponent
{
    private bool _hasBeenShown;

    [Set]
    public string[] Sounds { get; set; } = [];

    public void Play()
    {
        foreach (var id in Sounds)
            SoundSystem?.OnAudioEvent(id);
    }

    protected override void OnEnabled()
    {
        // The first enabling only sets the flag.
        if (_hasBeenShown)
            DoAfter(0, Play);
        _hasBeenShown = true;
    }

    protected override void OnDisabled() => SoundSystem?.StopLoopingSounds(SoundGroupType.Fx, Sounds);
}
