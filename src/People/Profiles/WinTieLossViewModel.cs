namespace Lexaloo.People;

/// <summary>One bar of all games: won, tied and lost.</summary>
public sealed class WinTieLossViewModel : ViewModelBase
{
    /// <summary>Even of none a little shows.</summary>
    private const float MinBarWidth = 50;

    /// <summary>Narrower, a part only has room for its number.</summary>
    private const float WidthOfWords = 76;

    private WinLossCountResponse _games = new();

    /// <summary>As wide as all of them together.</summary>
    [Set, RequireField]
    public Box? BarContainer { get; set; }

    public int WinCount => _games.WinCount;
    public int TieCount => _games.TieCount;
    public int LossCount => _games.LossCount;
    public bool HasGames => WinCount + TieCount + LossCount > 0;
    public bool HasTies => TieCount > 0;
    public float WinBarWidth { get; private set; }
    public float TieBarWidth { get; private set; }
    public float LossBarWidth { get; private set; }
    public bool IsWonShort => WinBarWidth < WidthOfWords;
    public bool IsLostShort => LossBarWidth < WidthOfWords;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out StatsModel model))
            return;
        _games = model.Stats.WinLossCount ?? new();
        base.InitializeInternal(parent, data);
        LayoutPass.Now(BarContainer!);
        OnBoxChanged();
    }

    protected override void OnBoxChanged()
    {
        base.OnBoxChanged();
        if (BarContainer is null)
            return;
        FillBar(BarContainer.Area.Width);
        NotifyEverything();
    }

    private void FillBar(float width)
    {
        (WinBarWidth, TieBarWidth, LossBarWidth) = HasGames ? (WinCount, TieCount, LossCount) : (1, 0, 1);
        Fit();
        // Each pass brings short ones closer to the minimum.
        for (var pass = 0; pass < 3; pass++)
        {
            WinBarWidth = Math.Max(WinBarWidth, MinBarWidth);
            LossBarWidth = Math.Max(LossBarWidth, MinBarWidth);
            TieBarWidth = HasTies ? Math.Max(TieBarWidth, MinBarWidth) : 0;
            Fit();
        }

        void Fit()
        {
            var scale = width / (WinBarWidth + TieBarWidth + LossBarWidth);
            (WinBarWidth, TieBarWidth, LossBarWidth) = (WinBarWidth * scale, TieBarWidth * scale, LossBarWidth * scale);
        }
    }
}
