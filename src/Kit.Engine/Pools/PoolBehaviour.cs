namespace Lexaloo.Common.Pools;

/// <summary>How a pool hides the objects that wait in it.</summary>
public enum PoolBehaviour
{
    Deactivate,

    /// <summary>Keeps them running behind a group that neither shows nor can be touched.</summary>
    HideGroup,
}
