using System.Runtime.Serialization;

namespace Lexaloo.People;

/// <summary>The groups in which the games stand that wait for the player, by the names of their order.</summary>
public enum FavoriteFriendYourMoveSection
{
    Unsupported = 0,

    [EnumMember(Value = "vadev_ideve_favorites")]
    VadevIdeveFavorites = 1,

    [EnumMember(Value = "vadev_ideve_non_favorites")]
    VadevIdeveNonFavorites = 2,

    [EnumMember(Value = "classic_pvp_favorites")]
    ClassicPvPFavorites = 3,

    [EnumMember(Value = "friendly_face_off")]
    FriendlyFaceOff = 4,

    [EnumMember(Value = "pvp")]
    PvP = 5,

    [EnumMember(Value = "solo_challenge")]
    SoloChallenge = 6,
}
