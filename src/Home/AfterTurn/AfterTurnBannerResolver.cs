using Lexaloo.Board;

namespace Lexaloo.Home;

/// <summary>Each kind of banner has its template.</summary>
public sealed class AfterTurnBannerResolver() : ListCellResolver(FeatureList.AfterTurnBanners)
{
    protected override string? KindOf(object? data) => (data as AfterTurnBanner)?.Kind;
}
