namespace Lexaloo.Events;

/// <summary>A lane with its racer, or without one.</summary>
public sealed class DoziRodoLeaderboardCellViewModel : ViewModelBase
{
    public const float Way = 186;

    private const float Start = 44;

    // Who has arrived stands on the line.
    private const float OntoLine = 24;
    private const float RunSeconds = 0.9f;

    private static readonly string[] Medals = ["icon_medal_gold", "icon_medal_silver", "icon_medal_bronze"];

    private int _place;
    private Tween? _run;

    /// <summary>The further, the longer.</summary>
    [Set, RequireField]
    public Box Run { get; set; } = null!;

    public UserModel? UserModel { get; private set; }

    public bool HasRacer => UserModel is not null;

    public bool IsCurrentUser => UserModel?.IsCurrentUser == true;

    public string PlayerName => IsCurrentUser ? LocMain.Text("race_you") : UserModel?.DisplayName ?? "";

    public string Score { get; private set; } = "";

    public string Position => HasRacer ? $"{_place + 1}" : "";

    /// <summary>For the first three, as soon as somebody has made a step.</summary>
    public bool ShouldShowPlacementImage { get; private set; }

    public bool ShouldShowPosition => HasRacer && !ShouldShowPlacementImage;

    public IAssetRef<object>? PlacementImage =>
        ShouldShowPlacementImage ? AssetRef.Of($"pictures/medals/{Medals[_place]}") : null;

    public IReadOnlyList<DoziRodoStep> Steps { get; private set; } = [];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out DoziRodoLeaderboardRankingData racer, out _place))
            return;
        base.InitializeInternal(parent, data);
        UserModel = racer.Id.IsEmpty() ? null : ModelRoot.UserManager.GetUser(racer.Id);
        var goal = ModelRoot.DoziRodoManager.CurrentTierData?.DashPointGoal ?? 1;
        Score = HasRacer ? $"{racer.Score}" : "";
        ShouldShowPlacementImage = HasRacer && racer.Score > 0 && _place < Medals.Length;
        Steps =
        [
            .. Enumerable
                .Range(1, Math.Max(goal - 1, 0))
                .Select(step => new DoziRodoStep((float)step / goal, step < racer.Score)),
        ];
        NotifyEverything();
        _run?.Kill();
        var way = racer.Score < goal ? Way * racer.Score / goal : Way + OntoLine;
        _run = Run.SizeTo(Run.SizeDelta with { X = Start + way }, RunSeconds).Ease(Ease.OutCubic).On(this);
    }
}
