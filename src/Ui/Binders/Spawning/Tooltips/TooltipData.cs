namespace Lexaloo.Ui;

/// <summary>
/// What a view model wants of the hint that a <see cref="UITooltipBinder"/> has. Each wish to show it is another one, and
/// counts once, however often its property is notified.
/// </summary>
/// <param name="Wish">Nothing but itself, so that no two wishes are equal.</param>
public readonly record struct TooltipData(TooltipAction TooltipAction, object? Wish = null)
{
    /// <summary>A new wish each time. Whoever notifies of it more than once keeps it.</summary>
    public static TooltipData Show() => new(TooltipAction.Show, new object());

    public static TooltipData Hide { get; } = new(TooltipAction.Hide);

    /// <summary>For whoever hides it; the binder has a setting of its own.</summary>
    public bool DestroyOnHide { get; init; }
}
