using Brisko.Core;
using Lexaloo.App;

namespace Lexaloo.Client;

/// <summary>Where the game runs: its files, its folder and its back end.</summary>
/// <param name="ServerUrl">With a slash at its end.</param>
/// <param name="HealthUrl">Answers as long as the back end is there.</param>
/// <param name="LinePort">Of the real-time connection.</param>
/// <param name="LaunchLink">Where the player wants to go at once.</param>
/// <param name="Change">Puts something else into the kit.</param>
/// <param name="AddFeatures">Adds managers to those of the game, or takes others in their place.</param>
/// <param name="BackendFolder">Of the local back end.</param>
/// <param name="Locale">If the game is to speak another language this time than the player has chosen.</param>
internal sealed record GamePlace(
    IShippedFiles Files,
    AppInfo App,
    BackendKeeper Backend,
    string ServerUrl,
    string HealthUrl,
    int LinePort,
    string? LaunchLink = null,
    Action<Plenk.Builder>? Change = null,
    Action<ManagerTable>? AddFeatures = null,
    string? BackendFolder = null,
    string? Locale = null
);
