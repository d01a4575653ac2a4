namespace Lexaloo.Backend;

/// <summary>Remembers in which turn a player has used which helper, for his other devices.</summary>
internal sealed class UsedHelpers : IBackendFeature
{
    public void Map(Routes routes) =>
        routes.On<GameDataSent>(
            static (call, news) =>
            {
                // Whoever waits for the other's move has only older news.
                if (news.Game.PlayerToMove != call.Player)
                    return;
                var (data, sent) = (news.Game.Data, news.Sent);
                data.LastHeatMapMoveIndex = sent.LastHeatMapMoveIndex;
                data.LastHeatMapPlusMoveIndex = sent.LastHeatMapPlusMoveIndex;
                data.LastWordclueMoveIndex = sent.LastWordclueMoveIndex;
                data.AverageWordScore = sent.AverageWordScore;
                data.LastWordclueSuperchargeMoveIndex = sent.LastWordclueSuperchargeMoveIndex;
            }
        );
}
