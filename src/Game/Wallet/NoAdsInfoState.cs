namespace Lexaloo.Game;

/// <summary>What the last inventory said of products that keep ads away.</summary>
public enum NoAdsInfoState
{
    None = 0,
    New = 1,
    Same = 2,
}
