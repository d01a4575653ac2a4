/*
 * Keeps a row for each terms number that a player has accepted, and tells clients which number
 * holds now and which ones he has behind him. Old rows stay when the number in the settings rises,
 * so the new one is missing from his list until Accept writes it.
 */
using System.Globalization;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Which terms hold, and who has accepted them. A higher number in the settings has everybody asked anew.</summary>
internal sealed class Terms : IBackendFeature
{
    /// <summary>
    /// Players who exist when the table is made count as having accepted terms 1, the number that
    /// Current falls back to without a setting.
    /// </summary>
    public IReadOnlyList<string> Schema =>
        [
            """
                create table accepted_terms (
                    player integer not null references players on delete cascade,
                    terms integer not null,
                    time integer not null,
                    primary key (player, terms)
                ) without rowid;
                insert into accepted_terms select id, 1, created from players;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Post("users/accept_eula", call =>
        {
            // Has to come before the answer is built, so that the number just accepted is in it. A
            // repeated request keeps the first row and its time.
            Accept(call);
            return Reply.With(new TosResponse { CurrentEulaId = Current(call), AcceptedEula = AcceptedBy(call) });
        });
        routes.On<PlayerDataShown>(
            (call, news) => (news.Data.CurrentEulaId, news.Data.AcceptedEula) = (Current(call), AcceptedBy(call))
        );
    }

    /// <summary>Whoever begins to play accepts them, as the title screen says.</summary>
    public static void Accept(Call call) =>
        call.Data.Run(
            $"insert or ignore into accepted_terms values ({call.Player.Value}, {Current(call)}, {call.Unix})"
        );

    private static int Current(Call call) => (int)call.Setting("CurrentTerms", 1);

    /// <summary>
    /// The numbers become keys and each value is 1: rows 1 and 2 give "1" and "2", both with 1.
    /// </summary>
    private static Dictionary<string, int> AcceptedBy(Call call) =>
        call
            .Data.All($"select terms from accepted_terms where player = {call.Player.Value}", row => row.GetInt32(0))
            .ToDictionary(terms => terms.ToString(CultureInfo.InvariantCulture), _ => 1);
}
