using System.Globalization;

namespace Lexaloo.Backend;

/// <summary>Two players, whose account numbers are the id: the smaller first, as in "7:20".</summary>
internal sealed class PairTalk : TalkKind
{
    public static string IdOf(HqxId one, HqxId other) =>
        string.Join(':', new[] { one, other }.Select(static player => Accounts.PidOf(player).Value).Order());

    public override bool Is(string id) =>
        id.Split(':') is [var one, var other]
        && long.TryParse(one, NumberStyles.None, CultureInfo.InvariantCulture, out var first)
        && long.TryParse(other, NumberStyles.None, CultureInfo.InvariantCulture, out var second)
        && first < second
        && id == $"{first}:{second}";

    public override IReadOnlyList<HqxId> MembersOf(Call call, string id) =>
        [.. id.Split(':').Select(pid => Accounts.PlayerOf(new Pid(pid)))];
}
