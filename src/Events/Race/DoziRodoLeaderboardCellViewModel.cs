namespace Lexaloo.Events;

/// <summary>A lane with its racer, or without one.</summary>
public sealed class DoziRodoLeaderboardCellViewModel : ViewModelBase
{
    private const float Start = 44;
    private const float Way = 186;

    public UserModel? UserModel { get; private set; }

    public bool HasRacer => UserModel is not null;

    public bool IsCurrentUser => UserModel?.IsCurrentUser == true;

    public string PlayerName => IsCurrentUser ? LocMain.Text("race_you") : UserModel?.DisplayName ?? "";

    public string Score { get; private set; } = "";

    public string Position { get; private set; } = "";

    /// <summary>The further, the longer.</summary>
    public float WayWidth { get; private set; } = Start;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out DoziRodoLeaderboardRankingData racer, out int index))
            return;
        base.InitializeInternal(parent, data);
        UserModel = racer.Id.IsEmpty() ? null : ModelRoot.UserManager.GetUser(racer.Id);
        var goal = ModelRoot.DoziRodoManager.CurrentTierData?.DashPointGoal ?? 1;
        (Position, Score) = HasRacer ? ($"{index + 1}", $"{racer.Score}") : ("", "");
        WayWidth = Start + Way * Math.Min((float)racer.Score / goal, 1);
        NotifyEverything();
    }
}
