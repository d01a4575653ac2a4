namespace Lexaloo.Goals;

/// <summary>What a day of the calendar gives, or the week besides.</summary>
public sealed class DailyLoginRewardModel
{
    public ClaimStatus Status { get; set; }
    public string? ProductType { get; set; }
    public int Amount { get; set; }
    public string? ProductIdentifier { get; set; }

    /// <summary>The look of the box, if it is one.</summary>
    public string? Thumbnail { get; set; }

    /// <summary>What may be in it.</summary>
    public List<PreviewItem>? RollPreview { get; set; }

    public static DailyLoginRewardModel Of(DailyLoginV2CalendarReward response) =>
        new()
        {
            Status = response.Status.Value,
            ProductType = response.Type,
            Amount = response.Amount,
            ProductIdentifier = response.Identifier,
            Thumbnail = response.ThumbnailImage,
            RollPreview = response.RollPreview,
        };

    public DailyLoginClaimRequest ToRequest() =>
        new(ProductType, ProductIdentifier, (int)Status, Amount > 0 ? Amount : null);
}
