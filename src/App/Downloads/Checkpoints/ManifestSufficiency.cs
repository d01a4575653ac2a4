namespace Lexaloo.App;

/// <summary>Which content has what is needed. Of several answers the largest holds.</summary>
public enum ManifestSufficiency
{
    ManifestSufficient = 0,
    NewManifestSufficient = 1,
    NeitherSufficient = 2,
}
