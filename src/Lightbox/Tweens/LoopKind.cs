namespace Lightbox;

/// <summary>How a tween goes on after a pass.</summary>
public enum LoopKind
{
    /// <summary>From the start again.</summary>
    Restart,
    BackAndForth,

    /// <summary>From where it is, as far again.</summary>
    Incremental,
}
