using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>Keeps the order in which the screen's parts are asked when the back key is pressed.</summary>
public sealed class BackButtonManager : InjectableBase, IBackButtonManager
{
    public BackButtonManager(Func<INavigationManager?> navigation)
    {
        BackButtonStack = new BackButtonStack(this, navigation);
        Init();
    }

    public BackButtonStack BackButtonStack { get; }

    /// <summary>Every keyboard has an escape key.</summary>
    public bool IsEnabled => true;
}
