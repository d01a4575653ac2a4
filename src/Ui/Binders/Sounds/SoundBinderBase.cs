using Lightbox;

namespace Lexaloo.Ui;

public abstract class SoundBinderBase : UIBinderBase
{
    [Set, RequireField]
    public PropertyIndexPair BindProperty { get; set; }

    /// <summary>Only one of the sounds.</summary>
    [Set]
    public bool UseSoundIdIndex { get; set; }

    [Set, ShowWhenSibling(nameof(UseSoundIdIndex))]
    public int SoundIdIndex { get; set; }

    /// <summary>A flag counts whichever way it changes.</summary>
    [Set]
    public bool BindOnAnyStateChange { get; set; }
}
