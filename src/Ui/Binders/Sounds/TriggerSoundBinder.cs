namespace Lexaloo.Ui;

/// <summary>
/// Plays the sounds of the <see cref="TriggerSound"/> beside it whenever a property changes; of a flag, when it is set. A
/// number says which sound.
/// </summary>
public sealed class TriggerSoundBinder : SoundBinderBase
{
    public void PlayNow()
    {
        if (UseSoundIdIndex)
            Object.Get<TriggerSound>()?.Play(SoundIdIndex);
        else
            Object.Get<TriggerSound>()?.Play();
    }

    protected override void OnBind()
    {
        var value = GetPropertyValue<object>(BindProperty);
        if (value is int index)
            Object.Get<TriggerSound>()?.Play(index);
        else if (BindOnAnyStateChange || value is not false)
            PlayNow();
    }
}
