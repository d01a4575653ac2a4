using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Hides pictures of a puppet that only show where something will be put.</summary>
public sealed class RigHidePlaceHolder : Component
{
    /// <summary>Names of slots.</summary>
    [Set]
    public string[] BoneToHide { get; set; } = [];

    [Set, RequireField]
    public Puppet? Skeleton { get; set; }

    protected override void OnCreated()
    {
        foreach (var slot in BoneToHide)
        {
            if (Skeleton?.Empty(slot) == false)
                HostLog.Warning($"{Skeleton.Object.Path} has no slot {slot}", this);
        }
    }
}
