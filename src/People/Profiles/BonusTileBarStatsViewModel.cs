namespace Lexaloo.People;

/// <summary>Who takes the good squares.</summary>
public sealed class BonusTileBarStatsViewModel : ViewModelBase
{
    /// <summary>Even of none a little shows.</summary>
    private const float LeastProgress = 0.15f;

    private BonusTileBarStatsModel _shares = new(0, 0, 0, 0);

    public LocKey DlKey => KeyOf("dl", _shares.DlPlayed);
    public LocKey TlKey => KeyOf("tl", _shares.TlPlayed);
    public LocKey DwKey => KeyOf("dw", _shares.DwPlayed);
    public LocKey TwKey => KeyOf("tw", _shares.TwPlayed);
    public int DlPlayed => PercentOf(_shares.DlPlayed);
    public int TlPlayed => PercentOf(_shares.TlPlayed);
    public int DwPlayed => PercentOf(_shares.DwPlayed);
    public int TwPlayed => PercentOf(_shares.TwPlayed);
    public float DlProgress => BarOf(_shares.DlPlayed);
    public float TlProgress => BarOf(_shares.TlPlayed);
    public float DwProgress => BarOf(_shares.DwPlayed);
    public float TwProgress => BarOf(_shares.TwPlayed);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out BonusTileBarStatsModel shares))
            return;
        _shares = shares;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    private static LocKey KeyOf(string square, float? share) =>
        LocMain.Key(share is null ? $"square_{square}" : $"square_{square}_share");

    private static int PercentOf(float? share) => (int)MathF.Round((share ?? 0) * 100);

    private static float BarOf(float? share) => Math.Max(share ?? 0, LeastProgress);
}
