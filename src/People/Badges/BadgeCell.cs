using System.Globalization;
using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>A badge that somebody has won, or can.</summary>
/// <param name="AwardedAt">In seconds of Unix time; 0 for one that isn't won.</param>
public sealed record BadgeCell(ProtoCoinProductDefinition Row, BadgeType Type, long AwardedAt)
{
    public const string Prefix = "badge_";

    public int BadgeId => int.Parse(Row.Id![Prefix.Length..], CultureInfo.InvariantCulture);

    public string Title => LocMain.Text(Row.Id!);

    public string How => LocMain.Text($"{Row.Id}_description");

    public bool IsOwned => AwardedAt > 0;

    public string Date =>
        IsOwned ? LocTimeUtils.GetLocalizedDate(TimeUtils.Epoch.AddSeconds(AwardedAt).ToLocalTime()) : "";
}
