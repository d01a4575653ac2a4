namespace Lexaloo.People;

/// <summary>Who takes the good squares.</summary>
public sealed class BonusTileBarStatsViewModel : ViewModelBase
{
    /// <summary>Even of none a little shows.</summary>
    private const float LeastProgress = 0.15f;

    private BonusTileBarStatsModel _shares = new(0, 0, 0, 0);

    public int DlPlayed => PercentOf(_shares.DlPlayed);
    public int TlPlayed => PercentOf(_shares.TlPlayed);
    public int DwPlayed => PercentOf(_shares.DwPlayed);
    public int TwPlayed => PercentOf(_shares.TwPlayed);
    public float DlProgress => Math.Max(_shares.DlPlayed, LeastProgress);
    public float TlProgress => Math.Max(_shares.TlPlayed, LeastProgress);
    public float DwProgress => Math.Max(_shares.DwPlayed, LeastProgress);
    public float TwProgress => Math.Max(_shares.TwPlayed, LeastProgress);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out BonusTileBarStatsModel shares))
            return;
        _shares = shares;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    private static int PercentOf(float share) => (int)MathF.Round(share * 100);
}
