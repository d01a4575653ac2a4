using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Stops the sounds of the <see cref="TriggerSoundStop"/> beside it whenever a property changes.</summary>
public sealed class TriggerSoundStopBinder : SoundBinderBase
{
    /// <summary>What a flag is while the sounds go on.</summary>
    [Set]
    public bool InvokeResultBind { get; set; }

    protected override void OnBind()
    {
        if (!BindOnAnyStateChange && GetPropertyValue<object>(BindProperty) is bool flag && flag == InvokeResultBind)
            return;
        if (UseSoundIdIndex)
            Object.Get<TriggerSoundStop>()?.StopSound(SoundIdIndex);
        else
            Object.Get<TriggerSoundStop>()?.StopSounds();
    }
}
