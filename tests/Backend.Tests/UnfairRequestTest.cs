namespace Lexaloo.Tests;

/// <summary>What no client of the game sends, but somebody who writes his own requests. A <see cref="Talk"/> says how to read it.</summary>
public sealed class UnfairRequestTest
{
    public static TheoryData<string, string> Cases =>
        new()
        {
            {
                "Nobody gives up for a computer opponent",
                """
                    ann GET hqx/users/challenges?challenge_types=SoloSeriesChallenge => 200 ladder=challenges[0].id
                    ann POST hqx/games {"create_type":"FastSoloSeries","opponent_id":1073,"swap_creator":true,"game":{"game_data":{"challenge_id":$ladder,"goal_index":0}}} => 200 game=id
                    ann POST hqx/moves {"move":{"game_id":$game,"user_id":1073,"move_index":0,"from_x":99}} => 422
                    ann POST hqx/moves {"move":{"game_id":$game,"user_id":1073,"move_index":0,"from_x":97}} => 422
                    ann POST hqx/moves {"move":{"game_id":$game,"user_id":1073,"move_index":0}} => 200
                    """
            },
            {
                "Nobody moves for a practice partner",
                """
                    ann POST hqx/games {"opponent_id":1001,"swap_creator":true,"game":{"game_data":{"bot_config":{"client_authoritative":true}}}} => 200 game=id
                    ann POST hqx/moves {"move":{"game_id":$game,"user_id":1001,"move_index":0}} => 422
                    """
            },
            {
                "Long names don't fill the memory",
                """
                    ann POST track/events {"batches":[{"records":[{"qtrackEvent":"$long"},{"eventName":{}}]}]} => 200
                    ann POST hqx/metricfire {"metrics":[["$long"]]} => 200
                    ann POST log/v1/app/7/perf/sn/1/client/1/metrics {"data":[{"category":"$long","frameTime":"$long"},{"frameTime":["$long"]}]} => 200
                    ann POST adEngine/report {"events":[{"type":"$long"}]} => 200
                    ann GET _local/status => 200 <50000
                    """
            },
            {
                "Nobody finds long texts in his list of games",
                """
                    ann POST hqx/games {"opponent_id":$ben,"create_type":"$long"} => 400
                    ann POST hqx/games {"opponent_id":$ben,"game":{"game_data":{"practice_partner_autostart_content_identifier":"$long"}}} => 400
                    ann POST hqx/games {"opponent_id":$ben} => 200 game=id
                    ann POST hqx/moves {"move":{"game_id":$game,"user_id":$ann,"move_index":0,"from_x":99,"text":"$long","words":"$long"}} => 200
                    ben GET hqx/games => 200 <10000
                    """
            },
            {
                "Invitations don't keep anybody from playing",
                """
                    guests 5x POST hqx/games {"opponent_id":$ben} => 200
                    guests POST hqx/games {"opponent_id":$ben} => 409
                    ann POST hqx/games {"opponent_id":$ben,"swap_creator":true} => 200 game=id
                    ben POST hqx/moves {"move":{"game_id":$game,"user_id":$ben,"move_index":0}} => 422
                    ben POST hqx/games {"opponent_id":$ann} => 200
                    """
            },
            {
                "Who opens a game doesn't choose another person's tiles",
                """
                    ann POST hqx/games {"opponent_id":$ben,"random_seed":123456} => 200 seed=random_seed
                    ann POST hqx/games {"opponent_id":$ben,"random_seed":$seed} => 200 !"random_seed":$seed
                    """
            },
        };

    [Theory]
    [MemberData(nameof(Cases))]
    public async Task Nobody_gets_more_than_he_is_due(string what, string lines)
    {
        using var talk = new Talk();
        Assert.Equal((what, ""), (what, await talk.Play(lines)));
    }
}
