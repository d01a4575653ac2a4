using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Ui;

/// <summary>Leads the player back the way that was come.</summary>
public sealed partial class NavigationManager : IBackButtonHandler
{
    private const NavigationRoute DefaultRoute = NavigationRoute.Games;

    /// <summary>How the player had come to the board, the last place first.</summary>
    private readonly List<NavigationRouteModel> _beforeBoard = [];

    /// <summary>What he comes back to lies there already.</summary>
    public bool IsGoingBack { get; private set; }

    private BackNavigationParams? OtherWayBack => _navigationStack.TryPeek(out var top) ? top.WayBack : null;

    /// <summary>Nobody gets past the title screen this way.</summary>
    private bool CanGoHome =>
        _currentRoot.Value != NavigationRoot.Login && _currentRoute.Value is not { IsToGames: true };

    public bool CanGoBack() =>
        !_isNavigating.Value
        && !_login.IsInLogoutFlow.Value
        && (OtherWayBack is { Replace: true } || _navigationStack.Count > 1 || CanGoHome);

    public void Back()
    {
        if (!_login.IsInLogoutFlow.Value)
            BackAsync().DoNotAwait(Log<NavigationManager>.Instance);
    }

    /// <summary>The way back leads past this route from now on.</summary>
    public void Forget(NavigationRoute route)
    {
        var others = _navigationStack.Where(model => model.RouteName != route).Reverse().ToArray();
        _navigationStack.Clear();
        foreach (var model in others)
            _navigationStack.Push(model);
    }

    public bool OnBackButton()
    {
        if (!CanGoBack())
            return false;
        Back();
        return true;
    }

    /// <summary>Whoever comes back from a board to a screen goes on back as if he hadn't played.</summary>
    private void KeepWayBackAcrossBoard(NavigationRouteModel model, NavigationRouteModel? previous)
    {
        // What was opened on the board has been left by now, if he comes back from there.
        if (IsRouteGameboard(model) && _navigationStack.Count > 0)
        {
            _beforeBoard.Clear();
            _beforeBoard.AddRange(_navigationStack);
        }
        var place = _beforeBoard.FindIndex(before => before.RouteName == model.RouteName);
        if (!IsRouteGameboard(previous) || place < 0)
            return;
        model.WayBack ??= _beforeBoard[place].WayBack;
        if (_beforeBoard.ElementAtOrDefault(place + 1) is { } earlier)
            model.WayBack ??= new(earlier.RouteName, earlier.Parameters, Replace: true);
    }

    private async Task<bool> BackAsync()
    {
        if (!CanGoBack())
        {
            Log<NavigationManager>.Error("There is no way back from {0}", _currentRoute.Value?.RouteName);
            return false;
        }
        var other = OtherWayBack;
        IsGoingBack = true;
        bool isBack;
        try
        {
            isBack = await Navigate(other is { Replace: true } ? () => Replace(other) : GoBack);
        }
        finally
        {
            IsGoingBack = false;
        }
        if (other is { Replace: true })
            return isBack;
        if (other is not null)
            await NavigateToAsync(other.NavigationRoute, other.NavigationParams);
        return isBack;
    }

    private async Task<bool> Replace(BackNavigationParams other)
    {
        var left = _navigationStack.Pop();
        if (
            await NavigateToInternal(other.NavigationRoute, other.NavigationParams)
            || await NavigateToInternal(DefaultRoute, parameters: null)
        )
            return true;
        _navigationStack.Push(left);
        return false;
    }

    private async Task<bool> GoBack()
    {
        if (_navigationStack.Count <= 1)
            return await NavigateToInternal(DefaultRoute, parameters: null);
        var left = _navigationStack.Pop();
        if (await NavigateToInternal(_navigationStack.Peek(), addToStack: false))
            return true;
        _navigationStack.Push(left);
        return false;
    }
}
