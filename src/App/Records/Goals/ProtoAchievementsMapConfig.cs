using Brisko.ProtoDB;

namespace Lexaloo.App;

[ProtoClass(130)]
public sealed class ProtoAchievementsMapConfig : ProtoData
{
    [ProtoMember(1)]
    [RowId(typeof(ProtoAchievementsMapGenre))]
    public string[] GenreIds { get; set; } = [];

    /// <summary>The genres in their order, with a gap where one is missing.</summary>
    public ProtoAchievementsMapGenre?[] GetGenres(IProtoDatabase database) =>
        database.GetAll<ProtoAchievementsMapGenre>(GenreIds);
}
