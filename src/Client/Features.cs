using Lexaloo.App;

namespace Lexaloo.Client;

/// <summary>Everything the game has, a line each.</summary>
internal static class Features
{
    public static void Add(ManagerTable table) { }
}
