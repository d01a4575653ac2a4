using System.Globalization;

namespace Lexaloo.Goals;

/// <summary>The book of a level: what it is about, what it takes and brings, and since when the player has it.</summary>
public sealed class AchievementsMapBookViewModel : DialogViewModelBase
{
    private AchievementsMapGenreSectionModel _section = null!;

    public int LevelNumber => _section.LevelNumber;

    public string Title => _section.Title;

    public string Author => _section.Author;

    public string Excerpt => _section.Excerpt;

    public bool IsReached => LevelNumber <= Manager.PlayerLevel;

    public AssetRef<object>? BookImage => IsReached ? _section.BookImage : _section.ClosedBookImage;

    public AssetRef<object>? RewardImage => _section.RewardImage;

    public string RewardName => _section.RewardName;

    public bool HasReward => RewardImage is not null;

    /// <summary>Those that lead here from the level before.</summary>
    public int XpRequired => Manager.GetPagesTo(LevelNumber);

    public int CurrentXp => Manager.Pages;

    /// <summary>The player is filling the book before this one.</summary>
    public bool IsNext => LevelNumber == Manager.PlayerLevel + 1;

    public bool IsFurther => LevelNumber > Manager.PlayerLevel + 1;

    /// <summary>None for the first level, with which everybody begins.</summary>
    public string AchievedDate =>
        DateTimeOffset.TryParse(
            ModelRoot.UserManager.CurrentUser?.UserData.LevelUpDates?.GetValueOrDefault(
                LevelNumber.ToString(CultureInfo.InvariantCulture)
            ),
            CultureInfo.InvariantCulture,
            out var date
        )
            ? LocTimeUtils.GetLocalizedDate(date.LocalDateTime)
            : "";

    public bool HasAchievedDate => AchievedDate != "";

    private static AchievementsManager Manager => ModelRoot.AchievementsManager;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _section))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
