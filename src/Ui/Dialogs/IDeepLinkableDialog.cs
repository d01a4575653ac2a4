using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>The view model of a dialog that a link can open.</summary>
public interface IDeepLinkableDialog
{
    /// <summary>Asked of the template, before there is a dialog.</summary>
    bool CanHandleDeepLink(DeepLinkParameters parameters) => true;

    void InitializeWithDeeplink(DeepLinkParameters parameters);
}
