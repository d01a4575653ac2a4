/*
 * Joins the configured genres and their rows with the prizes and the highest level known to
 * AchievementsManager. Both genres and rows are reversed, so the list runs from the highest level
 * down. Rows above MaxLevel are left out, so before any levels are known no row from level 1 up
 * appears. Emblems are found by level - 1: level 1 takes the first name, and a level past the end
 * has none.
 */
namespace Lexaloo.Goals;

/// <summary>Lays the levels out as a way through books.</summary>
public sealed class AchievementsMapManager : InjectableBase
{
    private readonly AchievementsManager _achievements;
    private readonly IProtoDatabase _rows;

    public AchievementsMapManager(AchievementsManager achievements, IProtoDatabase rows)
    {
        (_achievements, _rows) = (achievements, rows);
        Init(achievements);
    }

    public ProtoAchievementsDefinitions Looks =>
        _rows.GetDataByTypeAndId<ProtoAchievementsDefinitions>("AchievementsUIDefinitions")!;

    /// <summary>The highest level first, as the way climbs.</summary>
    public IReadOnlyList<AchievementsMapGenreSectionModel> Sections =>
        [
            .. from genre in _rows
                .GetDataByTypeAndId<ProtoAchievementsMapConfig>("achievements_map_default")!
                .GetGenres(_rows)
                .Reverse()
            from row in genre!.GetLevels(_rows).Reverse()
            where row!.Level <= _achievements.MaxLevel
            select new AchievementsMapGenreSectionModel(
                row,
                genre,
                Looks.LevelEmblemNames.ElementAtOrDefault(row.Level - 1),
                _achievements.GetPrize(row.Level),
                row == genre.GetLevels(_rows)[^1]
            ),
        ];

    /// <summary>
    /// Builds the whole list of sections for each call; null for a level that has no row or lies
    /// above MaxLevel.
    /// </summary>
    public AchievementsMapGenreSectionModel? GetGenreSectionFromLevel(int level) =>
        Sections.FirstOrDefault(section => section.LevelNumber == level);
}
