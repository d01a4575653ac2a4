using System.Globalization;
using System.Security.Cryptography;

namespace Lexaloo.Backend;

/// <summary>
/// PINs by which players get at their own data. Each of a player's devices has one of its own, which it keeps for a week.
/// </summary>
internal sealed class Pins : IBackendFeature
{
    private static readonly TimeSpan Life = TimeSpan.FromDays(8);

    public IReadOnlyList<string> Schema =>
        [
            """
                create table pins (
                    hash blob primary key,
                    player integer not null references accounts on delete cascade,
                    expires integer not null
                ) without rowid
                """,
        ];

    public void Map(Routes routes) =>
        routes.Kit.Post("compliance/v1/apps/{app}/players/{player}/pin", call =>
            Accounts.PlayerOf(new Pid(call.Question.PathNumber("player"))) == call.Player
                ? Reply.With(new { pin = Make(call) }) with
                {
                    IsSecret = true,
                }
                : Reply.Refuse(403)
        );

    public static bool IsPin(Call call, HqxId player, string? pin) =>
        call.Data.Number(
            $"select 1 from pins where hash = {Hash(player, pin)} and player = {player.Value} and expires > {call.Unix}"
        )
            is not null;

    // So long that nobody finds one by trying.
    private static string Make(Call call)
    {
        var pin =
            RandomNumberGenerator.GetInt32(100_000, 1_000_000).ToString(CultureInfo.InvariantCulture)
            + RandomNumberGenerator.GetInt32(100_000, 1_000_000).ToString(CultureInfo.InvariantCulture);
        call.Data.Run($"delete from pins where expires < {call.Unix}");
        call.Data.Run(
            $"insert into pins values ({Hash(call.Player, pin)}, {call.Player.Value}, {(call.Now + Life).ToUnixTimeSeconds()})"
        );
        return pin;
    }

    private static byte[] Hash(HqxId player, string? pin) => Secrets.Hash($"{player} {pin}");
}
