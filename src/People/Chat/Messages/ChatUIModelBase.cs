namespace Lexaloo.People;

/// <summary>An entry of a talk as it stands on the screen. Those with the same values are the same.</summary>
public abstract record ChatUIModelBase
{
    public abstract ChatPrefabMessageType MessageType { get; }

    /// <summary>In seconds of Unix time; none of what belongs to no moment.</summary>
    public virtual double? Time => null;
}
