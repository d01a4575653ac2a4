namespace Lexaloo.ContentTool;

/// <summary>A mistake in the content, with the place where a person can mend it.</summary>
public sealed class ContentException(string file, int line, string problem) : Exception(problem)
{
    // The form in which the build recognises an error and its place.
    public override string ToString() => $"{file}({line}): error CONTENT: {Message}";

    /// <summary>Runs one maker; what it finds wrong comes back instead of stopping the others.</summary>
    public static IEnumerable<ContentException> Catch(Action make)
    {
        try
        {
            make();
            return [];
        }
        catch (ContentException error)
        {
            return [error];
        }
        catch (AggregateException errors) when (errors.InnerExceptions.All(error => error is ContentException))
        {
            return errors.InnerExceptions.Cast<ContentException>();
        }
    }
}
