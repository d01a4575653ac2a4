using Brisko.Ads.Engine;
using Brisko.Core.Tasks;

namespace Lexaloo.Store;

/// <summary>An ad on the whole screen. Its cross comes when the player may leave.</summary>
public sealed class AdScreenViewModel
    : ViewModelBase,
        IAdContainer,
        IAdRoom,
        IBackButtonHandler,
        IEventSubscriber<UserLoggedOutEvent>
{
    /// <summary>Whoever has waited for its end goes on within so many frames.</summary>
    private const int Breath = 3;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    private IInterstitialAdContainerDelegate? _listener;
    private BackButtonStack? _keys;

    [Set]
    public SceneObject Room { get; set; } = null!;

    public bool IsCloseAllowed { get; private set; }

    public void SetCloseAllowed(bool allowed)
    {
        IsCloseAllowed = allowed;
        NotifyPropertyChanged(nameof(IsCloseAllowed));
    }

    public void CloseAd()
    {
        _listener = null;
        if (!this.IsAlive())
            return;
        if (!Object.Below<AdSceneViewModel>().Any(static scene => scene.IsOver))
        {
            Object.Destroy();
            return;
        }
        SetCloseAllowed(false);
        Uncover().DoNotAwait(Log<AdScreenViewModel>.Instance);
    }

    public void Close() => _listener?.OnUserRequestedClose(this);

    public bool OnBackButton()
    {
        Close();
        return true;
    }

    /// <summary>A session may end while its player watches. The next one begins with the title screen.</summary>
    public void OnEvent(UserLoggedOutEvent eventData) => Object.Destroy();

    /// <summary>
    /// What a scene has earned comes below it, and what has offered it goes. Where that takes longer, he reads that he waits.
    /// </summary>
    private async Task Uncover()
    {
        await Task.WhenAny(WhenAllIsThere(), TaskUtil.Delay(Patience));
        if (this.IsAlive())
            Object.Destroy();
    }

    private static async Task WhenAllIsThere()
    {
        for (var frames = 0; frames < Breath; frames++)
            await Task.Yield();
        var waits = ModelRoot.DialogManager.Waits;
        await waits.WhenTold;
        if (waits.WhenNone.IsCompleted)
            await ModelRoot.DialogManager.WhenArrived();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _listener))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<UserLoggedOutEvent>(this);
        _keys = ModelRoot.BackButtonManager.BackButtonStack;
        _keys.InputDisablerHandler = this;
    }

    protected override void OnDestroyed()
    {
        // The end of the ad ends a question, too, which gives the back key back.
        _listener?.OnAdContainerDestroyed(this);
        if (_keys?.InputDisablerHandler == this)
            _keys.InputDisablerHandler = null;
        base.OnDestroyed();
    }
}
