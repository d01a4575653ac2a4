using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>What a badge says: that there is something new, and perhaps how much.</summary>
public sealed class NotificationBadgeModel
{
    private const int MaxNumericValue = 99;

    public RedBadgeLocation BadgeLocation { get; set; }

    public BadgeDisplayType BadgeDisplayType { get; set; }

    /// <summary>Takes the place of the number.</summary>
    public string? StringValue { get; set; }

    public int NumericValue { get; set; }

    public bool ShouldAnimate { get; set; }

    /// <summary>What shows on the badge.</summary>
    public string Text => StringValue ?? (NumericValue > MaxNumericValue ? $"{MaxNumericValue}+" : $"{NumericValue}");

    /// <summary>None for nothing.</summary>
    public static NotificationBadgeModel Of(RedBadgeLocation location, int count) =>
        new()
        {
            BadgeLocation = location,
            BadgeDisplayType = count > 0 ? BadgeDisplayType.Text : BadgeDisplayType.Hide,
            NumericValue = count,
        };
}
