using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.People;

namespace Lexaloo.Tests;

internal static class ProfileTables
{
    /// <summary>The player's profile, and what its screens lead to.</summary>
    public static ManagerTable AddProfilesAndBelow(this ManagerTable table) =>
        table
            .AddAllBelowFeatures()
            .AddLoginScreens()
            .AddSafety()
            .AddChat()
            .AddProfiles()
            .AddFeaturesBeside<GameboardViewModel>();
}
