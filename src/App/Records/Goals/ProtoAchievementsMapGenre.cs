using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>A stretch of the map with books of one kind.</summary>
[ProtoClass(129)]
public sealed class ProtoAchievementsMapGenre : ProtoData
{
    [ProtoMember(1)]
    [TextKey]
    public string? TitleKey { get; set; }

    [ProtoMember(2)]
    [RowId(typeof(ProtoAchievementsMapGenreSection))]
    public string[] Levels { get; set; } = [];

    [ProtoMember(9)]
    [Address(AddressKind.Picture)]
    public string? HeaderParallaxImage { get; set; }

    /// <summary>The package that the keys of the texts belong to.</summary>
    [ProtoMember(10)]
    public string LocPackage
    {
        get;
        set => field = string.IsNullOrEmpty(value) ? "Main" : value;
    } = "Main";

    public AssetRef<object>? HeaderImageRef => AssetRef.Of(HeaderParallaxImage);

    /// <summary>The levels in their order, with a gap where one is missing.</summary>
    public ProtoAchievementsMapGenreSection?[] GetLevels(IProtoDatabase database) =>
        database.GetAll<ProtoAchievementsMapGenreSection>(Levels);
}
