namespace Lexaloo.App;

/// <summary>A deed that can be changed or taken back, such as a setting: it takes the place of an open one about the same.</summary>
public interface ILatestCounts
{
    /// <summary>What it is about; "" when all deeds of its type are about the same.</summary>
    string Subject { get; }
}
