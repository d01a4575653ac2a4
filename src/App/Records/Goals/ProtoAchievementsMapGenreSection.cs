using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>A level of the map: a book.</summary>
[ProtoClass(128)]
public sealed class ProtoAchievementsMapGenreSection : ProtoData
{
    [ProtoMember(1)]
    public int Level { get; set; }

    [ProtoMember(2)]
    [Address(AddressKind.Picture)]
    public string? BookIcon { get; set; }

    [ProtoMember(3)]
    [Address(AddressKind.Picture)]
    public string? BackgroundImage { get; set; }

    /// <summary>The package that the keys of the texts belong to.</summary>
    [ProtoMember(4)]
    public string LocPackage
    {
        get;
        set => field = string.IsNullOrEmpty(value) ? "Main" : value;
    } = "Main";

    [ProtoMember(5)]
    [Address(AddressKind.Picture)]
    public string? ClosedBookIcon { get; set; }

    public AssetRef<object>? BookIconRef => AssetRef.Of(BookIcon);

    public AssetRef<object>? BackgroundImageRef => AssetRef.Of(BackgroundImage);

    public AssetRef<object>? ClosedBookIconRef => AssetRef.Of(ClosedBookIcon);

    public string TitleKey => KeyOf("title");

    public string ExcerptKey => KeyOf("excerpt");

    public string AuthorKey => KeyOf("author");

    private string KeyOf(string part) => FormattableString.Invariant($"k3_achievement_book_{part}_{Level}");
}
