namespace Lightbox;

/// <summary>Whom a tween tells; each place holds one callback, the last that was set.</summary>
internal sealed class TweenCallbacks
{
    public Action? Started { get; set; }
    public Action? Stepped { get; set; }
    public Action? Looped { get; set; }
    public Action? Completed { get; set; }
    public Action? Killed { get; set; }
}
