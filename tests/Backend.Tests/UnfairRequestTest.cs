/*
 * Runs short scripted conversations with the back end and checks that its answers hold to the
 * rules of play, payment, privacy and size. Cases supplies a title and a script for each run, and
 * the single test hands the script to a Talk, which returns what went wrong as text. The steps of
 * a script build on each other: earlier answers provide ids for later requests, and waits let time
 * limits run out. A log recorder runs alongside, so that long input is checked for in the log as
 * well as in the answers.
 */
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
                    ann POST hqx/metricfire {"metrics":[["$text"]]} => 200
                    ann POST log/v1/app/7/levels {"data":[{"level":"$long","DefaultProfile":"$long"}]} => 200
                    ann POST log/v1/app/7/levels {"data":[{"logName":"$long","Breadcrumbs":["$long"],"stackTrace":"$long"}]} => 200
                    ann POST log/v1/app/7/perf/sn/1/client/1/metrics {"data":[{"category":"$long","frameTime":"$long"},{"frameTime":["$long"]}]} => 200
                    ann POST adEngine/report {"events":[{"type":"$text"}]} => 200
                    ann GET _local/status => 200 <50000
                    """
            },
            {
                "Texts without end keep nobody waiting",
                """
                    ann POST hqx/moves {"move":{"from_x":101,"text":"$long"}} => 413
                    ann POST hqx/inventory_items/claim {"claimable_ids":"$long"} => 413
                    ann POST hqx/guild {"name":"Bees","description":"$long"} => 413
                    ann POST hqx/abuse_reports {"categories":{"$long":""}} => 413
                    ann PUT networkaccount/profiles {"profile":{"first_name":"$long"}} => 400
                    ann PUT networkaccount/profiles {"profile":{"username":"$long"}} => 400
                    ann POST hqx/risk/validate_products {"msg":"$many"} => 413
                    """
            },
            {
                "Nobody finds long texts in his list of games",
                """
                    ann POST hqx/games {"opponent_id":$ben,"create_type":"$text"} => 400
                    ann POST hqx/games {"opponent_id":$ben,"game":{"game_data":{"practice_partner_autostart_content_identifier":"$text"}}} => 400
                    ann POST hqx/games {"opponent_id":$ben} => 200 game=id
                    ann POST hqx/moves {"move":{"game_id":$game,"user_id":$ann,"move_index":0,"from_x":99,"text":"$text","words":"$text"}} => 200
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
                "Games that are given up at once are none for the other",
                """
                    ann POST hqx/games {"opponent_id":$ben} => 200 game=id
                    ben GET hqx/games => 200 ~"id":$game,
                    ann POST hqx/moves {"move":{"game_id":$game,"user_id":$ann,"move_index":0,"from_x":99}} => 200
                    ben GET hqx/games => 200 !$game
                    ann GET hqx/games => 200 ~"id":$game,
                    ann 4x POST hqx/games {"opponent_id":$ben} => 200
                    ann POST hqx/games {"opponent_id":$ben} => 409
                    wait 1.00:00:00
                    ann POST hqx/games {"opponent_id":$ben} => 200
                    """
            },
            {
                "What is only read isn't kept, whoever asks for it",
                """
                    ann key=1 GET hqx/games?device_token=x => 200
                    ben POST hqx/games {"opponent_id":$ann} => 200 game=id
                    ann key=1 GET hqx/games?device_token=x => 200 ~"id":$game,
                    """
            },
            {
                "Invitations keep nobody from an event either",
                """
                    guests POST hqx/games {"opponent_id":$ben,"create_type":"VadevIdeveDiscover"} => 200
                    ann POST hqx/games {"opponent_id":$ben,"create_type":"VadevIdeveDiscover"} => 200
                    ben POST hqx/games {"opponent_id":$ann,"create_type":"VadevIdeveDiscover"} => 200
                    """
            },
            {
                "Who opens a game doesn't choose another person's tiles",
                """
                    ann POST hqx/games {"opponent_id":$ben,"random_seed":123456} => 200 seed=random_seed
                    ann POST hqx/games {"opponent_id":$ben,"random_seed":$seed} => 200 !"random_seed":$seed
                    """
            },
            {
                "Passwords can't be guessed, and the owner still comes in",
                """
                    ann PUT networkaccount/profiles {"profile":{"password":{"newPassword":"the right one"}}} => 200
                    stranger 5x POST irvo/v2/app/7/account/recover {"login":{"type":"EMAIL_PASSWORD","id":"ann@example.com","secret":"guess"}} => 400 ~passwordInvalid
                    stranger PUT irvo/v2/app/7/account/info {"login":{"type":"EMAIL_PASSWORD","id":"ann@example.com","secret":"the right one"}} => 400 ~denied
                    stranger POST irvo/v3/app/7/auth_code/request {"login":{"id":"ann@example.com"}} => 200
                    stranger POST irvo/v2/app/7/account/recover {"login":{"type":"EMAIL_AUTHCODE","id":"ann@example.com","secret":"$code"}} => 200
                    wait 00:10:00
                    stranger 9x POST irvo/v2/app/7/account/recover {"login":{"type":"EMAIL_PASSWORD","id":"ann@example.com","secret":"the right one"}} => 200
                    """
            },
            {
                "Others get only languages that there are",
                """
                    ann PUT hqx/update {"locale":"$text"} => 400
                    ann PUT hqx/update {"enabled_locales":["gb","en","$text","gb"]} => 200
                    ben GET hqx/users/matching_hqxids?hqx_ids=$ann => 200 <5000 ~"enabled_locales":["gb","en"]
                    """
            },
            {
                "Who hasn't opened a puzzle hasn't solved it, nor faster than time goes",
                """
                    ann POST hqx/user_puzzles/complete?spent_time=1 => 409
                    ann PUT hqx/word_search?puzzle_id=first_0 => 409
                    ann POST hqx/user_puzzles/fetch => 200
                    ann GET hqx/word_search => 200
                    ann POST hqx/user_puzzles/complete?spent_time=60 => 409
                    wait 00:00:55
                    ann POST hqx/user_puzzles/complete?spent_time=60 => 200
                    ann PUT hqx/word_search?puzzle_id=first_0&time=1 => 200
                    ann GET hqx/word_search => 200
                    ann PUT hqx/word_search?puzzle_id=first_1 => 400
                    """
            },
            {
                "Nobody invites partners away from other people",
                """
                    ann POST hqx/guild {"name":"Bees","inviteStatus":"SECRET","meta":{"guildProfile":{"guildIcon":"bee"}},"extendedAttributes":{"countryCode":"DE"}} => 200 bees=data.guildId
                    ben POST hqx/guild {"name":"Ants","inviteStatus":"SECRET","meta":{"guildProfile":{"guildIcon":"bee"}},"extendedAttributes":{"countryCode":"DE"}} => 200 ants=data.guildId
                    ann POST hqx/guild/invite?guild_id=$bees&player_id=2000001 => 200
                    wait 00:01:00
                    ann GET hqx/guild/full?guild_id=$bees => 200 ~2000001
                    ben POST hqx/guild/invite?guild_id=$ants&player_id=2000001 => 200
                    wait 00:01:00
                    ann GET hqx/guild/full?guild_id=$bees => 200 ~2000001
                    """
            },
            {
                "Secret clubs stay secret",
                """
                    ann POST hqx/guild {"name":"Bees","description":"hush","inviteStatus":"SECRET","meta":{"guildProfile":{"guildIcon":"bee"}},"extendedAttributes":{"countryCode":"DE"}} => 200 bees=data.guildId
                    ben GET hqx/guild/full?guild_id=$bees => 200 ~Bees ~bee !hush !$anns
                    ben POST hqx/guild/batch_fetch [$bees] => 200 ~Bees !hush !$anns
                    ben GET leaderboards/v2/app/7/leaderboard/clubs_members---$bees => 404
                    ben GET guilds/v3/app/7/player/$anns/guildid => 404
                    ben POST guilds/v3/app/7/batch/player/guildIds ["$anns"] => 200 !"$bees"
                    ann GET guilds/v3/app/7/player/$anns/guildid => 200 ~"$bees"
                    ann POST hqx/guild/invite?guild_id=$bees&player_id=$bens => 200
                    ben GET hqx/guild/full?guild_id=$bees => 200 ~hush ~$anns
                    ben GET leaderboards/v2/app/7/leaderboard/clubs_members---$bees => 200 ~$anns
                    """
            },
            {
                "The disk isn't filled",
                """
                    ann PUT storage/v1/app/7/privateBlob/one/user/$anns {"payload":{"value":"$long"}} => 200
                    ann PUT storage/v1/app/7/privateBlob/two/user/$anns {"payload":{"value":"$long$long"}} => 200
                    ann PUT storage/v1/app/7/privateBlob/three/user/$anns {"payload":{"value":"$long"}} => 413
                    stranger 30x POST irvo/v3/app/7/auth_code/request {"login":{"id":"a$number@example.com"}} => 200
                    stranger POST irvo/v3/app/7/auth_code/request {"login":{"id":"a$number@example.com"}} => 400
                    stranger POST irvo/v3/app/7/auth_code/request {"login":{"id":"ann@example.com"}} => 200
                    ann POST hqx/moves {"move":{"game_id":"$text"}} => 400
                    ben GET hqx/games => 200
                    ann POST hqx/abuse_reports {"reported_vrid":$bens,"categories":{"1":""},"email":"$text"} => 422
                    ann POST hqx/abuse_reports {"reported_vrid":$bens,"categories":{"1":""},"service":"$text"} => 422
                    ann POST hqx/abuse_reports {"reported_vrid":$bens,"categories":{"1":""},"service":"guilds"} => 200
                    ann POST device_store/purchases {"request_id":"$text","product_id":"lxo_vip_pass"} => 400
                    ann POST iap/v3/transactions/initialize {"request_id":"$text","product_id":"lxo_vip_pass"} => 400
                    ann POST iap/v3/transactions/initialize {"request_id":"one","product_id":"lxo_vip_pass","custom_attributes":{"one":"$text"}} => 400
                    ann PUT hqx/update {"referral_tier":"$text"} => 400
                    """
            },
            {
                "Nobody takes another's name",
                """
                    ann PUT networkaccount/profiles {"profile":{"username":"Cosy Finch"}} => 200
                    ben PUT networkaccount/profiles {"profile":{"username":"C\u043Esy Finch"}} => 422 ~taken
                    ben PUT networkaccount/profiles {"profile":{"username":"Cosy\u00A0 FINCH"}} => 422 ~taken
                    ben PUT networkaccount/profiles {"profile":{"username":"Cosy Finch\u200B"}} => 422
                    ben PUT networkaccount/profiles {"profile":{"username":"Cosy\u0000 Finch"}} => 422 ~taken
                    ben PUT networkaccount/profiles {"profile":{"username":"\u3164\u3164\u3164\u3164\u3164"}} => 422
                    ben PUT networkaccount/profiles {"profile":{"username":"one\ntwo\nthree"}} => 200
                    ben PUT networkaccount/profiles {"profile":{"username":"Finch \uD83D\uDC69\u200D\uD83D\uDE80"}} => 200
                    ann POST hqx/guild {"name":"Bees","inviteStatus":"OPEN","meta":{"guildProfile":{"guildIcon":"bee"}},"extendedAttributes":{"countryCode":"DE"}} => 200
                    ben POST hqx/guild {"name":"B\u0435es","inviteStatus":"OPEN","meta":{"guildProfile":{"guildIcon":"bee"}},"extendedAttributes":{"countryCode":"DE"}} => 200 ~GUILD_NAME_IN_USE
                    """
            },
            {
                "What was paid once is had once, also after months",
                """
                    ann key=1 POST hqx/coin_products/purchase_and_use?product_identifier=word_reveal_powerup => 200
                    ann key=1 POST hqx/coin_products/purchase_and_use?product_identifier=word_reveal_powerup => 200
                    wait 31.00:00:00
                    ann key=2 POST hqx/coin_products/purchase_and_use?product_identifier=letter_reveal_powerup => 200
                    ann key=1 POST hqx/coin_products/purchase_and_use?product_identifier=word_reveal_powerup => 409
                    """
            },
            {
                "Each scene takes its time",
                """
                    ann POST adEngine/selectAds {"adSlotNames":["scene"]} => 200 one=adSlots[0].lineItems[0].impressionId two=adSlots[0].lineItems[1].impressionId
                    wait 00:00:10
                    ann 2x POST adEngine/completeActivity {"activityPayload":{"w2eRewardClaim":"$one","surfaceName":"FeatureCarousel"}} => 200 ~reward
                    ann POST adEngine/completeActivity {"activityPayload":{"w2eRewardClaim":"$two","surfaceName":"FeatureCarousel"}} => 200 !reward
                    wait 00:00:10
                    ann POST adEngine/completeActivity {"activityPayload":{"w2eRewardClaim":"$two","surfaceName":"FeatureCarousel"}} => 200 ~reward
                    """
            },
            {
                "On a shared device a scene stays with who has seen it",
                """
                    ann POST adEngine/selectAds {"adSlotNames":["scene"]} => 200 one=adSlots[0].lineItems[0].impressionId
                    wait 00:00:10
                    ben POST adEngine/completeActivity {"activityPayload":{"w2eRewardClaim":"$one","surfaceName":"FeatureCarousel"}} => 200 !40961
                    ann POST adEngine/completeActivity {"activityPayload":{"w2eRewardClaim":"$one","surfaceName":"FeatureCarousel"}} => 200 ~reward
                    """
            },
            {
                "Secrets aren't kept to be told again",
                """
                    ann key=1 POST compliance/v1/apps/7/players/$anns/pin => 200 pin=data.pin
                    ann key=1 POST compliance/v1/apps/7/players/$anns/pin => 200 !$pin
                    """
            },
            {
                "What somebody writes stays in its own place",
                """
                    ann PUT networkaccount/profiles {"profile":{"first_name":"Maria$marks"}} => 200
                    ben GET hqx/users/matching_hqxids?hqx_ids=$ann => 200 ~Maria !$five_marks
                    ann PUT networkaccount/profiles {"profile":{"first_name":"Maria$shapes"}} => 200
                    ben GET hqx/users/matching_hqxids?hqx_ids=$ann => 200 ~Maria !$four_shapes
                    ann POST conversation/message {"id":"$anns:$bens","text":"Hi$marks"} => 200 ~"text":"Hi !$five_marks
                    ann POST conversation/message {"id":"$anns:$bens","text":"\u2764$marks"} => 200 !$five_marks
                    ann POST conversation/message {"id":"$anns:$bens","text":"one\ntwo"} => 200 ~"text":"one\ntwo"
                    ann POST conversation/message {"id":"$anns:$bens","text":"one\n\n\n\n\n\n\n\n\n\n\n\ntwo"} => 200 !\n\n\n\n\n\n\n\n\n\n
                    ann POST hqx/guild {"name":"Bees","description":"one\n\n\n\n\n\n\n\n\n\n\n\ntwo","inviteStatus":"OPEN","meta":{"guildProfile":{"guildIcon":"bee"}},"extendedAttributes":{"countryCode":"DE"}} => 200 bees=data.guildId
                    ann GET hqx/guild/full?guild_id=$bees => 200 ~one !\n\n\n\n\n\n\n\n\n\n
                    ann POST conversation/message {"id":"$anns:$bens","text":"\u202Eabc"} => 200 ~"text":"abc"
                    ann POST conversation/message {"id":"$anns:$bens","text":"\u200B"} => 400
                    ann POST conversation/message {"id":"$anns:$bens","text":"\u3164 "} => 400
                    """
            },
            {
                "Nobody solves word wheels that he has never seen",
                """
                    ben GET hqx/users/challenges?challenge_types=CasualGamesChallenge => 200 wheels=challenges[0].id
                    ann POST hqx/casual_games/record_progress {"challenge_id":$wheels,"game_data":{"puzzles":[]}} => 422
                    ann GET hqx/users/challenges?challenge_types=CasualGamesChallenge => 200 ~$wheels
                    ann POST hqx/casual_games/record_progress {"challenge_id":$wheels,"game_data":{"puzzles":[]}} => 200
                    """
            },
            {
                "Who asks for the same again and again gets it once",
                """
                    ann GET hqx/users/challenges?challenge_types=CasualGamesChallenge => 200 wheel=challenges[0].id
                    ann GET hqx/users/challenges?challenge_ids=$wheel,$wheel,$wheel,$wheel => 200 ~$wheel <6000
                    ann GET hqx/users/matching_hqxids?hqx_ids=$ben,$ben,$ben,$ben => 200 ~$bens <1500
                    """
            },
            {
                "A club has a shield that there is",
                """
                    ann POST hqx/guild {"name":"Bees","inviteStatus":"OPEN","meta":{"guildProfile":{"guildIcon":"shield_1"}},"extendedAttributes":{"countryCode":"DE"}} => 200 ~guildIcon !guildId
                    """
            },
            {
                "What isn't a number is refused",
                """
                    wait 9.00:00:00
                    ann POST hqx/dedid_adozav/select {"level":"x"} => 400
                    ann POST hqx/dedid_adozav/paid_entry {"cost":{}} => 400
                    """
            },
        };

    /// <summary>
    /// Each pair from Cases is a test run of its own with a new Talk, so a script must obtain each
    /// id it uses itself. The cases also count on not seeing each other's data: several found a
    /// club called Bees and expect success, while the case about names expects a second club with a
    /// lookalike name to be answered with GUILD_NAME_IN_USE. Limits are counted from nothing in the
    /// same way. Ann may open one game and four more against Ben, the sixth gets 409, and after a
    /// day she may open another. Keep a new case independent of the order of the others.
    /// </summary>
    [Theory]
    [MemberData(nameof(Cases))]
    public async Task Nobody_gets_more_than_he_is_due(string what, string lines)
    {
        // The recorder is opened before the conversation, so what is logged while Talk sets itself
        // up can be caught too. Variables declared with using are disposed in reverse order, so it
        // also outlives talk and is still there for whatever is logged during its shutdown.
        using var log = new RecordedLog();
        // People in a script are separate parties, and many cases rest on that. In the one about
        // passwords, a stranger guesses wrong five times and is then denied even with the right
        // password, yet a code requested for the address still lets its holder in, and after ten
        // minutes the password works nine times running. In the one about invitations, five guests
        // can invite Ben and the next gets 409, while Ann and Ben can still open games with each
        // other.
        using var talk = new Talk();
        // The order of the lines is part of each case. For the scenes, ten seconds pass and $one
        // brings its reward, also when claimed twice; $two, claimed at once, brings none, and does
        // so after ten seconds more. For the puzzles, a claim of 60 seconds right after opening
        // gets 409, but 55 seconds of waiting are enough. For storage, one $long and then two more
        // are accepted, and the next one gets 413. Moving a wait or dropping a step therefore
        // changes what is being tested, even if the expected statuses stay as they are.
        var wrong = await talk.Play(lines);
        // An empty result means that each expectation was met; otherwise the title and the
        // complaints are shown together. A status alone often proves little, because a refusal can
        // also come as 200: an early scene is answered that way without a reward, and a taken club
        // name with an error text. Such steps need a ~ or ! to mean anything. Keys show the same:
        // repeating key 1 at once gives 200 for the same purchase, but after 31 days and a
        // purchase under key 2 it gives 409 instead of selling again.
        Assert.True(wrong.Length == 0, $"{what}:\n{wrong}");
        // Scripts send very long values, some of them accepted with 200 and some refused, and
        // neither kind may be copied into the log at length. A text of exactly 2000 characters
        // still passes. This is looked at last, when the whole script has been played, and is
        // reached only if the answers were right, so a failing script has to be mended before the
        // log is judged. An error message that quotes its input in full would fail here even
        // though the client got the proper status.
        Assert.DoesNotContain(log.Texts, static text => text.Length > 2000);
    }
}
