namespace Lexaloo.Events;

/// <summary>A racer on the way in the banner after a turn.</summary>
public sealed class DoziRodoATUXCardCellViewModel : ViewModelBase
{
    private const float Way = 118;

    public UserModel? UserModel { get; private set; }

    public bool IsCurrentUser => UserModel?.IsCurrentUser == true;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out DoziRodoLeaderboardRankingData racer, out int _))
            return;
        base.InitializeInternal(parent, data);
        UserModel = ModelRoot.UserManager.FindInSight(racer.Id);
        var share = Math.Min((float)racer.Score / DoziRodoATUXCardViewModel.Goal, 1);
        Object.Box!.AnchoredPosition = new(Way * share, 0);
        NotifyEverything();
    }
}
