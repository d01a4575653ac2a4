namespace Lexaloo.Clubs;

/// <summary>A page of the player's club. It stays active while another tab of the home screen shows.</summary>
public abstract class ClubPageViewModel : ViewModelBase
{
    /// <summary>Whether the player looks at it.</summary>
    protected bool IsSeen => Object.IsActive && ModelRoot.GuildsUIManager.IsCurrentRouteOnClubsTab();

    /// <summary>A dialog lies over it.</summary>
    internal bool IsCovered => ModelRoot.DialogManager.DialogStack.IsCovered(Object);

    /// <summary>The player comes to look at it, for the first time or again.</summary>
    protected abstract void OnSeen();

    protected override void HandleModelRootReady()
    {
        Events.Add<GuildsScreenReachedEvent>(Look);
        Look();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Look();
    }

    private void Look()
    {
        if (IsInitialized && IsSeen)
            OnSeen();
    }
}
