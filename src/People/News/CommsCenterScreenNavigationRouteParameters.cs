/*
 * Carries a page's configuration from CommsCenterUIManager through the navigation to
 * CommsCenterScreenViewModel.
 */
namespace Lexaloo.People;

/// <summary>The page to open.</summary>
public sealed class CommsCenterScreenNavigationRouteParameters(CommsCenterScreenDataModel currentConfig)
    : NavigationRouteParametersBase
{
    public CommsCenterScreenDataModel CurrentConfig => currentConfig;
}
