namespace Lexaloo.Ui;

/// <summary>What a view model wants of the hint that a <see cref="UITooltipBinder"/> has.</summary>
public readonly record struct TooltipData(TooltipAction TooltipAction)
{
    public static TooltipData Show { get; } = new(TooltipAction.Show);

    public static TooltipData Hide { get; } = new(TooltipAction.Hide);

    /// <summary>For whoever hides it; the binder has a setting of its own.</summary>
    public bool DestroyOnHide { get; init; }
}
