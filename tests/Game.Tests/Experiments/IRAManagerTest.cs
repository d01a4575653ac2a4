/*
 * Checks how layout settings follow from experiment variants, with the main switch once off and
 * once on. The test logs in by hand, waits until the variants have come from the back end, and
 * then reads the settings. Answer builds the reply, in which only the main switch differs between
 * the two cases.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.Game;

public sealed class IRAManagerTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_board_follows_its_own_switches_and_all_else_follows_the_layout(bool isOn)
    {
        using var app = new TestApp(
            static table =>
            {
                table.AddLinks();
                table.AddExperiments();
            },
            http => Answer(http, isOn)
        );
        var layout = app.Get<IRAManager>();
        var session = new ServiceSession(null, new Vrid(7), Snid.Anonymous, default, null);
        session.SetPlayerId(new Pid(7));
        session.SetToken("token", DateTime.MaxValue);
        app.Kit<ServiceClientBase>().SetSession(session);
        GameEventBus.Instance.Dispatch(new UserLoggedInEvent());
        app.Until(() => app.Get<ExvoManager>().CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        app.Run(seconds: 1);

        // The reply turns collapse and friends icon on in both cases, so with isOn false they are
        // off only because the main switch overrides them.
        Assert.Equal((isOn, isOn, isOn), (layout.IsEnabled, layout.TurnCollapseEnabled, layout.FriendsIconEnabled));
        // These come from experiments of their own and hold even when the main switch is off.
        Assert.Equal((4, true), (layout.YourTurnCollapseCount, layout.IsGoalTrackingEnabled));
        // Three names are sent: "MOTD" becomes MatchOfTheDay, and "Elsewhere", which matches no
        // section, is dropped without spoiling the rest.
        Assert.Equal(
            [GamesListSectionType.YourTurn, GamesListSectionType.MatchOfTheDay],
            layout.GameListDefaultOrdering
        );
    }

    /// <summary>
    /// A bool is written into the text as "True" or "False", with a capital. The three dollar signs
    /// leave the double braces of the JSON as plain text.
    /// </summary>
    private static Task Answer(HttpContext http, bool isOn) =>
        http.Response.WriteAsync(
            $$$"""
            {"UseOptimizationServiceEXVO":true,"data":[
              {"experiment":"lxo3_ira_homescreen","variant":"a",
                "variables":{"enabled":"{{{isOn}}}","collapse_enabled":"true","friend_icon_enabled":"true"}},
              {"experiment":"lxo3_turn_collapse","variant":"a","variables":{"your_turn_collapse_count":"4"}},
              {"experiment":"lxo3_gameboard","variant":"a","variables":{"goals_progress":"true"}},
              {"experiment":"lxo3_gamelist_ordering_v2","variant":"a",
                "variables":{"default_ordering":"[\"YourTurn\",\"Elsewhere\",\"MOTD\"]"}}
            ]}
            """
        );
}
