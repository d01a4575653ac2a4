namespace Lexaloo.Goals;

/// <summary>The book of a level: what it is about, and what it brings.</summary>
public sealed class AchievementsMapBookViewModel : DialogViewModelBase
{
    private AchievementsMapGenreSectionModel _section = null!;

    public int LevelNumber => _section.LevelNumber;

    public string Title => _section.Title;

    public string Author => _section.Author;

    public string Excerpt => _section.Excerpt;

    public bool IsReached => LevelNumber <= ModelRoot.AchievementsManager.PlayerLevel;

    public AssetRef<object>? BookImage => IsReached ? _section.BookImage : _section.ClosedBookImage;

    public AssetRef<object>? RewardImage => _section.RewardImage;

    public string RewardName => _section.RewardName;

    public bool HasReward => RewardImage is not null;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _section))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
