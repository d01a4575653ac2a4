namespace Lightbox;

/// <summary>What is written as an element and depends on several of its fields together.</summary>
internal interface IRecord
{
    /// <summary>Comes when all fields are set.</summary>
    /// <returns>What is wrong with them; nothing when all is well.</returns>
    string? Complete();
}
