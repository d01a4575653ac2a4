namespace Lexaloo.People;

/// <summary>Who takes the good squares.</summary>
public sealed class BonusTileBarStatsViewModel : ViewModelBase
{
    /// <summary>Even of none a little shows.</summary>
    private const float LeastProgress = 0.15f;

    private BonusTileBarStatsModel _shares = new(0, 0, 0, 0);

    public string DlText => Describe("dl", _shares.DlPlayed);
    public string TlText => Describe("tl", _shares.TlPlayed);
    public string DwText => Describe("dw", _shares.DwPlayed);
    public string TwText => Describe("tw", _shares.TwPlayed);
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

    /// <summary>Beside another player both shares, one's own first.</summary>
    private string Describe(string square, float? share)
    {
        var percent = (int)MathF.Round((share ?? 0) * 100);
        return share is null ? LocMain.Text($"square_{square}")
            : _shares.HasOpponent ? $"{LocMain.Text($"square_{square}")} {percent} : {100 - percent}"
            : LocMain.NamedText($"square_{square}_share", new() { ["share"] = percent });
    }

    private static float BarOf(float? share) => Math.Max(share ?? 0, LeastProgress);
}
