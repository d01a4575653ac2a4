namespace Lexaloo.People;

/// <summary>Fills a section of the friends tab. A row of the same name says where it stands.</summary>
public interface IFriendsFeature
{
    string SectionId { get; }

    /// <summary>A cell for each. Without any the section doesn't show.</summary>
    IReadOnlyList<object> Items { get; }
}
