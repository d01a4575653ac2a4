namespace Lightbox;

/// <summary>Whom a tween tells; each place holds one callback, the last that was set.</summary>
internal sealed class TweenCallbacks
{
    public Action? Completed { get; set; }
    public Action? Killed { get; set; }
}
