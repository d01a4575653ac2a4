namespace Lexaloo.Events;

/// <summary>A lane with its racer, or without one.</summary>
public sealed class DoziRodoLeaderboardCellViewModel : ViewModelBase
{
    public const float Way = 186;
    public const float RunSeconds = 0.9f;

    private const float Start = 44;

    // Who has arrived stands on the line.
    private const float OntoLine = 24;

    private static readonly string[] Medals = ["icon_medal_gold", "icon_medal_silver", "icon_medal_bronze"];

    private int _place;
    private int _steps;
    private int? _told;
    private bool _isStranger;
    private Tween? _run;

    /// <summary>The further, the longer.</summary>
    [Set, RequireField]
    public Box Run { get; set; } = null!;

    /// <summary>None on a free lane, and for a racer from whom a block keeps the player apart.</summary>
    public UserModel? UserModel { get; private set; }

    public bool HasRacer => UserModel is not null || _isStranger;

    public bool IsCurrentUser => UserModel?.IsCurrentUser == true;

    public string PlayerName =>
        IsCurrentUser ? LocMain.Text("race_you")
        : _isStranger ? LocMain.Text("rewarded_leaderboards_list_cell_unknown_user")
        : UserModel?.DisplayName ?? "";

    /// <summary>As of all that follows from it, it is told when the run is over.</summary>
    public string Score => HasRacer ? $"{_told}" : "";

    public string Position => HasRacer && _told is not null ? $"{_place + 1}" : "";

    /// <summary>For the first three, as soon as somebody has made a step.</summary>
    public bool ShouldShowPlacementImage => HasRacer && _told > 0 && _place < Medals.Length;

    public bool ShouldShowPosition => HasRacer && !ShouldShowPlacementImage;

    public IAssetRef<object>? PlacementImage =>
        ShouldShowPlacementImage ? AssetRef.Of($"pictures/medals/{Medals[_place]}") : null;

    public IEnumerable<DoziRodoStep> Steps =>
        Enumerable.Range(1, Math.Max(Goal - 1, 0)).Select(step => new DoziRodoStep((float)step / Goal, step < _told));

    private static int Goal => ModelRoot.DoziRodoManager.CurrentTierData?.DashPointGoal ?? 1;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out DoziRodoRacer racer, out int place))
            return;
        base.InitializeInternal(parent, data);
        UserModel = racer.Id.IsEmpty() ? null : ModelRoot.UserManager.FindInSight(racer.Id);
        _isStranger = ModelRoot.UserManager.IsApartFrom(racer.Id);
        if (racer.HasRun)
            (_told, _place) = (racer.Steps, place);
        NotifyEverything();
        if (racer.Steps == _steps)
            return;
        _steps = racer.Steps;
        var size = Run.SizeDelta with { X = Start + (_steps < Goal ? Way * _steps / Goal : Way + OntoLine) };
        _run?.Kill();
        if (racer.HasRun)
        {
            Run.SizeDelta = size;
            return;
        }
        _run = Run.SizeTo(size, RunSeconds).Ease(Ease.InOutCubic).On(this);
        if (IsCurrentUser)
            ModelRoot.SoundSystem.OnAudioEvent("doziRodoLeaderboardProgress");
    }
}
