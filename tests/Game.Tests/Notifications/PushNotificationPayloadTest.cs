/*
 * Gives raw push texts to PushNotificationPayload.Read and checks the game id and deep link that
 * come out of each.
 */
using Lexaloo.Game;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.Game;

public sealed class PushNotificationPayloadTest
{
    /// <summary>
    /// The parameters come as a JSON string, as an object or as a flattened key. A broken string
    /// gives no game and no link, even with a good flattened key beside it. An id is escaped in the
    /// link, so "7&amp;lx_x=1" can't add a parameter of its own.
    /// </summary>
    [Theory]
    [InlineData("""{"qtrack_key":"your_turn","action_params":"{\"game_id\":123}"}""", "123", "game&lx_game_id=123")]
    [InlineData("""{"qtrack_key":"eog_pn","action_params":{"gameId":"9"}}""", "9", "game&lx_game_id=9")]
    [InlineData("""{"qtrack_key":"chat_send","action_params.game_id":7}""", "7", "chat&lx_game_id=7")]
    [InlineData(
        """{"qtrack_key":"welcome_wagon","sender_vrid":777}""",
        null,
        "navigate&lx_screen=create_game_dialog&lx_opponent_id=777"
    )]
    [InlineData("""{"qtrack_key":"nudge","action_params":"{","action_params.game_id":7}""", null, null)]
    [InlineData(
        """{"qtrack_key":"nudge","action_params.game_id":"7&lx_x=1"}""",
        "7&lx_x=1",
        "game&lx_game_id=7%26lx_x%3D1"
    )]
    [InlineData("""{"action_params":[1],"title":{}}""", null, null)]
    public void It_leads_to_what_it_is_about(string push, string? game, string? link)
    {
        var payload = PushNotificationPayload.Read(JObject.Parse(push));
        Assert.Equal((game, link is null ? null : $"?lx_action={link}"), (payload.GameId, payload.DeepLink));
    }
}
