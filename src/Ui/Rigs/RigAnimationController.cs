using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets a screen play one clip of a puppet by name, dress it and hold it still.</summary>
public sealed class RigAnimationController : Component
{
    /// <summary>Without one, the puppet of its own object.</summary>
    [Set]
    public Puppet? SkeletonGraphic { get; set; }

    public void PlayRigAnimation(string? animationName)
    {
        if (SkeletonGraphic is not { } puppet || string.IsNullOrEmpty(animationName))
            return;
        if (puppet.FindClip(animationName) is not { } clip)
        {
            HostLog.Warning($"Cannot find rig animation: {animationName}.", this);
            return;
        }
        puppet.ClearAll();
        puppet.Play(0, clip);
    }

    public void SetRigSkeletonSkin(string? skinName)
    {
        if (SkeletonGraphic is not { } puppet || string.IsNullOrEmpty(skinName))
            return;
        if (puppet.FindSkin(skinName) is null)
            HostLog.Warning($"Cannot find rig skin: {skinName}.", this);
        else
            puppet.Skin = skinName;
    }

    /// <summary>Holds the puppet still some seconds further on.</summary>
    public void Pause(float pauseAtTime)
    {
        SkeletonGraphic?.Advance(pauseAtTime);
        SkeletonGraphic?.TimeScale = 0;
    }

    public void Resume() => SkeletonGraphic?.TimeScale = 1;

    protected override void OnCreated() => SkeletonGraphic ??= Object.Get<Puppet>();
}
