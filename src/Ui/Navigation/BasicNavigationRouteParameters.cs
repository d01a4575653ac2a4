using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>For a screen that needs nothing in particular.</summary>
public class BasicNavigationRouteParameters : NavigationRouteParametersBase;
