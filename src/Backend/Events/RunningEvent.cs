/*
 * Holds an event's id and span, with both ends also as whole Unix seconds, as the database and the
 * clients' messages use them.
 */
namespace Lexaloo.Backend;

internal sealed record RunningEvent(int Id, DateTimeOffset Start, DateTimeOffset End)
{
    public long StartUnix => Start.ToUnixTimeSeconds();
    public long EndUnix => End.ToUnixTimeSeconds();
}
